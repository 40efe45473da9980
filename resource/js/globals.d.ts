// What the page's scripts and the game share: page globals, set while the page is parsed.

interface EditionRecord {
    game_name?: string;
    logo?: string;
    logo_loc?: string;
    notice?: string;
    loginBG?: string;
    tag?: string;
    logoHide?: number;
    logoCtrl?: string;
    awardTips?: string;
    privacyCtrl?: string;
    hidePresenter?: boolean;
    pub_show_name?: string;
}

interface LoadEntry {
    url?: string;
    /** 1 script, 2 manifest, 3 archive, 1000 engine-ready marker, 1001 SDK wait, 9999 version check. */
    type: number;
    state?: number;
    content?: string | Uint8Array;
    lastST?: number;
    realTime?: boolean;
    digest?: string;
}

interface LoaderConfig {
    NEED_LOADING: boolean;
    nocache: boolean;
    is_web_game: boolean;
    pre_vc_cfg?: string;
    RES_CFG: string;
    RES_PRE_G: string;
    ZUK_RES_PATH: string;
    THM_CFG: string;
    DATA_VER: number;
    BegGameCB: (main?: unknown) => void;
    [key: string]: unknown;
}

/** File names of one build, as the version file and the page's own copy carry them. */
interface BuildFiles {
    vq_js_cfg?: LoadEntry[];
    vq_ver_cfg?: string;
    vq_res_cfg?: string;
    vq_thm_cfg?: string;
    vq_res_cfg_web?: string;
    vq_thm_cfg_web?: string;
    main_ext_file?: string | string[];
    /** Digest of each script that is fetched by name after the queue has ended. */
    vq_digests?: Record<string, string>;
}

/** What a start page switches on; all is off by default. */
interface PageSwitches {
    /** Reports to the channel's data service. */
    dataCollection?: boolean;
    /** The page runs in the native shell, or in the native app. */
    runtime?: boolean;
    nativeRuntime?: boolean;
    playTimeLimit?: boolean;
    /** Scenery beside the portrait stage in desktop browsers. */
    backdrop?: boolean;
}

declare var vqSwitches: PageSwitches | undefined;
declare var VQAPPID: number;
declare var VQSDKP: number;
declare var hv: number | undefined;
declare var gVQIdxInfo: { windowW: number; windowH: number };
declare var gGameInfo: { app: number; chn: number; ver: number; gs: number; opnDC: boolean };
declare var $_GET: Record<string, string | undefined>;
declare var CS_INFO: EditionRecord | undefined;
declare var VQ_WEB_GAME: boolean;
declare var VQ_GS_GROUP: number | undefined;
declare var vq_idx_js: string | undefined;
declare var vqAllSDKState: boolean | undefined;
declare var vqLoaderCfg: LoaderConfig;
declare var vq_game_cfg: { IsCurSDKAutoAdt(chn: number): boolean; showTrelkAct: boolean; showTrelkDown: boolean } | undefined;
declare var gLoadDeq: LoadEntry[] | null;
declare var vcVer: number | undefined;
declare var vq_digests: Record<string, string> | undefined;
declare var loc_vq_digests: Record<string, string> | undefined;
declare var main_ext_file: string | string[] | undefined;
declare var loc_main_ext_file: string | string[] | undefined;
declare var main_ext_root: string | undefined;
declare var DEBUG: boolean | undefined;
declare var DEBUG_CFG: boolean | undefined;
declare var loc_first_files: [string[], string[]] | undefined;

declare function vqFetchAhead(files: string[], priority?: 'low'): void;
declare function vqNeedNewerBrowser(): void;
declare function vqSetLoadingTips(text: string): void;
declare function vqSetDebugTips(text: string): void;
declare function removeLoading(): void;
declare function vqCreateHttpReq(): XMLHttpRequest | undefined;
declare function getXmlReqResp(request: XMLHttpRequest): unknown;
declare function vqHttpPost(
    url: string,
    body: string | null,
    method: string,
    cb?: (reply?: any) => void,
    responseType?: XMLHttpRequestResponseType,
): XMLHttpRequest | undefined;
declare function vqLocEvent(name: string): void;
declare function vqToRaviLocTargetEvent(id: string, name: string): void;
declare function vqCheckLogT(text: string): boolean;
declare var VQError: (event: Event) => void;
declare function vqExec(text: string, forceTag?: boolean): string;
declare function vqWriteScriptTag(url: string, direct?: boolean, charset?: string, digest?: string): HTMLScriptElement | undefined;
declare function vqWriteScriptTagEx(url: string, cb: (ok: boolean) => void, digest?: string): void;
declare function vqScriptTag(url: string, digest?: string): HTMLScriptElement;
declare function vqGetScript(url: string, digest: string, take?: () => void): void;
declare function vqShowStep(isRetry?: boolean): void;
declare function vqDigest(text: string): string;
declare function zipUnpack(data: Uint8Array | ArrayBuffer, onText: (text: string) => void, onFail: () => void): true;
declare function vqCanChgWebFlag(): boolean;
declare function isMobile(): boolean;
