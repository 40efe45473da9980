import { TileLayout } from '#engine';
import { Ins, UIMgr } from '#core';
import {
    BaseItemRenderer,
    DEPTH,
    drawOdds,
    LOTTERY_GOD_KING,
    LOTTERY_RECRUIT,
    MainCommon,
    RECRUIT_ORDER,
    s_level_lottery,
    ui,
    WND,
    WndBase,
} from '#game';
import type { DrawOddsSkin, DrawOddsTblSkin } from '#types';
import { TEXT } from '#texts';

/** The chances of a lottery's prizes, with a tab for each order. */
export class WndDrawOdds extends WndBase<DrawOddsSkin> {
    static get Ins(): WndDrawOdds {
        return Ins(WndDrawOdds);
    }
    static wnd = { id: WND.drawOdds, skin: 'DrawOddsSkin', zVal: DEPTH.recruitPopUp, need_black: true };

    private lottery = LOTTERY_RECRUIT;
    private order: number = RECRUIT_ORDER.best;

    openFor(lottery: number): void {
        this.lottery = lottery;
        this.order = lottery === LOTTERY_GOD_KING ? RECRUIT_ORDER.basic : RECRUIT_ORDER.best;
        UIMgr.Ins.OpenWindow(WND.drawOdds);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const columns = Object.assign(new TileLayout(), { requestedColumnCount: 2, horizontalGap: 6, verticalGap: 6 });
        ui.InitList(this.curSkin?.list, [], DrawOddsTbl, columns);
        this.AddRbtEvt('best', () => {
            this.order = ui.GetSelectionVal(this.curSkin?.best);
            this.OnUpdateUI();
        });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            row = s_level_lottery.Ins.Query(this.lottery, this.order);
        if (!skin || !row) return;
        ui.ShowCtrl(skin.orders, this.lottery !== LOTTERY_GOD_KING);
        ui.ShowCtrl(skin.altar, this.lottery === LOTTERY_GOD_KING);
        ui.SetSelectionVal(skin.best, this.order);
        ui.SetStr(skin.sure, row.need_count ? TEXT.redGodCertainWithinRecruits : TEXT.recruitOddsAlwaysSame, row.need_count);
        ui.SetListData(skin.list, drawOdds(row.normal_gift), row);
    }
}

class DrawOddsTbl extends BaseItemRenderer<DrawOddsTblSkin, ReturnType<typeof drawOdds>[number]> {
    static skin = 'DrawOddsTblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('prize', MainCommon.ShowItemTip);
    }

    override OnDataChg(): void {
        const { prize, chance } = this.data;
        MainCommon.SetItemById(this.parts.prize, prize.itemtype, prize.item_data);
        MainCommon.SetItemNameFull(this.parts.prize_name, prize.itemtype, prize.item_data);
        ui.SetText(this.parts.chance, `${(100 * chance).toFixed(2)}%`);
    }
}
