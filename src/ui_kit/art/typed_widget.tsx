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
      const component = type && Object.hasOwn(components, type) ? components[type] : undefined;
      return component ? createElement(component, rest as unknown as Props) : null;
    };
  };
}
