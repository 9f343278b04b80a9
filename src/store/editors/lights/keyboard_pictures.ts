import { ColorUtil, fromBase64, toBase64 } from '../../../common';
import type { AppStore } from '../../app_store_shape';
import type { LightFrame } from '../../device_state/light';
import { coloursOf } from './light_frames';

/** Colours of keys on their way into a drawing of the keyboard, and back out of one. */
export interface KeyboardPictures {
  /** Paints the keys of the picture on show, which otherwise follows with its next refresh. */
  updateKeyboardColors(): void;
  /** A copy of the picture on show with the colours of the frame. */
  frameToSvg(frame: LightFrame): SVGElement | undefined;
  /** Any element as a drawing. */
  convertDivToSVG(element: HTMLElement): SVGSVGElement;
  /** A data URL; empty for nothing. */
  svgElement2ImageSource(element: Element | null | undefined): string;
  base64StringToKeyboardSvg(source: string): SVGElement;
  /** The keyboard takes the colours of a drawing: of its text, or of its data URL. */
  base64BufferToKeyboardState(bytes: Uint8Array): void;
  syncKeyboardWithCurrentFrame(source: string): void;
}

const svgNamespace = 'http://www.w3.org/2000/svg';

export function createKeyboardPictures(store: AppStore): KeyboardPictures {
  const editor = () => store.state_lightCustomizationPage;

  /** The keys of one state of the keyboard, each with its face. */
  function facesOf(picture: Element, state: string): [key: string, face: Element, part: SVGElement][] {
    const parts = picture.querySelectorAll<SVGElement>(`:is([id="${state}"], [id="#${state}"]) g g[id]`);
    return [...parts].flatMap((part) => {
      const key = part.id.replace('#', '');
      const face = part.querySelector('rect');
      return face && store.keyboardState.keys[key] ? [[key, face, part]] : [];
    });
  }

  function paint(picture: Element, state: string, colourOf: (key: string) => number | undefined) {
    for (const [key, face] of facesOf(picture, state)) {
      const colour = colourOf(key);
      if (colour !== undefined) face.setAttribute('fill', ColorUtil.numToUiColor(colour));
    }
  }

  function takeColours(picture: Element, states: string[]) {
    for (const [key, face, part] of states.flatMap((state) => facesOf(picture, state))) {
      const colour = /^#([\da-f]{6})$/i.exec(face.getAttribute('fill') ?? '')?.[1];
      if (colour && part.style.display !== 'none')
        store.keyboardState.keys[key]!.keyColor = Number.parseInt(colour, 16);
    }
  }

  return {
    updateKeyboardColors() {
      const { keyboardSvg } = editor();
      if (keyboardSvg) paint(keyboardSvg, 'default', (key) => store.keyboardState.keys[key]?.keyColor);
    },
    frameToSvg(frame) {
      const picture = editor().keyboardSvg?.cloneNode(true) as SVGElement | undefined;
      const colours = coloursOf(frame);
      for (const state of ['default', 'current', 'current_hover'])
        if (picture) paint(picture, state, (key) => colours.get(key));
      return picture;
    },
    convertDivToSVG(element) {
      const { width, height } = element.getBoundingClientRect();
      const picture = document.createElementNS(svgNamespace, 'svg');
      const room = document.createElementNS(svgNamespace, 'foreignObject');
      for (const [name, value] of Object.entries({ width, height, viewBox: `0 0 ${width} ${height}` }))
        picture.setAttribute(name, String(value));
      for (const side of ['width', 'height']) room.setAttribute(side, '100%');
      room.append(element.cloneNode(true));
      picture.append(room);
      return picture;
    },
    svgElement2ImageSource(element) {
      if (!element) return '';
      const bytes = new TextEncoder().encode(new XMLSerializer().serializeToString(element));
      return `data:image/svg+xml;base64,${toBase64(bytes)}`;
    },
    base64StringToKeyboardSvg: (source) => parseDrawing(bytesOf(source)),
    base64BufferToKeyboardState: (bytes) => takeColours(parseDrawing(bytes), ['default', 'current']),
    syncKeyboardWithCurrentFrame: (source) => takeColours(parseDrawing(bytesOf(source)), ['default']),
  };
}

const bytesOf = (source: string) => fromBase64(source.slice(source.indexOf(',') + 1));

function parseDrawing(bytes: Uint8Array): SVGElement {
  const text = new TextDecoder().decode(bytes);
  return new DOMParser().parseFromString(text, 'image/svg+xml').documentElement as unknown as SVGElement;
}
