#!/bin/sh
# Runs a compiler. ccache then knows a precompiled header by what it was made of, as its bytes differ in every
# checkout: without that no checkout could use what another has compiled.
"$@" || exit
for word; do
    [ "$last" != -o ] || output=$word
    [ "$last" != -MF ] || depends=$word
    last=$word
done
case "$output" in
*.gch) sed 's/^[^ ]*: //; s/\\$//' "$depends" | tr ' ' '\n' | grep -v -e '^$' -e '/cmake_pch.hxx$' | xargs cat | sha1sum > "$output.sum" ;;
esac
