import { readFileSync } from 'node:fs';

export interface PageFacts {
  /** The one address whose document may talk to the shell. */
  origin: string;
  /** what stands on the page from the start */
  facts: object;
  /** the names that the page can call */
  operations: string[];
}

const source = readFileSync(new URL('./page_half.js', import.meta.url), 'utf8');

export const pageScript = (facts: PageFacts): string =>
  `{\nconst shellFacts = ${JSON.stringify(facts)};\n${source}\n}`;
