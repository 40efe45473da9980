import { i64, Ins, many, MsgRecord, Observer, rec, u8, type InBuffer } from '#core';
import {
    EVT_RELOGIN,
    EXP_RETURN_EMONEY_PER,
    EXP_RETURN_FREE_PER,
    EXP_RETURN_GIFT_PER,
    GetExpReturnECost,
    GetExpReturnGCost,
    ITEM,
    ui,
} from '#game';
import { TEXT } from '#texts';

/** The content type that stands for all of them. */
export const EXP_RETURN_ALL = 255;
export const EXP_RETURN_KIND = { free: 1, premium: 2, gift: 3 } as const;

const TYPE_WITHOUT_RUNS = 7;

/** What a kind of return gives back, and what one run of a content type costs by it. */
export function expReturnTerms(kind: number, type: number): { share: number; currency: number; price: number } {
    if (kind === EXP_RETURN_KIND.premium)
        return { share: EXP_RETURN_EMONEY_PER, currency: ITEM.premiumMoney, price: GetExpReturnECost(type) };
    if (kind === EXP_RETURN_KIND.gift) return { share: EXP_RETURN_GIFT_PER, currency: ITEM.giftMoney, price: GetExpReturnGCost(type) };
    return { share: EXP_RETURN_FREE_PER, currency: ITEM.giftMoney, price: 0 };
}

/** The runs of one content type that the player let pass. */
export class ExpReturnInfo extends MsgRecord({ u8Type: u8, u8TimesLeft: u8, u64ExpBackable: i64 }) {
    IsEffect(): boolean {
        return this.u8TimesLeft > 0 && this.u64ExpBackable > 0;
    }

    GetDesc(): string {
        return ui.text(TEXT.expOfMaterialCopies + this.u8Type - 1);
    }

    willShowLeftTimes(): boolean {
        return this.u8Type !== TYPE_WITHOUT_RUNS;
    }
}

/** Experience of missed runs, which can be had back in part for nothing, or in full for a price. */
export class ExpReturnMgr {
    static get Ins(): ExpReturnMgr {
        return Ins(ExpReturnMgr);
    }

    private infos: Record<number, ExpReturnInfo> = {};

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.infos = {}));
    }

    /** Types that the list doesn't name stay as they are. */
    ParseExpReturnInfos(r: InBuffer): boolean {
        for (const info of many(u8, rec(ExpReturnInfo)).read(r)) this.infos[info.u8Type] = info;
        return true;
    }

    GetExpReturnInfoDic(): Readonly<Record<number, ExpReturnInfo>> {
        return this.infos;
    }

    GetEffectExpReturnInfos(): ExpReturnInfo[] {
        return Object.values(this.infos).filter(info => info.IsEffect());
    }

    CanGetExpReturn(): boolean {
        return this.GetEffectExpReturnInfos().length > 0;
    }

    GetExpReturnInfo(type: number): ExpReturnInfo | undefined {
        if (type !== EXP_RETURN_ALL) return this.infos[type];
        const exp = this.GetEffectExpReturnInfos().reduce((sum, info) => sum + info.u64ExpBackable, 0);
        return ExpReturnInfo.of({ u8Type: type, u8TimesLeft: exp ? 1 : 0, u64ExpBackable: exp });
    }

    GetExpReturnCost(type: number, kind: number): number {
        if (type !== EXP_RETURN_ALL) return expReturnTerms(kind, type).price * (this.infos[type]?.u8TimesLeft ?? 0);
        return this.GetEffectExpReturnInfos().reduce((sum, info) => sum + expReturnTerms(kind, info.u8Type).price * info.u8TimesLeft, 0);
    }
}
