import { escapeMarkup } from '#engine';
import { Ins, Observer } from '#core';
import { CHANNEL, ChatInfoMgr, EVT_MATE_CARD, EVT_RELOGIN, MARRIAGE_OFFLINE_FREE_COUNT } from '#game';
import { MarriageMgr, VQBuddyInfoMgr } from '#late';

/** What the spouse writes. It waits for the spouse's card, which has the name to show. */
export class MarriageChatMgr {
    static get Ins(): MarriageChatMgr {
        return Ins(MarriageChatMgr);
    }

    private waiting: string[] = [];

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.waiting = []));
        Observer.addEventListener(EVT_MATE_CARD, this.show, this);
    }

    parseMsg(line: string): void {
        this.waiting.push(line);
        this.show();
    }

    private show(): void {
        const mate = VQBuddyInfoMgr.Ins.GetUserInfo(MarriageMgr.Ins.getIdMate());
        if (!mate) return;
        for (const line of this.waiting.splice(0))
            ChatInfoMgr.Ins.AddChat(mate.uName, escapeMarkup(line), mate.u8VipLevel, CHANNEL.couple, mate.u32LookFace);
    }

    /** Lines may still be kept for a spouse who is away. */
    canSend(): boolean {
        return MarriageMgr.Ins.getInfo().offlineMsgCount < MARRIAGE_OFFLINE_FREE_COUNT;
    }
}
