import type { DisplayObjectContainer } from '#engine';
import { Ins, UIMgr } from '#core';
import { AllPKMgr, ITEM, MainCommon, ownAttr, partN, RANK_TYPE, s_gift, ui, VQAttrObserver, VQComAttrMgr, WND } from '#game';
import { s_pk_daypos_award, WndArenaPKBase } from '#late';
import type { ArenaMainSkin, ArenaSkin } from '#types';
import { TEXT } from '#texts';

const AWARDS = 2;

/** The arena, as the first page of the contests. */
export class WndArena extends WndArenaPKBase<ArenaSkin> {
    static get Ins(): WndArena {
        return Ins(WndArena);
    }
    static wnd = { id: WND.arena, skin: 'ArenaSkin' };

    protected get page(): ArenaSkin | null {
        return this.curSkin;
    }

    OpenFor(parent: DisplayObjectContainer | null = null): void {
        UIMgr.Ins.OpenWindow(WND.arena, parent);
    }
}

/** The arena in a window of its own: it knows no tickets, and shows what the player's place earns each day. */
export class WndArenaMain extends WndArenaPKBase<ArenaMainSkin> {
    static get Ins(): WndArenaMain {
        return Ins(WndArenaMain);
    }
    static wnd = { id: WND.arenaAlone, skin: 'ArenaMainSkin', need_black: true, noEntrance: true };

    protected override readonly usesTickets = false;
    protected override readonly showsTitles = true;

    protected get page(): ArenaSkin | undefined {
        return this.curSkin?.page;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.arenaRulesTitle, TEXT.arenaRules));
    }

    override OnInit(): void {
        super.OnInit();
        for (const type of [ITEM.money, ITEM.premiumMoney, ITEM.giftMoney, ITEM.pkPoints])
            this.listen(VQAttrObserver, type, this.OnBaseInfoUpd);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.OnBaseInfoUpd();
    }

    private OnBaseInfoUpd(): void {
        const skin = this.curSkin;
        ui.SetText(skin?.money, MainCommon.MoneyFormate(ownAttr(ITEM.money)));
        ui.SetText(skin?.emoney, MainCommon.MoneyFormate(ownAttr(ITEM.premiumMoney)));
        ui.SetText(skin?.gift, MainCommon.MoneyFormate(VQComAttrMgr.Ins.QueryAmount(ITEM.giftMoney)));
        ui.SetText(skin?.pvppoint, VQComAttrMgr.Ins.QueryAmount(ITEM.pkPoints));
    }

    protected override UpdateBaseInfo(): void {
        super.UpdateBaseInfo();
        this.UpdateAward();
    }

    protected override UpdateMainBtn(): void {
        super.UpdateMainBtn();
        ui.ShowCtrl(this.page?.FuncBtn, this.freeFights <= 0);
    }

    private UpdateAward(): void {
        const data = AllPKMgr.Ins.GetData(RANK_TYPE.arena),
            gift = s_pk_daypos_award.Ins.QueryAwardId(RANK_TYPE.arena, data.GetCurRank()),
            none = data.KnowsCurRank ? ui.text(TEXT.noneYet) : '';
        s_gift.Ins.Query(gift, entries => {
            const hasAward = entries.length >= AWARDS;
            for (let n = 1; n <= AWARDS; n++) {
                const entry = entries[n - 1];
                if (hasAward) ui.SetImgEx(partN(this.curSkin, 'item', n), entry.itemtype);
                ui.SetText(partN(this.curSkin, 'item_num', n), hasAward ? entry.item_data : none);
            }
        });
    }
}
