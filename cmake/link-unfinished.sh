#!/bin/sh
# Links while functions are still being written: one that is declared and called but not defined
# becomes a stub that prints its name and ends the program; an undefined export returns 0.
export COLLECT_NO_DEMANGLE=1
work=$(mktemp -d)
trap 'rm -rf "$work"' EXIT
stubs=
output=$(echo "$*" | sed 's/.* -o \([^ ]*\).*/\1/')
for round in 1 2 3; do
    if "$@" $stubs 2> "$work/log"; then
        cat "$work"/missing* 2> /dev/null | sed 's/^call _/call /' | c++filt | sort > "$output.missing"
        exit 0
    fi
    sed -n -e "s/.*undefined reference to [\`']\(.*\)'.*/call \1/p" \
        -e 's/.*cannot export \([^:]*\): symbol not defined.*/export \1/p' "$work/log" | sort -u > "$work/missing$round"
    [ -s "$work/missing$round" ] || break
    awk -v round=$round '
        $1 == "call" { n++; printf ".text\n.globl \"%s\"\n\"%s\": pushl $.Ln%d\ncall _puts\npushl $0\ncall _fflush\npushl $98\ncall __exit\n.section .rdata\n.Ln%d: .asciz \"not written yet: %s\"\n", $2, $2, n, n, $2 }
        $1 == "export" { split($2, part, "@"); printf ".text\n.globl \"_%s\"\n\"_%s\": xorl %%eax,%%eax\nret $%d\n", $2, $2, part[2] }
    ' "$work/missing$round" > "$work/stubs$round.s"
    stubs="$stubs $work/stubs$round.s"
done
cat "$work/log" >&2
exit 1
