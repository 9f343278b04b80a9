import { NotBuiltYet } from './page_parts/not_built_yet';

export const Page_Fn设置页 = NotBuiltYet;
