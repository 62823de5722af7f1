#!/bin/sh
# Texts, dialogs, pictures and cursors that the code names by number: prints those that the resources lack.
cd "$(dirname "$0")/.."
rooms=$(sed -n 's/^| `\([a-z]*\)\/`.*/\1/p' ARCHITECTURE.md | sed '/^demo$/,$d')
code=$(find $rooms -name '*.cpp' -o -name '*.h')
numbers() { grep -oE '[0-9]{3,}' | sort -u; }
look() { # what follows a number in the resources, how the code writes it
    there=$(grep -ohE "^ *[0-9]+ $1" resources/*.rc | numbers)
    named=$(grep -ohE "$2" $code | numbers)
    for number in $(printf '%s\n' "$there" "$there" "$named" | sort | uniq -u); do
        echo "no $number $1"; grep -nw "$number" $code; missing=1
    done
}
look '"' '\<(500[0-9]{2}|6[12][0-9]{3})\>'
look DIALOGEX 'kTemplate = [0-9]+|Page\(chart, [0-9]+'
look ICON 'k[A-Z][a-z]*Icon = [0-9]+'
look BITMAP 'k[A-Z][a-z]*Tile = [0-9]+|Tile\(L"[0-9]+'
look CURSOR 'MAKEINTRESOURCEW\([0-9]+'
[ -z "$missing" ]
