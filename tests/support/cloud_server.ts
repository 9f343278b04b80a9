import { accountCalls } from '../../src/cloud_server/account_calls';
import { Accounts } from '../../src/cloud_server/accounts';
import { type ChatService, createChatService } from '../../src/cloud_server/chat/chat_service';
import { Community, communityCalls } from '../../src/cloud_server/community_calls';
import { type Fault, Faults } from '../../src/cloud_server/faults';
import { packFirmware } from '../../src/cloud_server/firmware_packages';
import { startServer } from '../../src/cloud_server/server';
import { type Releases, updateCalls } from '../../src/cloud_server/update_calls';

export interface CloudServer {
  port: number;
  /** Who has registered, and the codes that were mailed, by address. */
  accounts: Accounts;
  mail: Map<string, string>;
  /** What they share. */
  community: Community;
  /** What the assistant asks. */
  chat: ChatService;
  /** From now on this is the newest firmware of the model. */
  offerFirmware(modelId: number, version: string, images: Record<string, Uint8Array>): Promise<void>;
  /** Every call whose path ends so is answered like this, or so late, until the test says otherwise. */
  answerWith(path: string, fault: Fault | undefined): void;
  /** From now on such calls are answered only when the test calls what this gives. */
  holdBack(path: string): () => void;
  stop(): Promise<void>;
}

export async function startCloudServer(): Promise<CloudServer> {
  const releases: Releases = { firmware: {}, files: {} };
  const faults = new Faults();
  const mail = new Map<string, string>();
  const accounts = new Accounts((email, code) => mail.set(email, code));
  const community = new Community();
  const families = [
    faults.calls,
    accountCalls(accounts),
    communityCalls(community, (session) => accounts.userOf(session)),
    updateCalls(releases),
  ];
  const chat = createChatService();
  const { port, stop } = await startServer(families, 0, chat);
  return {
    port,
    chat,
    stop,
    accounts,
    mail,
    community,
    async offerFirmware(modelId, version_str, images) {
      const file_path = `${modelId}_${version_str}`;
      releases.files[file_path] = await packFirmware(images);
      releases.firmware[modelId] = { version_str, file_path };
    },
    answerWith: (path, fault) => faults.set(path, fault),
    holdBack(path) {
      let letGo = () => {};
      const after = new Promise<void>((done) => {
        letGo = done;
      });
      faults.set(path, { after });
      return letGo;
    },
  };
}
