/**
 * Every keyboard picture without a keyboard, for those who draw and change them: `npm run dev`, then
 * /keyboard_gallery.html. The address chooses: ?model=2116&kind=LightEffects,Calibration&language=en. It is no
 * part of the built program.
 */
import { memo } from 'react';
import { deviceCatalogue, modelRows } from '../../catalogue';
import { getStrings } from '../../JSON';
import { loadKeyboardUiInfo } from '../../keys';
import { appStore, LightSettingsSubpage } from '../../store';
import { getArtCell, showPage, useFrameRefresh } from '../../ui_kit';
import { keyboardSvgHelper } from '../helpers/keyboard_svg_helper';
import { lightingArt } from '../keyboards_lightSettings/lighting_art';
import { PageVariantKind } from '../variants/page_variant_kind';
import { usePageVariant } from '../variants/use_page_variant';
import { attachPretendedKeyboard } from './pretended_keyboard';

const choice = new URLSearchParams(location.search);
const kinds = choice.get('kind')?.split(',') ?? Object.values(PageVariantKind);
appStore.languageCode = (choice.get('language') ?? 'cn') as typeof appStore.languageCode;
getStrings();
// Any of the models may be chosen here, and a built page would load them one by one.
for (const row of deviceCatalogue)
  Object.assign(
    row,
    modelRows.find(({ id }) => id === row.id),
  );
// The picture of the light editor takes paint on its own tab alone.
appStore.current灯光设置页SubpageIndex = LightSettingsSubpage.灯光编辑;
attachPretendedKeyboard(Number(choice.get('model') ?? 2116));
// Tests and the curious change the store from outside, as the sync engine does.
const tools = {
  appStore,
  attachPretendedKeyboard,
  keyboardSvgHelper,
  getArtCell,
  lightingArt,
  loadKeyboardUiInfo,
};
Object.assign(window, tools);
export type PictureTools = typeof tools;
showPage(document.getElementById('gallery')!, appStore, <Gallery />);

const keyboards = new Map(
  deviceCatalogue.filter(({ type }) => type === 'keyboard').map((row) => [row.id, row]),
);

function Gallery() {
  useFrameRefresh();
  return (
    <div style={{ minHeight: '100vh', padding: 16, boxSizing: 'border-box', background: '#eceef2' }}>
      <ModelChoice />
      {kinds.map((kind) => (
        <section key={kind} data-kind={kind}>
          <h2 style={{ fontSize: 14, fontWeight: 500 }}>{kind}</h2>
          <Picture kind={kind as PageVariantKind} />
        </section>
      ))}
    </div>
  );
}

/** Rendered once, so that it does not blur what the pictures cost. */
const ModelChoice = memo(function ModelChoice() {
  return (
    <select
      defaultValue={appStore.getCurrentDeviceId()}
      onChange={(event) => attachPretendedKeyboard(Number(event.target.value))}
    >
      {[...keyboards.values()].map(({ id, displayName, keyLayout }) => (
        <option key={id} value={id}>
          {`${displayName} (${id}), ${keyLayout}`}
        </option>
      ))}
    </select>
  );
});

function Picture({ kind }: { kind: PageVariantKind }) {
  return usePageVariant(kind, appStore.getCurrentDeviceId());
}
