import { appStore } from '../../store';
import { PlainText } from '../text/plain_text';

export const notBuiltYetSentence = () =>
  ['cn', 'tw'].includes(appStore.languageCode) ? '此功能尚未完成。' : 'This is not built yet.';

/** Stands in for a page, tab or pop-up that is still to come. */
export function NotBuiltYet() {
  return <PlainText text={notBuiltYetSentence()} />;
}
