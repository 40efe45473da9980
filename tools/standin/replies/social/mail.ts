import { GAIN, ITEM } from '#game';
import { MailData, MailExtraItem, MsgMail } from '#late';
import { command, on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { atLogin } from '../../game/hooks';
import { grant } from '../../game/items';
import { mailsOf, sendMail, sendMailState, type Mail } from '../../game/mail';

function take(c: Connection, wanted: Mail[]): void {
    const fresh = wanted.filter(mail => !mail.got),
        items = fresh.flatMap(mail => mail.items);
    if (items.length) grant(c, items, GAIN.awardWindow);
    for (const mail of fresh) {
        mail.got = c.now;
        c.send(MsgMail, 15, mail.id, mail.got);
    }
}

atLogin(c => sendMailState(c, c.role.id));

on(MsgMail.CreateQuery, c => {
    c.send(MsgMail, 3);
    for (const m of mailsOf(c)) {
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
        mailsOf(c).filter(m => m.id === id),
    ),
);
on(MsgMail.CreateTakeAllItem, c => take(c, mailsOf(c)));
on(MsgMail.DelectAllGotItem, c => {
    mailsOf(c).splice(0, Infinity, ...mailsOf(c).filter(m => !m.got));
    c.send(MsgMail, 14, 1);
});

command('mail [item] [count]', (c, item = ITEM.giftMoney, count = 10) =>
    sendMail(c, c.role.id, '遠方來信', '山高水長，聊寄薄禮。', [[item, count]]),
);
