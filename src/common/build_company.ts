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
