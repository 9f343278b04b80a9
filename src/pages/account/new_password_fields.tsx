/*
 * Draws a new password and its repetition as a pair that the caller holds as one value. Every
 * change hands back a fresh object with the other half carried over, and the tips are worked out
 * from the current pair at each drawing.
 */
import { getStrings, type TextKey } from '../../JSON';
import { PasswordField } from './account_field';
import { isPassword } from './checks';

export interface NewPassword {
  password: string;
  /** Typed again, since nobody sees a slip of his finger. */
  repeated: string;
}

export const noPassword: NewPassword = { password: '', repeated: '' };

/**
 * These are keys of the strings table, looked up while drawing, so the constants of the forms hold
 * no translated text.
 */
export interface NewPasswordTexts {
  label: TextKey;
  placeholder: TextKey;
  rule: TextKey;
  repeatedPlaceholder: TextKey;
  difference: TextKey;
}

interface NewPasswordFieldsProps {
  value: NewPassword;
  onChange: (value: NewPassword) => void;
  texts: NewPasswordTexts;
}

export function NewPasswordFields({ value, onChange, texts }: NewPasswordFieldsProps) {
  const strings = getStrings();
  // With abc123 in both fields, changing the first to abc1234 brings up the tip under the second.
  const { password, repeated } = value;
  return (
    <>
      <PasswordField
        label={strings[texts.label]!}
        tip={password !== '' && !isPassword(password) && strings[texts.rule]}
        autoComplete="new-password"
        placeholder={strings[texts.placeholder]}
        value={password}
        onChange={(text) => onChange({ password: text, repeated })}
      />
      <PasswordField
        label={strings.确认密码}
        tip={repeated !== '' && repeated !== password && strings[texts.difference]}
        autoComplete="new-password"
        placeholder={strings[texts.repeatedPlaceholder]}
        value={repeated}
        onChange={(text) => onChange({ password, repeated: text })}
      />
    </>
  );
}
