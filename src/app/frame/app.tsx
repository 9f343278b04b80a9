import { useEffect } from 'react';
import { appStore } from '../../store';
import { useForceUpdate, useFrameRefresh } from '../../ui_kit';
import { MainFrame } from './main_frame';
import { createRuleRunner } from './rules';
import { upkeep } from './upkeep';

export function App() {
  useFrameRefresh();
  const update = useForceUpdate();
  useEffect(() => {
    const rules = createRuleRunner(upkeep);
    let request = requestAnimationFrame(function look() {
      request = requestAnimationFrame(look);
      if (rules.look()) update();
    });
    return () => {
      cancelAnimationFrame(request);
      rules.end();
    };
  }, [update]);

  if (appStore.isShowWelcomePage) return <p>{appStore.driverDisplayName}</p>;
  return <MainFrame />;
}
