import { expect, test } from 'vitest';
import { packFirmware } from '../cloud_server/firmware_packages';
import { unpackFirmware } from './firmware_package';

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
  several[several.length >> 1]! ^= 1;
  await expect(unpackFirmware(several, 'v0101_rfv0102')).rejects.toThrow();
});
