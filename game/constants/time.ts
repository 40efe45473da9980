export const SECOND_MS = 1000;
export const MINUTE_MS = 60 * SECOND_MS;
export const HOUR_SECONDS = 3600;
export const DAY_SECONDS = 24 * HOUR_SECONDS;
export const DAY_MS = DAY_SECONDS * SECOND_MS;

/** The server's clock is UTC+8. */
export const SERVER_ZONE_SECONDS = 8 * HOUR_SECONDS;
