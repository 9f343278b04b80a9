import { appStore } from '../../../store';
import { PlainText } from '../../../ui_kit';

/** Stands in for a tab that is still to come. */
export function NotBuiltYet() {
  const isChinese = ['cn', 'tw'].includes(appStore.languageCode);
  return <PlainText text={isChinese ? '此功能尚未完成。' : 'This is not built yet.'} />;
}
