/*
 * Renders one travel mode as a radio item with an icon and a text that is fitted to its room.
 * Selection and hover choose one of three icon sheets, and the mode chooses the picture within
 * that sheet.
 */
import {
  _menu_模式_icon_current,
  _menu_模式_icon_current_hover,
  _menu_模式_icon_default,
  artCellFactory,
  FlexBox,
  FontFitWrapper,
  releaseOnly,
  useArtCell,
  useControl,
  useDivRef,
  useHover,
} from '../../../../ui_kit';
import type { TravelMode } from './travel_presets';

interface ModeMenuItemProps {
  text?: string;
  icon: TravelMode;
  isCurrent?: boolean;
  disabled?: boolean;
  onClick: () => void;
  w?: number;
  h?: number;
}

const icons = artCellFactory({
  ..._menu_模式_icon_default,
  ..._menu_模式_icon_current,
  ..._menu_模式_icon_current_hover,
});
type IconSheet = keyof typeof icons;

/** One travel mode of the menu. */
export function ModeMenuItem(props: ModeMenuItemProps) {
  const { text = '', icon, isCurrent = false, disabled = false, onClick, w = 120, h = 40 } = props;
  const ref = useDivRef();
  // A disabled item never counts as hovered, so its icon does not react to the pointer.
  const isHovered = useHover(ref) && !disabled;
  useControl(ref, { role: 'radio', isChecked: isCurrent, disabled });
  // Hover only matters for the current item; the others keep the default sheet.
  const sheet: IconSheet = !isCurrent
    ? 'menu_模式_icon_default'
    : isHovered
      ? 'menu_模式_icon_current_hover'
      : 'menu_模式_icon_current';
  return (
    <FlexBox
      divRef={ref}
      w={w}
      h={h}
      className="mode-menu-item"
      onClick={() => {
        if (!disabled) onClick();
      }}
    >
      <ModeIcon key={sheet} sheet={sheet} mode={icon} />
      <FontFitWrapper>
        <div>{text}</div>
      </FontFitWrapper>
    </FlexBox>
  );
}

/**
 * The caller keys this by sheet, so a new sheet mounts a new icon and builds its cell afresh,
 * while a new mode only shows another state of the same cell.
 */
function ModeIcon({ sheet, mode }: { sheet: IconSheet; mode: TravelMode }) {
  const ref = useDivRef();
  useArtCell({
    ref,
    onInit: icons[sheet],
    onRefresh: (cell) => cell.show(() => mode),
    onCleanup: releaseOnly,
  });
  return <FlexBox divRef={ref} />;
}
