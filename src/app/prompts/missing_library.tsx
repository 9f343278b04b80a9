import { commandsForFinding } from '../../driver_link';
import { getStrings } from '../../JSON';
import { CommandsToCopy } from './commands_to_copy';
import { useMissingCommands } from './use_missing_commands';

/** Why no real device is found, on a Linux system that lacks a package. */
export function MissingLibrary({ className }: { className: string }) {
  const commands = useMissingCommands(commandsForFinding);
  if (!commands?.length) return null;
  return (
    <section className={className}>
      <p>{getStrings().缺少libusb请运行以下命令}</p>
      <CommandsToCopy commands={commands} />
    </section>
  );
}
