/** Somebody waits for the device, so what has time is read later. */
export class GivenWay extends Error {}

/** The device for questions that have time: between two of them it gives way to whoever calls for the next pass. */
export const unhurried = <Device extends object>(dev: Device, isCalled: () => boolean): Device =>
  new Proxy(dev, {
    get(target, name, self) {
      if (name === 'commonMsg' && isCalled()) throw new GivenWay();
      return Reflect.get(target, name, self);
    },
  });
