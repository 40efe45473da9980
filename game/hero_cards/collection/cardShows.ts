// What the player sees when the server changes a card.
import { Observer, UIMgr } from '#core';
import {
    AMDynInfoMgr,
    CARD_KIND,
    EVT_CARD_RANK_STEP,
    EVT_CARD_RANK_STOPPED,
    Flag,
    FLAG,
    isMainLookKind,
    isRankedLookKind,
    MainCommon,
    PROMOTION,
    s_card,
    ui,
    WND,
    WndRoleRankUpModel,
    WndTurnMgr,
    type CardInfo,
} from '#game';
import { TEXT } from '#texts';

/**
 * The gain goes to AMDynInfoMgr whatever the kind, and then at most one branch adds something for
 * it. A new face is handed to WndTurnMgr as a callback, so that manager decides when its window
 * opens.
 */
export function showCardGain({ mainType, TypeID }: CardInfo): void {
    AMDynInfoMgr.Ins.addCardGain(TypeID);
    if (mainType === CARD_KIND.kind14) ui.openFor(WND.cardGainedNotice, TypeID, true);
    else if (mainType === CARD_KIND.title || mainType === CARD_KIND.dress) Flag.NotifyUpdate(FLAG.fashion);
    else if (mainType === CARD_KIND.face) WndTurnMgr.Ins.add(() => ui.openFor(WND.newFaceShow, TypeID));
    else if (mainType === CARD_KIND.headRing) Flag.NotifyUpdate(FLAG.headRing);
    else if (mainType === CARD_KIND.godMercenary && UIMgr.Ins.IsWndOpn(WND.godMercenaryMain)) MainCommon.playGMSpeak(TypeID);
}

/**
 * refreshCardInfo has stored the new rank before this runs, so the windows can read it from the
 * card. A kind outside the three groups shows nothing.
 */
export function showNewRank(card: CardInfo): void {
    if (isMainLookKind(card.mainType)) {
        ui.openFor(s_card.Ins.IsSkin(card.TypeID) ? WND.lookRankUpResult : WND.rankUpTip, card);
    } else if (isRankedLookKind(card.mainType)) {
        ui.callInsFn('WndTwelveSysBase', 'onRankLevUp');
        // The model gets the card before the window opens, as openFor passes no card here.
        WndRoleRankUpModel.Ins.SetCardInfo(card);
        ui.openFor(WND.lookRankShow);
    } else if (card.mainType === CARD_KIND.ring) {
        ui.callWndFn(WND.weddingRing, 'onRankLevUp');
        ui.callWndFn(WND.weddingRing, 'rankLabelEffect');
    }
}

export function showPromotion(card: CardInfo): void {
    // The card is handed over first, since openFor passes only PROMOTION.rank.
    ui.callWndFn(WND.promotionShow, 'SetCardInfo', card);
    ui.openFor(WND.promotionShow, PROMOTION.rank);
}

/** The answer to a rank step or to experience that was fed. A refusal ends the run that it belongs to. */
export function onRankStepAnswer(ok: boolean, cardId: number, critical = false): void {
    // The critical flag matters only for a success; a refusal drops it along with the card's id.
    if (ok) Observer.dispatchEvent(EVT_CARD_RANK_STEP, { cardId, critical });
    else {
        ui.refuse(TEXT.stateChanged);
        Observer.dispatchEvent(EVT_CARD_RANK_STOPPED);
    }
}
