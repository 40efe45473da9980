import {
    APP_DOWN_GIFTID,
    ATTR,
    Config,
    MsgDBThread2,
    OK_ONLY,
    ownAttr,
    PLATFORM_ACTION,
    SDK_CHANNEL,
    SDKProxy,
    VQConstVal,
    WndConfirm,
} from '#game';

/** Channels whose pages may bring a gift code. */
const CHANNELS: readonly number[] = [SDK_CHANNEL.wanderersGate, SDK_CHANNEL.trial];
/** Codes that the platform must check first. */
const CHECKED = { from: 50000, to: 50500 };

const page = () => globalThis.$_GET ?? {};

function redeem(code: string): void {
    MsgDBThread2.CreateACTIVEGIFTCODE_EX_REQ(ownAttr(ATTR.id), code).send();
}

/** Redeems the gift code of the page's address, and the gift for players who come from the app. */
export function useGiftCode(): boolean {
    if (!CHANNELS.includes(Config.CUR_SDK_TYPE)) return false;
    const { GIFT, via } = page(),
        value = Number(GIFT) || 0;
    if (GIFT) {
        if (value >= CHECKED.from && value <= CHECKED.to) MsgDBThread2.CreateACTIVEGIFTCODE_TEST_REQ(ownAttr(ATTR.id), GIFT).send();
        else redeem(GIFT);
    }
    if (via?.includes('H5.APP.')) redeem(APP_DOWN_GIFTID);
    return true;
}

/** The server has checked the gift code. If it is valid, the platform decides. */
export function OnActCodeCheckRet(_code: string, passed: boolean): void {
    const { GIFT } = page();
    if (!passed || !GIFT) return;
    SDKProxy.Ins.TakeAction(PLATFORM_ACTION.getGift, {
        giftID: GIFT,
        cb: (answer?: { ret: number }) => {
            if (answer && page().GIFT) onChecked(answer.ret, GIFT);
        },
    });
}

function onChecked(ret: number, code: string): void {
    if (ret === 0 || ret === 2004) return redeem(code);
    const texts: Record<number, string> = {
        2005: VQConstVal.GIFT_CHK_RES1,
        2003: VQConstVal.GIFT_CHK_RES2,
        2002: VQConstVal.GIFT_CHK_RES3,
        2006: VQConstVal.GIFT_CHK_RES4,
        2007: VQConstVal.GIFT_CHK_RES4,
        2009: VQConstVal.GIFT_CHK_RES5,
    };
    WndConfirm.Ins.openFor(texts[ret] ?? VQConstVal.GIFT_CHK_RES6 + ret, OK_ONLY);
}
