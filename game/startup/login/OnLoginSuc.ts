import type { InBuffer } from '#core';
import { ComPKMgr, DATA_SET, DP_FstEnterGame, FST_ENTER, ROLE_RECORD, SDKIconMgr, VQComAttrMgr, vqToRaviLocTargetEvent } from '#game';

/** The number of fields that say who the player is, and an attribute that starts anew with every login. */
const IDENTITY = 3;
const ATTR_200000023 = 200000023;

/** Reads the player's role record. No event is fired for the single values: the whole game starts from them. */
export function OnLoginSuc(r: InBuffer): void {
    vqToRaviLocTargetEvent('on_login_suc', '登录成功，初始化玩家信息');
    const identity = VQComAttrMgr.Ins.QueryDataSet(DATA_SET.identity),
        attrs = VQComAttrMgr.Ins.QueryDataSet(DATA_SET.player);
    attrs[ATTR_200000023] = 0;
    ROLE_RECORD.forEach(([field, target], i) => {
        const value = field.read(r);
        if (typeof target === 'string') ComPKMgr.Ins[target](value);
        else (i < IDENTITY ? identity : attrs)[target] = value;
    });
    SDKIconMgr.Ins.onLoginEnd();
    console.log(`onloginend ${Date.now()}`);
    DP_FstEnterGame.OnNotify(FST_ENTER.role);
}
