import type { ReactNode } from 'react';
import { type PageVariantKind, usePageVariant } from '../../../figma组件_Keybord_unsafe';
import { getStrings } from '../../../JSON';
import {
  type OnboardProfileSelectorProps,
  ProfileBox,
  SettingsBottomPanel,
  WithHelp,
} from '../../../page_parts';
import { appStore } from '../../../store';
import { AnimatedPageWrapper, FittedRow, PlainButton, SelectableButton } from '../../../ui_kit';
import { CalibrationOverlay } from '../travel/calibration_overlay';
import './key_page.css';
import { LegendRow, SwitchTypeLegend } from './legend';
import { PageTop } from './page_top';
import { ReadConfigurationPrompt, readConfiguration } from './read_configuration';

export interface KeyPageProps {
  picture: PageVariantKind;
  /** Behind the picture while the dimmed page asks for a key. */
  pictureGround: string;
  /** rows that this page alone has, after that of changed keys and at the end */
  legend: ReactNode;
  lastLegend?: ReactNode;
  profiles: OnboardProfileSelectorProps;
  restoring: { isHidden?: boolean; isPossible: boolean; restore: () => void };
  /** The buttons for the whole keyboard look chosen. */
  areButtonsChosen?: boolean;
  /** What is open below gives keys another function. */
  isRemapping: boolean;
  isCalibrating: boolean;
  /** The dimmed page was clicked in place of a key. */
  onNoKey: () => void;
  /** The tabs have less room than on a page with many. */
  isLow?: boolean;
  tabs: ReactNode;
  /** of the open tab */
  children: ReactNode;
}

const sideButton = { w: 130, h: 35 };

/** The keyboard with what belongs to all of its keys, and below it the tabs for those that are selected. */
export function KeyPage(props: KeyPageProps) {
  const picture = usePageVariant(props.picture, appStore.getCurrentDeviceId());
  const strings = getStrings();
  const { restoring, isRemapping } = props;
  const { isHighlightKeyboard, isDeviceConnected } = appStore;
  const { other } = appStore.getCurrentDevice().deviceType;
  const wholeKeyboard = (text: string, onClick: () => void, disabled = false) => {
    const button = { ...sideButton, text, disabled, onClick };
    return props.areButtonsChosen ? <SelectableButton {...button} isCurrent /> : <PlainButton {...button} />;
  };

  return (
    <AnimatedPageWrapper>
      <div className="key-page">
        <PageTop
          picture={picture}
          pictureGround={isHighlightKeyboard ? props.pictureGround : undefined}
          areButtonsRaised={appStore.改键_显示高亮 && !!appStore.当前选中按键_单键 && isRemapping}
          upper={
            <>
              <WithHelp text="弹窗_读取设备配置提示文本">
                {wholeKeyboard(strings.读取设备配置, readConfiguration, !isDeviceConnected)}
              </WithHelp>
              <LegendRow text="按键已修改" colour="#58BAA8" />
              {props.legend}
              <SwitchTypeLegend />
              {props.lastLegend}
            </>
          }
          lower={
            <>
              <ProfileBox {...props.profiles} />
              <PlainButton
                {...sideButton}
                text={strings.恢复按键}
                hidden={restoring.isHidden}
                disabled={!restoring.isPossible}
                onClick={restoring.restore}
              />
              {!other?.noMagneticSwitch && (
                <WithHelp text="弹窗_行程校准提示文本">
                  {wholeKeyboard(strings.行程校准, () => appStore.openCalibration())}
                </WithHelp>
              )}
            </>
          }
        />
        <div className="key-page-bottom" data-low={props.isLow || undefined}>
          <FittedRow className="key-page-tabs" role="tablist">
            {props.tabs}
          </FittedRow>
          <SettingsBottomPanel>{props.children}</SettingsBottomPanel>
        </div>
        {isHighlightKeyboard && <div className="page-dim" aria-hidden onClick={props.onNoKey} />}
        {props.isCalibrating && <CalibrationOverlay />}
        <ReadConfigurationPrompt />
      </div>
    </AnimatedPageWrapper>
  );
}
