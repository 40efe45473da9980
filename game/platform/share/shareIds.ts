/** What is being shared; any other id is a row of `s_share`. */
export const SHARE_ID = { none: -2, menu: -1, daily: 0, first: 999, invite: 1000 } as const;

/** What an invited player must reach: a level, or a floor of the god trial while the invitation activity runs. */
export const INVITE_TASK = { level: 1, map: 2 } as const;

/** The ranking of the limited invitation activity. */
export const INVITE_RANK = 189;

/** Invited players on one page of the level rewards. */
export const PER_PAGE = 9;

export const ShareMessageToFriendScene = { DEFAULT: '1' } as const;
export const UserInteractiveDataType = { INVITE_NUM: '1' } as const;
