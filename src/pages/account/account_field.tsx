/*
 * Draws the labelled fields that the account forms are built from. AccountField gives caption,
 * control and warning; TextInput wraps the kit's TextField, and PasswordInput wraps TextInput.
 * Properties travel down that chain by spreading, so their order decides who wins: what stands
 * before the spread is a default, what stands after it cannot be replaced from outside. The texts
 * belong to the caller; only the focus and the visibility of a password are kept here.
 */
import { type ComponentProps, type ReactNode, useState } from 'react';
import { getStrings } from '../../JSON';
import { TextField } from '../../ui_kit';
import { longestPassword } from './checks';
import './account.css';

/** The look that pop-up and user centre share. */
export const accountFormStyles = { input: 'account-input', button: 'account-button' } as const;

interface AccountFieldProps {
  label: string;
  /** What is wrong with the text; it keeps its room. */
  tip?: string | false;
  children: ReactNode;
}

/**
 * The tip stands outside the label, so it does not become part of the field's name. Its paragraph
 * is drawn even when the tip is false or missing, since a status region should already exist for a
 * change in it to be read out.
 */
export function AccountField({ label, tip, children }: AccountFieldProps) {
  return (
    <div className="account-field">
      {/* biome-ignore lint/a11y/noLabelWithoutControl: the field is among the children */}
      <label>
        <span>{label}</span>
        {children}
      </label>
      <p role="status">{tip}</p>
    </div>
  );
}

type TextInputProps = Omit<ComponentProps<'input'>, 'value' | 'onChange'> & {
  value: string;
  onChange: (text: string) => void;
};

/** The placeholder makes room as soon as the field is entered. */
export function TextInput({ onChange, placeholder, className, ...rest }: TextInputProps) {
  const [hasFocus, setFocus] = useState(false);
  return (
    <TextField
      type="text"
      spellCheck="false"
      {...rest}
      className={className ?? accountFormStyles.input}
      placeholder={hasFocus ? '' : placeholder}
      onFocus={() => setFocus(true)}
      onBlur={() => setFocus(false)}
      onChange={onChange}
    />
  );
}

export interface PasswordInputProps extends Omit<TextInputProps, 'color' | 'type'> {
  isPasswordVisible: boolean;
  placeholderColor?: string;
  textColor?: string;
  fontSize?: number;
}

export function PasswordInput(props: PasswordInputProps) {
  const { isPasswordVisible, placeholderColor, textColor, fontSize, ...rest } = props;
  // React adds px to a bare number, so a fontSize of 14 becomes 14px, and undefined entries set
  // nothing. The style type knows no custom properties, hence the cast below.
  const colours = { '--placeholder': placeholderColor, color: textColor, fontSize };
  return (
    <TextInput
      maxLength={longestPassword}
      title={rest.placeholder}
      {...rest}
      type={isPasswordVisible ? 'text' : 'password'}
      style={colours as ComponentProps<'input'>['style']}
    />
  );
}

export interface PasswordVisibilityToggleProps {
  isPasswordVisible: boolean;
  onClick: () => void;
}

export function PasswordVisibilityToggle({ isPasswordVisible, onClick }: PasswordVisibilityToggleProps) {
  return (
    <button
      type="button"
      className="account-eye"
      aria-label={getStrings().显示}
      aria-pressed={isPasswordVisible}
      onClick={onClick}
    >
      <svg width="20" height="20" viewBox="0 0 20 20" aria-hidden="true">
        <path d="M1.5 10C4 5.8 6.8 4 10 4s6 1.8 8.5 6c-2.5 4.2-5.3 6-8.5 6S4 14.2 1.5 10Z" />
        <circle cx="10" cy="10" r="2.8" />
        {!isPasswordVisible && <path d="M3.5 16.5 16.5 3.5" />}
      </svg>
    </button>
  );
}

/** A password with the eye that shows it. */
export function PasswordField({ label, tip, ...input }: PasswordFieldProps) {
  // Each field has its own state: it starts hidden, and showing one password leaves the repeated
  // one hidden.
  const [isVisible, setVisible] = useState(false);
  return (
    <div className="account-password">
      <AccountField label={label} tip={tip}>
        <PasswordInput {...input} isPasswordVisible={isVisible} />
      </AccountField>
      <PasswordVisibilityToggle isPasswordVisible={isVisible} onClick={() => setVisible(!isVisible)} />
    </div>
  );
}

type PasswordFieldProps = Omit<AccountFieldProps, 'children'> & Omit<PasswordInputProps, 'isPasswordVisible'>;
