import { MailData, MailExtraItem, MsgMail } from '#game';
import { on } from '../game/answers';
import type { Connection } from '../game/Connection';
import { addItem } from '../game/role';

interface Mail {
    id: number;
    title: string;
    text: string;
    sent: number;
    got: number;
    items: [type: number, count: number][];
}

const now = () => Math.floor(Date.now() / 1000);

/** A new role finds one mail. */
function mails(c: Connection): Mail[] {
    return c.role.features.mail ??= [
        { id: 1, title: '歡迎', text: '歡迎來到雲境群英！這份小禮物助您啟程。', sent: now(), got: 0, items: [[6, 10]] },
    ] satisfies Mail[];
}

function take(c: Connection, mail: Mail): void {
    if (mail.got) return;
    mail.got = now();
    for (const [type, count] of mail.items) addItem(c, type, count);
    c.store.changed();
    c.send(MsgMail, 15, mail.id, mail.got);
}

export const mail = [
    on(MsgMail.CreateQuery, c => {
        c.send(MsgMail, 3);
        for (const m of mails(c)) {
            c.send(MsgMail, 4, MailData.of({ idMail: m.id, i64Time: m.sent, i64GotTime: m.got, bIsExtraInfo: m.items.length ? 1 : 0, strTitle: m.title, strDesc: m.text }));
            c.send(MsgMail, 5, m.id, m.items.map(([u32ItemMainType, nNum]) => MailExtraItem.of({ u32ItemMainType, nNum })));
        }
        c.send(MsgMail, 6);
    }),
    on(MsgMail.CreateTakeItem, (c, id) => mails(c).filter(m => m.id === id).forEach(m => take(c, m))),
    on(MsgMail.CreateTakeAllItem, c => mails(c).forEach(m => take(c, m))),
    on(MsgMail.DelectAllGotItem, c => {
        c.role.features.mail = mails(c).filter(m => !m.got);
        c.store.changed();
        c.send(MsgMail, 14, 1);
    }),
];
