import { DriverGrpcClient } from './gen/driver.client';
import { createGrpcWebTransport } from './grpc_web_transport';
import { sinceWhen } from './one_page';
import { onlyToOwnService } from './own_service';

declare global {
  interface ImportMetaEnv {
    /** Of the driver service, where the build knows another than the usual one. */
    readonly DRIVER_PORT?: string;
  }
}

const usualAddress = `http://127.0.0.1:${import.meta.env?.DRIVER_PORT ?? 3814}`;

/** The one client of the local driver service. Nothing is sent until somebody calls. */
export const driverService = {
  client: connectTo(usualAddress),
  /** Called when it takes calls and answers none. */
  onSilence: () => {},
};

export function setClientAddress(address: string): void {
  driverService.client = connectTo(address);
}

/** A page in a browser cannot learn whose service it is. The desktop program's can. */
export function callOwnServiceAlone(isOwn: () => Promise<boolean>): void {
  driverService.client = connectTo(usualAddress, onlyToOwnService(isOwn));
}

function connectTo(address: string, guard?: ReturnType<typeof onlyToOwnService>): DriverGrpcClient {
  const options = { fetchInit: ownName(), ...guard };
  return new DriverGrpcClient(createGrpcWebTransport(address, () => driverService.onSilence(), options));
}

/**
 * The service keeps callers apart, and a browser sends the calls of one page over several connections. So the page
 * names the moment when the user turned to it in the address that it calls from.
 */
function ownName(): RequestInit {
  // The benches run it without a page.
  const page = globalThis.location?.href ?? 'http://localhost';
  return {
    get referrer() {
      return new URL(`/?since=${sinceWhen()}`, page).href;
    },
    referrerPolicy: 'unsafe-url',
  };
}
