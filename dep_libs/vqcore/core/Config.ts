import { ilog, NetMgr } from '#core';

/** Where the background of a copy map sits. */
export enum E_COPY_MAP_POS {
    left_top,
    center,
}

/** What the page and the game tell the core library. Keys that nobody gave are absent. */
export interface CoreSettings {
    /** Stage in points, and how far it grows to fit the screen. */
    GAME_W: number;
    GAME_H: number;
    GAME_W_MAX: number;
    GAME_H_MAX: number;
    /** Height of the band above the map, and how much shorter the camera is than the stage. */
    CAMERA_OFFY: number;
    CAMERA_OFF_H: number;
    CAMERA_DEF_W: number;
    CAMERA_DEF_H: number;
    CAMERA_DEF_H_FULL: number;
    /** Draws the regions of the map, for those at work on it. */
    show_region: boolean;
    region_color: number;
    /** Hides whatever leads to a purchase. */
    NOT_SHOW_PAY: boolean;
    /** The wide layout of desktop browsers. */
    WEB_GAME: boolean;
    MAP_RES_PATH: string;
    /** Folder of the skin files, under both names that the page knows. */
    ZUK_RES_PATH: string;
    PLIX_RES_PATH: string;
    /** Error reports go to this address with this tag; an empty address is the page's own host. */
    LOG_URL: string;
    LOG_TAG: string;
    /** Runs inside a mini-game host. */
    IS_XIAOYOUXI: boolean;
    /** Stretches the stage to the whole screen, as on phones. */
    FULL_FIT: boolean;
    FIT_RATE: number;
    USE_MAX_SIZE: boolean;
    MAP_CACHE: boolean;
    COPY_MAP_POS: E_COPY_MAP_POS;
    /** Called for every part that a skin gives its window, and takes from it. */
    UI_PART_ADDED_CB: ((name: string, part: any) => void) | null;
    UI_PART_REMOVED_CB: ((name: string, part: any) => void) | null;
    [key: string]: unknown;
}

export const Config = {} as CoreSettings;

/**
 * Takes over the keys that the settings name; the others keep their values.
 * @param errInfo says in every error report where it comes from @param engineSocket connects by the native shell's own socket
 */
export function InitCfg(settings: Partial<CoreSettings>, errInfo: () => Record<string, unknown>, engineSocket = false): boolean {
    ilog.errorLog.getErrInfo = errInfo;
    NetMgr.grelmSocket = engineSocket;
    Object.assign(Config, settings);
    return true;
}
