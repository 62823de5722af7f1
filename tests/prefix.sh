#!/bin/sh
# Makes the Wine prefix of this checkout, once: some 10 s and 600 MB. One that has other settings gets those of today.
set -e
cd "$(dirname "$0")/.."
. tests/env.sh
cmp -s tests/wine.reg "$WINEPREFIX/complete" && exit 0

# On a busy machine Wine may give up its first start.
start() {
    rm -rf "$WINEPREFIX"
    timeout ${CQ_PATIENCE:-150} $wine wineboot -i > build/wineboot.log 2>&1 || { wineserver -k; false; }
}
if [ ! -e "$WINEPREFIX/complete" ]; then
    echo "making the Wine prefix in $tree/wine"
    mkdir -p $tree
    start || start || start || { cat build/wineboot.log; exit 1; }
    dpkg -L fonts-liberation fonts-wine | grep '\.ttf$' | xargs cp -t "$WINEPREFIX/drive_c/windows/Fonts"
fi
$wine regedit tests/wine.reg
wineserver -k || true
cp tests/wine.reg "$WINEPREFIX/complete"
