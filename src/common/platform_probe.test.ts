/*
 * Checks the platform and browser names derived from whole user agent texts, including an empty
 * one.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { PlatformProbe } from './platform_probe';

afterEach(() => vi.unstubAllGlobals());

/**
 * This part names both Chrome and Safari, so the order of the browser list decides. Opera is found
 * by its own mark ahead of them, while the Edg agent has no entry and counts as Chrome.
 */
const engine = 'AppleWebKit/537.36 (KHTML, like Gecko) Chrome/131.0.0.0 Safari/537.36';

test.each([
  { agent: `Mozilla/5.0 (Windows NT 10.0; Win64; x64) ${engine}`, platform: 'win64', browser: 'Chrome' },
  { agent: `Mozilla/5.0 (Windows NT 10.0) ${engine} Edg/131.0.0.0`, platform: 'win32', browser: 'Chrome' },
  {
    agent: `Mozilla/5.0 (Windows NT 10.0; WOW64) ${engine} OPR/116.0.0.0`,
    platform: 'win64',
    browser: 'opera',
  },
  {
    agent:
      'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) AppleWebKit/605.1.15 Version/18.1 Safari/605.1.15',
    platform: 'mac',
    browser: 'Safari',
  },
  {
    agent: 'Mozilla/5.0 (X11; Linux x86_64; rv:133.0) Firefox/133.0',
    platform: undefined,
    browser: 'firefox',
  },
  { agent: '', platform: undefined, browser: undefined },
])('$agent is $browser on $platform', ({ agent, platform, browser }) => {
  // Stubbing after the import works because both methods read the user agent at each call.
  vi.stubGlobal('navigator', { userAgent: agent });
  expect(PlatformProbe.getPlatform()).toBe(platform);
  expect(PlatformProbe.getBrowserType()).toBe(browser);
});
