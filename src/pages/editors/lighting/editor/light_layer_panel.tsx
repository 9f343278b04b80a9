/*
 * Holds the actions that move drawn effects between the editor, the keyboard and the user's works.
 * The buttons hand over to methods of the store's editor, which find the layer in the two fields
 * that LayerChoice sets, one for writing and one for reading. Saving goes through a dialog that
 * asks for a name first. What is offered depends on the device's support for animation and on
 * isUseIotSDK, and what is enabled depends on its present state.
 */
import { useEffect, useRef, useState } from 'react';
import { getStrings } from '../../../../JSON';
import { FixedPortal, SaveToMyWorksDialog, tellError, usePressOutside } from '../../../../page_parts';
import { appStore } from '../../../../store';
import { LargeButton, LayerSelectionDropdown, pageZoom, TextLabel } from '../../../../ui_kit';
import { DelayField } from './delay_field';
import { Menu_LightSettingLayerDropDown } from './layer_menu';

/** Sends what was drawn to the keyboard or to the user's works, and reads the keyboard's layers back. */
export function LightLayerPanel() {
  const strings = getStrings();
  const editor = appStore.state_lightCustomizationPage;
  const { isUseIotSDK, supportDynamicLightEffects: isAnimated, eventStarted } = appStore;
  const { deviceType, 其他设置 } = appStore.getCurrentDevice();
  // Holds the kind of effect being saved and at the same time tells whether the dialog is open.
  // The kind becomes part of the dialog's type: 'static' gives 'staticLightEffect'.
  const [saved, setSaved] = useState<'static' | 'dynamic'>();
  useEffect(() => {
    // The works are read only under the condition that also shows the save buttons.
    if (appStore.isUseIotSDK) void appStore.state_lightCustomizationPage.readLightWorks();
  }, []);

  // Closes everything that reaches the keyboard, writing as well as reading. The save buttons look
  // at eventStarted alone, so drawings can still be saved in power-saving mode.
  const isLocked = 其他设置.省电模式是否开启 || eventStarted;
  // One frame is a still picture, so writing or saving an animation needs two. Writing one is also
  // closed over a '24g' connection.
  const hasAnimation = editor.totalFrames.length > 1;
  return (
    <div className="light-layers">
      {isAnimated && (
        <>
          <TextLabel type="正文内容" text={strings.所有帧率} />
          <DelayField name={strings.所有帧率} />
          <LargeButton
            text={strings.写入动态灯效}
            disabled={isLocked || !hasAnimation || deviceType.connect === '24g'}
            onClick={editor.writeDynamicLightEffects}
          />
        </>
      )}
      <div className="light-layer-row">
        <LargeButton
          text={strings.写入自定义层}
          disabled={isLocked}
          onClick={editor.writeSelectedCustomizationLayer}
        />
        <LayerChoice field="selectedCustomizationLayerToWrite" />
      </div>
      <div className="light-layer-row">
        <LargeButton
          text={strings.读取自定义层}
          disabled={isLocked}
          onClick={editor.readSeletedCustomizationLayer}
        />
        <LayerChoice field="selectedCustomizationLayerToRead" />
      </div>
      {isUseIotSDK && (
        <LargeButton text={strings.保存静态灯效} disabled={eventStarted} onClick={() => setSaved('static')} />
      )}
      {isUseIotSDK && isAnimated && (
        <LargeButton
          text={strings.保存动态灯效}
          disabled={eventStarted || !hasAnimation}
          onClick={() => setSaved('dynamic')}
        />
      )}
      {saved && (
        <SaveToMyWorksDialog
          visible
          type={`${saved}LightEffect`}
          onClose={() => setSaved(undefined)}
          onSave={(name) => {
            setSaved(undefined);
            // The name saved still has the value of this render, although the line before has
            // cleared the state, so the right kind is passed on after the dialog closes.
            void editor.handleSaveLightEffect(name, saved);
          }}
        />
      )}
    </div>
  );
}

interface LayerChoiceProps {
  field: 'selectedCustomizationLayerToRead' | 'selectedCustomizationLayerToWrite';
}

/**
 * The height reckoned for one entry before the page zoom. It must agree with the entries as drawn,
 * or the list is placed wrongly near the lower edge of the window.
 */
const optionHeight = 42;

/** The button with the number of the layer, and the list that it opens. */
function LayerChoice({ field }: LayerChoiceProps) {
  const editor = appStore.state_lightCustomizationPage;
  const button = useRef<HTMLDivElement>(null);
  const menu = useRef<HTMLDivElement>(null);
  const [isOpen, setOpen] = useState(false);
  const close = () => setOpen(false);
  // The button counts as inside. Otherwise a press on it would close the open list, and the click
  // that follows would open it again.
  usePressOutside(isOpen, [button, menu], close);

  const isSavingPower = appStore.getCurrentDevice().其他设置.省电模式是否开启;
  const maxLayer = editor.getMaxCustomizationLayer();
  function toggle() {
    if (isSavingPower) tellError('省电模式下无法设置灯效');
    else setOpen(!isOpen);
  }
  const choose = (layer: number) => {
    // The prop decides which of the two fields is set, so the layers for reading and writing are
    // chosen independently. Layers count from 1.
    editor[field] = layer;
    close();
  };
  // Measured at each render while open, since the list stands in a portal and does not follow the
  // button by itself. It goes 10 pixels below the button unless the window ends too soon: with a
  // height of 700, a button ending at 600, five layers and a zoom of 1, the top is the smaller of
  // 610 and 700 - 210 - 10, so 480.
  const place = isOpen ? button.current?.getBoundingClientRect() : undefined;
  return (
    <div ref={button}>
      <LayerSelectionDropdown text={String(editor[field])} disabled={isSavingPower} onClick={toggle} />
      {place && (
        <FixedPortal
          top={Math.min(place.bottom + 10, innerHeight - maxLayer * optionHeight * pageZoom() - 10)}
          left={place.left}
        >
          {/* biome-ignore lint/a11y/noStaticElementInteractions: leaving it only closes it */}
          <div ref={menu} onMouseLeave={close}>
            <Menu_LightSettingLayerDropDown
              maxLayer={maxLayer}
              options={Array.from({ length: maxLayer }, () => ({ onClick: choose }))}
            />
          </div>
        </FixedPortal>
      )}
    </div>
  );
}
