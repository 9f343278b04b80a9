/*
 * Displays the menu sprites in fixed states, apart from the menus themselves. Each builder comes
 * from one art table, and Art draws a single state of the builder it is given. Loops over state
 * names lay out the variants, with the dark icons on turquoise bars and the others on the
 * section's dark ground.
 */
import { type ArtBuilder, artCellFactory } from '../../art/art_cells';
import { releaseOnly, useArtCell, useDivRef } from '../../art/use_art_cell';
import { FlexBox } from '../../layout/flex_box';
import * as modes from '../../menu_art/mode_art';
import * as sideMenu from '../../menu_art/side_menu_art';
import { Row, type Section } from '../section';

/**
 * These builders are made once for the module and shared by the Art elements below.
 */
const entry = artCellFactory(sideMenu._menu_侧边导航栏).menu_侧边导航栏;
const mode = artCellFactory(sideMenu._menu_模式).menu_模式;
const white = artCellFactory(sideMenu._menu_侧边导航栏_icon_default).menu_侧边导航栏_icon_default;
const dark = artCellFactory(sideMenu._menu_侧边导航栏_icon_current).menu_侧边导航栏_icon_current;
const modeGrey = artCellFactory(modes._menu_模式_icon_default).menu_模式_icon_default;
const modeDark = artCellFactory(modes._menu_模式_icon_current).menu_模式_icon_current;
const modeWhite = artCellFactory(modes._menu_模式_icon_current_hover).menu_模式_icon_current_hover;

/** One state of a sprite, drawn as it is. */
function Art<State extends string>({ builder, state }: { builder: ArtBuilder<State>; state: State }) {
  const ref = useDivRef();
  // Both props share the State parameter, which ties the state name to the sprite of the builder.
  // The callback for show ignores its argument and returns that name directly.
  useArtCell({
    ref,
    onInit: builder,
    onRefresh: (cell) => cell.show(() => state),
    onCleanup: releaseOnly,
  });
  return <FlexBox divRef={ref} />;
}

/**
 * Reads the icon names from the default table, so an added icon appears by itself. Object.keys
 * yields plain strings, and the cast takes the state type from the props of Art. The same names
 * also drive the dark icons, so both tables must hold them.
 */
const functions = Object.keys(
  sideMenu._menu_侧边导航栏_icon_default.menu_侧边导航栏_icon_default.id,
) as Parameters<
  typeof Art<keyof typeof sideMenu._menu_侧边导航栏_icon_default.menu_侧边导航栏_icon_default.id>
>[0]['state'][];
/**
 * Kept as literals so that the names can be checked against the states of the three mode icon
 * builders.
 */
const modeNames = ['舒适模式', '灵敏模式', '自定义模式', '游戏模式'] as const;
/**
 * Used for both entry and mode, so each of the two sprites needs all four states.
 */
const entryStates = ['default', 'current', 'hover', 'current_hover'] as const;

function Content() {
  return (
    <>
      <Row title="entries, with the placeholder that the menu replaces">
        {entryStates.map((state) => (
          <Art key={state} builder={entry} state={state} />
        ))}
      </Row>
      <Row title="functions">
        {functions.map((name) => (
          <Art key={name} builder={white} state={name} />
        ))}
      </Row>
      <div style={{ background: '#74EBD5', padding: 12, display: 'flex', gap: 16 }}>
        {functions.map((name) => (
          <Art key={name} builder={dark} state={name} />
        ))}
      </div>
      <Row title="modes">
        {entryStates.map((state) => (
          <Art key={state} builder={mode} state={state} />
        ))}
        {modeNames.map((name) => (
          <Art key={name} builder={modeGrey} state={name} />
        ))}
        {modeNames.map((name) => (
          <Art key={name} builder={modeWhite} state={name} />
        ))}
      </Row>
      <div style={{ background: '#74EBD5', padding: 12, display: 'flex', gap: 16 }}>
        {modeNames.map((name) => (
          <Art key={name} builder={modeDark} state={name} />
        ))}
      </div>
    </>
  );
}

export default { title: 'Menu art', ground: 'dark', Content } satisfies Section;
