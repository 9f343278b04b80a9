import { NotBuiltYet } from '../../../page_parts';

export const AdvancedKeysPage = NotBuiltYet;
