/** What the mini-game host tells of the device. */
export interface HostInfo {
    brand: string;
    model: string;
    /** The app that hosts the game. */
    AppPlatform?: string;
    screenWidth: number;
    screenHeight: number;
    /** Where the game was launched from. */
    scene?: string;
}

/** What the page tells the loader; a plain page sets few of these. */
export interface LoaderCfg {
    /** Inside a mini-game host, and inside which. */
    isminigame?: boolean;
    iswxgame?: boolean;
    isoppogame?: boolean;
    isqqgame?: boolean;
    isxiaomigame?: boolean;
    /** The host delivers code as sub-packages only. */
    olysubcode?: boolean;
    /** The host's own object, where it is none of the well-known ones. */
    miniSDK?: any;
    /** Inside a native shell. */
    isruntime?: boolean;
    is_web_game?: boolean;
    /** Shows the banners above and below the game. */
    bannerShow?: boolean;

    /** Version map, and the address that it and all other files are relative to. */
    pre_vc_cfg?: string;
    BASE_URL?: string;
    /** Resource configurations, each with its root where that is not its own folder. */
    RES_CFG?: string | (string | [file: string, root: string])[];
    THM_CFG?: string;
    /** The group that must be there before the game begins. */
    RES_PRE_G?: string;
    ZUK_RES_PATH?: string;
    DATA_VER?: number;
    /** Shows the loader's window after the first group, until the game's first screen. */
    NEED_LOADING?: boolean;
    /** Takes over when everything is there. */
    BegGameCB?: (main: unknown) => void;
    /** Called for every step of the start. */
    EventCB?: (key: string, text: string) => void;

    /** Settings that a mini-game build fetches at its start, and from where. */
    DYN_CFG?: Record<string, any>;
    XYXCFGURL?: string;
    /** Folder of the files that came with the package, and the prefix of paths that mean them. */
    BASE_VER?: string;
    LOC_PREFIX?: string;
    /** Local copies: of no file, of every file, of pictures too; and a limit on their size. */
    nocache?: boolean;
    forcecache?: boolean;
    downImg?: boolean;
    forcecache_ac?: boolean;
    hostInfo?: () => HostInfo | null;
    [key: string]: any;
}

/** The page's own record, so that both see what the other changes. */
export const gLoaderCfg = ((globalThis as { vqLoaderCfg?: LoaderCfg }).vqLoaderCfg ??= {}) as LoaderCfg;
