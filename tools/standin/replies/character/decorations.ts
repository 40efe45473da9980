import { many, rec, u32, u8 } from '#core';
import { DECORATION, DecorationInfo, GAIN, MsgVX4, s_item_decorate } from '#game';
import { on } from '../../game/answers';
import { body, type Connection } from '../../game/Connection';
import { decorationsOf } from '../../game/decorations';
import { atLogin, forVeteran } from '../../game/hooks';
import { grant, itemOf, type Amount } from '../../game/items';
import { tells } from '../../game/state';

const LIST_MODE = { replace: 1, change: 2 };
const VETERAN_ITEMS = [2006001, 2006002, 2007001, 2008001];

const isActivated = (c: Connection, itemType: number) => decorationsOf(c).activated.some(uid => itemOf(c, uid)?.type === itemType);

tells(MsgVX4, 56, (c, tell) => tell(body(w => Object.values(DECORATION).forEach(type => u32.write(w, decorationsOf(c).worn[type] ?? 0)))));

function sendActivated(c: Connection, mode: number, uids: number[]): void {
    const records = uids.map(idDecorate => DecorationInfo.of({ bActivation: 1, idDecorate }));
    c.send(
        MsgVX4,
        59,
        body(w => {
            u8.write(w, mode);
            many(u8, rec(DecorationInfo)).write(w, records);
        }),
    );
}

const result = (ok: boolean) => body(w => u8.write(w, +ok));

atLogin(c => sendActivated(c, LIST_MODE.replace, decorationsOf(c).activated));

on(MsgVX4.AskSetActivaionDecorateReq, (c, uid) => {
    const item = itemOf(c, uid),
        ok = !!item && !!s_item_decorate.Ins.Query(item.type) && !isActivated(c, item.type);
    if (ok) {
        // From now on the item can't be sold.
        item.worn = 1;
        decorationsOf(c).activated.push(uid);
        sendActivated(c, LIST_MODE.change, [uid]);
    }
    c.send(MsgVX4, 61, result(ok));
});

on(MsgVX4.AskSetUserDecorateReq, (c, type, itemType) => {
    const ok = itemType
        ? s_item_decorate.Ins.getDecorationType(itemType) === type && isActivated(c, itemType)
        : Object.values<number>(DECORATION).includes(type);
    if (ok) decorationsOf(c).worn[type] = itemType;
    c.send(MsgVX4, 58, result(ok));
});

forVeteran(c =>
    grant(
        c,
        VETERAN_ITEMS.map((type): Amount => [type, 1]),
        GAIN.silent,
    ),
);
