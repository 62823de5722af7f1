#!/bin/sh
# Runs a command with a screen of its own, which ends with it.
dir=$(mktemp -d)
Xvfb -displayfd 3 -screen 0 1280x1024x24 -nolisten tcp 3> "$dir/number" 2> "$dir/log" &
server=$!
trap 'kill $server; rm -rf "$dir"' EXIT
trap 'exit 130' INT TERM
until [ -s "$dir/number" ]; do
    kill -0 $server 2> /dev/null || { cat "$dir/log" >&2; exit 1; }
    sleep 0.05
done
export DISPLAY=:$(cat "$dir/number")
"$@"
