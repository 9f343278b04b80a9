/*
 * Shows the picture of a layout, scaled to the room around it, and with isLight a numbered dot on
 * each listed button and a tip beside the hovered one. MousePicture gets the dots from
 * getMouseLayout, stateOf derives the state of each from the chosen button and its binding, and
 * Dot turns that state into colours and passes pointer events back. The hovered dot is kept here,
 * while the chosen button belongs to the caller.
 */
import { type CSSProperties, type PointerEvent, useLayoutEffect, useRef, useState } from 'react';
import type { KeyConfig } from '../../../devices';
import { getStrings } from '../../../JSON';
import type { MouseButton } from '../../../keys';
import { FixedPortal } from '../../../page_parts';
import { configOfButton, describeMouseBinding, nameOfBinding } from '../buttons/mouse_bindings';
import { getMouseLayout, type MouseButtonDot, type MouseLayout } from './mouse_layouts';
import './mouse_picture.css';

export interface MousePictureProps {
  layout?: string;
  configs: readonly KeyConfig[];
  /** the chosen button */
  value?: MouseButton | null;
  onClick?: (dot: MouseButtonDot) => void;
  /** The buttons are numbered. */
  isLight?: boolean;
}

/**
 * The position is taken when the pointer enters a dot, so the tip does not follow it within the
 * dot.
 */
interface Hovered {
  dot: MouseButtonDot;
  x: number;
  y: number;
}

/** A mouse as large as its place allows, with a number on each button that can be changed. */
export function MousePicture({ layout: key, configs, value, onClick, isLight }: MousePictureProps) {
  const layout = getMouseLayout(key);
  const { mouse_url, mouse_w, mouse_h, mouselayout } = layout;
  const picture = useRef<HTMLDivElement>(null);
  const [hovered, setHovered] = useState<Hovered>();

  // The parent is observed because the picture itself has a fixed size in px. The observer also
  // reports once when it starts, which sets the first zoom. Its callback holds the size of the
  // picture, so a layout of another size needs a new one.
  useLayoutEffect(() => {
    const { style, parentElement: room } = picture.current!;
    const observer = new ResizeObserver(([entry]) => {
      const { width, height } = entry!.contentRect;
      // The smaller ratio keeps the whole picture visible: 310 by 466 in a room of 620 by 466
      // gives min(2, 1) = 1. The dots lie inside the zoomed element and keep their px of the
      // picture.
      style.zoom = String(Math.min(width / mouse_w, height / mouse_h));
    });
    observer.observe(room!);
    return () => observer.disconnect();
  }, [mouse_w, mouse_h]);

  const configOf = ({ value: button }: MouseButtonDot) => configOfButton(configs, button);
  const nameOf = (dot: MouseButtonDot) => {
    const strings: Record<string, string | undefined> = getStrings();
    // The name of the binding comes first, then the text for the button, then its key; || also
    // passes over empty texts.
    return nameOfBinding(dot.value, configOf(dot)) || strings[dot.code] || dot.code;
  };

  return (
    <div className="mouse-picture">
      <div ref={picture} style={{ width: mouse_w, height: mouse_h }}>
        <img src={mouse_url} alt="" draggable={false} />
        {isLight &&
          mouselayout.map((dot) => (
            <Dot
              key={dot.value}
              dot={dot}
              layout={layout}
              state={stateOf(dot, configOf(dot), value)}
              name={nameOf(dot)}
              isHovered={hovered?.dot.value === dot.value}
              onEnter={({ clientX: x, clientY: y }) => setHovered({ dot, x, y })}
              onLeave={() => setHovered(undefined)}
              onClick={() => onClick?.(dot)}
            />
          ))}
      </div>
      {isLight && hovered && (
        <FixedPortal top={hovered.y - 40} left={hovered.x + 20}>
          <div className="mouse-tip">{nameOf(hovered.dot)}</div>
        </FixedPortal>
      )}
    </div>
  );
}

type DotState = 'active' | 'chose' | 'modifyBk' | 'disableBk';

/**
 * The order decides: a chosen button shows as chosen even when it is changed or disabled. A
 * binding without text counts as unchanged.
 */
function stateOf(dot: MouseButtonDot, config?: KeyConfig, chosen?: MouseButton | null): DotState {
  if (dot.value === chosen) return 'chose';
  const { text } = describeMouseBinding(dot.value, config);
  if (text === undefined) return 'active';
  return text === '禁用按键' ? 'disableBk' : 'modifyBk';
}

interface DotProps {
  dot: MouseButtonDot;
  layout: MouseLayout;
  state: DotState;
  name: string;
  isHovered: boolean;
  onEnter: (event: PointerEvent) => void;
  onLeave: () => void;
  onClick: () => void;
}

function Dot({ dot, layout, state, name, isHovered, onEnter, onLeave, onClick }: DotProps) {
  const { radius, size } = layout;
  // The type admits just the keys that hold colours, not radius or mouselayout.
  const colours = (of: keyof MouseLayout & ('hover' | DotState)) => layout[of];
  // Hovering recolours only dots in the plain state, so a changed or disabled one stays
  // recognisable under the pointer.
  const { back, clor, border } = colours(isHovered && state === 'active' ? 'hover' : state);
  const style = {
    left: dot.x,
    top: dot.y,
    width: radius,
    height: radius,
    fontSize: size,
    '--ground': back,
    '--text': clor,
    '--edge': border,
    '--pressed-ground': layout.chose.back,
    '--pressed-text': layout.chose.clor,
  } as CSSProperties;
  return (
    <button
      type="button"
      className="mouse-dot"
      aria-label={name}
      aria-pressed={state === 'chose'}
      data-button={dot.value}
      data-state={state}
      style={style}
      onPointerEnter={onEnter}
      onPointerLeave={onLeave}
      onClick={onClick}
    >
      {dot.order}
    </button>
  );
}
