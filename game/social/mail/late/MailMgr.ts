import { Ins, Observer } from '#core';
import { EVT_RELOGIN, Flag, FLAG, MainCommon, VQComAttrMgr, WndBag } from '#game';
import type { MailData, MailExtraItem } from '#late';

/** The player's mailbox, as the server last told it. */
export class MailMgr {
    static get Ins(): MailMgr {
        return Ins(MailMgr);
    }

    private readonly mails = new Map<number, MailData>();
    private hasNew = false;
    /** The server has told of no other mail since the list came. */
    private isListComplete = false;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.mails.clear();
            this.hasNew = this.isListComplete = false;
        });
    }

    SetHasData(hasNew: boolean): void {
        this.hasNew = hasNew;
        this.isListComplete = false;
        Flag.NotifyUpdate(FLAG.mail);
    }
    /** Something waits to be taken, also while the list hasn't been asked for. */
    GetHasData(): boolean {
        return this.hasNew;
    }

    SerUpdateBegin(): void {
        this.mails.clear();
    }
    SerUpdateEnd(): void {
        this.SetHasData(this.canGotItem);
        this.isListComplete = true;
    }
    /** Mails that aren't listed yet may wait, too. */
    private onListChanged(): void {
        if (this.isListComplete) this.SerUpdateEnd();
    }

    AddData(mail: MailData): void {
        this.mails.set(mail.idMail, mail);
    }
    DelData(id: number): void {
        this.mails.delete(id);
        this.onListChanged();
    }

    /** An empty list leaves a package where it is. */
    setExtra(id: number, items: readonly MailExtraItem[]): void {
        const mail = this.mails.get(id);
        if (!mail) return;
        mail.Extra = items;
        if (items.length) mail.pkgId = 0;
    }
    AddPkgId(id: number, pkgId: number): void {
        const mail = this.mails.get(id);
        if (mail) {
            mail.Extra = [];
            mail.pkgId = pkgId;
        }
    }

    setGot(id: number, time: number): void {
        const mail = this.mails.get(id);
        if (mail) mail.i64GotTime = time;
        this.onListChanged();
    }
    DelAllGotItem(): void {
        for (const mail of this.GetAllMailData()) if (mail.i64GotTime) this.mails.delete(mail.idMail);
    }

    GetMailData(id: number): MailData | undefined {
        return this.mails.get(id);
    }
    GetAllMailData(): MailData[] {
        return [...this.mails.values()];
    }

    get canGotItem(): boolean {
        return this.GetAllMailData().some(it => !it.i64GotTime);
    }
    get hasGotItem(): boolean {
        return this.GetAllMailData().some(it => it.i64GotTime);
    }
    /** A pet waits to be taken. */
    get HasBabyItem(): boolean {
        return this.GetAllMailData().some(it => !it.i64GotTime && it.HasBaby);
    }
}

/** Whether there is room for what a mail holds; else the player is told. */
export function hasRoomForMail(hasPet: boolean): boolean {
    if (!WndBag.Ins.IsBagEnough()) MainCommon.BagUnenoughTips();
    else if (hasPet && VQComAttrMgr.Ins.IsPetBagFull) MainCommon.PetBagFullTips();
    else return true;
    return false;
}
