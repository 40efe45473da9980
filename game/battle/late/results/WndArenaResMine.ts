import { Ins } from '#core';
import {
    ACTIVITY,
    BattleInfoMgr,
    BsnsSerInfoMgr,
    CfgOpFunc,
    DAILY_RECHARGE_ICON,
    DEPTH,
    EVT_ACTIVITY_INFO,
    hasDailyTier,
    IOSComponentMgr,
    JUMP,
    openNextRecharge,
    RechargeFirstMgr,
    ui,
    VQRechargeDaily,
    WND,
    WndBattleResultBase,
    type EntryRows,
} from '#game';
import type { ArenaResSkin } from '#types';
import { TEXT } from '#texts';

/** The last rounds for three stars, and for two. */
const STAR_ROUNDS = [4, 7];

const acts = () => BsnsSerInfoMgr.Ins;
const isGiftWaiting = () => acts().IsValid(ACTIVITY.tierGift) && !acts().GetItem(ACTIVITY.tierGift)?.hasGet;

function firstWayIcon(): string {
    if (!RechargeFirstMgr.Ins.isGot()) return 'vxwd388_png';
    if (hasDailyTier()) return DAILY_RECHARGE_ICON;
    if (isGiftWaiting()) return acts().isOverTwelfthDay ? 'wdw_11_png' : 'wd018_26_png';
    return acts().IsValid(ACTIVITY.tierGift) && !acts().isOverTwelfthDay ? 'wd018_24_png' : 'wd018_29_png';
}

function goFirstWay(): void {
    if (!VQRechargeDaily.Ins.GetRDInfo()) CfgOpFunc(JUMP.recharge);
    else if (!openNextRecharge()) ui.openFor(isGiftWaiting() ? WND.rechargeTierGiftHub : WND.eightDayHub);
}

/** The result of a battle for a mine. It always closes by itself. */
export class WndArenaResMine extends WndBattleResultBase {
    static get Ins(): WndArenaResMine {
        return Ins(WndArenaResMine);
    }
    static wnd = { id: WND.mineBattleResult, skin: 'ArenaResSkin', zVal: DEPTH.battleResult, need_black: true, not_close: true };

    protected readonly isMine = true;

    protected showsAward(): boolean {
        return this.won;
    }

    protected countsDownWithoutAward(): boolean {
        return true;
    }

    protected countStars(): number {
        return 1 + STAR_ROUNDS.filter(last => BattleInfoMgr.Ins.GetLastRoundNO() <= last).length;
    }

    protected showLeft(seconds: number | null): void {
        ui.SetBtnText(this.curSkin?.exit, ui.text(TEXT.leaveBattleIn, seconds ?? 0));
    }

    protected ownLinks(): EntryRows<ArenaResSkin> {
        return {
            ...this.leaderLinks(),
            first_way: {
                wnd: WND.recharge,
                shows: () => IOSComponentMgr.Ins.isPayVisible() && (!RechargeFirstMgr.Ins.isGot() || acts().OpenEight),
                draw: button => ui.SetBtnImg(button, firstWayIcon()),
                tap: () => this.leave(goFirstWay),
                on: { events: [EVT_ACTIVITY_INFO] },
            },
        };
    }
}
