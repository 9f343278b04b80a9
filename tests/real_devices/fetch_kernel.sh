#!/bin/sh
# Fetches the kernel of this system's packages for the machine, without installing it, and keeps what the machine needs.
set -e
folder=$(dirname "$0")/../../node_modules/.cache/machine_kernel
[ ! -d "$folder" ] || exit 0
rm -rf "$folder.part"
mkdir -p "$folder.part/modules"
cd "$folder.part"
PATH=$PATH:/usr/sbin
# Without a network, what was fetched before may do.
[ "$(id -u)" != 0 ] || apt-get update || true
package=$(apt-cache depends linux-image-amd64 | awk '/Depends:/ { print $2; exit }')
apt-get download "$package"
dpkg-deb --extract ./*.deb .
[ -d lib ] || ln -s usr/lib lib
version=$(ls lib/modules)
depmod --basedir . "$version"
# Each module comes after those that it needs.
count=100
modprobe --dirname . --set-version "$version" --show-depends --all \
  virtio_pci virtio_net usbhid hid_generic vhci_hcd uhid | sed -n 's/^insmod //p' | awk '!seen[$0]++' |
  while read -r module; do
    count=$((count + 1))
    cp "$module" "modules/$count-$(basename "$module")"
  done
mv boot/vmlinuz-* vmlinuz
rm -r boot lib usr ./*.deb
cd ..
mv machine_kernel.part machine_kernel
