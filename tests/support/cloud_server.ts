import { packFirmware } from '../../src/cloud_server/firmware_packages';
import { type Answer, startServer } from '../../src/cloud_server/server';
import { type Releases, updateCalls } from '../../src/cloud_server/update_calls';

export interface CloudServer {
  port: number;
  /** From now on this is the newest firmware of the model. */
  offerFirmware(modelId: number, version: string, images: Record<string, Uint8Array>): Promise<void>;
  /** Every call whose path ends so is answered like this, until the test says otherwise. */
  answerWith(path: string, answer: Answer | undefined): void;
  stop(): Promise<void>;
}

export async function startCloudServer(): Promise<CloudServer> {
  const releases: Releases = { firmware: {}, files: {} };
  const wrongAnswers = new Map<string, Answer>();
  const interfere = (path: string) => [...wrongAnswers].find(([end]) => path.endsWith(end))?.[1];
  const { port, stop } = await startServer([interfere, updateCalls(releases)]);
  return {
    port,
    stop,
    async offerFirmware(modelId, version_str, images) {
      const file_path = `${modelId}_${version_str}`;
      releases.files[file_path] = await packFirmware(images);
      releases.firmware[modelId] = { version_str, file_path };
    },
    answerWith(path, answer) {
      if (answer) wrongAnswers.set(path, answer);
      else wrongAnswers.delete(path);
    },
  };
}
