/**
 * The page's half of the bridge: puts `desktopShell` on the page before its own scripts run. It is plain script,
 * since the shell hands it to the browser as text, after `shellFacts`.
 */
(({ origin, facts, operations }) => {
  const callShell = window.callDesktopShell;
  delete window.callDesktopShell;
  // It also runs in frames and in whatever else the window shows.
  if (window !== window.top || location.origin !== origin) return;

  const waiting = new Map();
  const listeners = new Map();
  // Answers to the document that was here before a reload must find nobody.
  let lastCall = Math.random();
  const call =
    (operation) =>
    (...values) =>
      new Promise((resolve, reject) => {
        lastCall += 1;
        waiting.set(lastCall, { resolve, reject });
        callShell(JSON.stringify({ call: lastCall, operation, values }));
      });

  // In this way no window of the browser comes up first.
  window.open = (address) => {
    void call('openOutside')(new URL(address, location.href).href);
    return null;
  };
  // The browser's own menu does not belong here, but people paste with it.
  window.addEventListener('contextmenu', (event) => {
    if (!event.target.closest?.('input, textarea')) event.preventDefault();
  });

  // The browser's own keys print, search, zoom or open its windows. Those that edit texts or close stay.
  const browserKeys = /^(Ctrl\+.+|(\w+\+)*(F\d+|Browser\w+)|Alt\+(Shift\+)?([a-z]|Home)|Shift\+Escape)$/i;
  const keptKeys =
    /^(Ctrl\+([acvwxyz]|Insert|Backspace|Delete)|Ctrl\+(Shift\+)?(Arrow\w+|Home|End|[vz])|Alt\+F4)$/i;
  const keepFromBrowser = (event) => {
    const { ctrlKey, altKey, shiftKey, key } = event;
    // With it people type signs.
    if (event.getModifierState('AltGraph')) return;
    const name = `${ctrlKey ? 'Ctrl+' : ''}${altKey ? 'Alt+' : ''}${shiftKey ? 'Shift+' : ''}${key}`;
    if (browserKeys.test(name) && !keptKeys.test(name)) event.preventDefault();
  };
  // Captured, since a busy page keeps keys from all who listen after it.
  window.addEventListener('keydown', keepFromBrowser, { capture: true });
  const stayAtSize = (event) => event.ctrlKey && event.preventDefault();
  window.addEventListener('wheel', stayAtSize, { passive: false });

  // Whoever closes the window by the taskbar or by keys is asked what its own button asks. Reloads go on.
  let isLeaving = false;
  window.navigation.addEventListener('navigate', () => {
    isLeaving = true;
    setTimeout(() => {
      isLeaving = false;
    });
  });
  window.addEventListener('beforeunload', (event) => {
    if (!isLeaving) event.preventDefault();
  });

  const shell = { ...facts };
  for (const operation of operations) shell[operation] = call(operation);
  shell.listen = (channel, listener) => listeners.set(channel, listener);
  Object.defineProperty(window, 'desktopShell', { value: Object.freeze(shell) });
  Object.defineProperty(window, 'hearDesktopShell', {
    value({ call: answered, channel, value, error }) {
      if (channel) {
        listeners.get(channel)?.(value);
        return;
      }
      const asked = waiting.get(answered);
      waiting.delete(answered);
      if (error === undefined) asked?.resolve(value);
      else asked?.reject(new Error(error));
    },
  });
})(shellFacts);
