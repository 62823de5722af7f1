#!/bin/sh
# Each room leans only on those above it in the table of ARCHITECTURE.md: fails with every include that doesn't.
cd "$(dirname "$0")/.."
rooms=$(sed -n 's/^| `\([a-z]*\)\/`.*/\1/p' ARCHITECTURE.md | sed '/^demo$/,$d')
below=$rooms
for room in $rooms; do
    below=$(echo "$below" | sed 1d)
    for other in $below; do grep -rns "^#include \"$other/" "$room" && found=1; done
done
[ -z "$found" ] || { echo "these include a room that stands below their own"; exit 1; }
