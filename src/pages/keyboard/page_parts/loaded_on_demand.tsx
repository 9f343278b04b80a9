import { type ComponentType, useEffect, useState } from 'react';
import { getStrings } from '../../../JSON';
import { PlainButton, useForceUpdate } from '../../../ui_kit';

/** The named component of a module that is fetched when it is first shown: the first screen need not wait for it. */
export function loadedOnDemand<Name extends string>(
  load: () => Promise<Record<Name, ComponentType>>,
  name: Name,
): ComponentType {
  let Loaded: ComponentType | undefined;
  // biome-ignore lint/correctness/noComponentHookFactories: called once for each component, by the module that shows it
  return function OnDemand() {
    const update = useForceUpdate();
    const [hasFailed, setHasFailed] = useState(false);
    useEffect(() => {
      if (Loaded || hasFailed) return;
      load().then(
        (module) => {
          Loaded = module[name];
          update();
        },
        () => setHasFailed(true),
      );
    }, [hasFailed, update]);

    if (Loaded) return <Loaded />;
    if (!hasFailed) return null;
    const { 加载失败, 刷新 } = getStrings();
    return (
      <div role="alert" className="key-page-load-failure">
        <p>{加载失败}</p>
        <PlainButton text={刷新} onClick={() => setHasFailed(false)} />
      </div>
    );
  };
}
