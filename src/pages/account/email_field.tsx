/*
 * Draws the e-mail field and warns below it as soon as there is text that fails isEmail. The text
 * stays with the caller, which checks it again before sending.
 */
import { getStrings, type TextKey } from '../../JSON';
import { AccountField, TextInput } from './account_field';
import { isEmail } from './checks';

interface EmailFieldProps {
  value: string;
  onChange: (text: string) => void;
  /** Shown while the text is no address. */
  tip?: TextKey;
}

/** The first field of every form. */
export function EmailField({ value, onChange, tip = '请输入正确的邮箱' }: EmailFieldProps) {
  const strings = getStrings();
  // An untouched, empty field yields false and so shows no tip.
  return (
    <AccountField label={strings.邮箱} tip={value !== '' && !isEmail(value) && strings[tip]}>
      <TextInput
        autoFocus
        inputMode="email"
        autoComplete="username"
        placeholder={strings.邮箱}
        value={value}
        onChange={onChange}
      />
    </AccountField>
  );
}
