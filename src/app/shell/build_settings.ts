import { isDesktopShell } from '../../common';
import { type AppVersions, desktopShell } from './desktop_shell';

/** The driver service that the web build needs, on Windows and on macOS. */
const webVersions = { WebIOTVersion: '215', WebIOTMacVersion: '217' };
const noVersions = { APPVersion: '', IOTVersion: '', IOTMacVersion: '' };

export function readAppVersions(): AppVersions {
  const shell = desktopShell();
  if (!shell) return { ...noVersions, ...webVersions };
  const versions = { ...noVersions, WebIOTVersion: '', WebIOTMacVersion: '', ...shell.versions };
  return { ...versions, APPVersion: shell.companyConfig?.appVersion || versions.APPVersion };
}

export const appVersions = readAppVersions();
export const appVersion = appVersions.APPVersion;

/** Where a brand's pictures lie. The desktop program has those of its own brand alone. */
export function companyAssetDir(company?: string): string {
  return isDesktopShell ? (desktopShell()?.companyFolder ?? '') : `company/company_${company}`;
}

export const defaultLogoPath = `${companyAssetDir()}/default_logo.png`;
