#!/bin/sh
# printer.sh start | stop: a print server of this checkout alone, whose one printer writes PDF files into ~/PDF.
# Only root can run it: elsewhere there is no printer, and the tests that need one are skipped.
cd "$(dirname "$0")/.." && . tests/env.sh
dir=$(dirname "$CUPS_SERVER")
[ ! -e "$dir/pid" ] || kill "$(cat "$dir/pid")" 2> /dev/null
rm -f "$dir/pid"
[ "$1" = start ] && [ "$(id -u)" = 0 ] || exit 0

rm -rf "$dir"
mkdir -p "$dir/root" "$dir/spool" "$dir/cache" "$dir/state" "$PRINTED"
cat > "$dir/cupsd.conf" <<END
Listen $CUPS_SERVER
Browsing No
WebInterface No
DefaultAuthType None
<Location />
  Allow all
</Location>
<Policy default>
  <Limit All>
    Allow all
  </Limit>
</Policy>
END
cat > "$dir/files.conf" <<END
ServerRoot $dir/root
RequestRoot $dir/spool
CacheDir $dir/cache
StateDir $dir/state
ErrorLog $dir/error.log
AccessLog $dir/access.log
PageLog $dir/page.log
END
setsid cupsd -f -c "$dir/cupsd.conf" -s "$dir/files.conf" > "$dir/log" 2>&1 < /dev/null &
echo $! > "$dir/pid"
for try in 1 2 3 4 5 6 7 8 9 10; do
    lpadmin -p ChartTest -E -v cups-pdf:/ -m lsb/usr/cups-pdf/CUPS-PDF_opt.ppd 2> "$dir/lpadmin.log" && exec lpadmin -d ChartTest
    sleep 0.5
done
cat "$dir/lpadmin.log" "$dir/log"
exit 1
