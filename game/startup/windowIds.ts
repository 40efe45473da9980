// Windows of the way into the game that more than one file opens by their id.

export const WND_CONSOLE = 1;
export const WND_SIGN_IN = 35;
export const WND_CONNECTING = 44;
export const WND_SERVERS = 47;
export const WND_START = 48;
