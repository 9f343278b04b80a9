/** Somebody waits for the device, so what has time is read later. */
export class GivenWay extends Error {}

/** For readings that have time: between two questions they give way to whoever calls for the next pass. */
export const givingWayTo = (isCalled: () => boolean) => ({
  giveWay() {
    if (isCalled()) throw new GivenWay();
  },
});
