import { Ins, UIMgr } from '#core';
import {
    addAttrs,
    BaseItemRenderer,
    beadAttrs,
    beadBonus,
    beadBonusName,
    beadLevel,
    GetEffectVal,
    lineCard,
    pointsOf,
    s_battle_power,
    s_card,
    s_effect,
    s_rank_cost_attr,
    s_train_card_attr,
    showLookStage,
    TrainCardDrugMgr,
    TRAINING,
    ui,
    VQCardInfoMgr,
    WND,
    WndBase,
    type AttrObj,
    type CardInfo,
} from '#game';
import type { GrowthChapterSkin, GrowthDetailSkin, GrowthDetailTblSkin } from '#types';
import { TEXT } from '#texts';

function pillAttrs({ ID, mainType, rank }: CardInfo): AttrObj {
    const taken = TrainCardDrugMgr.Ins.getTrainCardInfoEx(TRAINING.pills, ID)?.curNum ?? 0;
    return s_train_card_attr.Ins.getTotalDrugAttrObj(mainType, rank, taken);
}

function bookAttrs(kind: number): AttrObj {
    const attrs: AttrObj = {};
    for (const [typeId] of s_card.Ins.QuerySkinItem(kind)) {
        const look = VQCardInfoMgr.Ins.GetCardInfoByTypeId(typeId);
        if (look) addAttrs(attrs, s_rank_cost_attr.Ins.Query(kind, typeId, look.rank)?.descObjEx);
    }
    return attrs;
}

/** Everything that a growth line adds, by where it comes from. */
export class WndTwSysDetail extends WndBase<GrowthDetailSkin> {
    static get Ins(): WndTwSysDetail {
        return Ins(WndTwSysDetail);
    }
    static wnd = { id: WND.growthAttributes, skin: 'GrowthDetailSkin', need_black: true };

    private heroType = 0;

    OpenFor(mainType: number): void {
        this.heroType = mainType;
        UIMgr.Ins.OpenWindow(WND.growthAttributes);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        for (const { list } of [skin.rank_chapter, skin.bead_chapter, skin.drug_chapter, skin.tujian_chapter])
            ui.InitList(list, [], TwSysDetailTbl);
        // The growth page counts the skills and leaves out the looks.
        ui.SetStr(skin.stage.power_name, TEXT.powerOfAttributes);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, heroType: kind } = this,
            card = lineCard(kind),
            bead = beadLevel(kind),
            total: AttrObj = {};
        if (!skin || !card) return;
        const show = (chapter: GrowthChapterSkin, attrs: AttrObj) => {
            const lines = Object.entries(attrs)
                .map(([type, value]) => ({ attrType: Number(type), attrVal: pointsOf(value) }))
                .filter(line => line.attrVal);
            ui.SetListData(chapter.list, lines);
            ui.ShowCtrl(chapter.none, !lines.length);
            addAttrs(total, attrs);
        };
        show(skin.rank_chapter, s_card.Ins.GetMerRankAttrObj(card));
        show(skin.bead_chapter, beadAttrs(kind, bead));
        show(skin.drug_chapter, pillAttrs(card));
        show(skin.tujian_chapter, bookAttrs(kind));
        showLookStage(skin.stage, kind);
        ui.SetText(skin.bonus, `${beadBonusName(kind)} +${beadBonus(kind, bead)}%`);
        ui.SetText(skin.stage.battlePower, Math.floor((s_battle_power.Ins.GetObjAttrPower(total) * (100 + beadBonus(kind, bead))) / 100));
    }
}

class TwSysDetailTbl extends BaseItemRenderer<GrowthDetailTblSkin, { attrType: number; attrVal: number }> {
    static skin = 'GrowthDetailTblSkin';

    override OnDataChg(): void {
        if (!this.data) return;
        ui.SetText(this.parts.effect_type, s_effect.Ins.QueryDesc(this.data.attrType));
        ui.SetText(this.parts.effect_num, `+${GetEffectVal(this.data.attrType, this.data.attrVal)}`);
    }
}
