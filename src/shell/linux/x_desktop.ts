import x11, { type XClient, type XDisplay } from 'x11';
import type { Picture } from './picture';

/** What a browser cannot do to its window: take the frame off, hide it, and show it again. */
export interface XWindow {
  isMapped: boolean;
  /** One picture in several sizes, for taskbars and window lists. */
  setIcon(pictures: Picture[]): void;
  map(): void;
  unmap(): void;
}

export interface XDesktop {
  height: number;
  /** Resolves when a window of this class comes up. It has lost its frame by then, and is hidden again. */
  takeWindow(windowClass: string): Promise<XWindow>;
  pointer(): Promise<{ x: number; y: number }>;
  close(): void;
}

/** Nothing without an X server. */
export async function connectToX(): Promise<XDesktop | undefined> {
  const display = await connect();
  if (!display) return undefined;
  const { client } = display;
  const { root, pixel_height: height } = display.screen[0]!;
  // Not every log-out ends the programs of its desktop.
  client.on('end', () => process.kill(process.pid, 'SIGTERM'));
  const atom = (name: string) =>
    new Promise<number>((resolve, reject) =>
      client.InternAtom(false, name, (error, value) => (error ? reject(error) : resolve(value))),
    );
  const [windowList, windowClassName, frameHints, activeWindow, icon, cardinal] = await Promise.all([
    atom('_NET_CLIENT_LIST'),
    atom('WM_CLASS'),
    atom('_MOTIF_WM_HINTS'),
    atom('_NET_ACTIVE_WINDOW'),
    atom('_NET_WM_ICON'),
    atom('CARDINAL'),
  ]);
  const { PropertyChange, SubstructureNotify, SubstructureRedirect } = x11.eventMask;
  client.ChangeWindowAttributes(root, { eventMask: PropertyChange });

  async function find(windowClass: string): Promise<number | undefined> {
    const list = await read(client, root, windowList);
    for (let at = 0; at < list.length; at += 4) {
      const window = list.readUInt32LE(at);
      const names = (await read(client, window, windowClassName)).toString().split('\0');
      if (names.includes(windowClass)) return window;
    }
    return undefined;
  }

  /** The browser writes its own values again, whenever the desktop's theme or the page's picture changes. */
  function keep(window: number, property: number, type: number, numbers: number[]): void {
    const value = Buffer.from(new Uint32Array(numbers).buffer);
    const write = () => client.ChangeProperty(0, window, property, type, 32, value);
    client.on('event', async ({ name, wid, atom }) => {
      if (name !== 'PropertyNotify' || wid !== window || atom !== property) return;
      if (!(await read(client, window, property)).equals(value)) write();
    });
    write();
  }

  function control(window: number): XWindow {
    return {
      isMapped: true,
      setIcon: (pictures) => keep(window, icon, cardinal, pictures.flatMap(inNumbers)),
      map() {
        client.MapWindow(window);
        client.SendClientMessage(root, window, activeWindow, 32, [2, 0, 0, 0, 0]);
        this.isMapped = true;
      },
      unmap() {
        client.UnmapWindow(window);
        // A minimised window is unmapped already: by this the window manager learns that it is to go.
        const event = { name: 'UnmapNotify', event: root, wid: window, fromConfigure: false, seq: 0 };
        client.SendEvent(root, 0, SubstructureNotify | SubstructureRedirect, event);
        this.isMapped = false;
      },
    };
  }

  return {
    height,
    pointer: () =>
      new Promise((resolve, reject) =>
        client.QueryPointer(root, (error, place) =>
          error ? reject(error) : resolve({ x: place.rootX, y: place.rootY }),
        ),
      ),
    takeWindow: (windowClass) =>
      new Promise((resolve) => {
        let isTaken = false;
        async function look() {
          const window = isTaken ? undefined : await find(windowClass);
          if (!window || isTaken) return;
          isTaken = true;
          client.ChangeWindowAttributes(window, { eventMask: PropertyChange });
          keep(window, frameHints, frameHints, noFrame);
          const controlled = control(window);
          controlled.unmap();
          resolve(controlled);
        }
        client.on('event', ({ name, atom }) => {
          if (name === 'PropertyNotify' && atom === windowList) void look();
        });
        void look();
      }),
    close: () => client.terminate(),
  };
}

/** Flags: only the decorations are told. Decorations: none. */
const noFrame = [2, 0, 0, 0, 0];

/** Width, height, and a number for each pixel. */
const inNumbers = ({ size, pixels }: Picture): number[] => [
  size,
  size,
  ...Array.from({ length: size * size }, (_, at) => {
    const [red, green, blue, opacity] = pixels.slice(at * 4, at * 4 + 4) as [number, number, number, number];
    return ((opacity << 24) | (red << 16) | (green << 8) | blue) >>> 0;
  }),
];

function connect(): Promise<XDisplay | undefined> {
  return new Promise((resolve) => {
    if (!process.env['DISPLAY']) return resolve(undefined);
    const client = x11.createClient((error, display) => resolve(error ? undefined : display));
    client.on('error', () => resolve(undefined));
  });
}

function read(client: XClient, window: number, property: number): Promise<Buffer> {
  return new Promise((resolve) =>
    // A window may be gone before it is asked.
    client.GetProperty(0, window, property, 0, 0, 100_000, (error, value) =>
      resolve(error ? Buffer.alloc(0) : value.data),
    ),
  );
}
