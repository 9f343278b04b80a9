/*
 * Shows a card with one button that turns the driver service on or off. Label, colours and the
 * value handed to switchDevicePath all follow from isUseIotSDK, so they cannot contradict each
 * other. The store decides whether switching is possible at the moment.
 */
import { getStrings } from '../../JSON';
import { appStore } from '../../store';
import { PlainButton } from '../../ui_kit';

/**
 * While the pointer is over the button, the text colour becomes its background, under white text.
 */
const green = { text: '#1b7a43', background: '#e1f5e9' };
const amber = { text: '#8a5c00', background: '#fdf1d6' };

/** Switches between the driver service and the browser's own access to devices. */
export function DevicePathCard() {
  const strings = getStrings();
  const { isUseIotSDK } = appStore;
  // The colour goes with what the click will do: amber for turning off, green for turning on.
  const colour = isUseIotSDK ? amber : green;
  return (
    <>
      <h2>{strings.iot驱动设置}</h2>
      <section className="more-card">
        <div className="more-row">
          <p>{strings.iot驱动设置说明文本}</p>
          <PlainButton
            text={isUseIotSDK ? strings.关闭iot驱动 : strings.启用iot驱动}
            disabled={!appStore.canSwitchDevicePath}
            defaultTextColor={colour.text}
            defaultBackgroundColor={colour.background}
            hoverTextColor="#fff"
            hoverBackgroundColor={colour.text}
            onClick={() => void appStore.switchDevicePath(!isUseIotSDK)}
          />
        </div>
      </section>
    </>
  );
}
