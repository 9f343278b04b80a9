/** One sprite: its markup and the names of its states and parts. `createArt` in drawing.ts makes them. */
export interface ArtDescriptor<State extends string = string> {
  type: 'svg' | 'html';
  str: string;
  /** state name -> part name -> tag of the element expected there */
  id: Record<State, Record<string, string>>;
}

export type ArtTable = Record<string, ArtDescriptor>;
