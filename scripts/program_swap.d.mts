/**
 * Types an update's steps: newParts holds the parts, swapProgram installs them, undoUpdate goes
 * back.
 */
export function newParts(root: string): string;
export function clearUpdate(root: string): Promise<void>;
export function swapProgram(root: string, paths: readonly string[]): void;
export function undoBrokenSwap(root: string): Promise<void>;
export function undoUpdate(root: string): boolean;
