import { deeds, i64, many, Observer, push, rec, reply, requests, u8, UIMgr } from '#core';
import { EVT_MAIL_DELETED, EVT_MAIL_GOT, EVT_MAIL_LIST, MSG_TYPE, ui, WND } from '#game';
import { MailData, MailExtraItem, MailMgr } from '#late';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.Mail),
    deed = deeds(MSG_TYPE.Mail);

export const CreateQuery = ask(2).answeredBy(6, 3, 4, 5, 7);
export const CreateTakeItem = ask<[mail: number]>(10, i64).answeredBy(15);
export const CreateTakeAllItem = ask(12).answeredBy(15);
export const DelectAllGotItem = deed(13);

/** Whether mail waits to be taken: at login, and when a mail has come. */
export const reply1 = push([u8], hasNew => {
    MailMgr.Ins.SetHasData(!!hasNew);
    if (hasNew && UIMgr.Ins.IsWndOpn(WND.mail)) CreateQuery().send();
});

// The whole list: a begin, then the mails with what they hold, and an end.
export const reply3 = reply([], () => MailMgr.Ins.SerUpdateBegin());
export const reply4 = reply([rec(MailData)], mail => MailMgr.Ins.AddData(mail));
export const reply5 = reply([i64, many(u8, rec(MailExtraItem))], (mail, items) => MailMgr.Ins.setExtra(mail, items));
export const reply7 = reply([i64, i64], (mail, pkg) => MailMgr.Ins.AddPkgId(mail, pkg));
export const reply6 = reply([], () => {
    MailMgr.Ins.SerUpdateEnd();
    Observer.dispatchEvent(EVT_MAIL_LIST);
});

/** The server has deleted a mail of the player. */
export const reply11 = push([i64], mail => {
    MailMgr.Ins.DelData(mail);
    Observer.dispatchEvent(EVT_MAIL_DELETED, mail);
});
export const reply14 = reply([u8], done => {
    if (!done) return ui.refuse(TEXT.mailDeleteFailed);
    MailMgr.Ins.DelAllGotItem();
    Observer.dispatchEvent(EVT_MAIL_LIST);
});
export const reply15 = reply([i64, i64], (mail, time) => {
    MailMgr.Ins.setGot(mail, time);
    Observer.dispatchEvent(MailMgr.Ins.GetMailData(mail)?.isLetter ? EVT_MAIL_LIST : EVT_MAIL_GOT);
});
