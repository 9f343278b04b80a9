/** A built page fetches the file by its name instead, since a table of all the files would weigh on every start. */
export async function readBoardFile(board: string): Promise<unknown> {
  return (await import(`./boards/${board}.json`)).default;
}
