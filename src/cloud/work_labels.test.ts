import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { idToWidthAndHeight } from './work_labels';

beforeEach(() => vi.resetModules());
afterEach(() => vi.unstubAllGlobals());

const web = { location: { hostname: 'devices.example.com' } };
const local = { location: { hostname: '127.0.0.1' } };
const desktop = { ...local, desktopShell: { versions: {} } };

test.each([
  { build: web, type: 'config', company: 'tessavik', sent: 'config:tessavik' },
  { build: web, type: 'GIF:tessavik', company: 'tessavik', sent: 'GIF:tessavik' },
  { build: web, type: 'macro', company: '', sent: 'macro' },
  { build: local, type: 'config', company: 'tessavik', sent: 'config' },
  { build: desktop, type: 'macro', company: 'tessavik', sent: 'macro' },
  { build: desktop, type: 'undefined', company: 'test', sent: 'GIF' },
  { build: desktop, type: 'undefined', company: 'tessavik', sent: undefined },
])(
  'at $build.location.hostname "$type" of "$company" is sent as $sent',
  async ({ build, type, company, sent }) => {
    for (const [name, value] of Object.entries(build)) vi.stubGlobal(name, value);
    const { composeScreenType } = await import('./work_labels');
    expect(composeScreenType(type, company)).toBe(sent);
  },
);

test.each([
  [2879, 2879, 0],
  [65536 + 5, 5, 1],
  [-114, 65422, 65535],
])('model %i is %i wide and %i high', (id, width, height) => {
  expect(idToWidthAndHeight(id)).toEqual({ width, height });
});
