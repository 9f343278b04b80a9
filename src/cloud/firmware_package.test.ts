/*
 * Packs firmware with the server's own `packFirmware` and checks what `unpackFirmware` and
 * `UpdateApi` make of it. The version text decides the format: one part, as in `v0101`, means a
 * bare deflate stream, several parts mean a zip archive, so the tests try both. The last test also
 * runs a local server to see that a download stops early.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { Readable } from 'node:stream';
import { expect, test, vi } from 'vitest';
import { packFirmware } from '../cloud_server/firmware_packages';
import { unpackFirmware } from './firmware_package';
import { UpdateApi } from './update_api';

/**
 * `vi.mock` is moved above the imports, so its object has to be hoisted as well. It stays
 * changeable because the server's port is known only later.
 */
const settings = vi.hoisted(() => ({ fileDownloadBase: '' }));
vi.mock('./settings', () => settings);

/**
 * Keeps the top byte of a 32-bit product, which scatters the values: place 0 gives 0, place 1
 * gives 158.
 */
const image = Uint8Array.from({ length: 5000 }, (_, at) => Math.imul(at * at, 2_654_435_761) >>> 24);

test('a package gives the images that it holds', async () => {
  const single = await packFirmware({ 'firmwareFile.bin': image });
  expect(await unpackFirmware(single, 'v0101')).toEqual({ fw: image });
  const several = await packFirmware({
    'firmwareFile.bin': image,
    'firmwareOledFile.bin': image.subarray(9),
  });
  expect(await unpackFirmware(several, 'v0101_rfv0102_oledv3')).toEqual({
    fw: image,
    fwOled: image.subarray(9),
  });
});

test('a cut or damaged package gives nothing at all', async () => {
  const single = await packFirmware({ 'firmwareFile.bin': image });
  await expect(unpackFirmware(single.subarray(0, 900), 'v0101')).rejects.toThrow();
  const several = await packFirmware({ 'firmwareFile.bin': image, 'firmwareRFFile.bin': image });
  await expect(unpackFirmware(several.subarray(0, 900), 'v0101_rfv0102')).rejects.toThrow();
  // Flips one bit in the middle byte, leaving the length as it was.
  several[several.length >> 1]! ^= 1;
  await expect(unpackFirmware(several, 'v0101_rfv0102')).rejects.toThrow();
});

test('what no device has room for is neither unpacked nor fetched to its end', async () => {
  // 17 MiB, just above the 16 MiB allowed for one image.
  const huge = new Uint8Array(17 * 1024 * 1024);
  const single = await packFirmware({ 'firmwareFile.bin': huge });
  await expect(unpackFirmware(single, 'v0101')).rejects.toThrow('too large');
  const several = await packFirmware({ 'firmwareFile.bin': image, 'firmwareFlashFile.bin': huge });
  await expect(unpackFirmware(several, 'v0101_flashv2')).rejects.toThrow('too large');

  let sent = 0;
  const server = createServer((_, response) => {
    const endless = new Readable({
      read() {
        // Else this test would not end either.
        this.push(sent < 2 ** 28 ? Buffer.alloc(2 ** 20) : null);
        sent += 2 ** 20;
      },
    });
    endless.pipe(response);
  });
  await new Promise<void>((done) => server.listen(0, '127.0.0.1', done));
  settings.fileDownloadBase = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  const info = { version_str: 'v0101', file_path: 'firmware' };
  expect(await UpdateApi.downloadAllDevUpgradeFile(info)).toBeUndefined();
  server.close();
  // `largestPackage` is 32 MiB, so less than 64 MiB sent, out of the 256 MiB on offer, shows that
  // the download was broken off; the margin leaves room for buffered data.
  expect(sent).toBeLessThan(2 ** 26);
});
