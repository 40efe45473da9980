// What the pages of one card show and do alike.
import type { DisplayObject, Group, Image, Label } from '#engine';
import { UIEffect } from '#core';
import { CARD_KIND, CardPointMgr, MsgML2, PET_SHOW_OFF_INTERVAL, PetShowOffMgr, SerTimeMgr, ui, UIFlyWndMgr, type CardInfo } from '#game';
import { TEXT } from '#texts';

export interface PointRankParts {
    point_rank_pos: Label;
    baseLev: Image;
    /** Gives way to the effect of a top place in `rank_ani`. */
    rank_img: DisplayObject;
    rank_ani: Group;
}

/** The last place of the plates 4 to 1. */
const PLATE_PLACES = [1, 3, 10, 100];
/** The kind of the rank effects that card pages show, and the kind of a god mercenary's show-off. */
const EFFECT_KIND = 1,
    SHOW_OFF_GOD = 105;

/** The plate of a place in a rank list of scores: 4 for the first, down to 0. */
export function pointRankPlate(pos: number): number {
    return pos > 0 ? PLATE_PLACES.filter(last => pos <= last).length : 0;
}

/** A card's place in a rank list of scores, on its plate. */
export function showPointRank(parts: Partial<PointRankParts> | null, uid: number, topType: number): void {
    if (!parts) return;
    const points = CardPointMgr.Ins,
        pos = points.getPosInfo(uid, topType)?.pos ?? 0,
        effect = points.getRankResByPos(pos, EFFECT_KIND);
    ui.SetText(parts.point_rank_pos, pos || '？');
    ui.SetImg(parts.baseLev, pos ? `vxbg007_0${pointRankPlate(pos)}_png` : 'vxbg007_png');
    UIEffect.DelSeqAni(parts.rank_ani);
    ui.ShowCtrl(parts.rank_img, !(effect && UIEffect.AddEffectFront(parts.rank_ani, effect)));
}

/** How long the player must wait until he can show off another card; empty once he can. */
function showOffWait(): string {
    const wait = PET_SHOW_OFF_INTERVAL - (SerTimeMgr.Ins.NowRelSec - PetShowOffMgr.Ins.GetLastShowOffTS());
    return wait > 0 ? ui.text(TEXT.showCardAgainInMinutes, Math.ceil(wait / 60)) : '';
}

/** The button that shows a card off. It changes with the time. */
export function updShowOffButton(button: DisplayObject | null | undefined): void {
    const wait = showOffWait();
    ui.toggleAbleShow(button, !wait, wait);
}

/** Shows an owned card off in the chat. @param plain as a pet is shown, be it a god mercenary */
export function showCardOff(card: CardInfo | null | undefined, plain = false): void {
    if (!card?.ID) return;
    const wait = showOffWait();
    if (wait) UIFlyWndMgr.Ins.openErrorTipWindow(wait);
    else MsgML2.ShowPetCardSkillReq(card.ID, card.mainType === CARD_KIND.godMercenary && !plain ? SHOW_OFF_GOD : 0).send();
}
