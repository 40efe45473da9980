import { Ins, Observer, UIMgr } from '#core';
import {
    beadBonus,
    beadBonusName,
    beadLevel,
    EVT_ITEMS,
    EVT_SOUL_BEAD,
    lineName,
    MainCommon,
    MsgML,
    s_card,
    s_card_soul_bead,
    ui,
    VQUserCardInfoMgr,
    WND,
    WndBase,
    type s_card_soul_bead_item,
} from '#game';
import type { BeadTipSkin } from '#types';
import { TEXT } from '#texts';

/** The soul bead of a growth line. */
export class WndTipBead extends WndBase<BeadTipSkin> {
    static get Ins(): WndTipBead {
        return Ins(WndTipBead);
    }
    static wnd = { id: WND.soulBeadTip, skin: 'BeadTipSkin', need_black: true };

    private kind = 0;

    private get next(): s_card_soul_bead_item | undefined {
        return s_card_soul_bead.Ins.Query(this.kind, beadLevel(this.kind) + 1);
    }

    /** @param cardType the line's base card */
    OpenFor(cardType: number): void {
        this.kind = s_card.Ins.getHeroType(cardType);
        UIMgr.Ins.OpenWindow(WND.soulBeadTip);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('bt_cost', this.OnUp);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_SOUL_BEAD, EVT_ITEMS]) this.listen(Observer, event, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, kind } = this,
            level = beadLevel(kind);
        if (!skin) return;
        ui.SetStr(skin.bead_lev, TEXT.rankLevel, level);
        ui.SetStr(skin.shenji_name, TEXT.lookKindSoulBead, lineName(kind));
        ui.SetText(skin.effect_name, beadBonusName(kind));
        ui.SetText(skin.pow1, Math.floor(s_card_soul_bead.Ins.GetPower(kind, level)));
        ui.SetText(skin.pow2, Math.floor(s_card_soul_bead.Ins.GetPower(kind, level + 1)) || '');
        ui.SetText(skin.effect_pow1, `${beadBonus(kind, level)}%`);
        ui.SetText(skin.effect_pow2, this.next ? `${beadBonus(kind, level + 1)}%` : '');
        const { next } = this,
            rank = next ? ui.text(TEXT.goalReachRank, s_card.Ins.GetRankDesc(kind, next.rank_req)) : '';
        for (const part of [skin.g_cost, skin.to_power, skin.to_bonus]) ui.ShowCtrl(part, !!next);
        ui.ShowCtrl(skin.max_g, !next);
        ui.SetText(skin.rank_req, rank);
        if (!next) return;
        const hasRank = VQUserCardInfoMgr.Ins.GetRankLev(kind) >= next.rank_req;
        ui.SetTextColorByFlag(skin.rank_req, hasRank);
        ui.toggleAbleShow(skin.bt_cost, hasRank, rank);
        MainCommon.showCost(skin.cost_item, skin.cost_num, next.item_type_req, next.item_num_req);
    }

    private OnUp(): void {
        const { next } = this;
        if (next && MainCommon.requireItems(next.item_type_req, next.item_num_req)) MsgML.CreateExciteSoulBeadReq(this.kind).send();
    }
}
