import { setTimeout as pause } from 'node:timers/promises';
import type { WindowEvents } from '../host';
import type { DebuggingPipe, Facts } from './debugging_pipe';

interface Target {
  targetId: string;
  type: string;
  url: string;
}

interface Context {
  id: number;
  origin: string;
  auxData: { isDefault: boolean; frameId: string };
}

/** The page calls the shell by this name. Its own script takes it away again. */
const bindingName = 'callDesktopShell';

/** Settings and developer tools, which the program opens itself. */
const ownPages = /^(chrome:\/\/settings\/?$|devtools:)/;

/** The one page of the window. It stays at its address: whatever leads elsewhere is told and not followed. */
export class PageSession {
  private origin = '';
  /** Where the page's own document runs; nothing while another one is there. */
  private context: number | undefined;
  private script: string | undefined;

  private constructor(
    private readonly pipe: DebuggingPipe,
    readonly targetId: string,
    private readonly sessionId: string,
  ) {}

  static async attach(pipe: DebuggingPipe, events: WindowEvents): Promise<PageSession> {
    const targetId = await firstPage(pipe);
    const { sessionId } = await pipe.call<{ sessionId: string }>('Target.attachToTarget', {
      targetId,
      flatten: true,
    });
    const session = new PageSession(pipe, targetId, sessionId);
    session.follow(events);
    session.keepToPage(events);
    await Promise.all([
      pipe.call('Target.setDiscoverTargets', { discover: true }),
      session.call('Page.enable'),
      session.call('Page.setLifecycleEventsEnabled', { enabled: true }),
      session.call('Runtime.enable'),
      session.call('Runtime.addBinding', { name: bindingName }),
      session.call('Inspector.enable'),
      session.call('Fetch.enable', { patterns: [{ resourceType: 'Document' }] }),
    ]);
    await session.untilEmptyPage();
    return session;
  }

  call<Result = Facts>(method: string, params?: Facts): Promise<Result> {
    return this.pipe.call(method, params, this.sessionId);
  }

  /** Gives what the expression is, or what it promises. */
  async evaluate<Result>(expression: string): Promise<Result> {
    const options = { expression, awaitPromise: true, returnByValue: true };
    const { result } = await this.call<{ result: { value: Result } }>('Runtime.evaluate', options);
    return result.value;
  }

  async load(address: string, script: string): Promise<void> {
    this.origin = new URL(address).origin;
    await this.setScript(script);
    await this.call('Page.navigate', { url: address });
  }

  async setScript(source: string): Promise<void> {
    const before = this.script;
    const added = await this.call<{ identifier: string }>('Page.addScriptToEvaluateOnNewDocument', {
      source,
    });
    this.script = added.identifier;
    if (before) await this.call('Page.removeScriptToEvaluateOnNewDocument', { identifier: before });
  }

  async run(code: string, userGesture = false): Promise<void> {
    if (this.context === undefined) return;
    await this.call('Runtime.evaluate', { expression: code, contextId: this.context, userGesture });
  }

  private follow(events: WindowEvents): void {
    this.pipe.on<{ context: Context }>('Runtime.executionContextCreated', ({ context }) => {
      const { isDefault, frameId } = context.auxData;
      if (!isDefault || frameId !== this.targetId) return;
      this.context = context.origin === this.origin ? context.id : undefined;
      // A browser does not ask a page before it closes that nobody has touched yet.
      this.run('0', true).catch(() => {});
    });
    this.pipe.on('Runtime.executionContextsCleared', () => {
      this.context = undefined;
    });
    this.pipe.on<{ payload: string; executionContextId: number }>('Runtime.bindingCalled', (call) => {
      // Frames and other sites find the same function, but nobody listens to them.
      if (call.executionContextId === this.context) events.called(call.payload);
    });
    this.pipe.on<{ name: string }>('Page.lifecycleEvent', ({ name }) => {
      if (name !== 'firstContentfulPaint' || this.context === undefined) return;
      // Many a mouse has a button that leads back, and there is only the empty page that the window began with.
      this.call('Page.resetNavigationHistory').catch(() => {});
      events.painted();
    });
    this.pipe.on('Inspector.targetCrashed', () => events.crashed());
  }

  private keepToPage(events: WindowEvents): void {
    this.pipe.on<{ url: string }>('Page.windowOpen', ({ url }) => events.left(url));
    this.pipe.on<{ targetInfo: Target }>(
      'Target.targetCreated',
      ({ targetInfo: { targetId, type, url } }) => {
        // The browser would open a window for a link, for a file that is dropped, and for its own keys.
        if (type === 'page' && targetId !== this.targetId && !ownPages.test(url))
          this.pipe.call('Target.closeTarget', { targetId }).catch(() => {});
      },
    );
    this.pipe.on<{ requestId: string; frameId: string; request: { url: string } }>(
      'Fetch.requestPaused',
      ({ requestId, frameId, request: { url } }) => {
        const isLeaving = frameId === this.targetId && new URL(url).origin !== this.origin;
        if (isLeaving) events.left(url);
        const answer = isLeaving
          ? this.call('Fetch.failRequest', { requestId, errorReason: 'Aborted' })
          : this.call('Fetch.continueRequest', { requestId });
        // The page may have given the request up by then.
        answer.catch(() => {});
      },
    );
  }

  /** The window begins with another document, which takes what runs in it along when it goes. */
  private async untilEmptyPage(): Promise<void> {
    const isThere = () =>
      this.evaluate<boolean>('location.protocol === "data:" && document.readyState === "complete"').catch(
        (error: Error) => {
          if (!error.message.includes('context')) throw error;
          return false;
        },
      );
    while (!(await isThere())) await pause(20);
  }
}

async function firstPage(pipe: DebuggingPipe): Promise<string> {
  while (true) {
    const { targetInfos } = await pipe.call<{ targetInfos: Target[] }>('Target.getTargets');
    const page = targetInfos.find(({ type }) => type === 'page');
    if (page) return page.targetId;
    await pause(20);
  }
}
