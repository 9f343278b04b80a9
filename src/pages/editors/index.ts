export { Page_LocalConfigs_本地配置 } from './configurations/local_configs_page';
export { Page_灯光设置页 } from './lighting/lighting_page';
export { Page_宏编辑页 } from './macros/macro_page';
export { Page_屏幕设置页 } from './screen/screen_page';
