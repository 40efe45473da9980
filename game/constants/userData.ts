/** Values that the server keeps for the client, by their ids. */
export const USER_DATA = {
    noPortraitResetDay: 3400001, // the day, as YYMMDD, on which the portrait can't be reset
    lastHostShare: 3400002, // when the player last shared inside the host; never saved
    lastShareVerdict: 3400003, // inside the host; never saved
} as const;

/** Boxes of the settings (bits of the first display set) by which the server keeps from the player what others send. */
export const KEEP_OFF = { teamInvitations: 2, strangers: 5, recruiting: 14, shownCards: 15, spouseSearch: 22, tutorSearch: 23 } as const;
