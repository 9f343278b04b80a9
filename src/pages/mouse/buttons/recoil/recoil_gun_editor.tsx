/*
 * Shows the recoil modes and the guns of the current mouse, or the steps of one gun while it is
 * edited. The mode and the gun's index are written to 压枪键 in the store, while the open menu and
 * the editing flag are local state. The stored index serves both as the selected gun and as the
 * gun being edited.
 */
import { useState } from 'react';
import { getStrings, joinTexts } from '../../../../JSON';
import { PanelScroll } from '../../../../page_parts';
import { appStore } from '../../../../store';
import { RadioButton, TextLabel, useFrameRefresh } from '../../../../ui_kit';
import { IconTextButton } from '../../icon_text_button';
import { recoilModes } from '../mouse_bindings';
import { MousePanel } from '../mouse_panel';
import { GunCard } from './gun_card';
import { GunSteps } from './gun_steps';
import './recoil.css';

/** The guns of a mouse: which one a button fires with, and how it moves against the recoil. */
export function RecoilGunEditor() {
  useFrameRefresh();
  const [isEditing, setEditing] = useState(false);
  // One index for all cards, so at most one menu is open.
  const [openMenu, setOpenMenu] = useState<number>();
  const strings = getStrings();
  const { 鼠标设置: settings } = appStore.getCurrentDevice();
  const { 压枪键 } = appStore.state_鼠标改键;
  const chosen = 压枪键.压枪键索引;
  // An index of -1, or one the current device has no gun for, finds nothing here and the list is
  // shown instead.
  if (isEditing && settings.枪械信息[chosen]) {
    return <GunSteps gun={chosen} onBack={() => setEditing(false)} />;
  }
  return (
    <MousePanel
      button={
        <IconTextButton
          icon="sync"
          text={strings.同步枪数据}
          onClick={() => {
            // Setting this field is the whole request for the read; it is skipped when
            // refuseDuringWrite() returns true.
            if (!appStore.refuseDuringWrite()) settings.读取所有枪械信息事件 = 'start_开始调用';
          }}
        />
      }
    >
      <div className="recoil-modes" role="radiogroup">
        <TextLabel type="小标题" text={strings.压枪模式} />
        {recoilModes.map(({ 类型, text }) => (
          <RadioButton
            key={类型}
            text={text}
            isSelected={压枪键.类型 === 类型}
            onClick={() => {
              压枪键.类型 = 类型;
            }}
          />
        ))}
      </div>
      <PanelScroll>
        <div className="gun-cards">
          {settings.枪械信息.map(({ index }, gun) => (
            <GunCard
              key={index}
              name={joinTexts(strings.枪支, gun + 1)}
              isSelected={gun === chosen}
              isUnsaved={appStore.isGunUnsaved(gun)}
              isMenuOpen={gun === openMenu}
              onClick={() => {
                // A click on the selected gun takes the selection back, with -1 for no gun.
                压枪键.压枪键索引 = gun === chosen ? -1 : gun;
              }}
              onMenu={(isOpen) => setOpenMenu(isOpen ? gun : undefined)}
              onEdit={() => {
                // The index has to be set along with the flag, as GunSteps is given the selected
                // gun.
                压枪键.压枪键索引 = gun;
                // This component stays mounted during editing, so a menu left open would still be
                // there on the way back.
                setOpenMenu(undefined);
                setEditing(true);
              }}
            />
          ))}
        </div>
      </PanelScroll>
    </MousePanel>
  );
}
