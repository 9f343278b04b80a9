/**
 * The key grids of the older interface without a keyboard: `npm run dev`, then /legacy_gallery.html. The address
 * chooses: ?layout=87&method=拖选. It is no part of the built program.
 */
import { type ReactNode, useState } from 'react';
import type { KeyConfig, KeyTravelSetting } from '../../devices';
import { appStore, type LightFrame } from '../../store';
import { addLettersOf, showPage } from '../../ui_kit';
import { LegacyKeyboardLayouts, legacyLayout67, legacyLayout87, legacyLayout104, legacyStore } from '..';
import type { SelectableGridProps } from '../grids/selectable_grid';

const { 键盘布局, 键盘校准布局, 灯效键盘布局, 虚拟键盘布局 } = LegacyKeyboardLayouts;
const layouts = new Map([
  ['104', legacyLayout104],
  ['87', legacyLayout87],
  ['67', legacyLayout67],
]);

const choice = new URLSearchParams(location.search);
/**
 * Without `layout` in the address all three are shown, in the order of the map. `layout=87,67`
 * shows two in the order given, and an unknown name gives grids without keys.
 */
const wanted = choice.get('layout')?.split(',') ?? [...layouts.keys()];
const selectMethod = (choice.get('method') ?? '单选') as SelectableGridProps['selectMethod'];
// Puts both stores within reach of the browser console.
Object.assign(window, { appStore, legacyStore });
// Not awaited, so the page is shown without waiting for it.
void addLettersOf('cn');
showPage(
  document.getElementById('gallery')!,
  appStore,
  wanted.map((name) => <Grids key={name} layouts={layouts.get(name) ?? []} />),
);

const [keyQ, keyW, keyE, keyR] = [0x14, 0x1a, 0x08, 0x15];
/**
 * One configuration of each of four types, on four neighbouring keys, so that the grid shows them
 * side by side.
 */
const configs: KeyConfig[] = [
  { type: 'forbidden', original: keyQ!, index: 0 },
  { type: 'combo', original: keyW!, index: 0, skey: 0xe0, key: 0x06, key2: 0 },
  { type: 'ConfigUnknown', original: keyE!, index: 0, value: [10, 9, 0, 0] },
  { type: 'ConfigFunction', original: keyR!, index: 0, key: '音量加' },
];
/**
 * KeyA alone has the other switch and KeyS alone has `RT` on, so each difference can be seen
 * against ordinary keys.
 */
const travelOf = (key: string): KeyTravelSetting => ({
  按键: key,
  轴体: key === 'KeyA' ? '磁玉' : '高特',
  RT: key === 'KeyS',
  rt按下: 0.1,
  rt抬起: 0.15,
  行程设置: { type: '行程设置', 死区: 0.3, 顶部死区: 0.1, 行程按下: 2, 行程抬起: 2.8 },
});
/**
 * Gives Digit1 150, Digit2 300 and Digit3 450. Against the full value of 300 in the calibration
 * grid that is half full, just full and above full.
 */
const calibrationValueList = [150, 300, 450].map((行程值, index) => ({ code: `Digit${index + 1}`, 行程值 }));

/**
 * Draws the four grids for one layout. The state belongs to this instance, so with several layouts
 * on the page each has its own selection, colours and events. What the grids report goes into that
 * state and from there into the `output` of a sample.
 */
function Grids({ layouts }: Pick<SelectableGridProps, 'layouts'>) {
  const [selection, setSelection] = useState<string[]>([]);
  const [colours, setColours] = useState<LightFrame['allKey']>([{ key: 'KeyA', rgb: 0xffd000 }]);
  const [events, setEvents] = useState<string[]>([]);
  // Works from the previous list, so several events before the next render are all kept. The light
  // grid and the virtual keyboard both write here, and the list is shown under the light grid.
  const note = (event: string) => setEvents((before) => [...before, event]);
  return (
    <>
      <Sample name="键盘布局" output={selection}>
        <键盘布局
          layouts={layouts}
          selectMethod={selectMethod}
          configs={configs}
          currentSelectedKey={[...selection]}
          magnetismModes={layouts.map(({ code }) => travelOf(code))}
          onSingleSelect={(code) => setSelection(code ? [code] : [])}
          onMultiSelect={setSelection}
          snapKeys={[{ key1: 'KeyZ', key2: 'KeyX' }]}
          needDisableKeys={['Fn']}
          needShowMagnetismInfo
          axisList={['高特', '磁玉']}
          axisColorList={{ 高特: 0xffea29 }}
        />
      </Sample>
      <Sample name="键盘校准布局">
        <键盘校准布局
          layouts={layouts}
          calibrationValueList={calibrationValueList}
          finishList={['KeyQ', 'Space']}
        />
      </Sample>
      <Sample name="灯效键盘布局" output={[...events, ...colours.map(({ key }) => key)]}>
        <灯效键盘布局
          layouts={layouts}
          penColor={0x7184f1}
          isRandomColor={false}
          colorKeys={colours}
          setColorKeys={setColours}
          setColorKeysStart={() => note('start')}
          setColorKeysFinish={() => note('finish')}
        />
      </Sample>
      <Sample name="虚拟键盘布局">
        <虚拟键盘布局 layouts={layouts} onSelect={note} />
      </Sample>
    </>
  );
}

interface SampleProps {
  /**
   * Serves as the heading and as the `data-grid` attribute by which a sample can be found.
   */
  name: string;
  /** what the grid has told its page */
  output?: readonly string[];
  children: ReactNode;
}

/**
 * The fixed height gives each grid a box of known size, and `output` stays empty for a grid that
 * reports nothing.
 */
const Sample = ({ name, output = [], children }: SampleProps) => (
  <section data-grid={name} style={{ margin: 16 }}>
    <h2 style={{ fontSize: 14, fontWeight: 500 }}>{name}</h2>
    <div style={{ height: 330, background: '#eceef2' }}>{children}</div>
    <output>{output.join(' ')}</output>
  </section>
);
