/*
 * Registers the keyboard finders as functions that import the finders module when called, so
 * registering them does not load it.
 */
import { registerFinders, registerHelpClasses } from '../../driver_link';
import { helpClassLoaders } from './help_classes';

registerFinders({
  findVq5088Device: async () => (await import('./finders')).findVq5088Device,
  findKbVq5081Device: async () => (await import('./finders')).findKbVq5081Device,
  findYC3121Device: async () => (await import('./finders')).findYC3121Device,
});
registerHelpClasses(helpClassLoaders);
