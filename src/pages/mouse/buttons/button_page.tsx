import { type ComponentType, useEffect, useLayoutEffect, useState } from 'react';
import { getStrings } from '../../../JSON';
import { mouseButtonLabels } from '../../../keys';
import { OfOneDevice, ProfileBox, Question, SaveToMyWorksDialog } from '../../../page_parts';
import { appStore, type MouseRemapTab, type WJ } from '../../../store';
import {
  AnimatedPageWrapper,
  PlainButton,
  TextLabel,
  useFrameRefresh,
  useParentAnimating,
} from '../../../ui_kit';
import { PictureColumn } from '../picture/picture_column';
import { TabStrip } from '../tab_strip';
import './button_page.css';
import { ComboKeyPanel } from './combo_key_panel';
import { confirmBinding } from './confirm_binding';
import { FunctionKeyPanel } from './function_key_panel';
import { MacroBindingPanel } from './macro_binding_panel';
import { RapidFirePanel } from './rapid_fire_panel';
import { GunDialog } from './recoil/gun_dialog';
import { RecoilGunEditor } from './recoil/recoil_gun_editor';

/** Gives the buttons of a mouse other functions. */
export function Mouse_改键设置() {
  useFrameRefresh();
  useFreshChoices();
  useEffect(() => endSaving, []);
  const [isGunNoteShown, showGunNote] = useState(false);
  /** The name of a configuration whose macros may have been changed elsewhere, and the mouse that it comes from. */
  const [asked, setAsked] = useState<{ name: string; device: WJ }>();
  const saveAs = async (name: string) => {
    const device = appStore.getCurrentDevice();
    if (!(await appStore.handleSaveConfig(name, false))) setAsked({ name, device });
  };
  const strings: Record<string, string | undefined> = getStrings();
  const { state_鼠标改键: state } = appStore;
  const button = state.当前选择的鼠标按键;
  const label = button === null ? '未选择按键' : (mouseButtonLabels[button] ?? '');
  const buttonName = strings[label] ?? label;

  return (
    <AnimatedPageWrapper>
      <div className="mouse-page mouse-buttons">
        <PictureColumn
          configs={state.configs}
          value={button}
          isLight
          onClick={({ value }) => {
            state.当前选择的鼠标按键 = value === button ? null : value;
          }}
          legend={
            <>
              <span style={{ background: '#54D4BC' }} />
              <TextLabel type="辅助内容" text={strings['已修改']} />
              <span style={{ background: '#FE4545' }} />
              <TextLabel type="辅助内容" text={strings['已禁用']} />
            </>
          }
        />
        <section className="setting-card mouse-buttons-panel">
          <header>
            <div className="mouse-buttons-title" dir="auto">
              <TextLabel type="小标题" text={strings['已选择按键']} />
              <span className="mouse-buttons-chosen" title={buttonName}>
                {buttonName}
              </span>
            </div>
            <div className="setting-card-buttons">
              <ProfileBox type="keyboardSettings" onSave={saveProfile} />
              <PlainButton
                w={120}
                h={35}
                text={strings['重置']}
                disabled={button === null}
                onClick={() => state.恢复改键()}
              />
              <PlainButton
                w={120}
                h={35}
                text={strings['确定']}
                disabled={button === null}
                onClick={() => confirmBinding(() => showGunNote(true))}
              />
            </div>
          </header>
          <RemapFeatureTabs />
        </section>
        {isGunNoteShown && (
          <GunDialog
            message={getStrings().检测到当前枪械未保存请同步或取消修改再设置按键}
            onConfirm={() => showGunNote(false)}
          />
        )}
        {appStore.MsShowSaveToMyWorkDialog && (
          <SaveToMyWorksDialog
            visible
            type="config"
            onClose={endSaving}
            onSave={(name) => {
              endSaving();
              void saveAs(name);
            }}
          />
        )}
        {asked?.device === appStore.getCurrentDevice() && (
          <Question
            text={getStrings().鼠标不会告知宏的步骤是否按上次的设置保存}
            onNo={() => setAsked(undefined)}
            onYes={() => {
              setAsked(undefined);
              void appStore.handleSaveConfig(asked.name, false, '', true);
            }}
          />
        )}
      </div>
    </AnimatedPageWrapper>
  );
}

/** What was chosen ends with the mouse, its profile or a reset. An edit ends it by itself. */
function useFreshChoices() {
  const { state_鼠标改键: state } = appStore;
  const device = appStore.getCurrentDevice();
  const { 恢复默认状态事件: resetting, KB改键设置 } = device;
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them begins anew
  useLayoutEffect(() => {
    state.当前选择的鼠标按键 = null;
    state.火力键 = { 选中的按键: null, 选中的鼠标按键: null, 间隔: 50, 次数: 50 };
  }, [device, KB改键设置.当前按键层, resetting]);
}

function saveProfile(profile: number) {
  appStore.layerToShare = profile;
  appStore.MsShowSaveToMyWorkDialog = true;
}
function endSaving() {
  appStore.MsShowSaveToMyWorkDialog = false;
}

interface FeatureTab {
  id: MouseRemapTab;
  Panel: ComponentType;
  isOffered?: () => boolean;
}

const tabs: FeatureTab[] = [
  { id: '组合键', Panel: ComboKeyPanel },
  { id: '宏设置', Panel: MacroBindingPanel },
  {
    id: '压枪',
    Panel: RecoilGunEditor,
    isOffered: () => !!appStore.getCurrentDevice().deviceType.other?.hasRecoilControl,
  },
  { id: '功能', Panel: FunctionKeyPanel },
  { id: '其他', Panel: RapidFirePanel },
];

function RemapFeatureTabs() {
  const { isParentAnimating } = useParentAnimating();
  const { state_鼠标改键: state } = appStore;
  useEffect(
    () => () => {
      state.当前选择鼠标功能 = '组合键';
    },
    [],
  );
  const offered = tabs.filter(({ isOffered }) => isOffered?.() ?? true);
  const { id: current, Panel } = offered.find(({ id }) => id === state.当前选择鼠标功能) ?? offered[0]!;
  // The mouse before may have had the tab that this one lacks, and "confirm" goes by the tab.
  useEffect(() => {
    state.当前选择鼠标功能 = current;
  }, [current]);
  return (
    <>
      <TabStrip
        tabs={offered.map(({ id }) => id)}
        current={current}
        onOpen={(id) => {
          if (!isParentAnimating) state.当前选择鼠标功能 = id;
        }}
      />
      <div className="mouse-buttons-content" role="tabpanel">
        <OfOneDevice>
          <Panel key={current} />
        </OfOneDevice>
      </div>
    </>
  );
}
