import { Message, Observer, i64, many, rec, reply, requests, u8 } from '#core';
import { EVT_MAIL_DELETED, EVT_MAIL_GOT, EVT_MAIL_LIST, MSG_TYPE, MailData, MailExtraItem, MailFlag, MailMgr, UIFlyWndMgr } from '#game';

const ask = requests(MSG_TYPE.Mail);
const MAIL = rec(MailData),
    EXTRAS = many(u8, rec(MailExtraItem));

/** The mailbox: the list comes between a begin and an end, mail by mail. */
export class MsgMail extends Message {
    static CreateQuery = ask(2);
    static CreateTakeItem = ask<[mail: number]>(10, i64);
    static CreateTakeAllItem = ask(12);
    static DelectAllGotItem = ask(13);

    static reply1 = reply([u8], hasNew => {
        MailMgr.Ins.SetHasData(!!hasNew);
        MailFlag.Ins.Notify();
    });

    static reply3 = reply([], () => MailMgr.Ins.SerUpdateBegin());
    static reply4 = reply([MAIL], mail => MailMgr.Ins.AddData(mail));

    static reply5 = reply([i64, EXTRAS], (mail, items) => {
        MailMgr.Ins.ClearExtra(mail);
        for (const item of items) MailMgr.Ins.AddMailExtra(mail, item);
    });

    static reply6 = reply([], () => {
        MailMgr.Ins.SerUpdateEnd();
        Observer.dispatchEvent(EVT_MAIL_LIST);
    });

    static reply7 = reply([i64, i64], (mail, pkg) => MailMgr.Ins.AddPkgId(mail, pkg));

    static reply11 = reply([i64], mail => {
        MailMgr.Ins.DelData(mail);
        Observer.dispatchEvent(EVT_MAIL_DELETED, mail);
    });

    static reply14 = reply([u8], result => {
        if (!result) return UIFlyWndMgr.Ins.openErrorTipWindow2(38500050);
        MailMgr.Ins.DelAllGotItem();
        Observer.dispatchEvent(EVT_MAIL_LIST);
    });

    static reply15 = reply([i64, i64], (mail, time) => {
        MailMgr.Ins.setGot(mail, time);
        Observer.dispatchEvent(EVT_MAIL_GOT);
    });
}
