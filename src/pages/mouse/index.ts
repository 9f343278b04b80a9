export { Mouse_改键设置 } from './buttons/button_page';
export { MouseLight } from './light/mouse_light';
export { Mouse_性能设置 } from './performance/performance_page';
export { getMouseLayout } from './picture/mouse_layouts';
export { Mouse_指针设置 } from './pointer/pointer_page';
