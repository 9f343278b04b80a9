/*
 * Turns a sprite's markup into element trees, parsing it once and cloning the result for each
 * caller. Templates are cached by descriptor and key, and parsing waits for the first clone.
 * Copies of SVG sprites with numbered definitions get fresh ids before they are handed out.
 */
import type { ArtDescriptor } from './art_descriptor';

export interface ArtTemplate {
  htmlStr: string;
  componentInfo: ArtDescriptor;
  /** A fresh element tree of the sprite, or nothing when its markup holds no element. */
  cloneNode: () => Element | undefined;
}

const artTemplateCache = new Map<ArtDescriptor, Map<string, ArtTemplate>>();
/**
 * Shared by all templates and never reset, so no two copies get the same number.
 */
let definitionIdCounter = 0;

export function getArtTemplate(descriptor: ArtDescriptor, key: string): ArtTemplate {
  let templates = artTemplateCache.get(descriptor);
  if (!templates) artTemplateCache.set(descriptor, (templates = new Map()));
  let template = templates.get(key);
  if (!template) templates.set(key, (template = createArtTemplate(descriptor)));
  return template;
}

function createArtTemplate(descriptor: ArtDescriptor): ArtTemplate {
  const hasDefinitions = descriptor.str.includes('url(#__id__');
  // Undefined means not parsed yet, null means parsed without finding an element; so empty markup
  // is not parsed again.
  let original: Element | null | undefined;
  return {
    htmlStr: descriptor.str,
    componentInfo: descriptor,
    cloneNode: () => {
      if (original === undefined) original = parse(descriptor.str);
      const copy = original?.cloneNode(true) as Element | undefined;
      if (hasDefinitions && copy instanceof SVGElement) giveOwnDefinitionIds(copy);
      return copy;
    },
  };
}

function parse(markup: string): Element | null {
  const box = document.createElement('div');
  box.innerHTML = markup;
  return box.firstElementChild;
}

/** Ids hold for the whole page: without this, copies of a sprite would share gradients and lose them together. */
function giveOwnDefinitionIds(copy: Element) {
  // Several references to one definition must end up with the same new id, and the definition is
  // renamed just once, at the first of them.
  const newIds = new Map<string, string>();
  for (const element of copy.querySelectorAll('*')) {
    for (const attribute of element.attributes) {
      const oldId = attribute.value.match(/url\(#(__id__\d+)\)/)?.[1];
      if (!oldId) continue;
      let newId = newIds.get(oldId);
      if (!newId) {
        newId = `__def__${definitionIdCounter++}`;
        newIds.set(oldId, newId);
        copy.querySelector(`[id="${oldId}"]`)?.setAttribute('id', newId);
      }
      // For example, `url(#__id__101)` becomes `url(#__def__0)` in the first copy.
      attribute.value = attribute.value.replace(oldId, newId);
    }
  }
}
