export type Platform = 'mac' | 'win64' | 'win32';

interface ClientHints {
  getHighEntropyValues(hints: string[]): Promise<{ platformVersion?: string }>;
}

/** In this order: most browsers name others as well. */
const browsers = [
  ['IE', /msie|trident/],
  ['firefox', /firefox/],
  ['UC', /ucbrowser/],
  ['opera', /opera|opr/],
  ['baidu', /bidubrowser/],
  ['sougou', /metasr/],
  ['QQ', /tencenttraveler|qqbrowse/],
  ['maxthon', /maxthon/],
  ['Chrome', /chrome/],
  ['Safari', /safari/],
] as const;
export type Browser = (typeof browsers)[number][0];

/** Empty outside a browser. */
const userAgent = () => globalThis.navigator?.userAgent ?? '';

export const PlatformProbe = {
  /** Nothing on any other system. */
  getPlatform(): Platform | undefined {
    const agent = userAgent().toLowerCase();
    if (/macintosh|mac os x/.test(agent)) return 'mac';
    if (/win64|wow64/.test(agent)) return 'win64';
    if (agent.includes('windows')) return 'win32';
    return undefined;
  },

  /**
   * The user agent says "Windows NT 10.0" on every newer system, so only the client hints tell.
   * An agent that names an older system answers false as well: there the user's own choice counts.
   */
  async isBelowWin10(): Promise<boolean> {
    const version = userAgent().match(/Windows NT (\d+\.\d+)/)?.[1];
    if (!version || Number(version) < 10) return false;
    try {
      const hints = (navigator as { userAgentData?: ClientHints }).userAgentData;
      const { platformVersion } = (await hints?.getHighEntropyValues(['platformVersion'])) ?? {};
      return Number.parseInt(platformVersion ?? '', 10) < 10;
    } catch {
      return false;
    }
  },

  getBrowserType(): Browser | undefined {
    const agent = userAgent().toLowerCase();
    return browsers.find(([, mark]) => mark.test(agent))?.[0];
  },
};

/** The platform at the start of the page. */
export let currentPlatform = PlatformProbe.getPlatform();

/** Lets tests run the branches of another system. */
export function setCurrentPlatform(platform: Platform | undefined): void {
  currentPlatform = platform;
}
