import { NotBuiltYet } from '../../../page_parts';

export const NoMagAdvancedKeys = NotBuiltYet;
