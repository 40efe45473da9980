/** Values that the server keeps for the client, by their ids. Times are in seconds of the server's clock. */
export const USER_DATA = {
    lastStageHelp: 1, // when the player last asked for help against a stage's boss
    hasEntered: 2, // the role has been in the game before
    settings: 3, // the boxes of the settings
    moreSettings: 4,
    hasDesktopGift: 8,
    lastShowOff: 9, // when a card was last shown off
    hasAppGift: 10,
    isValidPlayer: 30, // the platform was told
    surprise1: 40, // lines of surprise offers that were revealed
    callsPrompt: 41, // prompts that were read
    rivalsPrompt: 42,
    friendsPrompt: 43,
    guildsPrompt: 44,
    dotsPrompt: 45,
    meltingPrompt: 46,
    offlinePrompt: 47,
    lastTrialHelp: 50, // when the player last asked for help in the god trial
    surprise5: 51,
    surprise6: 52,
    arrowStep: 101, // the saved step of the guide's arrow
    guidePassedAt: 103,
    playTimeUsedUntil: 104, // the day may pass while the player is away
    nextVersionOffer: 130, // the server's day from which on the offer may show again
    refusedVersionOffer: 131, // the version for which the player wants no more of it
    shareDue: 1000, // + a share's id: when it counts as done; 0 once it has
    hasFollowAward: 2000, // written by the server
    sounds: 2001, // the switches, a bit for each `SOUND_KIND`
    followingPet: 2004,
    lastInvitationCode: 2005, // when the player last asked to be bound to an inviter
    seenVersions: 10000, // + an activity's type
    hasUsedAutoFight: 20002, // switched it on by hand
    lastTalk: 20004, // the order of the guide's last talk that was read
    lastLevelGift: 20005, // the level of the last one claimed
    twoTeamsPrompt: 20006,
    petChapterSeen: 20007, // the highest chapter of the pet challenge that was looked at
    threeTeamsPrompt: 20008,
    badges: 30000, // + a badge's type: its value when the player last saw it
    noPortraitResetDay: 3400001, // the day, as YYMMDD, on which the portrait can't be reset
    lastHostShare: 3400002, // when the player last shared inside the host; never saved
    lastShareVerdict: 3400003, // inside the host; never saved
    godStars: 4000000, // + the end of a god's type: the mark that leads to his star-up; that of a pet stands at its type
} as const;

/** Boxes of the settings (bits of the first display set) by which the server keeps from the player what others send. */
export const KEEP_OFF = { teamInvitations: 2, strangers: 5, recruiting: 14, shownCards: 15, spouseSearch: 22, tutorSearch: 23 } as const;
