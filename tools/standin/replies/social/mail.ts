import { GAIN, MailData, MailExtraItem, MsgMail } from '#game';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { grant } from '../../game/items';
import { roleState } from '../../game/state';

interface Mail {
    id: number;
    title: string;
    text: string;
    sent: number;
    got: number;
    items: [type: number, count: number][];
}

/** A new role finds one mail. */
const mails = roleState<Mail[]>('mail', c => [
    { id: 1, title: '歡迎', text: '歡迎來到雲境群英！這份小禮物助你啟程。', sent: c.now, got: 0, items: [[6, 10]] },
]);

function take(c: Connection, wanted: Mail[]): void {
    const fresh = wanted.filter(mail => !mail.got),
        items = fresh.flatMap(mail => mail.items);
    if (items.length) grant(c, items, GAIN.awardWindow);
    for (const mail of fresh) {
        mail.got = c.now;
        c.send(MsgMail, 15, mail.id, mail.got);
    }
}

on(MsgMail.CreateQuery, c => {
    c.send(MsgMail, 3);
    for (const m of mails(c)) {
        c.send(
            MsgMail,
            4,
            MailData.of({
                idMail: m.id,
                i64Time: m.sent,
                i64GotTime: m.got,
                bIsExtraInfo: m.items.length ? 1 : 0,
                strTitle: m.title,
                strDesc: m.text,
            }),
        );
        c.send(
            MsgMail,
            5,
            m.id,
            m.items.map(([u32ItemMainType, nNum]) => MailExtraItem.of({ u32ItemMainType, nNum })),
        );
    }
    c.send(MsgMail, 6);
});
on(MsgMail.CreateTakeItem, (c, id) =>
    take(
        c,
        mails(c).filter(m => m.id === id),
    ),
);
on(MsgMail.CreateTakeAllItem, c => take(c, mails(c)));
on(MsgMail.DelectAllGotItem, c => {
    mails(c).splice(0, Infinity, ...mails(c).filter(m => !m.got));
    c.send(MsgMail, 14, 1);
});
