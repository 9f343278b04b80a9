export { LightParamsPanel, type LightParamsPanelProps } from './lighting/light_params_panel';
export { Page_灯光设置页 } from './lighting/lighting_page';
