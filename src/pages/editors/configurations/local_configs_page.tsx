import { tagOf } from '../../../cloud';
import { DBPATH } from '../../../driver_link';
import { WorksList, type WorksListKind } from '../../../page_parts';
import { appStore, configTypeOf, openConfiguration } from '../../../store';
import { AnimatedPageWrapper, useFrameRefresh } from '../../../ui_kit';

const configurations: WorksListKind = {
  shared: 'config',
  list: 'allConfigsInDb',
  stores: [DBPATH.CONFIG_NEW, DBPATH.CONFIG_NEW_BUFFER],
  nameTitle: '配置名称',
  tooLong: 'refuse',
  isEmptyNameTold: false,
  belongs: ({ screen_type }) =>
    tagOf(screen_type).toLowerCase() === configTypeOf(appStore.getCurrentDevice()),
  async inspect(work) {
    if (!(await openConfiguration(work))) throw new Error('This is no configuration.');
    return undefined;
  },
  write: ({ id }) => void appStore.handleWriteConfig(id),
};

/** The configurations that the user has saved, for the kind of device that he has before him. */
export function Page_LocalConfigs_本地配置() {
  useFrameRefresh();
  return (
    <AnimatedPageWrapper>
      <div className="works-panel">
        <WorksList kind={configurations} />
      </div>
    </AnimatedPageWrapper>
  );
}
