import { type MessageBus, sessionBus } from '@homebridge/dbus-native';
import type { HostTray } from '../host';
import type { Picture } from './picture';
import { MENU_PATH, offerMenu } from './tray_menu_on_bus';

const itemPath = '/StatusNotifierItem';
const itemInterface = 'org.kde.StatusNotifierItem';
const watcher = 'org.kde.StatusNotifierWatcher';

/**
 * A tray icon for the desktops that read them from the session's bus. It takes its place as soon as a tray is
 * there, since at login the program may be quicker than the desktop. Nothing without a bus.
 */
export async function trayOnBus(
  systemName: string,
  icon: Picture,
  click: () => void,
): Promise<HostTray | undefined> {
  const bus = connect();
  if (!bus) return undefined;
  let isInPlace = false;
  const item = {
    Category: 'Hardware',
    Id: systemName,
    Title: '',
    Status: 'Active',
    WindowId: 0,
    IconName: '',
    IconPixmap: [[icon.size, icon.size, opacityFirst(icon.pixels)]],
    ToolTip: ['', [], '', ''] as unknown[],
    ItemIsMenu: false,
    Menu: MENU_PATH,
    Activate: click,
    SecondaryActivate: click,
    // The desktop draws the menu itself.
    ContextMenu() {},
    Scroll() {},
  };
  bus.exportInterface(item, itemPath, {
    name: itemInterface,
    methods: {
      Activate: ['ii', ''],
      SecondaryActivate: ['ii', ''],
      ContextMenu: ['ii', ''],
      Scroll: ['is', ''],
    },
    signals: { NewTitle: [''], NewToolTip: [''], NewStatus: ['s'] },
    properties: {
      Category: 's',
      Id: 's',
      Title: 's',
      Status: 's',
      WindowId: 'i',
      IconName: 's',
      IconPixmap: 'a(iiay)',
      ToolTip: '(sa(iiay)ss)',
      ItemIsMenu: 'b',
      Menu: 'o',
    },
  });
  const setMenu = offerMenu(bus);

  const takePlace = () =>
    new Promise<void>((done) => {
      const register = {
        destination: watcher,
        path: '/StatusNotifierWatcher',
        interface: watcher,
        member: 'RegisterStatusNotifierItem',
        signature: 's',
        body: [bus.name],
      };
      bus.invoke(register, (error) => {
        isInPlace = !error;
        done();
      });
    });
  bus.signals.on(
    bus.mangle('/org/freedesktop/DBus', 'org.freedesktop.DBus', 'NameOwnerChanged'),
    ([name, , owner]: string[]) => {
      if (name !== watcher) return;
      isInPlace = false;
      if (owner) void takePlace();
    },
  );
  await new Promise<void>((done) =>
    bus.addMatch(`type='signal',member='NameOwnerChanged',arg0='${watcher}'`, () => done()),
  );
  await takePlace();

  return {
    isInPlace: () => isInPlace,
    setToolTip(text) {
      item.Title = text;
      item.ToolTip = ['', [], text, ''];
      for (const signal of ['NewTitle', 'NewToolTip']) bus.sendSignal(itemPath, itemInterface, signal);
    },
    setMenu,
    remove: () => bus.connection.end(),
  };
}

function connect(): MessageBus | undefined {
  try {
    const bus = sessionBus();
    // Without its bus the icon goes; the program goes on.
    bus.connection.on('error', () => {});
    return bus;
  } catch {
    return undefined;
  }
}

function opacityFirst(pixels: number[]): Buffer {
  const turned = Buffer.alloc(pixels.length);
  for (let at = 0; at < pixels.length; at += 4) {
    turned[at] = pixels[at + 3]!;
    turned.set(pixels.slice(at, at + 3), at + 1);
  }
  return turned;
}
