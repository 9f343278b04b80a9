/*
 * Carries HID calls between a browser page and the simulated devices, which live outside the
 * browser. A page's call goes through `window.callDevices` to `#answer`, which looks at the
 * plugged and granted paths or asks the driver service; changes and reports come back through
 * `#callPages` and `window.tellHidChange`. `on` has to run before the pages load, as an init
 * script reaches only documents loaded after it. Whether an interface is open is known only on the
 * page, and what is granted only in the test's process.
 */
import type { BrowserContext } from '@playwright/test';
import { CheckSumType, DangleDevType } from '../../src/driver_link/gen/driver';
import { DriverGrpcClient } from '../../src/driver_link/gen/driver.client';
import { createGrpcWebTransport } from '../../src/driver_link/grpc_web_transport';
import type { DriverService, SimulatedDeviceOptions } from './driver_service';

interface PluggedDevice {
  path: string;
  vendorId: number;
  productId: number;
}

type Change = 'connect' | 'disconnect' | 'inputreport';

declare global {
  interface Window {
    /** Calls the simulated devices in the test's own process. */
    callDevices(operation: string, path: string, bytes?: number[]): Promise<unknown>;
    tellHidChange(change: Change, device?: PluggedDevice, report?: number[]): void;
  }
}

/**
 * A pretended `navigator.hid` on every page of a browser context, since the real chooser opens in no browser without a
 * window. The simulated devices of a driver service stand behind it, which gets every report as the page made it. What
 * the user has granted outlives the pages.
 */
export class PretendedHid {
  /** What the user does in the chooser: closes it, or picks the device with this path. */
  choice: 'closed' | 'refused' | string = 'closed';
  /** Another program has opened the devices for itself. */
  isHeld = false;
  readonly #client: DriverGrpcClient;
  readonly #plugged = new Set<string>();
  /**
   * Nothing is ever taken out, so a device that is plugged in again needs no second choice.
   */
  readonly #granted = new Set<string>();
  readonly #end = new AbortController();

  private constructor(
    readonly context: BrowserContext,
    readonly service: DriverService,
  ) {
    this.#client = new DriverGrpcClient(createGrpcWebTransport(service.address));
  }

  static async on(context: BrowserContext, service: DriverService): Promise<PretendedHid> {
    const hid = new PretendedHid(context, service);
    await context.exposeFunction('callDevices', hid.#answer);
    await context.addInitScript(pretendHid);
    // Not awaited, since the loop lasts as long as the stream; the catch keeps the end of the
    // stream in `stop` from becoming an unhandled rejection.
    void hid.#passNotifications().catch(() => {});
    return hid;
  }

  async stop(): Promise<void> {
    this.#end.abort();
    for (const path of this.#plugged) await this.service.control.unplug(path);
  }

  /**
   * Pages hear nothing of this; `getDevices` shows the path once a choice has granted it.
   */
  async plug(options: SimulatedDeviceOptions = {}): Promise<string> {
    const path = await this.service.control.plug(options);
    this.#plugged.add(path);
    return path;
  }

  async unplug(path: string): Promise<void> {
    await this.service.control.unplug(path);
    this.#plugged.delete(path);
    await this.#tellPages('disconnect', path);
  }

  /**
   * The set is filled before the pages are told, so a page that answers `connect` with
   * `getDevices` finds the device there.
   */
  async plugAgain(path: string): Promise<void> {
    await this.service.control.plugAgain(path);
    this.#plugged.add(path);
    await this.#tellPages('connect', path);
  }

  /**
   * An arrow function, because `exposeFunction` gets it without its object. What it throws rejects
   * the promise that the page awaits.
   */
  readonly #answer = async (operation: string, path: string, bytes: number[] = []): Promise<unknown> => {
    switch (operation) {
      case 'granted':
        return [...this.#plugged].filter((plugged) => this.#granted.has(plugged)).map(describe);
      case 'choose':
        if (this.choice === 'refused') throw new Error('Must be handling a user gesture.');
        if (this.choice === 'closed') return [];
        this.#granted.add(this.choice);
        return [describe(this.choice)];
      // Nothing is opened in the service: this only decides whether the page may mark its
      // interface as open.
      case 'open':
        if (this.isHeld) throw new Error('Failed to open the device.');
        return undefined;
      case 'read': {
        const { response } = await this.#client.readRawFeature({ devicePath: path });
        if (response.err) throw new Error(response.err);
        return [...response.msg];
      }
      // The page's `send` ends up here.
      default: {
        const { response } = await this.#client.sendRawFeature({
          devicePath: path,
          msg: Uint8Array.from(bytes),
          checkSumType: CheckSumType.None,
          dangleDevType: DangleDevType.DangleDevTypeNone,
        });
        if (response.err) throw new Error(response.err);
        return undefined;
      }
    }
  };

  async #tellPages(change: Change, path: string): Promise<void> {
    if (this.#granted.has(path)) await this.#callPages(change, describe(path));
  }

  async #passNotifications(): Promise<void> {
    // The stream names no device, so a report is passed on without one; empty messages are
    // dropped.
    const { responses } = this.#client.watchVender({}, { abort: this.#end.signal });
    for await (const { msg } of responses)
      if (msg.length > 0) await this.#callPages('inputreport', undefined, [...msg]);
  }

  async #callPages(change: Change, device?: PluggedDevice, report?: number[]): Promise<void> {
    // `evaluate` hands over a single argument, hence one object for all three values.
    const call = { change, device, report };
    for (const page of this.context.pages())
      await page.evaluate(({ change, device, report }) => window.tellHidChange(change, device, report), call);
  }
}

/** The path of a simulated device names its USB ids. */
function describe(path: string): PluggedDevice {
  // The first two groups of four upper-case hex digits behind an underscore count: `x_1234_ABCD`
  // gives vendor 4660 and product 43981.
  const ids = [...path.matchAll(/_([0-9A-F]{4})/g)].map(([, id]) => Number.parseInt(id!, 16));
  return { path, vendorId: ids[0]!, productId: ids[1]! };
}

/** Runs on the page before anything else, and so uses nothing of this file. */
function pretendHid() {
  const collection = (usagePage: number, usage: number, reportId?: number) => ({
    usagePage,
    usage,
    inputReports: reportId === undefined ? [] : [{ reportId }],
  });
  // One device shows up as three interfaces. Input reports reach only `notifications`, and feature
  // reports work only on `settings`.
  const roles = {
    media: [collection(0x0c, 1, 3)],
    notifications: [collection(0x0c, 1, 3), collection(0xffff, 1, 5)],
    settings: [collection(0xffff, 2)],
  };

  class Interface extends EventTarget {
    productName = 'Pretended-keyboard 1';
    opened = false;
    isBusy = false;
    oninputreport: ((event: Event) => void) | null = null;
    collections;
    constructor(
      readonly path: string,
      readonly vendorId: number,
      readonly productId: number,
      readonly role: keyof typeof roles,
    ) {
      super();
      this.collections = roles[role];
    }
    async open() {
      if (this.opened || this.isBusy)
        throw new DOMException('An operation is in progress.', 'InvalidStateError');
      // Set before the wait, so that a second `open` in the meantime fails as it does on an open
      // interface. The `finally` allows another try after a failure.
      this.isBusy = true;
      try {
        await window.callDevices('open', this.path);
        this.opened = true;
      } finally {
        this.isBusy = false;
      }
    }
    async close() {
      this.opened = false;
    }
    async sendFeatureReport(reportId: number, data: Uint8Array) {
      this.demandSettings();
      if (reportId !== 0 || data.length !== 64) throw new DOMException('Failed to write.', 'NotAllowedError');
      await window.callDevices('send', this.path, [...data]);
    }
    async receiveFeatureReport() {
      this.demandSettings();
      const answer = (await window.callDevices('read', this.path)) as number[];
      // The view starts behind three filler bytes: an answer of 1, 2 lies in a buffer of 9, 9, 9,
      // 1, 2. Code that reads the whole buffer instead of the view gets wrong bytes.
      return new DataView(Uint8Array.of(9, 9, 9, ...answer).buffer, 3);
    }
    demandSettings() {
      if (!this.opened || this.role !== 'settings')
        throw new DOMException('Failed to write the feature report.', 'NotAllowedError');
    }
  }

  // The page gets the same objects each time it asks, since their `opened` state and handlers must
  // last.
  let known: Interface[] = [];
  function interfacesOf({ path, vendorId, productId }: PluggedDevice): Interface[] {
    const found = known.filter((device) => device.path === path);
    if (found.length > 0) return found;
    const created = (['media', 'notifications', 'settings'] as const).map(
      (role) => new Interface(path, vendorId, productId, role),
    );
    known.push(...created);
    return created;
  }

  const hid = Object.assign(new EventTarget(), {
    getDevices: async () =>
      ((await window.callDevices('granted', '')) as PluggedDevice[]).flatMap(interfacesOf),
    requestDevice: async () =>
      ((await window.callDevices('choose', '')) as PluggedDevice[]).flatMap(interfacesOf),
  });
  // An own property hides the browser's read-only getter, which an assignment would not replace.
  Object.defineProperty(navigator, 'hid', { value: hid });

  window.tellHidChange = (change, device, report) => {
    if (report) {
      // The first byte is the report's id: 5, 1, 2 becomes `reportId` 5 with a view of 1, 2 that
      // starts behind one filler byte.
      const [reportId, ...data] = report;
      const event = new Event(change);
      Object.assign(event, { reportId, data: new DataView(Uint8Array.of(7, ...data).buffer, 1) });
      for (const { opened, role, oninputreport } of known)
        if (opened && role === 'notifications') oninputreport?.(event);
    }
    if (!device) return;
    // Looked up before a disconnect forgets them, so that the event carries the very objects that
    // the page holds.
    const interfaces = interfacesOf(device);
    if (change === 'disconnect') {
      // Once forgotten, a device that comes back gets new objects, which start closed.
      known = known.filter(({ path }) => path !== device.path);
      for (const gone of interfaces) gone.opened = false;
    }
    // One event for each interface, so three for a device.
    for (const one of interfaces) hid.dispatchEvent(Object.assign(new Event(change), { device: one }));
  };
}
