import { Ins } from '#core';
import { DEPTH, MainCommon, s_battle_power, s_chip_battle, s_rank_cost_attr, ui, WND, type CardInfo } from '#game';
import { showChange, WndCardPopup } from '#late';
import type { RankUpTipSkin } from '#types';

/** What a look's new rank has brought. */
export class WndTipRankUp extends WndCardPopup<RankUpTipSkin> {
    static get Ins(): WndTipRankUp {
        return Ins(WndTipRankUp);
    }
    static wnd = { id: WND.rankUpTip, skin: 'RankUpTipSkin', zVal: DEPTH.cardShow, need_black: true };

    override OnInit(): void {
        super.OnInit();
        this.holdGains();
    }

    OpenFor(card: CardInfo | null | undefined): void {
        this.open(card);
    }

    protected show(skin: RankUpTipSkin, { mainType, TypeID, rank, Name }: CardInfo): void {
        const power = (at: number) =>
            Math.floor(s_battle_power.Ins.GetObjAttrPower(s_rank_cost_attr.Ins.Query(mainType, TypeID, at)?.descObjEx ?? {}));
        MainCommon.ShowModelCtrl(skin);
        MainCommon.ShowModel(skin, mainType, TypeID, rank);
        ui.SetText(skin.mName, Name);
        showChange(skin.rank, rank - 1, rank);
        showChange(skin.power, power(rank - 1), power(rank));
    }

    override OnClosed(): void {
        super.OnClosed();
        const chip = this.cardInfo && s_chip_battle.Ins.getChip(this.cardInfo.TypeID, this.cardInfo.rank);
        if (chip) ui.openFor(WND.chipUnlockedNotice, chip);
    }
}
