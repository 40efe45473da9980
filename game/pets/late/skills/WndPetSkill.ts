import { Ins, Observer, UIMgr } from '#core';
import {
    BaseItemRenderer,
    CARD_ATTR,
    CARD_KIND,
    CARD_PAGE,
    type CardBaseInfo,
    DEPTH,
    ENABLE_PET_SKILL_WASH,
    EVT_PET_SKILL_LEARNED,
    EVT_PET_SKILL_UP,
    EVT_PET_SKILLS_KEPT,
    EVT_SKILL_FORGOTTEN,
    EVT_TALENT_SLOT,
    GetPetWashCostNum,
    MainCommon,
    MAX_RACE_TALENT_NUM,
    PET_TAB,
    PetSkillTbl,
    s_card,
    s_skill,
    s_skill_sign,
    SEAL_STONE_SKILL_GET_MAX_NUM,
    ui,
    WND,
    WndBase,
} from '#game';
import {
    petSkillsIn,
    s_pet_main_skill,
    s_skill_weight_pool,
    skillRowLayout,
    withEmptySkills,
    WndPetInfo,
    WndPetPageBase,
    WndPetSkillWash,
} from '#late';
import type { PetSkillBookSkin, PetSkillsSkin, SkillTjTblSkin } from '#types';
import { TEXT } from '#texts';

/** A pet's skills, and the way to washing them. */
export class WndPetSkill extends WndPetPageBase<PetSkillsSkin> {
    static get Ins(): WndPetSkill {
        return Ins(WndPetSkill);
    }
    static wnd = { id: WND.petSkills, skin: 'PetSkillsSkin' };

    override oType: number = CARD_PAGE.skills;

    OpenFor(petType = 0): void {
        WndPetInfo.Ins.OpenFor(PET_TAB.skills, petType);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        ui.InitList(skin.skill_list, [], PetSkillTbl, skillRowLayout());
        ui.ShowCtrl(skin.btnChangeSkill, !!ENABLE_PET_SKILL_WASH);
        this.onPetTap(skin.btnChangeSkill, card => WndPetSkillWash.Ins.OpenFor(card.TypeID));
        this.onPetTap(skin.main_skill, card =>
            ui.openFor(WND.petSkillTip, card.GetAttr(CARD_ATTR.mainSkill), card.mainType, CARD_ATTR.mainSkill),
        );
        this.onPetTap(skin.god_skill, card => ui.openFor(WND.petSkillTip, card.GetGodSkill(), card.mainType, CARD_ATTR.godSkill));
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_TALENT_SLOT, EVT_PET_SKILL_LEARNED, EVT_PET_SKILL_UP, EVT_SKILL_FORGOTTEN, EVT_PET_SKILLS_KEPT])
            this.listen(Observer, event, this.updSkill);
    }

    override updSkill(): void {
        const skin = this.curSkin,
            card = this.getCardInfo();
        if (!skin || !card) return;
        ui.toggleAbleShow(skin.btnChangeSkill, !!GetPetWashCostNum(s_card.Ins.QueryQua(card.TypeID)));
        for (const [cell, attr] of [
            [skin.main_skill, CARD_ATTR.mainSkill],
            [skin.god_skill, CARD_ATTR.godSkill],
        ] as const) {
            const skill = card.GetAttr(attr);
            MainCommon.showCardSkill(cell, skill, attr);
            MainCommon.SetSkillEffect(cell, skill);
            ui.SetText(cell.skillname, s_skill.Ins.QueryName(skill));
            ui.showInLayout(cell, !!skill);
        }
        const skills = [
            ...petSkillsIn(card, CARD_ATTR.firstTalent, MAX_RACE_TALENT_NUM),
            ...petSkillsIn(card, CARD_ATTR.firstSkill, SEAL_STONE_SKILL_GET_MAX_NUM),
        ];
        ui.SetListData(skin.skill_list, withEmptySkills(skills), card.TypeID);
    }

    /** The training page shows how to get it. */
    protected override refuse(pet: CardBaseInfo): void {
        super.refuse(pet);
        WndPetInfo.Ins.CardType = pet.typeId;
        WndPetInfo.Ins.OnInitWnd();
    }
}

/** All skills that washing can give a pet, the recommended ones first. */
export class WndPetSkillHandbook extends WndBase<PetSkillBookSkin> {
    static get Ins(): WndPetSkillHandbook {
        return Ins(WndPetSkillHandbook);
    }
    static wnd = { id: WND.petSkillHandbook, skin: 'PetSkillBookSkin', zVal: DEPTH.petDetail, need_black: true };

    private petType = 0;

    OpenFor(petType: number): void {
        this.petType = petType;
        UIMgr.Ins.OpenWindow(WND.petSkillHandbook);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.award_list, [], SkillHandbookTbl);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skills = s_skill_weight_pool.Ins.skillsOf(this.petType).map(skill => ({
            skill,
            isMain: s_pet_main_skill.Ins.IsMainSkill(this.petType, skill),
        }));
        ui.SetListData(
            this.curSkin?.award_list,
            skills.sort((a, b) => +b.isMain - +a.isMain || a.skill - b.skill),
            this.petType,
        );
    }
}

class SkillHandbookTbl extends BaseItemRenderer<SkillTjTblSkin, { skill: number; isMain: boolean }> {
    static skin = 'skill_tj_tblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('show_skill_0', () => ui.openFor(WND.skillTip, this.data.skill, CARD_KIND.mercenary, CARD_ATTR.firstSkill, false));
    }

    override OnDataChg(): void {
        const { parts } = this,
            top = s_skill.Ins.Query(s_skill.Ins.GetSkillMaxLevId(this.data.skill));
        if (!top) return;
        MainCommon.showCardSkill(parts.show_skill_0, top.id);
        ui.SetText(parts.skill_name, top.name);
        ui.SetTextFlow(parts.skill_explain, ui.text(TEXT.skillEffectAtTopLevel, top.desc));
        ui.SetText(parts.lx_sm, s_skill_sign.Ins.GetSkillType(top.id));
        ui.ShowCtrl(parts.tuijian, this.data.isMain);
    }
}
