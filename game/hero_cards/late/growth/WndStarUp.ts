import { TouchEvent, type Component } from '#engine';
import { Ins } from '#core';
import {
    CARD_ATTR,
    CARD_KIND,
    DEPTH,
    GM_ESKILL1_LEV_RANK,
    GM_ESKILL2_LEV_RANK,
    GM_ESKILL_STAR_OR_RANK,
    MainCommon,
    s_rank_cost,
    s_skill,
    s_skill_box_buy,
    CARD_SKILL_BOX_BUY_TYPE,
    showCardStage,
    showSkillCell,
    ui,
    WND,
    type CardInfo,
} from '#game';
import { WndCardPopup } from '#late';
import type { StarUnlockSkin, UnlockEntrySkin } from '#types';
import { TEXT } from '#texts';

export const UNLOCK = { talent: 1, amuletSlot: 2 } as const;
export const AMULET_SLOT_ICON = 'necklace_violet_png';

/** What a soul level makes reachable. */
export interface StarUnlock {
    itemType: number;
    /** The talent. */
    itemId: number;
    /** A talent's soul level, or a slot's rank. */
    lev: number;
}

export function showUnlock(entry: Component & UnlockEntrySkin, unlock: StarUnlock | undefined): void {
    ui.showInLayout(entry, !!unlock);
    if (!unlock) return;
    const skill = unlock.itemId ? s_skill.Ins.Query(s_skill.Ins.GetEffectSkillId(unlock.itemId)) : undefined;
    showSkillCell(entry.skill_old, unlock.itemId, CARD_KIND.godMercenary, CARD_ATTR.firstTalent);
    ui.SetText(entry.skill_old.skillname, '');
    ui.AddEvt(entry.skill_old, TouchEvent.TAP, MainCommon.OnSkillTip);
    ui.ShowCtrl(entry.slot_g, !skill);
    ui.SetImg(entry.slot, AMULET_SLOT_ICON);
    ui.SetText(entry.skillName, skill?.name ?? ui.text(TEXT.amuletSlot));
    ui.SetStr(entry.title, skill ? TEXT.skillUnlocked : TEXT.slotUnlocked);
    ui.SetTextFlow(entry.desc, skill?.desc ?? ui.text(TEXT.moreAmuletsAtGodLevel, unlock.lev));
}

/** What a god mercenary's new soul level has unlocked. */
export class WndStarUp extends WndCardPopup<StarUnlockSkin> {
    static get Ins(): WndStarUp {
        return Ins(WndStarUp);
    }
    static wnd = { id: WND.starUnlockShow, skin: 'StarUnlockSkin', zVal: DEPTH.cardShow, need_black: true };

    OpenFor(card: CardInfo | null | undefined): void {
        this.open(card);
    }

    /** A box that is still empty unlocks no talent. */
    GetStarUnLock(card: CardInfo | null | undefined, next = false): StarUnlock[] {
        if (card?.mainType !== CARD_KIND.godMercenary) return [];
        const soul = card.soulLevel + +next,
            ceiling = (of: number) => s_rank_cost.Ins.getMaxRankBySoul(card.mainType, of);
        const unlocks: StarUnlock[] = (s_skill_box_buy.Ins.QueryNextBoxBySoulLev(card.mainType, soul) ?? [])
            .filter(box => box.type === CARD_SKILL_BOX_BUY_TYPE.TALENT_SKILL)
            .map(box => ({ itemType: UNLOCK.talent, itemId: card.GetAttr(CARD_ATTR.firstTalent + box.open_num - 1), lev: box.soul_lev }))
            .filter(it => it.itemId);
        const slot = [GM_ESKILL1_LEV_RANK, GM_ESKILL2_LEV_RANK].find(rank =>
            GM_ESKILL_STAR_OR_RANK ? soul === rank : ceiling(soul - 1) < rank && rank <= ceiling(soul),
        );
        return slot ? [...unlocks, { itemType: UNLOCK.amuletSlot, itemId: 0, lev: slot }] : unlocks;
    }

    protected show(skin: StarUnlockSkin, card: CardInfo): void {
        const unlocks = this.GetStarUnLock(card);
        showCardStage(skin.stand, card);
        [skin.skill1, skin.skill2].forEach((part, i) => showUnlock(part, unlocks[i]));
    }
}
