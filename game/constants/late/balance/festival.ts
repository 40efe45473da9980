// The festival's draw.

export const FEST_ACT_LOTTERY_FREE_TIMES = 5; // a day
export const FEST_ACT_LOTTERY_ROLL_TIME = 200; // ms a place
export const FEST_ACT_LOTTERY_STOP_TIMES = 1000; // ms
export const FEST_ACT_LOTTERY_PREROLL_TIMES = 1; // laps
export const FEST_ACT_LOTTERY_CANSKIP_NUM = 10; // draws before the show can be skipped
