/*
 * Gives settings their common look: a framed section with a header, and a row with a label and a
 * switch for its content. Texts are passed as keys and looked up at each render. Neither component
 * keeps state of its own.
 */
import type { ReactNode } from 'react';
import { getStrings, type TextKey } from '../../JSON';
import { HelpMark, OfOneDevice } from '../../page_parts';
import { OnOffSwitch, SectionTitle, TextLabel } from '../../ui_kit';
import './setting_card.css';

export interface SettingCardProps {
  title: TextKey;
  /** behind a question mark */
  titletooltip?: TextKey;
  /** at the end of the header */
  titleButtons?: ReactNode;
  children?: ReactNode;
}

/** One subject of a page, framed and with its title. */
export function SettingCard({ title, titletooltip, titleButtons, children }: SettingCardProps) {
  // The help mark is left out without its text, but the container for the buttons is rendered even
  // when there are none.
  return (
    <section className="setting-card">
      <header>
        <SectionTitle text={getStrings()[title]} textStyle={{ textAlign: 'start' }} />
        {titletooltip && <HelpMark text={titletooltip} position="right" opensOnHover />}
        <div className="setting-card-buttons">{titleButtons}</div>
      </header>
      <div className="setting-card-content">
        <OfOneDevice>{children}</OfOneDevice>
      </div>
    </section>
  );
}

interface SwitchRowProps {
  text: TextKey;
  help?: TextKey;
  /**
   * The row shows just this value, so the caller has to store what onChange reports and render
   * again.
   */
  value: boolean;
  onChange: (isOn: boolean) => void;
}

export function SwitchRow({ text, help, value, onChange }: SwitchRowProps) {
  // Used twice, as the visible label and as the name handed to the switch.
  const name = getStrings()[text];
  return (
    <div className="setting-row">
      <TextLabel type="正文内容" text={name} />
      {help && <HelpMark text={help} position="right" opensOnHover />}
      <OnOffSwitch name={name} value={value} onChange={onChange} />
    </div>
  );
}
