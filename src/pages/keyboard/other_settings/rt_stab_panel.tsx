import { NotBuiltYet } from '../page_parts/not_built_yet';

export const RTStabPanel = NotBuiltYet;
