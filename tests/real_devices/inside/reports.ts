/** Where the system's feature reports end, by the id that they came under. Both fail when the device refuses. */
export interface Reports {
  send(id: number, report: Uint8Array): Promise<void>;
  read(id: number): Promise<Uint8Array>;
}
