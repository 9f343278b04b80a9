import { deserialize, serialize } from 'node:v8';
import type { Unit } from './unit';

/** Where the memories of simulated devices outlive the service, as those of real devices do. */
export interface DeviceMemories {
  saveDevice(name: string, memory: Uint8Array): Promise<void>;
  loadDevice(name: string): Uint8Array | undefined;
}

interface Saved {
  format: number;
  memory: object;
}

export function pack({ firmware: { memory } }: Unit): Uint8Array | undefined {
  return memory && serialize({ format: memory.format, memory: memory.save() } satisfies Saved);
}

/** A memory in another form, or of a newer Node, is laid aside: the device is as the factory made it. */
export function unpack({ firmware: { memory } }: Unit, bytes: Uint8Array): void {
  let saved: Saved;
  try {
    saved = deserialize(bytes);
  } catch {
    return;
  }
  if (memory && saved?.format === memory.format) memory.load(saved.memory);
}
