#!/bin/sh
# Cross-builds libpng and libjpeg-turbo from Debian's source packages into $1 with the compiler of $2, once
# for all checkouts.
set -e
prefix=$1 toolchain=$2
[ -e "$prefix/complete" ] && exit 0
mkdir -p "$prefix"
exec 9> "$prefix/lock"
flock 9
[ -e "$prefix/complete" ] && exit 0

echo "building libpng and libjpeg-turbo into $prefix"
work=$(mktemp -d)
trap 'rm -rf "$work"' EXIT

# The machine's own mirror, asked for sources, in lists of our own: the machine's stay as they are.
mkdir -p "$work/lists/partial" "$work/parts" "$work/src"
release=$(. /etc/os-release; echo "$VERSION_CODENAME")
sed -s '$G' /etc/apt/sources.list.d/*.sources 2> /dev/null |
    awk -v RS= -v ORS='\n\n' "/\nSuites:([^\n]* )?$release[ \n]/" | sed 's/^Types:.*/Types: deb-src/' > "$work/parts/debian.sources"
cat /etc/apt/sources.list /etc/apt/sources.list.d/*.list 2> /dev/null |
    sed -n "s/^deb \(.* $release main.*\)/deb-src \1/p" > "$work/parts/debian.list"
apt="apt-get -q -o Dir::Etc::SourceList=/dev/null -o Dir::Etc::SourceParts=$work/parts -o Dir::State::Lists=$work/lists"
fetch() {
    $apt update && cd "$work/src" &&
        $apt -o APT::Sandbox::User=root source "libpng1.6/$release" "libjpeg-turbo/$release"
}
fetch > "$work/log" 2>&1 || { cat "$work/log"; exit 1; }
cd "$work/src"

build() {
    dir=$1; shift
    # The library folder is absolute: libjpeg-turbo takes a relative one from the current folder.
    cmake -G Ninja -S "$dir" -B "$work/$dir-build" -DCMAKE_TOOLCHAIN_FILE="$toolchain" \
        -DCMAKE_BUILD_TYPE=Release -DCMAKE_INSTALL_PREFIX="$prefix" -DCMAKE_INSTALL_LIBDIR="$prefix/lib" "$@" >> "$work/log" 2>&1 &&
    cmake --build "$work/$dir-build" >> "$work/log" 2>&1 &&
    cmake --install "$work/$dir-build" >> "$work/log" 2>&1 || { tail -40 "$work/log"; exit 1; }
}
build "$(ls -d libpng1.6-*/ | tr -d /)" -DPNG_SHARED=OFF -DPNG_TESTS=OFF
build "$(ls -d libjpeg-turbo-*/ | tr -d /)" -DENABLE_SHARED=OFF -DWITH_TURBOJPEG=OFF
touch "$prefix/complete"
