/** What the mini-game host tells of the device. */
export interface HostInfo {
    brand: string;
    model: string;
    platform?: string;
    screenWidth: number;
    screenHeight: number;
}

/** What the page tells the loader; a plain page sets few of these. */
export interface LoaderCfg {
    /** Inside a mini-game host, and inside which. */
    isminigame?: boolean;
    iswxgame?: boolean;
    isqqgame?: boolean;
    /** Inside a native shell. */
    isruntime?: boolean;
    is_web_game?: boolean;
    /** Shows the banners above and below the game. */
    bannerShow?: boolean;
    ZUK_RES_PATH?: string;
    DATA_VER?: number;
    /** Settings that a mini-game build fetches at its start. */
    DYN_CFG?: Record<string, any>;
    hostInfo?: () => HostInfo | null;
    [key: string]: any;
}

/** The page's own record, so that both see what the other changes. */
export const gLoaderCfg = ((globalThis as { vqLoaderCfg?: LoaderCfg }).vqLoaderCfg ??= {}) as LoaderCfg;
