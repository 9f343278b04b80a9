/*
 * Plays the part of the desktop's tray on a D-Bus session bus. `open` takes the watcher's name, a
 * program registers its icon there, and from then on each question goes through `ask` to the name
 * it registered. Before that, `ask` rejects.
 */
import { type BusMessage, createClient, type MessageBus } from '@homebridge/dbus-native';

/** The tray of a test's desktop: it reads the icon that a program offers, and clicks in its menu. */
export class Tray {
  /**
   * The bus name of the program that registered last.
   */
  private item: string | undefined;

  private constructor(private readonly bus: MessageBus) {}

  static async open(busAddress: string): Promise<Tray> {
    const bus = createClient({ busAddress });
    const tray = new Tray(bus);
    const watcher = 'org.kde.StatusNotifierWatcher';
    const register = (item: string) => {
      tray.item = item;
    };
    // Exported before the name is requested, so that whoever sees the name can already call the
    // method.
    bus.exportInterface({ RegisterStatusNotifierItem: register }, '/StatusNotifierWatcher', {
      name: watcher,
      methods: { RegisterStatusNotifierItem: ['s', ''] },
    });
    await new Promise((done) => bus.requestName(watcher, 0, done));
    return tray;
  }

  async toolTip(): Promise<string> {
    const [, [title]] = await this.ask<[unknown, [string]]>(properties, 'Get', 'ss', [
      itemInterface,
      'Title',
    ]);
    return title;
  }

  /** A separator is an empty text. */
  async menu(): Promise<string[]> {
    return (await this.entries()).map(({ label }) => label);
  }

  /**
   * Reads the menu afresh for the entry's id; the label has to match exactly.
   */
  async choose(label: string): Promise<void> {
    const entry = (await this.entries()).find((candidate) => candidate.label === label);
    await this.ask(menuInterface, 'Event', 'isvu', [entry!.id, 'clicked', ['s', ''], 0]);
  }

  async click(): Promise<void> {
    await this.ask(itemInterface, 'Activate', 'ii', [0, 0]);
  }

  close(): void {
    this.bus.connection.end();
  }

  private async entries(): Promise<{ id: number; label: string }[]> {
    // Asks from the root (0) at full depth (-1) for all properties. Position 1 skips the layout's
    // revision number; of the layout, only the top level is used.
    const [, , children] = await this.ask<Layout>(menuInterface, 'GetLayout', 'iias', [0, -1, []], 1);
    return children.map(([, [[id, facts]]]) => {
      const label = facts.find(([name]) => name === 'label');
      return { id, label: label?.[1][1][0] ?? '' };
    });
  }

  /** Gives one value of the answer. */
  private ask<Answer>(
    interfaceName: string,
    member: string,
    signature: string,
    body: unknown[],
    position = 0,
  ): Promise<Answer> {
    // Questions about properties go to the icon's path too, which `toolTip` relies on.
    const path = interfaceName === menuInterface ? '/MenuBar' : '/StatusNotifierItem';
    return new Promise((resolve, reject) => {
      if (!this.item) return reject(new Error('No program has offered an icon'));
      const message: BusMessage = {
        ...{ destination: this.item, path, interface: interfaceName },
        ...{ member, signature, body },
      };
      this.bus.invoke(message, (error, ...values: unknown[]) =>
        error ? reject(new Error(error.message)) : resolve(values[position] as Answer),
      );
    });
  }
}

const itemInterface = 'org.kde.StatusNotifierItem';
const menuInterface = 'com.canonical.dbusmenu';
const properties = 'org.freedesktop.DBus.Properties';

/**
 * A value comes as its type and a list with the content, so a label is `[type, ['Quit']]`.
 */
type Layout = [
  id: number,
  facts: [name: string, value: [type: unknown, values: string[]]][],
  children: Variant[],
];
type Variant = [type: unknown, values: [Layout]];
