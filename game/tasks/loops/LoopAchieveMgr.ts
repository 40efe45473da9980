import { i64, Ins, many, MsgRecord, Observer, rec, u16, u8, type InBuffer } from '#core';
import { Config, EVT_LOOP_ACHIEVES, EVT_RELOGIN, LOOP_KIND, s_loop_achieve, SerTimeMgr, VQShopMgr, type s_loop_achieve_item } from '#game';

/** One running activity; it ends at `endTime`, in seconds of the server's clock. */
export class LoopAchieveInfo extends MsgRecord({ type: u8, group: u8, order: u8, endTime: i64 }) {
    get leftTime(): number {
        return Math.max(0, this.endTime - SerTimeMgr.Ins.NowRelSec);
    }
}

export class LoopAchieveInfoList extends MsgRecord({ infos: many(u16, rec(LoopAchieveInfo)) }) {}

/** The activities that the server starts again and again, as far as they run now. In queries 0 stands for any. */
export class LoopAchieveMgr {
    static get Ins(): LoopAchieveMgr {
        return Ins(LoopAchieveMgr);
    }

    private activityInfoList: LoopAchieveInfoList | null = null;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.activityInfoList = null));
    }

    setInfoList(r: InBuffer): void {
        this.activityInfoList = rec(LoopAchieveInfoList).read(r);
        Observer.dispatchEvent(EVT_LOOP_ACHIEVES);
    }

    getInfos(): LoopAchieveInfo[] {
        return this.activityInfoList?.infos ?? [];
    }

    /** Where payment is hidden, so are the activities that sell packages. */
    getValidInfos(type: number, group = 0, order = 0): LoopAchieveInfo[] {
        const fits = (asked: number, own: number) => !asked || asked === own,
            runs = (it: LoopAchieveInfo) => it.leftTime > 0 && !(it.type === LOOP_KIND.packages && Config.NOT_SHOW_PAY);
        return this.getInfos().filter(it => runs(it) && fits(type, it.type) && fits(group, it.group) && fits(order, it.order));
    }

    getValidInfo(type: number): LoopAchieveInfo | undefined {
        return this.getValidInfos(type)[0];
    }

    getLeftTime(type: number, group = 0, order = 0): number {
        return this.getValidInfos(type, group, order)[0]?.leftTime ?? 0;
    }

    /** An activity with a shop is shown for as long as that is open. */
    getLeftTimeToHide(type: number, group: number, order = 0): number {
        const shop = s_loop_achieve.Ins.queryShopType(type, group, order);
        return shop ? VQShopMgr.Ins.getLeftTime(shop) : this.getLeftTime(type, group, order);
    }

    /** Whether any runs, or has ended and left its shop open. */
    hasRunning(): boolean {
        const hasShop = (it: s_loop_achieve_item) => !!it.shop_type && VQShopMgr.Ins.getLeftTime(it.shop_type) > 0;
        return !!this.getValidInfo(0) || s_loop_achieve.Ins.itemsOfType(LOOP_KIND.drops).some(hasShop);
    }
}
