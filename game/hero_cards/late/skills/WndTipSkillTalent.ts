import { Ins, Observer, UIMgr } from '#core';
import {
    CARD_ATTR,
    DEPTH,
    EVT_SKILL_FORGOTTEN,
    EVT_SKILL_LOCK,
    EVT_TALENT_SLOT,
    s_card,
    s_skill,
    ui,
    VQCardInfoMgr,
    WND,
    WndTipSkillBase,
} from '#game';

/** One skill slot of an owned card. */
export class WndTipSkillTalent extends WndTipSkillBase {
    static get Ins(): WndTipSkillTalent {
        return Ins(WndTipSkillTalent);
    }
    static wnd = { id: WND.talentTip, skin: 'SkillTipSkin', zVal: DEPTH.cardDetail, need_black: true, noEntrance: true };

    private index = 0;
    private idCard = 0;

    /** @param index 0 is the main skill */
    OpenFor(index: number, idCard: number): void {
        this.index = index;
        this.idCard = idCard;
        UIMgr.Ins.OpenWindow(WND.talentTip);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_TALENT_SLOT, this.OnUpdateUI);
        for (const event of [EVT_SKILL_FORGOTTEN, EVT_SKILL_LOCK]) this.listen(Observer, event, () => this.SimpleClose());
    }

    GetSkillTalentId(index: number): number {
        const card = VQCardInfoMgr.Ins.GetCardInfoById(this.idCard);
        return card && !s_card.Ins.isMerEmpty(card) ? card.GetAttr(CARD_ATTR.mainSkill + index) : 0;
    }

    override OnUpdateUI(): void {
        this.skillID = this.GetSkillTalentId(this.index);
        super.OnUpdateUI();
        const id = s_skill.Ins.GetEffectSkillId(this.skillID),
            top = s_skill.Ins.GetSkillMaxLevId(id);
        this.showHead(id);
        this.showSections(id, id + 1, top === id ? 0 : top);
        ui.ShowCtrl(this.tip.lock, !!this.skillID && id !== this.skillID);
    }
}
