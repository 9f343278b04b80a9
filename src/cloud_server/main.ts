import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { accountCalls } from './account_calls';
import { Accounts } from './accounts';
import { Community, communityCalls } from './community_calls';
import { Faults } from './faults';
import { shareFirstWorks } from './first_works';
import { startServer } from './server';
import { updateCalls } from './update_calls';

/**
 * A cloud of one's own, as `npm start -- --cloud` has it. Of the folder, if one is named, `releases.json` says which
 * firmware there is for which model, and which program and driver service; the packages lie beside it.
 * `node --import tsx src/cloud_server/main.ts [FOLDER [PORT]]`
 */
const [folder, port = '3816'] = process.argv.slice(2);
const releases = folder ? JSON.parse(readFileSync(join(folder, 'releases.json'), 'utf8')) : { firmware: {} };
const names = folder ? readdirSync(folder) : [];
const files = Object.fromEntries(names.map((name) => [name, readFileSync(join(folder!, name))]));

const accounts = new Accounts((email, code) => console.log(`Letter to ${email}: the code is ${code}.`));
for (const name of ['Anna', 'Benno'])
  accounts.add({ name, gender: '', email: `${name.toLowerCase()}@example.com`, password: 'password' });

const community = new Community();
shareFirstWorks(
  community,
  ['anna', 'benno'].flatMap((name) => accounts.find(`${name}@example.com`) ?? []),
);

const families = [
  new Faults().calls,
  accountCalls(accounts),
  communityCalls(community, (session) => accounts.userOf(session)),
  updateCalls({ ...releases, files }),
];
const server = await startServer(families, Number(port));
console.log(`The cloud server listens on 127.0.0.1:${server.port}`);

// Started by another program, it ends with that one.
process.once('disconnect', () => process.exit(0));
if (process.connected) process.send!('listening');
