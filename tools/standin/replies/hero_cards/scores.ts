// A card's score in detail, its place among the server's cards, and showing it off.
import { CARD_ATTR, MsgML2, MsgQOLM, MsgVX2, PET_SHOW_OFF_INTERVAL } from '#game';
import { on } from '../../game/answers';
import { cardAttr, cardOf, scoresOf } from '../../game/cards';
import { body } from '../../game/Connection';
import { rankList } from '../../game/rankings';
import { roleState } from '../../game/state';

const showOff = roleState('showOff', () => ({ last: 0 }));

on(MsgVX2.AskCardScoreDetail, (c, uid) => {
    const card = cardOf(c, uid);
    const detail = body(w => {
        w.pushUint8(card ? 1 : 0);
        if (!card) return;
        const scores = Object.entries(scoresOf(card));
        w.pushInt64(uid);
        // The total, then type and level of an artifact.
        for (const value of [cardAttr(card, CARD_ATTR.score), 0, 0]) w.pushUint32(value);
        w.pushUint8(scores.length);
        for (const [type, score] of scores) {
            w.pushUint8(+type);
            w.pushUint32(score);
        }
    });
    c.send(MsgVX2, 47, detail);
});

on(MsgQOLM.QueryToptenzPosByObjidReq, (c, topType, uid) => {
    const record = body(w => {
        w.pushInt64(uid);
        w.pushUint32(topType);
        w.pushInt32(rankList(c, topType).findIndex(it => it.card?.id === uid));
    });
    c.send(MsgQOLM, 45, record);
});

on(MsgML2.ShowPetCardSkillReq, (c, uid) => {
    const ok = !!cardOf(c, uid) && c.now - showOff(c).last >= PET_SHOW_OFF_INTERVAL;
    if (ok) showOff(c).last = c.now;
    c.send(MsgML2, 45, ok);
});
