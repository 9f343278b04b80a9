interface Options {
  profile: string;
  systemName: string;
  extraArguments: string[];
}

export function windowArguments({ profile, systemName, extraArguments }: Options): string[] {
  const isRoot = process.getuid?.() === 0;
  return [
    '--app=data:text/html,',
    '--remote-debugging-pipe',
    `--user-data-dir=${profile}`,
    `--class=${systemName}`,
    '--no-first-run',
    '--no-default-browser-check',
    // The page keeps its devices in step by timers, also while nobody sees it.
    '--disable-background-timer-throttling',
    '--disable-renderer-backgrounding',
    '--disable-backgrounding-occluded-windows',
    // Above the page it would warn of the arguments that it is given.
    '--test-type',
    // A keyring that is locked would ask for its password: the page leaves nothing there.
    '--password-store=basic',
    ...(process.platform === 'linux' ? ['--ozone-platform=x11'] : []),
    // Root cannot start it otherwise.
    ...(isRoot ? ['--no-sandbox'] : []),
    ...extraArguments,
  ];
}
