import type {} from '@homebridge/dbus-native';

/** What the shell uses of the package beyond its own types. */
declare module '@homebridge/dbus-native' {
  export interface BusInterface {
    name: string;
    /** types of the arguments and of the answer */
    methods?: Record<string, [string, string]>;
    signals?: Record<string, [string]>;
    properties?: Record<string, string>;
  }
  export interface BusMessage {
    destination: string;
    path: string;
    interface: string;
    member: string;
    signature: string;
    body: unknown[];
  }
  export interface MessageBus {
    name?: string;
    signals: NodeJS.EventEmitter;
    mangle(path: string, interfaceName: string, member: string): string;
    exportInterface(object: object, path: string, description: BusInterface): void;
    sendSignal(path: string, interfaceName: string, name: string, signature?: string, body?: unknown[]): void;
    requestName(name: string, flags: number, done: (error: unknown) => void): void;
    addMatch(match: string, done: (error: unknown) => void): void;
  }
  export interface BusConnection {
    end(): void;
  }
  export function sessionBus(): MessageBus;
  export function createClient(options: { busAddress: string }): MessageBus;
}
