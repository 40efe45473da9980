import { Ins, UIMgr } from '#core';
import { CfgOpFunc, DEPTH, JUMP, MainCommon, MAX_RACE_TALENT_NUM, partN, s_card, s_skill, showSkillCell, ui, WND, WndBase } from '#game';
import { showBeast } from '#late';
import type { PetPreviewSkin } from '#types';
import { TEXT } from '#texts';

const SKILL_CELLS = 5;
/** A pet type before it is owned: its skills, talents and score. */
export class WndPreGodBeast extends WndBase<PetPreviewSkin> {
    static get Ins(): WndPreGodBeast {
        return Ins(WndPreGodBeast);
    }
    static wnd = { id: WND.petPreview, skin: 'PetPreviewSkin', zVal: DEPTH.petPreview, need_black: true };

    private typeId = 0;

    OpenFor(typeId: number): void {
        this.typeId = typeId;
        UIMgr.Ins.OpenWindow(WND.petPreview);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.skills().forEach(([cell], i) =>
            this.AddEvtObj(cell, () => {
                const [, skillId] = this.skills()[i];
                if (s_skill.Ins.IsEffectSkill(skillId)) ui.openFor(WND.petSkillTip, skillId);
            }),
        );
        this.AddEvt('point_detail', () => CfgOpFunc(JUMP.cardPoints, s_card.Ins.getHeroType(this.typeId)));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            card = s_card.Ins.GetCardInfo(this.typeId);
        if (!skin || !card) return;
        showBeast(skin.pet, this.typeId);
        for (const [cell, skillId] of this.skills()) showSkillCell(cell, skillId, card.mainType);
        ui.SetText(skin.pet_point0, MainCommon.MoneyFormate(card.GetTotalPoint()));
        ui.SetStr(skin.point2, TEXT.petSkillAndTalentScore, MainCommon.MoneyFormate(card.GetSkillTalentPoint()));
        ui.SetStr(skin.point3, TEXT.petTalentScore, MainCommon.MoneyFormate(card.GetRaceTalentPoint()));
        ui.SetStr(skin.point4, TEXT.petActiveSkillScore, MainCommon.MoneyFormate(card.GetDftSkillPoint()));
        ui.SetStr(skin.point5, TEXT.petGodSkillScore, MainCommon.MoneyFormate(card.GetGodSkillPoint()));
    }

    /** Every cell with the skill that belongs there, 0 for none. */
    private skills() {
        const skin = this.curSkin!,
            type = s_card.Ins.Query(this.typeId),
            cells = (prefix: 'talent' | 'skill', count: number, skillAt: (n: number) => number | undefined) =>
                Array.from({ length: count }, (_, i) => [partN(skin, prefix, i + 1)!, skillAt(i + 1) ?? 0] as const);
        return [
            [skin.dft_skill, type?.default_skill ?? 0] as const,
            [skin.god_skill, s_card.Ins.GetCardInfo(this.typeId)?.GetGodSkill() ?? 0] as const,
            ...cells('talent', MAX_RACE_TALENT_NUM, n => type?.getTalent(n)),
            ...cells('skill', SKILL_CELLS, n => type?.GetSkill(n)),
        ];
    }
}
