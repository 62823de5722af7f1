# Sourced in the project's root. LC_ALL decides code page, decimal sign and file names.
export WINEARCH=win32 WINEPREFIX="$PWD/build/wine" WINEDEBUG=-all LC_ALL=C.UTF-8 TZ=UTC FONTCONFIG_FILE="$PWD/tests/fonts.conf"
