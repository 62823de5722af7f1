# Sourced in the project's root. LC_ALL decides code page, decimal sign and file names.
export WINEDEBUG=-all LC_ALL=C.UTF-8 TZ=UTC FONTCONFIG_FILE="$PWD/tests/${CQ_FONTS:-fonts.conf}"
# A Wine program that can't reach the printers' server makes the prefix forget them: all get the address.
export CUPS_SERVER="$PWD/build/cups/socket" PRINTED="$HOME/PDF"

# Some machines don't run 32-bit programs: there everything but the library is built for 64 bits too, in build/x64.
if wine --version > /dev/null 2>&1; then
    export WINEARCH=win32
    wine=wine tree=build preset=default
else
    export WINEARCH=win64
    wine=/usr/lib/wine/wine64 tree=build/x64 preset=x64
fi
export WINEPREFIX="$PWD/$tree/wine"
