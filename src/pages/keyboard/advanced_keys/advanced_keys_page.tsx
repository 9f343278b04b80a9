import { NotBuiltYet } from '../../../ui_kit';

export const AdvancedKeysPage = NotBuiltYet;
