import { CommonKbVq5088 } from './common_kb_vq5088';

/** Chips that speak the protocol of the main family. */
export class CommonKbYc3123 extends CommonKbVq5088 {}
export class CommonKbYc3121V300 extends CommonKbVq5088 {}
