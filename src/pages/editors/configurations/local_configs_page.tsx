/*
 * Lists the saved configurations that suit the current device and writes a chosen one to it. The
 * first attempt goes without consent; if handleWriteConfig does not report success, the entry is
 * remembered together with its device and a question appears. A yes repeats the write with consent
 * given.
 */
import { useMemo, useState } from 'react';
import { tagOf } from '../../../cloud';
import { DBPATH } from '../../../driver_link';
import { getStrings } from '../../../JSON';
import { Question, WorksList, type WorksListKind } from '../../../page_parts';
import { appStore, configTypeOf, openConfiguration, type WJ } from '../../../store';
import { AnimatedPageWrapper, useFrameRefresh } from '../../../ui_kit';

const configurations: Omit<WorksListKind, 'write'> = {
  shared: 'config',
  list: 'allConfigsInDb',
  stores: [DBPATH.CONFIG_NEW, DBPATH.CONFIG_NEW_BUFFER],
  nameTitle: '配置名称',
  tooLong: 'refuse',
  isEmptyNameTold: false,
  // The tag is lowered in case before the comparison, so a stored type in capitals still matches
  // its device.
  belongs: ({ screen_type }) =>
    tagOf(screen_type).toLowerCase() === configTypeOf(appStore.getCurrentDevice()),
  async inspect(work) {
    // A file that cannot be opened as a configuration has to reject, since a plain undefined is
    // the answer for a good one.
    if (!(await openConfiguration(work))) throw new Error('This is no configuration.');
    return undefined;
  },
};

/** The configurations that the user has saved, for the kind of device that he has before him. */
export function Page_LocalConfigs_本地配置() {
  useFrameRefresh();
  /** One that changes the Fn key, and the device that it is meant for. */
  const [asked, setAsked] = useState<{ id: string; device: WJ }>();
  const kind = useMemo((): WorksListKind => {
    const write = async (id: string) => {
      // Taken before the wait. If the user changes to another device meanwhile, the question
      // belongs to the earlier one and is not shown for the new.
      const device = appStore.getCurrentDevice();
      if (!(await appStore.handleWriteConfig(id))) setAsked({ id, device });
    };
    return { ...configurations, write: ({ id }) => void write(id) };
  }, []);
  const close = () => setAsked(undefined);
  return (
    <AnimatedPageWrapper>
      <div className="works-panel">
        <WorksList kind={kind} />
      </div>
      {asked?.device === appStore.getCurrentDevice() && (
        <Question
          text={getStrings().确定禁用Fn键吗}
          onNo={close}
          onYes={() => {
            close();
            void appStore.handleWriteConfig(asked.id, true);
          }}
        />
      )}
    </AnimatedPageWrapper>
  );
}
