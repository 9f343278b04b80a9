import { NotBuiltYet } from '../../../ui_kit';

export const NoMagAdvancedKeys = NotBuiltYet;
