declare global {
  interface ImportMetaEnv {
    /** JSON: the filing line of each web host that serves the page, by host name. */
    readonly VITE_FILING_LINES?: string;
    readonly VITE_FILING_AUTHORITY_URL?: string;
    readonly VITE_LAB_URL?: string;
    readonly VITE_LAB_NAME?: string;
  }
}

const { VITE_FILING_LINES, VITE_FILING_AUTHORITY_URL, VITE_LAB_URL, VITE_LAB_NAME } = import.meta.env ?? {};

/** What the footer tells and where it leads. Without an address there is nothing to draw. */
export const webFooterSettings = {
  filingLines: JSON.parse(VITE_FILING_LINES || '{}') as Record<string, string>,
  filingAuthorityUrl: VITE_FILING_AUTHORITY_URL ?? '',
  labUrl: VITE_LAB_URL ?? '',
  labName: VITE_LAB_NAME ?? '',
};

/** The maker's own hosts, and this computer for those who build the program. */
export const isFooterHost = (host: string) =>
  Object.hasOwn(webFooterSettings.filingLines, host) || host === 'localhost' || host.includes('127.0.0.1');
