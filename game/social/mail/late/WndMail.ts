import { setTimeout, TouchEvent } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    BaseItemRenderer,
    EVT_MAIL_DELETED,
    EVT_MAIL_GOT,
    EVT_MAIL_LIST,
    formateTimeStr,
    MainCommon,
    partN,
    s_item_type,
    ui,
    UIFlyWndMgr,
    WND,
    WndBase,
} from '#game';
import { hasRoomForMail, MailMgr, MsgMail, type MailData } from '#late';
import type { MailDetailSkin, MailMainSkin, MailMainTblSkin } from '#types';
import { TEXT } from '#texts';

const SLOTS = 15;
const NAME_COLOR = 0x6e3c14;

/** What is still to be taken stands first, then the newest. */
const order = (a: MailData, b: MailData) => Number(!!a.i64GotTime) - Number(!!b.i64GotTime) || b.i64Time - a.i64Time || b.idMail - a.idMail;

const AWARD_MS = 300;
/** The award window says more than the toast, which would cover it. */
const tellTaken = () =>
    setTimeout(() => UIMgr.Ins.IsWndOpn(WND.drawResult) || UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.mailClaimed), null, AWARD_MS);

/** The player's mails. */
export class WndMail extends WndBase<MailMainSkin> {
    static get Ins(): WndMail {
        return Ins(WndMail);
    }
    static wnd = { id: WND.mail, skin: 'mail_mainSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('btn_get', this.takeAll);
        this.AddEvt('sc_get', () => MsgMail.DelectAllGotItem().send());
        ui.InitList(this.curSkin?.list, [], MailTbl);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_MAIL_DELETED, EVT_MAIL_LIST]) this.listen(Observer, event, this.OnUpdateUI);
        this.listen(Observer, EVT_MAIL_GOT, () => {
            tellTaken();
            this.OnUpdateUI();
        });
        MsgMail.CreateQuery().send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { canGotItem, hasGotItem } = MailMgr.Ins,
            mails = MailMgr.Ins.GetAllMailData().sort(order);
        ui.toggleAbleShow(this.curSkin?.btn_get, canGotItem, TEXT.noMailToClaim);
        ui.toggleAbleShow(this.curSkin?.sc_get, hasGotItem, TEXT.noMailToDelete);
        ui.SetListData(this.curSkin?.list, mails);
        this.showNone(this.curSkin?.none, !mails.length);
    }

    private takeAll(): void {
        if (hasRoomForMail(MailMgr.Ins.HasBabyItem)) MsgMail.CreateTakeAllItem().send();
    }
}

class MailTbl extends BaseItemRenderer<MailMainTblSkin, MailData> {
    static skin = 'mail_main_tblSkin';

    override OnCreateTbl(): void {
        super.OnCreateTbl();
        this.AddEvtObj(this, () => WndMailDetail.Ins.CheckOpen(this.data.idMail));
    }

    override OnDataChg(): void {
        const { parts, data } = this;
        ui.SetText(parts.title, data.strTitle);
        ui.SetText(parts.time, formateTimeStr(data.i64Time * 1000));
        ui.ShowCtrl(parts.flag_new, !data.i64GotTime);
        ui.ShowCtrl(parts.yiyue, !!data.i64GotTime && !data.isLetter);
    }
}

/** One mail with what it holds. */
export class WndMailDetail extends WndBase<MailDetailSkin> {
    static get Ins(): WndMailDetail {
        return Ins(WndMailDetail);
    }
    static wnd = { id: WND.mailDetail, skin: 'mail_detailSkin', need_black: true };

    private id = 0;

    /** Looked up each time: a new list has new records. */
    private get shown(): MailData | undefined {
        return MailMgr.Ins.GetMailData(this.id);
    }

    CheckOpen(id: number): void {
        this.id = id;
        if (this.shown) UIMgr.Ins.OpenWindow(WND.mailDetail);
    }

    /** A letter without goods has been read. The server may remove it at once. */
    override OnClosed(): void {
        super.OnClosed();
        const mail = this.shown;
        if (mail?.isLetter && !mail.i64GotTime) MsgMail.CreateTakeItem(mail.idMail).send();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('btn_get', () => {
            if (this.shown && hasRoomForMail(this.shown.HasBaby)) MsgMail.CreateTakeItem(this.shown.idMail).send();
        });
        for (let i = 0; i < SLOTS; i++) this.AddEvtObj(partN(this.curSkin, 'item', i)?.goos_icon, this.showTip, this, TouchEvent.END);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_MAIL_GOT, this.OnUpdateUI);
        this.listen(Observer, EVT_MAIL_DELETED, ({ data: id }) => {
            if (id !== this.id) return;
            tellTaken();
            this.SimpleClose();
        });
    }

    private showTip(e: TouchEvent): void {
        (this.shown?.pkgId ? MainCommon.ShowMailPkgTip : MainCommon.ShowItemTip)(e);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, shown: mail } = this;
        if (!skin || !mail) return;
        const quality = (type: number) => s_item_type.Ins.Query(type)?.quantity ?? 0,
            items = [...mail.Extra].sort((a, b) => quality(b.u32ItemMainType) - quality(a.u32ItemMainType));
        ui.SetText(skin.title, mail.strTitle);
        ui.SetTextFlow(skin.word, mail.strDesc);
        ui.ShowCtrl(skin.btn_get, !mail.i64GotTime && !mail.isLetter);
        ui.ShowCtrl(skin.well, !mail.isLetter);
        for (let i = 0; i < SLOTS; i++) {
            const slot = partN(skin, 'item', i),
                item = items[i],
                isPackage = !i && !item && !!mail.pkgId;
            ui.showInLayout(slot, !!item || isPackage);
            if (item) MainCommon.SetItemNameById(slot, item.u32ItemMainType, item.nNum);
            else if (isPackage) MainCommon.SetPkgItemById(slot, mail.pkgId);
            ui.SetTxtColor(slot?.goods_name, NAME_COLOR);
            ui.ShowCtrl(slot?.ylq, !!mail.i64GotTime);
        }
    }
}
