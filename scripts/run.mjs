/**
 * The entrance of every npm command. It stands alone and in plain words, so that a Node which is too old for the
 * rest can still read it and say so.
 */
const [major, minor] = process.versions.node.split('.').map(Number);
if (major > 20 || (major === 20 && minor >= 19)) {
  const [command] = process.argv.splice(2, 1);
  import(`./${command}.mjs`);
} else {
  console.error(
    `\nThis program needs Node 20.19 or newer, and this is ${process.version}: install a newer Node.`,
  );
  process.exitCode = 1;
}
