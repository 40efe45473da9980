import { gLoaderCfg } from '#core';
import { Config, SDKProxy, UserDataMgr } from '#game';

const DATA = { followed: 0, group: 29, ios: 33, advert: 35 };
const ACT_ADVERT = 30;
const FOLLOW_AWARD_TAKEN = 2000;
const PLIMEX_GROUP = 1970;

/** There is nothing left to get for following the official account. */
export function isGotAttentionAward(): boolean {
    const sdk = SDKProxy.Ins;
    return !sdk.NeedShowAttention() || (!!sdk.GetData(DATA.followed) && !!UserDataMgr.Ins.GetData(FOLLOW_AWARD_TAKEN));
}

/** Prepares the platform's adverts, once. */
export function initSdkAdInfo(): void {
    const sdk = SDKProxy.Ins;
    if (!gLoaderCfg.iswxgame || sdk.GetData(DATA.advert) || (Config.NO_IOS_VIPSDK && sdk.GetData(DATA.ios))) return;
    sdk.SetData(DATA.advert, true);
    sdk.TakeAction(ACT_ADVERT, () => {});
}

export function isPlimexWXSdk(): boolean {
    return Number(SDKProxy.Ins.GetData(DATA.group)) === PLIMEX_GROUP;
}
