import { Ins } from '#core';
import type { MailData, MailExtraItem } from '#game';

/** The player's mailbox, as the server last told it. @stub social */
export class MailMgr {
    static get Ins(): MailMgr {
        return Ins(MailMgr);
    }

    SetHasData(_hasNew: boolean): void {}
    SerUpdateBegin(): void {}
    SerUpdateEnd(): void {}
    AddData(_mail: MailData): void {}
    ClearExtra(_mail: number): void {}
    AddMailExtra(_mail: number, _item: MailExtraItem): void {}
    AddPkgId(_mail: number, _pkg: number): void {}
    DelData(_mail: number): void {}
    DelAllGotItem(): void {}
    setGot(_mail: number, _time: number): void {}
}
