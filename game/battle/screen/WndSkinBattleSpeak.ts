import { Ins, UIEffect, UIMgr } from '#core';
import { battleScreenWindow, MainCommon, s_card, s_card_skin_skill, s_skill, ui, WND, WndSideSkillBase } from '#game';
import type { SkinBattleSpeakSkin } from '#types';

const FLASH = 'ui_zst01';

/** The banner of a skill that a look has brought, with that look. */
export class WndSkinBattleSpeak extends WndSideSkillBase<SkinBattleSpeakSkin> {
    static get Ins(): WndSkinBattleSpeak {
        return Ins(WndSkinBattleSpeak);
    }
    static wnd = { id: WND.skinSkillBanner, skin: 'SkinBattleSpeakSkin', ...battleScreenWindow };

    OpenFor(): void {
        UIMgr.Ins.OpenWindow(WND.skinSkillBanner);
    }

    protected showBanner(skillId: number, side: 1 | 2): boolean {
        const card = s_card_skin_skill.Ins.getBySkill(skillId)?.card_id,
            banner = this.curSkin![`c${side}`];
        if (!card) return false;
        ui.ShowCtrl(banner, true);
        MainCommon.ShowTSModel(banner, s_card.Ins.getHeroType(card), card);
        ui.SetText(banner.hh_title1, s_skill.Ins.QueryName(skillId));
        UIEffect.AddEffectFront(banner.ani, FLASH, undefined, 1);
        ui.PlayTweenG(banner.g1);
        return true;
    }

    protected hideBanners(): void {
        for (const banner of [this.curSkin?.c1, this.curSkin?.c2]) {
            ui.ShowCtrl(banner, false);
            for (const part of [banner?.ani, banner?.fani, banner?.ani_fashion]) UIEffect.DelSeqAni(part);
        }
    }
}
