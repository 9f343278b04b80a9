import { type ComponentType, createElement } from 'react';
import { type ArtBuilder, mapValues } from './art_cells';

/**
 * Makes one component of a whole family of sprites: its property `type` names the sprite.
 * `render` gives the component that draws one of them.
 */
export function createTypedWidget<Props extends object, State extends string = string>(
  render: (builder: ArtBuilder<State>, name: string) => ComponentType<Props>,
) {
  return <Names extends string>(builders: Record<Names, ArtBuilder<State>>) => {
    const components: Record<string, ComponentType<Props>> = mapValues(builders, render);
    return function TypedWidget(props: Props & { type?: Names }) {
      const { type, ...rest } = props ?? {};
      if (!type || !Object.hasOwn(components, type)) return null;
      return createElement(components[type], rest as unknown as Props);
    };
  };
}
