/*
 * Draws a key switch whose stem sinks with a travel value, either the configured press travel or
 * the live one from the keyboard. Both variants hand reader functions to one picture, which polls
 * them each animation frame and writes to the SVG directly, without a React render.
 */
import { appStore, defaultMaxTravel } from '../../../../store';
import {
  artCellFactory,
  domHelper,
  FlexBox,
  pressTestArtTable,
  setStyle,
  useArtCell,
  useDivRef,
} from '../../../../ui_kit';
import { drawWhenChanged } from './draw_when_changed';

const build = artCellFactory(pressTestArtTable).按压测试图2;
/** px that the switch goes down over its whole travel */
const stroke = 14;

/** How deep the selected keys have to be pressed. */
export function PressTestSwitch() {
  return <SwitchPicture readTravel={() => appStore.state_行程设置.按下行程} readZoom={zoomInWindow} />;
}

/** How deep the key is that moves on the keyboard. */
export function LivePressTestSwitch() {
  return <SwitchPicture readTravel={() => appStore.模拟测试数值} readZoom={() => 1} />;
}

function SwitchPicture({ readTravel, readZoom }: { readTravel: () => number; readZoom: () => number }) {
  const ref = useDivRef();
  useArtCell({
    ref,
    onInit: (container) => {
      const cell = build(container);
      const { switch: part } = cell.show((state) => state.default)!.id;
      // The returned stop function reaches onCleanup, which ends the frame loop.
      return drawWhenChanged(
        () => [pressedPart(readTravel()), readZoom()],
        (pressed, zoom) => {
          domHelper.svg_setTransformY(part, stroke * pressed);
          setStyle(cell.root!, 'zoom', String(zoom));
        },
      );
    },
    onCleanup: (stop) => stop(),
  });
  return <FlexBox divRef={ref} style={{ pointerEvents: 'none' }} />;
}

/** 0 to 1 */
function pressedPart(travel: number): number {
  // A maximum of 0 falls back to the default. With a maximum of 4, a travel of 1 gives 0.25, so
  // the part moves 3.5 px.
  return Math.max(0, Math.min(1, travel / (appStore.选中按键行程最大值 || defaultMaxTravel)));
}

function zoomInWindow(): number {
  const { innerWidth } = window;
  if (innerWidth <= 1280) return 0.6;
  if (innerWidth <= 1440) return 0.65;
  return innerWidth <= 1500 ? 0.7 : 0.8;
}
