import { FAMILY_RACE_SERVER_WAR_ROBOT, KFBattleMgr, VQBuddyInfoMgr } from '#late';

/** What is shown of the player whom a record names. */
interface Shown {
    nBattlePower: number;
    szName: string;
    jobQuality: number;
    u32LookFace: number;
}

/** A record that names one player. What it doesn't hold itself comes from where that player is known, and is asked for when missing. */
export abstract class CheckUserInfoBase {
    /** The record's own fields count, not what is known elsewhere. */
    preferLocal = false;
    /** The player is on another server. */
    isKFUID = false;
    battlePower = 0;
    userName = '';
    jobQuality = 1;
    lookFace = 0;

    abstract get UID(): number;

    /** Defenders that the game makes up have the numbers of their forts for ids. */
    get isRobot(): boolean {
        return this.UID in FAMILY_RACE_SERVER_WAR_ROBOT;
    }

    checkUserInfo(): Shown | null {
        const robot = FAMILY_RACE_SERVER_WAR_ROBOT[this.UID];
        if (robot) return robot;
        if (this.preferLocal)
            return {
                nBattlePower: this.battlePower,
                szName: this.userName,
                jobQuality: this.jobQuality,
                u32LookFace: this.lookFace,
            };
        if (this.isKFUID) return KFBattleMgr.Ins.checkUserDetailInfo(this.UID) ?? null;
        const known = VQBuddyInfoMgr.Ins.checkUserInfo(this.UID);
        return (
            known && {
                nBattlePower: known.i64BattlePower,
                szName: known.uName,
                jobQuality: known.uJobQuality,
                u32LookFace: known.u32LookFace,
            }
        );
    }

    getBattlePower(): number {
        return this.checkUserInfo()?.nBattlePower ?? 0;
    }
    getUserName(): string {
        return this.checkUserInfo()?.szName ?? '';
    }
    getJobQuality(): number {
        return this.checkUserInfo()?.jobQuality ?? 0;
    }
    getLookFace(): number {
        return this.checkUserInfo()?.u32LookFace ?? 0;
    }
}
