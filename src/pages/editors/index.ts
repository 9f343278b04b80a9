export { Page_灯光设置页 } from './lighting/lighting_page';
export { Page_宏编辑页 } from './macros/macro_page';
