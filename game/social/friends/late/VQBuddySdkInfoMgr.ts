import { Ins, Observer } from '#core';
import { Config, EVT_RELOGIN, PushMsgToFrd, SDK_CHANNEL, ui } from '#game';
import { HasExtraMsg, MsgBuddy } from '#late';
import { TEXT } from '#texts';

/** A player's account on the platform that he came by. */
export class SdkInfo {
    /** The account's id as it is in use. */
    readonly mSdkUid: string;

    constructor(
        readonly uid: number,
        readonly mSdkUidFull: string,
        /** The platform's channel number. */
        readonly sdkType: number,
    ) {
        // This channel marks the device by a last digit.
        this.mSdkUid = Config.CUR_SDK_TYPE === SDK_CHANNEL.wanderersGate ? mSdkUidFull.replace(/[12]$/, '') : mSdkUidFull;
    }

    IsEffect(): boolean {
        return !!this.mSdkUid && !!this.uid;
    }
}

/** Channel accounts of other players. */
export class VQBuddySdkInfoMgr {
    static get Ins(): VQBuddySdkInfoMgr {
        return Ins(VQBuddySdkInfoMgr);
    }

    private readonly accounts = new Map<number, SdkInfo>();
    /** To whom a gift was sent before his account was known. */
    private readonly untold = new Set<number>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.accounts.clear();
            this.untold.clear();
        });
    }

    GetUserSdkInfo(uid: number): SdkInfo | undefined {
        return this.accounts.get(uid);
    }

    add(account: SdkInfo): void {
        this.accounts.set(account.uid, account);
        if (this.untold.delete(account.uid)) this.tellOfGift(account.uid);
    }

    /** On some platforms the platform itself tells the friend of a gift. */
    tellOfGift(uid: number): void {
        if (!HasExtraMsg()) return;
        const account = this.accounts.get(uid);
        if (account?.IsEffect()) return PushMsgToFrd(account.mSdkUid, ui.text(TEXT.friendGiftPush));
        if (account) return;
        this.untold.add(uid);
        MsgBuddy.QueryUserSdkUidReq(uid).send();
    }
}
