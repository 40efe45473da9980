import { gLoaderCfg } from '#core';
import { Config, MsgML, PLATFORM_ACTION, PLATFORM_DATA, SDKProxy, USER_DATA, UserDataMgr } from '#game';

const PLIMEX_GROUP = 1970;

/** There is nothing left to get for following the official account. */
export function isGotAttentionAward(): boolean {
    const sdk = SDKProxy.Ins;
    return !sdk.NeedShowAttention() || (!!sdk.GetData(PLATFORM_DATA.followed) && !!UserDataMgr.Ins.GetData(USER_DATA.hasFollowAward));
}

/** Tells the server of a deed on the platform (`SHARE_KIND`). The game may have been hidden for it, and have lost its connection. */
export const reportDeed = (kind: number): boolean => MsgML.CreateShareReq(kind).sendReliably();

/** Prepares the platform's adverts, once. */
export function initSdkAdInfo(): void {
    const sdk = SDKProxy.Ins;
    if (!gLoaderCfg.iswxgame || sdk.GetData(PLATFORM_DATA.advertsPrepared) || (Config.NO_IOS_VIPSDK && sdk.GetData(PLATFORM_DATA.ios)))
        return;
    sdk.SetData(PLATFORM_DATA.advertsPrepared, true);
    sdk.TakeAction(PLATFORM_ACTION.prepareAdverts, () => {});
}

export function isPlimexWXSdk(): boolean {
    return Number(SDKProxy.Ins.GetData(PLATFORM_DATA.channelGroup)) === PLIMEX_GROUP;
}
