import { Ins, type InBuffer } from '#core';

/** The player's friends. @stub social */
export class VQBuddyInfoMgr {
    static get Ins(): VQBuddyInfoMgr {
        return Ins(VQBuddyInfoMgr);
    }

    updateRobotInfo(): void {}
    GetBuddyInfoByUid(_player: number): { uName: string; u8VipLevel: number; u32LookFace: number; i64BattlePower: number } | null {
        return null;
    }
    /** What is known of a player of this server; a missing one is asked for. @stub social */
    checkUserInfo(_player: number): { uName: string; i64BattlePower: number; uJobQuality: number; u32LookFace: number } | null {
        return null;
    }
    ParseBuddyInfoList(_r: InBuffer): void {}
    SetBuddyInfo(_listKind: number, _r: InBuffer): void {}
    DelBuddyInfo(_listKind: number, _player: number): void {}
    ParseBuddyCfgInfo(_r: InBuffer): void {}
    SetUserInfo(_r: InBuffer): void {}
    ParseUsersOnlineState(_r: InBuffer): void {}
    ParseUserOnlineState(_r: InBuffer): void {}
    ParseUserName(_r: InBuffer): void {}
    ParseUserLev(_r: InBuffer): void {}
}
