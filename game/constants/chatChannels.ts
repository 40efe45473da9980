/** Channels of the public chat. `all` holds a copy of most lines. */
export const CHANNEL = { all: 1, world: 2, experienceTeam: 3, guild: 4, couple: 5, crossServer: 10 } as const;

/** Kinds of chat lines: a player's, one of the staff, one of the system, a call for help. */
export const CHAT_LINE = { player: 0, staff: 1, system: 2, help: 3 } as const;
