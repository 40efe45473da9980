import { Ins, type InBuffer } from '#core';

/** The guilds' race on one server. @stub guild */
export class FamilyRaceMgr {
    static get Ins(): FamilyRaceMgr {
        return Ins(FamilyRaceMgr);
    }

    parseMsbGuildPkMatchIdRet(_r: InBuffer): void {}
    parseMsbGuildPkNodeInfo(_r: InBuffer): void {}
    parseProcessMsbGuildPkNodeRet(_r: InBuffer): void {}
    parseMsbGuildPkNodeRecordList(_r: InBuffer): void {}
    parsePkNodeRecordDetailRet(_r: InBuffer): void {}
    parseMsbGuildPkBoxList(_r: InBuffer): void {}
    parseReceiveMsbGuildPkBoxRet(_r: InBuffer): void {}
    parsePkSkill(_r: InBuffer): void {}
    parseUpdateUserMsbGuildPkInfo(_r: InBuffer): void {}

    init(): void {}

    readonly hasRival: boolean = false;
    readonly leftFightTimes: number = 0;
    readonly rivalFamilyInfo: { getDesc(): string } | null = null;

    canReqRivalID(_showTip = false): boolean {
        return false;
    }
}
