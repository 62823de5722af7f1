#!/bin/bash
# Runs a command in an emulated machine that can run 32-bit programs, for kernels that can't: some ten times slower.
# It starts with this machine's files, and what the command changes there is lost.
set -e
dir=$PWD/build/machine32 exchange=$PWD/build/machine32/exchange
mkdir -p "$exchange"

install() {
    packages="qemu-system-x86 busybox-static cpio kmod"
    dpkg -s $packages > /dev/null 2>&1 || {
        apt-get -q update
        apt-get -qy -o DPkg::Lock::Timeout=600 install --no-install-recommends $packages
    }
    kernel=$(apt-cache depends linux-image-amd64 | sed -n 's/.*Depends: \(linux-image-.*\)/\1/p' | head -1)
    (cd "$dir" && apt-get download "$kernel" && dpkg-deb -x "$kernel"_*.deb kernel && rm "$kernel"_*.deb)
}

# The first files of the machine: enough to reach this one's through 9p.
make_start() {
    start=$dir/start
    version=$(ls "$dir/kernel/lib/modules")
    rm -rf "$start"
    mkdir -p "$start"/{bin,modules,proc,sys,dev,host,changes,root}
    cp "$(command -v busybox)" "$start/bin"
    depmod -b "$dir/kernel" "$version"
    for module in virtio_pci 9pnet_virtio 9p overlay; do
        modprobe -d "$dir/kernel" -S "$version" --show-depends $module
    done | awk '/^insmod/ && !known[$2]++ { print $2 }' > "$dir/modules"
    while read -r file; do
        cp "$file" "$start/modules"
        basename "$file"
    done < "$dir/modules" > "$start/modules/order"
    cat > "$start/init" <<'END'
#!/bin/busybox sh
/bin/busybox --install -s /bin
export PATH=/bin
trap 'echo o > /proc/sysrq-trigger; sleep 10' EXIT
set -e
mount -t proc proc /proc
mount -t sysfs sys /sys
mount -t devtmpfs dev /dev
while read module; do insmod "/modules/$module"; done < /modules/order
mount -t 9p -o trans=virtio,version=9p2000.L,msize=262144,cache=loose,ro host /host
mount -t tmpfs -o size=75% changes /changes
mkdir /changes/files /changes/work
mount -t overlay -o lowerdir=/host,upperdir=/changes/files,workdir=/changes/work all /root
for folder in dev proc sys; do mount --move /$folder /root/$folder; done
mkdir -p /root/dev/pts /root/dev/shm /root/exchange
mount -t devpts pts /root/dev/pts
mount -t tmpfs shm /root/dev/shm
mount -t 9p -o trans=virtio,version=9p2000.L,msize=262144 exchange /root/exchange
ifconfig lo 127.0.0.1 up
chroot /root /bin/bash /exchange/command || true
sync
END
    chmod +x "$start/init"
    (cd "$start" && find . | cpio -o -H newc 2> /dev/null | gzip -1) > "$dir/start.gz"
}

if [ ! -e "$dir/start.gz" ]; then
    echo "making a machine that runs 32-bit programs"
    { install && make_start; } > "$dir/log" 2>&1 || { cat "$dir/log"; exit 1; }
fi

{
    export -p | grep -vE ' (PWD|OLDPWD|SHLVL|DISPLAY)='
    printf 'cd %q\n' "$PWD"
    printf '%q ' "$@"
    printf '> /exchange/output 2>&1 < /dev/null\necho $? > /exchange/result\n'
} > "$exchange/command"
rm -f "$exchange/output" "$exchange/result"

# 32-bit programs fail on newer processors in the emulation.
share=security_model=none,multidevs=remap
qemu-system-x86_64 -accel tcg,thread=multi,tb-size=1024 -cpu Nehalem -smp "$(nproc)" -m 6000 -nographic -no-reboot \
    -kernel "$dir"/kernel/boot/vmlinuz-* -initrd "$dir/start.gz" -append "console=ttyS0 quiet panic=-1 mitigations=off nopti nosmap nosmep" \
    -fsdev local,id=host,path=/,readonly=on,$share -device virtio-9p-pci,fsdev=host,mount_tag=host \
    -fsdev local,id=exchange,path="$exchange",$share -device virtio-9p-pci,fsdev=exchange,mount_tag=exchange \
    < /dev/null > "$dir/console" 2>&1 || true
cat "$exchange/output" || cat "$dir/console"
exit "$(cat "$exchange/result" || echo 1)"
