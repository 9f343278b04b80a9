/*
 * Divides the mouse models between two finders by their protocol. The two conditions are
 * opposites, so each model lands in exactly one group.
 */
import { createFinder, type ModelLoaders } from './create_finder';
import { type MouseProtocolName, mouseModels } from './mice';
import { protocolClassLoaders } from './protocol_classes';

export const msCh585ModelLoaders = mouseLoaders((protocol) => protocol === 'CommonMSCH585');
export const msPan1080ModelLoaders = mouseLoaders((protocol) => protocol !== 'CommonMSCH585');

export const findMsCh585Device = createFinder(msCh585ModelLoaders);
export const findMsPan1080dev = createFinder(msPan1080ModelLoaders);

/**
 * Returning an empty list drops a model, while the outer brackets keep name and loader together as
 * one Map entry.
 */
function mouseLoaders(belongs: (protocol: MouseProtocolName) => boolean): ModelLoaders {
  return new Map(
    Object.entries(mouseModels).flatMap(([name, [protocol]]) =>
      belongs(protocol) ? [[name, protocolClassLoaders[protocol]]] : [],
    ),
  );
}
