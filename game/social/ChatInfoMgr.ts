import { Ins, Observer, type InBuffer } from '#core';
import { EVT_OFFLINE_REPORT, EVT_RELOGIN, type Gains, type MsgVX2 } from '#game';

/** Chat lines and broadcasts. @stub social */
export class ChatInfoMgr {
    static get Ins(): ChatInfoMgr {
        return Ins(ChatInfoMgr);
    }

    /** What the award of the last battle report is asked for by; 0 when it has none. */
    AwardId = 0;

    AddSys(_text: string, _important = false): void {}

    AddDeclare(_text: string): void {}
    AddWorldBroadCast(_kind: number, _r: InBuffer): void {}
    /** @param channel 1 all, 2 world, 3 experience team, 4 guild, 5 couple @param line 0 players', 2 system */
    AddChat(
        _name: string,
        _text: string,
        _vip: number,
        _channel: number,
        _lookFace = 0,
        _line = 0,
        _job = -1,
        _notify = true,
        _thisOnly = false,
        _server = 0,
        _player = 0,
    ): void {}

    /** A line of the guild has come. */
    setLogTime(): void {}

    /** What was earned while the player was logged out, until it is claimed. */
    OfflineInfo: MsgVX2.OfflineReport | null = null;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.OfflineInfo = null));
    }

    setOfflineInfo(report: MsgVX2.OfflineReport | null): void {
        this.OfflineInfo = report;
        Observer.dispatchEvent(EVT_OFFLINE_REPORT);
    }

    /** @stub social */
    storeLucky(_gains: Gains): void {}
}
