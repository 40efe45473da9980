import { allShares, APP_DOWN_GIFTID, DESKTOP_GIFTID, GAIN, s_achieve_relation, USER_DATA, WX_DESKTOP_GIFTID } from '#game';
import { MsgDBThread2 } from '#late';
import { on } from '../../game/answers';
import { onCardGained } from '../../game/cards';
import { did } from '../../game/deeds';
import type { Connection } from '../../game/Connection';
import { grant } from '../../game/items';
import { roleState } from '../../game/state';

const RESULT = { given: 0, unknown: 40, taken: 46 };
/** The only codes there are. Each is the id of its gift; those of one kind are given once together. */
const CODES = new Map([
    [DESKTOP_GIFTID, USER_DATA.hasDesktopGift],
    [WX_DESKTOP_GIFTID, USER_DATA.hasDesktopGift],
    [APP_DOWN_GIFTID, USER_DATA.hasAppGift],
]);

const takenCodes = roleState('giftCodes', () => [] as number[]);

function check(c: Connection, code: string): number {
    const kind = CODES.get(code);
    return !kind ? RESULT.unknown : takenCodes(c).includes(kind) ? RESULT.taken : RESULT.given;
}

on(MsgDBThread2.CreateACTIVEGIFTCODE_TEST_REQ, (c, _player, code) => c.send(MsgDBThread2, 20, check(c, code), code));

on(MsgDBThread2.CreateACTIVEGIFTCODE_EX_REQ, (c, _player, code) => {
    const result = check(c, code);
    if (result === RESULT.given) {
        takenCodes(c).push(CODES.get(code)!);
        grant(c, Number(code), GAIN.toasts);
    }
    c.send(MsgDBThread2, 18, result, code);
});

onCardGained((c, card) => {
    for (const { ach_type } of allShares())
        if (s_achieve_relation.Ins.QueryData(ach_type) === card.TypeID) did(c, 'cardToShowOffGained', ach_type);
});
