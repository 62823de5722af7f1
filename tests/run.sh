#!/bin/sh
# Runs a Windows program under this checkout's Wine. Output goes through a file: Wine's background
# processes would hold a pipe open.
cd "$(dirname "$0")/.." && . tests/env.sh
cmp -s tests/wine.reg "$WINEPREFIX/complete" || { mkdir -p build && flock -o build/wine.lock tests/prefix.sh; } || exit 1
cd "$OLDPWD"
out=$(mktemp)
export TEST_PREMATURE_EXIT_FILE="$out.unfinished" # tests remove it at their end
$wine "$@" > "$out" 2>&1 < /dev/null
rc=$?
cat "$out"
[ $rc != 0 ] || [ ! -e "$out.unfinished" ] || { echo "ended in the middle of its tests"; rc=1; }
rm -f "$out" "$out.unfinished"
exit $rc
