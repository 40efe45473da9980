import { CARD_KIND, CARD_RECORD, ML_FORMATION_MAX_NUM, MsgCardInfo } from '#game';
import { body } from '../../game/Connection';
import { atLogin, ORDER } from '../../game/hooks';
import { writeRecord } from '../../game/role';

atLogin(c => {
    const { cards } = c.role;
    c.send(
        MsgCardInfo,
        1,
        cards.length,
        body(w => cards.forEach(card => writeRecord(w, CARD_RECORD, card))),
    );
    c.send(
        MsgCardInfo,
        2,
        body(w => {
            const fellows = cards.filter(card => card.mainType === CARD_KIND.mercenary);
            for (let i = 0; i < ML_FORMATION_MAX_NUM; i++) {
                w.pushInt64(Number(fellows[i]?.ID ?? 0));
                w.pushUint8(fellows[i] ? i + 1 : 0);
            }
        }),
    );
}, ORDER.cards);
