import type { TextRun } from '#engine';
import { Ins, UIMgr } from '#core';
import {
    ATTR,
    CfgOpFunc,
    checkBagRoom,
    claimGoal,
    DEPTH,
    FreeVipMgr,
    JUMP,
    MainCommon,
    s_achieve,
    s_free_vip,
    s_gift,
    s_vip_2,
    ui,
    VIP_TAB,
    VQAttrObserver,
    VQConstVal,
    WND,
    WndBase,
} from '#game';
import { MsgVX2, paidVip, vipGoal } from '#late';
import type { VipLevelUpSkin, VipRaiseSkin, VipTextSkin } from '#types';
import { TEXT } from '#texts';

const popup = { zVal: DEPTH.rechargePopUp, need_black: true, ani: true };

/** A new level of either ladder, with its gift. */
export class WndVipRy extends WndBase<VipLevelUpSkin> {
    static get Ins(): WndVipRy {
        return Ins(WndVipRy);
    }
    static wnd = { id: WND.vipLevelUp, skin: 'VipLevelUpSkin', ...popup };

    private eType: number = VIP_TAB.free;
    private lev = 1;

    OpenFor(tab: number): void {
        this.eType = tab;
        this.lev = tab === VIP_TAB.free ? FreeVipMgr.Ins.GetLevel() : paidVip();
        UIMgr.Ins.OpenWindow(WND.vipLevelUp);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('award', () => (this.eType === VIP_TAB.free ? this.takeFree() : this.takePaid()));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, lev } = this,
            isFree = this.eType === VIP_TAB.free;
        ui.SetText(skin?.lev, lev);
        ui.SetText(skin?.title, isFree ? ui.text(TEXT.freeVipLevelInFull, lev) : VQConstVal.RONGYAO + lev);
        const gift = isFree ? s_gift.Ins.QueryImm(s_free_vip.Ins.Query(lev)?.lev_gift ?? 0) : vipGoal(lev)?.GiftArr;
        MainCommon.ShowGiftAuto(gift, skin, 'item');
    }

    private takeFree(): void {
        const isNext = (FreeVipMgr.Ins.GetGiftInfo()?.u8GetLevel ?? 0) + 1 >= this.lev;
        this.SimpleClose();
        if (isNext) MsgVX2.GetFreeLevelGift(this.lev).send();
        else this.leadToNext(TEXT.claimVipGiftsInTurn);
    }

    private takePaid(): void {
        const goal = vipGoal(this.lev);
        const skipsOne = goal?.CanGet() && s_achieve.Ins.IsJumpGet(goal);
        this.SimpleClose();
        if (skipsOne) this.leadToNext(TEXT.claimLowerVipGiftFirst);
        else if (checkBagRoom()) claimGoal(goal, { inOrder: false, bag: false });
    }

    /** The page of all levels opens at the gift that comes first. */
    private leadToNext(reason: number): void {
        ui.refuse(reason);
        ui.openFor(WND.vipHub, this.eType);
    }
}

/** What a level grants, in words. */
export class WndVipText extends WndBase<VipTextSkin> {
    static get Ins(): WndVipText {
        return Ins(WndVipText);
    }
    static wnd = { id: WND.vipLevelText, skin: 'VipTextSkin', ...popup };

    private rights: TextRun[] = [];

    openFor(rights: TextRun[]): void {
        this.rights = rights;
        UIMgr.Ins.OpenWindow(WND.vipLevelText);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetRichText(this.curSkin?.desc, this.rights);
    }
}

/** A right is used up for today: what the next level would add. */
export class WndTipsVipUp extends WndBase<VipRaiseSkin> {
    static get Ins(): WndTipsVipUp {
        return Ins(WndTipsVipUp);
    }
    static wnd = { id: WND.vipRaisePrompt, skin: 'VipRaiseSkin', ...popup };

    private vipType = 0;
    private nextVip = 0;

    /** @param right a row of `s_vip_2` @param nextVip the level that raises it */
    openFor(right: number, nextVip: number): void {
        this.vipType = right;
        this.nextVip = nextVip;
        UIMgr.Ins.OpenWindow(WND.vipRaisePrompt);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('btnAddrmb', () => {
            this.SimpleClose();
            CfgOpFunc(JUMP.recharge);
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAttrObserver, ATTR.vipLevel, () => paidVip() >= this.nextVip && this.SimpleClose());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, nextVip } = this,
            valueAt = (vip: number) => s_vip_2.Ins.Query(this.vipType, vip);
        ui.SetTextFlow(skin?.Content, ui.text(TEXT.moreTriesAtVip, nextVip, valueAt(nextVip) - valueAt(paidVip())));
        ui.SetStr(skin?.NextVipLev, TEXT.claimAtVip, nextVip);
        MainCommon.ShowGiftAuto(vipGoal(nextVip)?.GiftArr, skin, 'Item');
    }
}
