import { EFFECT_POS, Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    ATTR,
    CARD_ATTR,
    CARD_KIND,
    DEPTH,
    DynFlag,
    EVT_CARD_ATTR,
    LEV_GET_RING,
    MainCommon,
    ownAttr,
    PROMOTION,
    REBORN_RANK_LEV,
    s_active_equip,
    s_card,
    s_rank_cost,
    s_rank_pos,
    ui,
    VQCardInfoMgr,
    WND,
    WndBase,
    type CardInfo,
} from '#game';
import { WndPetVariate, WndTwelveSysBase, WndWeddingRing } from '#late';
import type { PromotionShowSkin } from '#types';
import { TEXT } from '#texts';

const TITLES: Record<number, number> = {
    [PROMOTION.activeEquip]: TEXT.newStageReached,
    [PROMOTION.heartSkill]: TEXT.rankUpDone,
    [PROMOTION.variation]: TEXT.variationDone,
    [PROMOTION.headRing]: TEXT.headTitlePromoted,
    [PROMOTION.petLook]: TEXT.petNewForm,
};

/** The show of a promotion. Its subject is set first, then `OpenFor` names one of `PROMOTION`. */
export class WndNewModel extends WndBase<PromotionShowSkin> {
    static get Ins(): WndNewModel {
        return Ins(WndNewModel);
    }
    static wnd = { id: WND.promotionShow, skin: 'PromotionShowSkin', zVal: DEPTH.cardShow, need_black: true };

    private oType: number = PROMOTION.rank;
    private cardInfo: CardInfo | null = null;
    private exType = 0;
    skillId = 0;

    SetCardInfo(card: CardInfo | null): void {
        this.cardInfo = card;
    }

    SetOtherType(activeEquipType: number): void {
        this.exType = activeEquipType;
    }

    SetSkillId(skillId: number): void {
        this.skillId = skillId;
    }

    OpenFor(kind: number): void {
        if (!DynFlag.IsLoginEnd) return;
        if (kind === PROMOTION.soulLevel) return ui.openFor(WND.promotionShowSecond, this.cardInfo);
        this.oType = kind;
        UIMgr.Ins.OpenWindow(WND.promotionShow);
    }

    /** The rank may come behind the answer that opens the window. */
    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_CARD_ATTR, ({ data }) => data.attrType === CARD_ATTR.rank && this.OnUpdateUI());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, oType: kind, cardInfo: card } = this;
        if (!skin) return;
        this.playAni();
        MainCommon.ShowModelCtrl(skin);
        UIEffect.DelSeqAni(skin.frame);
        ui.SetImg(skin.image, '');
        ui.ShowCtrl(skin.heroModel, kind === PROMOTION.heartSkill);
        if (TITLES[kind]) ui.SetStr(skin.new_name, TITLES[kind]);
        let caption = '';
        if (kind === PROMOTION.activeEquip) {
            const looks = s_active_equip.Ins,
                look = looks.GetLook(this.exType, looks.GetCurItem(this.exType)?.lev ?? 1);
            MainCommon.SetActiveEquip(skin.image, this.exType, looks.GetLookLev(look));
            caption = look?.outLookName ?? '';
        } else if (kind === PROMOTION.heartSkill) {
            MainCommon.UpdateHeroRolePart(skin);
            caption = ui.text(TEXT.heartSkillRank, ownAttr(ATTR.heartRank));
        } else if (kind === PROMOTION.headRing) {
            const rank = VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.headTitle)[0]?.rank || 1,
                row = s_rank_pos.Ins.Query(LEV_GET_RING, rank);
            ui.SetImg(skin.image, row?.img ?? '');
            caption = row?.name ?? '';
        } else if (card && kind === PROMOTION.rank) caption = this.showRank(skin, card);
        else if (card) {
            MainCommon.SetMerBody(skin.frame, card.TypeID, card.GetShow(), 0, card.GetShowBySoulLev());
            caption = card.Name;
        }
        ui.SetText(skin.rank, caption);
    }

    playAni(): void {
        UIEffect.DelSeqAni(this.curSkin?.whirl);
        UIEffect.AddEffectFront(this.curSkin?.whirl, 'rays');
        UIEffect.AddEffectFront(this.curSkin?.whirl, 'new_look', EFFECT_POS.center, 1);
    }

    override OnClosed(): void {
        super.OnClosed();
        const { oType: kind, cardInfo: card } = this;
        if (kind === PROMOTION.heartSkill) ui.callInsFn('WndHeartSkill', 'OnNextLevUpEffect');
        else if (kind === PROMOTION.variation) WndPetVariate.Ins.OnVariatedCompleted();
        else if (kind === PROMOTION.rank && card)
            (card.mainType === CARD_KIND.ring ? WndWeddingRing : WndTwelveSysBase).Ins.rankLabelEffect();
    }

    private showRank(skin: PromotionShowSkin, { mainType, TypeID, rank }: CardInfo): string {
        MainCommon.ShowModel(skin, mainType, TypeID, rank);
        ui.SetTxtColor(skin.rank, s_rank_cost.Ins.IsInReborn(mainType, rank) ? 0xff9a7a : 0xffe9a3);
        ui.SetStr(
            skin.new_name,
            mainType === CARD_KIND.bone ? TEXT.rankUpDone : rank > REBORN_RANK_LEV + 1 ? TEXT.rebornRankUpDone : TEXT.newStageReached,
        );
        return s_card.Ins.GetRankDesc(mainType, rank);
    }
}
