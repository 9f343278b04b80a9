import type { Board } from './board';
import type { System } from './fn_layers';
import type { LightFrame } from './light_pictures';
import type { Lights } from './lights';
import type { Macros } from './macros';
import type { Magnetic } from './magnetic';
import type { KeyboardScreen } from './screen';
import type { factorySettings } from './settings';

/** What every keyboard holds, whatever commands it speaks. Memory, own keys and tests reach for these parts. */
export interface KeyboardParts {
  readonly board: Board;
  readonly settings: { values: typeof factorySettings };
  /** By profile and sub-layer. */
  readonly keys: { layers: Uint8Array[][] };
  readonly fnKeys: { layers: Record<System, Uint8Array[]> };
  readonly macros: Macros;
  readonly magnetic: Magnetic;
  readonly lights: Lights;
  readonly lightPictures: { pictures: Uint8Array[]; animation: (LightFrame | undefined)[] };
  readonly screen: KeyboardScreen;
  receive(report: Uint8Array): void;
  answer(): Uint8Array;
  reset(): void;
}
