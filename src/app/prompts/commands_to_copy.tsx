/*
 * Shows the commands one per line and copies that same text to the clipboard on a click.
 */
import { useState } from 'react';
import { getStrings } from '../../JSON';
import './commands_to_copy.css';

/** What the user runs in a terminal. */
export function CommandsToCopy({ commands }: { commands: string[] }) {
  const text = commands.join('\n');
  const [isCopied, setIsCopied] = useState(false);
  async function copy() {
    await navigator.clipboard.writeText(text);
    // Reached only once the write has succeeded; if it rejects, the label stays as it was.
    setIsCopied(true);
  }
  return (
    <div className="commands-to-copy">
      <pre>{text}</pre>
      <button type="button" className="green-button" onClick={() => void copy()}>
        {getStrings()[isCopied ? '已复制' : '复制命令']}
      </button>
    </div>
  );
}
