import { DriverGrpcClient } from './gen/driver.client';
import { createGrpcWebTransport } from './grpc_web_transport';

/** Tests put the address of their own service on the page before it loads. */
interface AddressGlobal {
  driverServiceAddress?: string;
}

/** The one client of the local driver service. Nothing is sent until somebody calls. */
export const driverService = {
  client: connectTo((globalThis as AddressGlobal).driverServiceAddress ?? 'http://127.0.0.1:3814'),
};

export function setClientAddress(address: string): void {
  driverService.client = connectTo(address);
}

function connectTo(address: string): DriverGrpcClient {
  return new DriverGrpcClient(createGrpcWebTransport(address));
}
