/*
 * Offers a folded section whose button switches between the browser's own access to devices and
 * the driver service. The store says which way is in use; the component itself remembers only
 * whether the section is open. The advantages of the service are listed only while it is off.
 */
import { useState } from 'react';
import { useLanguageStrings } from '../../JSON';
import { appStore } from '../../store';

/**
 * Keys of texts, looked up at each render so that they follow the chosen language.
 */
const gains = ['欢迎页iot模式说明1', '欢迎页iot模式说明2', '欢迎页iot模式说明3'];

/** Leads from the browser's own way to the devices to the driver service, and back. */
export function AdvancedOptions() {
  const [isOpen, setIsOpen] = useState(false);
  const { getString } = useLanguageStrings();
  const { isUseIotSDK } = appStore;
  // Comes after the hooks, because React needs the same hooks in the same order at each render,
  // even when nothing is shown.
  if (!appStore.canSwitchDevicePath) return null;
  return (
    <section className="advanced-options" data-open={isOpen}>
      <button type="button" aria-expanded={isOpen} onClick={() => setIsOpen(!isOpen)}>
        {getString('高级选项')}
        <svg width="14" height="14" viewBox="0 0 24 24" aria-hidden="true">
          <path
            d={isOpen ? 'M5 9l7 7l7 -7' : 'M5 15l7 -7l7 7'}
            fill="none"
            stroke="currentColor"
            strokeWidth="2.5"
            strokeLinecap="round"
            strokeLinejoin="round"
          />
        </svg>
      </button>
      {isOpen && (
        <>
          <button
            type="button"
            className="green-button advanced-switch"
            onClick={() => void appStore.switchDevicePath(!isUseIotSDK)}
          >
            {getString(isUseIotSDK ? '关闭iot驱动' : '启用iot驱动')}
          </button>
          {!isUseIotSDK && (
            <ul>
              {gains.map((gain) => (
                <li key={gain}>{getString(gain)}</li>
              ))}
            </ul>
          )}
        </>
      )}
    </section>
  );
}
