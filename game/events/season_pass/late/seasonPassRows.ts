import { BaseItemRenderer, MainCommon, partN, s_gift, ui } from '#game';
import { s_swl_lev, SwlMgr, type s_swl_lev_item } from '#late';
import type { SeasonPassLevelSkin } from '#types';

const SLOTS = 3;

/** The places of both gifts. */
export function giftSlots(parts: SeasonPassLevelSkin | undefined) {
    return (['base_item', 'item'] as const).flatMap(name => Array.from({ length: SLOTS }, (_, i) => partN(parts, name, i + 1)));
}

/** The gifts of a level: those for all, and those of the advanced pass. */
export function showLevelGifts(parts: SeasonPassLevelSkin, level: s_swl_lev_item): void {
    ui.SetText(parts.num, level.lev);
    ui.ShowCtrl(parts.lock, !SwlMgr.Ins.has_advance_unlocked);
    for (const [name, gift, isReached, canGet, hasGot] of [
        ['base_item', level.base_gift, !level.baseGiftLocked(), level.can_get_base_gift, level.got_base_gift],
        ['item', level.advance_gift, !level.advanceGiftLocked(), level.can_get_advance_gift, level.got_advance_gift],
    ] as const) {
        const entries = s_gift.Ins.QueryImm(gift);
        for (let i = 0; i < SLOTS; i++) {
            const slot = partN(parts, name, i + 1);
            ui.showInLayout(slot, !!entries[i]);
            if (entries[i]) MainCommon.SetItemById(slot, entries[i].itemtype, entries[i].item_data);
            ui.SetAlpha(slot, isReached && !hasGot ? 1 : 0.55);
        }
        ui.ShowCtrl(name === 'item' ? parts.item_flag : parts.base_item_flag, canGet);
        ui.ShowCtrl(name === 'item' ? parts.item_got : parts.base_item_got, hasGot);
    }
}

/** A level of the pass, by its id. */
export class SwlLevAwardTbl extends BaseItemRenderer<SeasonPassLevelSkin, number> {
    static skin = 'SeasonPassLevelSkin';

    override OnCreateTbl(): void {
        for (const slot of giftSlots(this.parts)) this.AddEvtObj(slot, MainCommon.ShowItemTip);
    }

    override OnDataChg(): void {
        const level = s_swl_lev.Ins.query(this.data);
        if (level) showLevelGifts(this.parts, level);
    }
}
