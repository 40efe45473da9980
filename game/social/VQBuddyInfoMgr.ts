import { Ins, Observer, type InBuffer } from '#core';
import { _MAX_NAMESIZE, EVT_RELOGIN, MsgBuddy, TEAM_INVITE_MAX_TIMES } from '#game';

/** What is known of another player. */
export interface ComBuddyInfo {
    uid: number;
    uName: string;
    u32LookFace: number;
    u8VipLevel: number;
    u8Level: number;
    i64BattlePower: number;
    uJobQuality: number;
    bOnline: boolean;
}

/** Other players by their id. The friends' lists are still to come. @stub social */
export class VQBuddyInfoMgr {
    static get Ins(): VQBuddyInfoMgr {
        return Ins(VQBuddyInfoMgr);
    }

    private readonly known = new Map<number, ComBuddyInfo>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.known.clear());
    }

    GetBuddyInfoByUid(player: number): ComBuddyInfo | null {
        return this.known.get(player) ?? null;
    }

    /** What is known of a player; a missing one is asked for. */
    checkUserInfo(player: number): ComBuddyInfo | null {
        const card = this.GetBuddyInfoByUid(player);
        if (!card) MsgBuddy.QueryBuddyInfoReq(player).send();
        return card;
    }

    /** What the player has sent and received today. @stub social */
    GetBuddyCfgInfo(): { u8MsgNum: number } {
        return { u8MsgNum: 0 };
    }

    SetBuddyInfo(_listKind: number, r: InBuffer): void {
        const uid = r.popInt64(),
            u32LookFace = r.popUint32(),
            bOnline = r.popUint8() === 1;
        r.popUint8();
        r.popInt64();
        const i64BattlePower = r.popInt64(),
            u8Level = r.popUint16(),
            u8VipLevel = r.popUint8(),
            uName = r.popString(_MAX_NAMESIZE),
            uJobQuality = r.popUint8();
        this.known.set(uid, { uid, uName, u32LookFace, u8VipLevel, u8Level, i64BattlePower, uJobQuality, bOnline });
    }

    ParseUserOnlineState(r: InBuffer): void {
        const card = this.known.get(r.popInt64());
        if (card) card.bOnline = r.popUint8() === 1;
    }

    // @stub social
    updateRobotInfo(): void {}

    /** Friends who may join a team. @stub social */
    GetTeamBuddyInfoArr(_listKind: number): { uName: string; inviteRelation: number }[] {
        return [];
    }

    /** Gift invitations to a team that are left. @stub social */
    TeamInvitedLeftTime(): number {
        return TEAM_INVITE_MAX_TIMES;
    }

    ParseBuddyInfoList(_r: InBuffer): void {}
    DelBuddyInfo(_listKind: number, _player: number): void {}
    ParseBuddyCfgInfo(_r: InBuffer): void {}
    SetUserInfo(_r: InBuffer): void {}
    ParseUsersOnlineState(_r: InBuffer): void {}
    ParseUserName(_r: InBuffer): void {}
    ParseUserLev(_r: InBuffer): void {}
}
