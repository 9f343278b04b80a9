/*
 * Builds the catalogue from stubbed links and checks which tools end up with an address.
 */
import { afterEach, expect, test, vi } from 'vitest';

afterEach(() => vi.unstubAllEnvs());

test('a tool has the address that the build names, if a browser may open it', async () => {
  // The ids 1 and 59 are the first and the last row of the catalogue, so a row added or removed
  // there calls for another number here.
  const links = { 1: 'https://one.example', 2: 'javascript:alert(2)', 59: 'http://last.example' };
  vi.stubEnv('VITE_AI_TOOL_LINKS', JSON.stringify(links));
  // Imported only now, because the links are read from the environment once, while the modules
  // load. An import at the top would come before the stub.
  const { aiToolCatalogue } = await import('./ai_tool_catalogue');
  const tools = aiToolCatalogue.flatMap(({ children }) => children);
  const opened = tools.filter(({ path }) => path).map(({ id, path }) => [id, path]);
  expect(opened).toEqual([
    [1, links[1]],
    [59, links[59]],
  ]);
});
