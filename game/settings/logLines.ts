import { ilog } from '#core';

export function Print(text: string): void {
    ilog.Print(text);
}

/** A line for those at work on the game. */
export function Debug(text: string): void {
    console.debug(text);
}

export function PrintError(text: string): void {
    ilog.PrintError(text);
}

export function SendError(text: string, unhandled = false): void {
    ilog.SendError(text, unhandled);
}
