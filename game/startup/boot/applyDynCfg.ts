/*
 * Spreads fetched settings over the objects that use them: the resource loader, `Config`, the
 * release code, the payment flag, the stage and the share settings. Keys tested with `in` are
 * written even when they hold 0, false or an empty text, while the loader limits and the frame
 * rate are tested for truth. The whole record also goes to `SDKProxy`.
 */
import { resources } from '#engine';
import { imageRelease, SceneMgr } from '#core';
import { BsnsSerInfoMgr, Config, KESTRUM_SHARE_CFG, SDKProxy, SetWXiOSPayFlag } from '#game';

const SDK_SETTINGS = 19;

/** Settings of a mini-game build that only change a field of `Config`. */
const FIELDS: Record<string, string> = {
    ver: 'CUR_VERSION',
    group: 'TestGsGroup',
    share: 'OPEN_SHARE',
    shareAch: 'OPEN_SHARE_ACH',
    closeSDKHead: 'CLOSE_SDK_HEAD',
    ios_lev: 'OPEN_CZ_LEV',
    ios_pay: 'XYX_OPEN_CZ',
    force_show_pay: 'FORCE_SHOW_CZ',
    sub_id: 'SUB_ID',
    pub_name: 'PUB_NAME',
    qq_act: 'QQ_ACTIVITY_URL',
    qq_ad: 'QQ_REWARD_VIDEO_ID',
    yyg_btn: 'YYG_BTN',
    gzyl: 'OPEN_GZYL',
    custom_service: 'SHOW_CUSTOMER_SERVICE',
    qq_ebrn: 'QQ_EBRN',
    privacy: 'PRIVACY_FILE',
    sdk_pay_cb: 'ACCEPT_SDK_PAY_CB',
};

/** Applies what a mini-game build has fetched; an absent setting changes nothing. */
export function applyDynCfg(settings: Record<string, any>): void {
    // Zero counts as missing here and in the next line, giving 16 and 999.
    resources.setMaxThreads(settings.max_thread || 16);
    resources.maxRetryTimes = settings.retry_times || 999;
    for (const [key, field] of Object.entries(FIELDS))
        if (key in settings) (Config as unknown as Record<string, unknown>)[field] = settings[key];
    if ('ui_release_cd' in settings) imageRelease.ui_release_cd = settings.ui_release_cd;
    if ('ios_pay' in settings) SetWXiOSPayFlag(settings.ios_pay);
    // Comes after `ios_pay`, so when both are present the forced call is the last one.
    if ('force_no_pay' in settings) SetWXiOSPayFlag(settings.force_no_pay, true);
    if (settings.frameRate && SceneMgr.Ins.Stage) SceneMgr.Ins.Stage.frameRate = settings.frameRate;
    const hidden = BsnsSerInfoMgr.Ins.IOS_FILTER;
    // Skips empty types and those already listed: with [3] held, [3, 0, 5, 5] adds a single 5.
    for (const type of settings.bsns_info ?? []) if (type && !hidden.includes(type)) hidden.push(type);
    if ('pub_show_name' in settings) Config.CS_INFO.pub_show_name = settings.pub_show_name;
    SDKProxy.Ins.SetData(SDK_SETTINGS, settings);
    if ('kx_share' in settings) (KESTRUM_SHARE_CFG as { enable: number }).enable = settings.kx_share;
}
