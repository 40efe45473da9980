import { MsgML } from '#game';
import type { Connection } from './Connection';

/** Tells the player why his request is refused, by the id of a text, where the request's own answer can't. */
export function refuse(c: Connection, reason: number): void {
    c.send(MsgML, 2, reason);
}
