export { startRenderer } from './start/start_renderer';
