import { TextParser, type TextRun } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    CfgOpFunc,
    checkBagRoom,
    EVT_FREE_VIP,
    FreeVipMgr,
    HOUR_SECONDS,
    idsBetween,
    JUMP,
    MainCommon,
    s_effect,
    s_free_vip,
    ui,
    WND,
} from '#game';
import { MsgVX2, WndVipLevelsBase, type GiftState } from '#late';
import type { VipHeadSkin, VipLevelsSkin } from '#types';
import { TEXT } from '#texts';

/** The levels that are reached by the points of daily tasks. */
export class WndFreeVip extends WndVipLevelsBase {
    static get Ins(): WndFreeVip {
        return Ins(WndFreeVip);
    }
    static wnd = { id: WND.freeVip, skin: 'VipLevelsSkin' };

    protected override readonly names = [TEXT.freeVipLevel, TEXT.freeVipLevelInFull] as const;

    protected override get levels(): readonly number[] {
        return idsBetween(1, s_free_vip.Ins.getMaxLev() ?? 1);
    }

    private get taken(): number {
        return FreeVipMgr.Ins.GetGiftInfo()?.u8GetLevel ?? 0;
    }

    getFirstCanGetLev(): number {
        return Math.min(this.taken + 1, this.levels.length);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.SetBtnText(this.curSkin?.charge, ui.text(TEXT.freeVipDailyTasks));
        this.AddClickCTEvt('day_get', this.takeDaily, this, 500);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_FREE_VIP, () => (this.ShowVip = this.ShowVip <= this.taken ? this.getFirstCanGetLev() : this.ShowVip));
    }

    protected showHead(head: VipHeadSkin | undefined): void {
        const level = FreeVipMgr.Ins.GetLevel(),
            exp = FreeVipMgr.Ins.GetLevelInfo()?.u32Exp ?? 0,
            next = s_free_vip.Ins.Query(level + 1);
        ui.SetStr(head?.ladder, TEXT.freeLadder);
        ui.SetText(head?.vip, level);
        ui.SetPrgCustomText(head?.pb, next ? exp : 1, next?.need_exp ?? 1, next ? `${exp} / ${next.need_exp}` : '');
        if (next) ui.SetStr(head?.next_vip, TEXT.livenessUntilNextVip, next.need_exp - exp, level + 1);
        else ui.SetStr(head?.next_vip, TEXT.vipAtTop);
    }

    protected condition(level: number): string {
        return level > FreeVipMgr.Ins.GetLevel()
            ? ui.text(TEXT.livenessNeededForVip, s_free_vip.Ins.Query(level)?.need_exp ?? 0)
            : ui.text(TEXT.vipLevelReached);
    }

    protected rights(level: number): TextRun[] {
        const row = s_free_vip.Ins.Query(level);
        if (!row) return [];
        const lines = [
            ui.text(TEXT.vipBagPlaces, row.bag),
            ui.text(TEXT.vipOfflineHours, row.extra_offline_gift_time / HOUR_SECONDS),
            ui.text(TEXT.vipVoyagePointLimit, row.voyage_point_max),
            ...Object.entries(row.attrs).map(([type, value]) => `${s_effect.Ins.QueryDesc(Number(type))} +${value}`),
        ];
        return TextParser.Ins.parse(lines.join('\n'));
    }

    protected levelGift(level: number): GiftState {
        return {
            gift: WndVipLevelsBase.giftOf(s_free_vip.Ins.Query(level)?.lev_gift ?? 0),
            isDue: level > this.taken && level <= FreeVipMgr.Ins.GetLevel(),
            isTaken: level <= this.taken,
            refusal: level > this.taken + 1 && level <= FreeVipMgr.Ins.GetLevel() && TEXT.claimVipGiftsInTurn,
        };
    }

    /** The gifts are taken in order. */
    protected takeLevelGift(level: number): void {
        if (level > FreeVipMgr.Ins.GetLevel()) this.climb();
        else if (checkBagRoom()) MsgVX2.GetFreeLevelGift(level).send();
    }

    /** The gift of the day is that of the player's own level. */
    protected override showDaily(skin: VipLevelsSkin): void {
        const level = Math.max(1, FreeVipMgr.Ins.GetLevel()),
            isTaken = FreeVipMgr.Ins.GetIsGotFlag(level),
            isDue = level === FreeVipMgr.Ins.GetLevel() && !isTaken;
        ui.SetStr(skin.day_title, TEXT.freeVipDailyGift, level);
        ui.showInLayout(skin.daily_g, true);
        MainCommon.ShowGiftAuto(WndVipLevelsBase.giftOf(s_free_vip.Ins.Query(level)?.day_gift ?? 0), skin, 'day');
        ui.SetBtnText(skin.day_get, ui.text(TEXT.claimAchievementAward));
        ui.toggleAbleShow(skin.day_get, isDue, this.condition(level));
        ui.ShowCtrl(skin.day_get, !isTaken);
        ui.ShowCtrl(skin.day_flag, isDue);
        ui.ShowCtrl(skin.day_got, isTaken);
    }

    private takeDaily(): void {
        if (checkBagRoom()) MsgVX2.GetFreeDailyGift(FreeVipMgr.Ins.GetLevel()).send();
    }

    protected climb(): void {
        UIMgr.Ins.CloseWindow(WND.vipHub);
        CfgOpFunc(JUMP.dailyTasks);
    }
}
