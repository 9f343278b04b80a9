declare global {
  interface ImportMetaEnv {
    readonly VITE_AI_CHAT_URL?: string;
    readonly VITE_AI_CHAT_DEVELOPMENT_URL?: string;
    /** JSON: where the tools of the catalogue are found, by their ids. */
    readonly VITE_AI_TOOL_LINKS?: string;
  }
}

/** Whole addresses, with scheme and port. A build without one has no assistant to ask. */
export const chatAddress = (useProductionServer: boolean): string =>
  (useProductionServer ? import.meta.env?.VITE_AI_CHAT_URL : import.meta.env?.VITE_AI_CHAT_DEVELOPMENT_URL) ??
  '';

export const toolLinks: Readonly<Record<string, string>> = JSON.parse(
  import.meta.env?.VITE_AI_TOOL_LINKS || '{}',
);
