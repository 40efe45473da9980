/** Channels of the public chat. `all` holds a copy of most lines. */
export const CHANNEL = { all: 1, world: 2, experienceTeam: 3, guild: 4, couple: 5, crossServer: 10 } as const;

/** Kinds of chat lines: a player's, one of the staff, one of the system, a call for help. */
export const CHAT_LINE = { player: 0, staff: 1, system: 2, help: 3 } as const;

/** Marks the name of a player who belongs to the staff: his lines look like the system's. Servers give it to nobody else. */
export const STAFF_MARK = '[GM]';

/** Kinds of talk packets. Every kind that is not here refuses a login, as `refusal` does. */
export const TALK = {
    refusal: 1000,
    command: 2007, // for the server's console
    world: 2008, // a player's line for everybody
    world2: 2009, // the next two are shown like it
    world3: 2010,
    system2: 2102, // shown like `system`
    system: 2105, // in the chat, and across the top of the screen
    chatOnly: 2106,
    declaration: 2107, // across the top of the screen only
    important: 2108,
    experienceTeam: 2109,
} as const;
