declare global {
  interface ImportMetaEnv {
    /** The brand that the build is made for. */
    readonly COMPANY?: string;
  }
}

/** What the desktop shell puts on the page before its modules load; a browser has none of it. */
interface ShellGlobals {
  desktopShell?: { versions: Record<string, string> };
}

/** True in the desktop program, false in a browser. */
export const isDesktopShell = Boolean((globalThis as ShellGlobals).desktopShell?.versions);

/** The brand that this build is made for. */
export const currentCompany: string = import.meta.env?.COMPANY ?? 'Lirma';

/** Brands with a program of their own: other builds leave their models to it. */
export const customDriverCompanies = [
  'ruvo',
  'VanTorsk',
  'Hurmel',
  'MERQUALD',
  'BRELDIX',
  'ULMETRA',
  'KolvasUG',
  'vornel',
  'VelkorMastZX',
];

export const isCustomDriverBuild = customDriverCompanies.includes(currentCompany);

/** The brand that works made in this build carry; in a browser it is one name for all brands. */
export const cloudCompany = isDesktopShell || isCustomDriverBuild ? currentCompany : 'plx-web';
