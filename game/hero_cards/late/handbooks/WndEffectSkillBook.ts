import { Ins } from '#core';
import { BaseItemRenderer, DEPTH, ui, WND, WndBase } from '#game';
import { s_effects_skills_text } from '#late';
import type { EffectBookSkin, EffectBookTblSkin } from '#types';

/** Explains the effects that skills name. */
export class WndEffectSkillBook extends WndBase<EffectBookSkin> {
    static get Ins(): WndEffectSkillBook {
        return Ins(WndEffectSkillBook);
    }
    static wnd = { id: WND.effectSkillBook, skin: 'EffectBookSkin', zVal: DEPTH.cardPage, need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(
            this.curSkin?.award_list,
            s_effects_skills_text.Ins.QueryByAll().map(([id]): number => id),
            EffectSkillBookTbl,
        );
    }
}

class EffectSkillBookTbl extends BaseItemRenderer<EffectBookTblSkin, number> {
    static skin = 'EffectBookTblSkin';

    override OnDataChg(): void {
        const row = s_effects_skills_text.Ins.Query(this.data);
        ui.SetImg(this.parts.sign, `skill_effect_${this.data}_png`);
        ui.SetText(this.parts.skill_name, row?.name ?? '');
        ui.SetTextFlow(this.parts.skill_explain, row?.desc ?? '');
    }
}
