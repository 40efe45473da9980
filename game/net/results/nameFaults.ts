/** What the server says of a name, and the text that tells the player. */
export const NAME_FAULTS: Record<number, number> = { 1: 30000012, 3: 30000014, 4: 30000013, 5: 30000011 };
