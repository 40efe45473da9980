// A card's score in detail, its place among the server's cards, and showing it off.
import {
    _MAX_NAMESIZE,
    AMULETNUM,
    AMULETSKILLNUM,
    CARD_ATTR,
    D_CARD_SKILL_SKILL_MAX,
    EXT_SKILL_NUM_MAX,
    GOD_MER_AMULET_MASTER_MAX,
    MsgML2,
    MsgQOLM,
    MsgVX2,
    PET_SHOW_OFF_INTERVAL,
    RANK_TYPE,
    TALENT_SKILL_NUM_MAX,
} from '#game';
import { on } from '../../game/answers';
import { cardAttr, cardName, cardOf, scoresOf, type Card } from '../../game/cards';
import { body, type Connection } from '../../game/Connection';
import { levelOf, wornArtifact } from '../../game/godGear';
import { findCard } from '../../game/players';
import { rankList } from '../../game/rankings';
import { roleState } from '../../game/state';
import { broadcast } from '../../game/talk';

const showOff = roleState('showOff', () => ({ last: 0 }));

/** A ranked card of a simulated player. */
const rankedCard = (c: Connection, uid: number) =>
    [RANK_TYPE.petScores, RANK_TYPE.godScores, RANK_TYPE.crossPetScores, RANK_TYPE.crossGodScores]
        .flatMap(type => rankList(c, type))
        .find(it => it.card?.ID === uid)?.card;

on(MsgVX2.AskCardScoreDetail, (c, uid) => {
    const known = findCard(c, uid),
        card = known?.card ?? rankedCard(c, uid);
    const detail = body(w => {
        w.pushUint8(card ? 1 : 0);
        if (!card) return;
        const scores = Object.entries(scoresOf(card)),
            artifact = known && wornArtifact(known.role, uid);
        w.pushInt64(uid);
        for (const value of [cardAttr(card, CARD_ATTR.score), artifact?.type ?? 0, artifact ? levelOf(artifact) : 0]) w.pushUint32(value);
        w.pushUint8(scores.length);
        for (const [type, score] of scores) {
            w.pushUint8(+type);
            w.pushUint32(score);
        }
    });
    c.send(MsgVX2, 47, detail);
});

on(MsgQOLM.QueryCardSkillInfoReq, (c, owner, uid) => {
    const card = findCard(c, uid)?.card ?? rankedCard(c, uid);
    if (card) c.send(MsgQOLM, 46, cardRecord(owner, card));
});

/** A card as the rankings show it. Of amulets only their skills are told. */
function cardRecord(owner: number, card: Card) {
    const run = (first: number, count: number) => Array.from({ length: count }, (_, i) => cardAttr(card, first + i)),
        none = (count: number) => Array<number>(count).fill(0);
    return body(w => {
        w.pushInt64(owner);
        w.pushInt64(card.ID);
        w.pushUint32(card.TypeID);
        w.pushString(cardName(card), _MAX_NAMESIZE);
        for (const value of [
            ...run(CARD_ATTR.mainSkill, D_CARD_SKILL_SKILL_MAX + 1),
            ...run(CARD_ATTR.firstTalent, TALENT_SKILL_NUM_MAX),
            ...run(CARD_ATTR.firstAmuletSkill, AMULETNUM * AMULETSKILLNUM),
            ...run(CARD_ATTR.firstAmuletMasterSkill, GOD_MER_AMULET_MASTER_MAX),
            ...none(AMULETNUM * (GOD_MER_AMULET_MASTER_MAX + 1)),
            cardAttr(card, CARD_ATTR.score),
        ])
            w.pushUint32(value);
        w.pushUint8(cardAttr(card, CARD_ATTR.soulEquipLevel));
        for (const value of run(CARD_ATTR.firstExtSkill, EXT_SKILL_NUM_MAX)) w.pushUint32(value);
    });
}

on(MsgQOLM.QueryToptenzPosByObjidReq, (c, topType, uid) => {
    const record = body(w => {
        w.pushInt64(uid);
        w.pushUint32(topType);
        w.pushInt32(rankList(c, topType).findIndex(it => it.card?.ID === uid));
    });
    c.send(MsgQOLM, 45, record);
});

on(MsgML2.ShowPetCardSkillReq, (c, uid, kind) => {
    const card = cardOf(c, uid),
        ok = !!card && c.now - showOff(c).last >= PET_SHOW_OFF_INTERVAL;
    if (ok) {
        showOff(c).last = c.now;
        broadcast(c, 7, c.role.id, uid, 0, 0, kind, c.role.name, cardName(card), card.TypeID);
    }
    c.send(MsgML2, 45, ok);
});
