export { Page_灯光设置页 } from './lighting/lighting_page';
