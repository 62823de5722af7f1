#!/bin/sh
# Cross-builds libpng and libjpeg-turbo from Debian's source packages into $1, once for all checkouts.
set -e
prefix=$1
[ -e "$prefix/complete" ] && exit 0
mkdir -p "$prefix"
exec 9> "$prefix/lock"
flock 9
[ -e "$prefix/complete" ] && exit 0

here=$(cd "$(dirname "$0")" && pwd)
echo "building libpng and libjpeg-turbo into $prefix"
work=$(mktemp -d)
trap 'rm -rf "$work"' EXIT

# A sources list of our own: the machine's may hold no deb-src lines, and stays as it is.
mkdir -p "$work/lists/partial" "$work/src"
keyring=$(ls /usr/share/keyrings/debian-archive-keyring.* 2>/dev/null | head -1)
echo "deb-src [signed-by=$keyring] http://deb.debian.org/debian bookworm main" > "$work/sources.list"
apt="apt-get -q -o Dir::Etc::SourceList=$work/sources.list -o Dir::Etc::SourceParts=/dev/null -o Dir::State::Lists=$work/lists"
$apt update > "$work/log" 2>&1 || { cat "$work/log"; exit 1; }
cd "$work/src"
$apt -o APT::Sandbox::User=root source libpng1.6/bookworm libjpeg-turbo/bookworm >> "$work/log" 2>&1 || { cat "$work/log"; exit 1; }

build() {
    dir=$1; shift
    # The library folder is absolute: libjpeg-turbo takes a relative one from the current folder.
    cmake -G Ninja -S "$dir" -B "$work/$dir-build" -DCMAKE_TOOLCHAIN_FILE="$here/mingw32.cmake" \
        -DCMAKE_BUILD_TYPE=Release -DCMAKE_INSTALL_PREFIX="$prefix" -DCMAKE_INSTALL_LIBDIR="$prefix/lib" "$@" >> "$work/log" 2>&1 &&
    cmake --build "$work/$dir-build" >> "$work/log" 2>&1 &&
    cmake --install "$work/$dir-build" >> "$work/log" 2>&1 || { tail -40 "$work/log"; exit 1; }
}
build "$(ls -d libpng1.6-*/ | tr -d /)" -DPNG_SHARED=OFF -DPNG_TESTS=OFF
build "$(ls -d libjpeg-turbo-*/ | tr -d /)" -DENABLE_SHARED=OFF -DWITH_TURBOJPEG=OFF
touch "$prefix/complete"
