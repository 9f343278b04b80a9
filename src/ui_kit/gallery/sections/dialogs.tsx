/*
 * Displays the dialog parts in a plain box and opens the full dialogs from a row of buttons. Two
 * optional states decide what is open: a button stores a kind, and closing sets the state back to
 * undefined. Saving also copies the name it receives to the output beside the buttons.
 */
import { useState } from 'react';
import { PlainButton } from '../../buttons/button_kinds';
import {
  DialogButtonRow,
  DialogCancelButton,
  DialogCloseButton,
  DialogConfirmButton,
} from '../../dialogs/dialog_buttons';
import { DialogShell } from '../../dialogs/dialog_shell';
import { type SavedWork, SaveToMyWorksDialog } from '../../dialogs/save_to_my_works_dialog';
import { TextLabel } from '../../text/text_label';
import { sampleTexts } from '../samples';
import { Row, type Section } from '../section';

const works: SavedWork[] = ['staticLightEffect', 'dynamicLightEffect', 'config', 'fnConfig'];

function Content() {
  const { cancel, confirm, lines } = sampleTexts();
  // Undefined means that no shell is mounted. Either string mounts it, and 'dimmed' also turns
  // isDimmed on.
  const [shell, setShell] = useState<'clear' | 'dimmed'>();
  // The save dialog stays mounted and its visible prop follows this state. It is given a type even
  // while hidden, hence the fallback to 'config'.
  const [work, setWork] = useState<SavedWork>();
  const [saved, setSaved] = useState<string>();

  return (
    <>
      <Row title="open a dialog">
        <PlainButton text="DialogShell" onClick={() => setShell('clear')} />
        <PlainButton text="dimmed" onClick={() => setShell('dimmed')} />
        {works.map((type) => (
          <PlainButton key={type} text={type} onClick={() => setWork(type)} />
        ))}
        <output>{saved}</output>
      </Row>
      <div style={{ position: 'relative', width: 380, padding: 24, borderRadius: 12, background: '#606060' }}>
        <TextLabel type="正文内容_黑底白字" text={lines} wrap />
        <DialogCloseButton>×</DialogCloseButton>
        <DialogButtonRow>
          <DialogCancelButton>{cancel}</DialogCancelButton>
          <DialogConfirmButton>{confirm}</DialogConfirmButton>
        </DialogButtonRow>
      </div>
      {shell ? (
        <DialogShell isDimmed={shell === 'dimmed'} onClose={() => setShell(undefined)}>
          <TextLabel type="正文内容_黑底白字" text={lines} wrap />
        </DialogShell>
      ) : null}
      <SaveToMyWorksDialog
        type={work ?? 'config'}
        visible={work !== undefined}
        onClose={() => setWork(undefined)}
        onSave={(name) => {
          // The quotes make an empty name or one with outer spaces visible in the output. Closing
          // without saving leaves the last name there.
          setSaved(`"${name}"`);
          setWork(undefined);
        }}
      />
    </>
  );
}

export default { title: 'Dialogs', ground: 'light', Content } satisfies Section;
