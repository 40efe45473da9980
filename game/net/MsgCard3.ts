import { deeds, Message, Observer, flag, i32, i64, payments, push, rec, reply, requests, requestsOnce, rest, u32, u8 } from '#core';
import {
    CARD_ATTR,
    EVT_CARD_SKILL_BOUGHT,
    EVT_PET_CATCH_AWARD,
    EVT_PET_CATCH_GIFT,
    EVT_PET_SKILLS_CLEANED,
    EVT_PET_SKILLS_KEPT,
    EVT_PET_SKILLS_WASHED,
    EVT_PET_WASH_RESULT,
    EVT_TALENT_LOCK,
    EVT_TALENT_SLOT,
    ExpTeamTopHeader,
    ExpTeamToptenzInfo,
    ExpTeamToptenzMgr,
    MSG_TYPE,
    PetCatchMgr,
    tipResult,
    ui,
    UIFlyWndMgr,
    VQCardInfoMgr,
    VQchangeSkillMgr,
} from '#game';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.Card3),
    deed = deeds(MSG_TYPE.Card3),
    once = requestsOnce(MSG_TYPE.Card3),
    pay = payments(MSG_TYPE.Card3);

/** Talents and skills of pets and cards, pet catching and the experience teams' top list. */
export class MsgCard3 extends Message {
    /** @param kind 1 lock, 2 unlock; the mask is the card's new one */
    static LockSkillTalentReq = pay<[card: number, locks: number, kind: number, autoBuy: boolean]>(21, i64, u32, u8, flag);
    static OpenSkillTalentGrooveReq = ask<[card: number]>(23, i64);
    static CatchPetOpenGiftReq = once(32);
    static CatchPetAwardReq = once(34);
    static createChangeSkillReq = pay<[card: number, autoBuy: boolean]>(36, i64, flag);
    static createGetSkillDataReq = ask<[card: number]>(38, i64);
    static createSetSkillReq = deed<[card: number]>(40, i64);
    static PetRebuildSkillCleanReq = deed<[card: number]>(44, i64);
    static ExpTeamToptenzInfoReq = ask<[rankType: number, first: number, last: number]>(46, u32, i32, i32).answeredBy(49, 47, 48);
    /** Raises a pet's skill. @param slot from 0 */
    static BuyCardSkillLevReq = pay<[kind: number, slot: number, skill: number, card: number]>(52, u8, u8, u32, i64);

    static reply22 = reply([u8, u8], (result, kind) => {
        const lock = kind === 1;
        tipResult(result === 1, lock ? TEXT.locked : TEXT.unlocked, lock ? TEXT.lockFailed : TEXT.unlockFailed);
        if (result === 1) Observer.dispatchEvent(EVT_TALENT_LOCK);
    });

    static reply24 = reply([u8, u8, i64, i64], (result, slots, locks, id) => {
        if (result !== 1) return ui.refuse(TEXT.talentSlotFailed);
        const card = VQCardInfoMgr.Ins.GetCardInfoById(id);
        if (!card) return;
        card.SetAttr(CARD_ATTR.talentSlots, slots);
        card.SetAttr(CARD_ATTR.talentLocks, locks);
        Observer.dispatchEvent(EVT_TALENT_SLOT, id);
        UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.talentSlotOpened);
    });

    /** A card's talents have changed. */
    static reply30 = push([rest], r => VQCardInfoMgr.Ins.ParseCardTalentInfo(r));
    /** The talents of the cards that `MsgCardInfo` 1 has just named. */
    static reply31 = push([rest], r => VQCardInfoMgr.Ins.ParseCardTalentInfoList(r));
    static reply33 = reply([u8], result => {
        if (result === 1) Observer.dispatchEvent(EVT_PET_CATCH_GIFT);
    });

    static reply35 = reply([u8], result => {
        if (result === 1) Observer.dispatchEvent(EVT_PET_CATCH_AWARD);
        PetCatchMgr.Ins.onBtlInfoEnd();
    });

    static reply37 = reply([u8], result => {
        Observer.dispatchEvent(EVT_PET_SKILLS_WASHED, result);
        tipResult(!!result, TEXT.washed, TEXT.washFailed);
    });

    static reply39 = reply([rest], r => {
        VQchangeSkillMgr.Ins.parseList(r);
        Observer.dispatchEvent(EVT_PET_WASH_RESULT);
    });

    static reply41 = reply([u8], result => Observer.dispatchEvent(EVT_PET_SKILLS_KEPT, result));
    /** A card's amulet skills have changed. */
    static reply42 = push([rest], r => VQCardInfoMgr.Ins.ParseCardAmuletInfo(r));
    /** The amulet skills of the cards that `MsgCardInfo` 1 has just named. */
    static reply43 = push([rest], r => VQCardInfoMgr.Ins.ParseCardAmuletInfoList(r));
    static reply45 = reply([], () => Observer.dispatchEvent(EVT_PET_SKILLS_CLEANED));

    static reply47 = reply([rec(ExpTeamTopHeader)], header => ExpTeamToptenzMgr.Ins.ParseExpTeamToptenzInfoStart(header));
    static reply48 = reply([rec(ExpTeamToptenzInfo)], team => ExpTeamToptenzMgr.Ins.ParseExpTeamToptenzInfo(team));
    static reply49 = reply([u8], result => {
        if (result === 1) ExpTeamToptenzMgr.Ins.onEnd();
    });

    /** A card's extra skills have changed. */
    static reply50 = push([rest], r => VQCardInfoMgr.Ins.ParseCardExtSkillInfo(r));
    /** The extra skills of the cards that `MsgCardInfo` 1 has just named. */
    static reply51 = push([rest], r => VQCardInfoMgr.Ins.ParseCardExtSkillList(r));

    static reply53 = reply([u8], result => {
        UIFlyWndMgr.Ins.openErrorTipWindow2(result === 1 ? TEXT.skillLevelled : TEXT.skillLevelFailed);
        if (result === 1) Observer.dispatchEvent(EVT_CARD_SKILL_BOUGHT);
    });
}
