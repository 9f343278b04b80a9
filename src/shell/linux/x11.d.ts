/** What the shell uses of the package, which comes without types. */
declare module 'x11' {
  export interface XEvent {
    name: string;
    wid: number;
    atom?: number;
  }
  export interface XProperty {
    data: Buffer;
  }
  type Reply<Value> = (error: Error | null, value: Value) => void;

  export interface XClient {
    InternAtom(onlyIfExists: boolean, name: string, reply: Reply<number>): void;
    GetProperty(
      remove: 0 | 1,
      window: number,
      name: number,
      type: number,
      offset: number,
      length: number,
      reply: Reply<XProperty>,
    ): void;
    ChangeProperty(mode: 0, window: number, name: number, type: number, format: 8 | 32, data: Buffer): void;
    ChangeWindowAttributes(window: number, values: { eventMask: number }): void;
    QueryPointer(window: number, reply: Reply<{ rootX: number; rootY: number }>): void;
    MapWindow(window: number): void;
    UnmapWindow(window: number): void;
    SendEvent(destination: number, propagate: 0 | 1, eventMask: number, event: object): void;
    SendClientMessage(destination: number, window: number, type: number, format: 32, data: number[]): void;
    on(event: 'event', listener: (event: XEvent) => void): void;
    on(event: 'error' | 'end', listener: (error: Error) => void): void;
    require<Extension>(name: string, ready: (error: Error | null, extension: Extension) => void): void;
    terminate(): void;
  }
  export interface XDisplay {
    client: XClient;
    screen: { root: number; pixel_height: number }[];
  }

  const x11: {
    createClient(ready: (error: Error | undefined, display: XDisplay) => void): XClient;
    createClient(
      options: { display: string },
      ready: (error: Error | undefined, display: XDisplay) => void,
    ): XClient;
    eventMask: Record<'PropertyChange' | 'SubstructureNotify' | 'SubstructureRedirect', number>;
  };
  export default x11;
}
