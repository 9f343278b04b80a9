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

const brandPictures = Object.keys(import.meta.glob('/company/*/*_logo.png'));

/** Nothing for a brand without that picture: a browser would ask for it in vain. */
export function brandPicture(name: 'topnav_logo' | 'login_logo', company?: string): string | undefined {
  const path = `${companyAssetDir(company)}/${name}.png`;
  return isDesktopShell || brandPictures.includes(`/${path}`) ? path : undefined;
}

export const defaultLogoPath = `${companyAssetDir()}/default_logo.png`;
