import { expect, test, vi } from 'vitest';
import { registerHttpTransport } from './http';
import { UpdateApi } from './update_api';

vi.mock('./settings', () => ({ updateApiBase: 'https://update.example.com' }));

test.each([
  [
    { version_str: '100', file_path: null },
    { version_str: '100', lowest_app_version_str: '', file_path: '' },
  ],
  [null, undefined],
])('what a server does not tell of a version is an empty text: %j', async (data, told) => {
  const body = new TextEncoder().encode(JSON.stringify({ code: 0, data }));
  registerHttpTransport(async () => ({ status: 200, body }));
  expect((await UpdateApi.getFwVersion(7)).data).toEqual(told);
});
