import { Ins } from '#core';
import type { BattleReportPosItem, MapRoleBase } from '#game';

/** The roles of a battle. @stub battle */
export class RoleMgr {
    static get Ins(): RoleMgr {
        return Ins(RoleMgr);
    }
    GetCampDir(camp: number): number {
        return camp === 1 ? 17 : 34;
    }
    InitBattle(): void {}
    AllRunBack(): void {}
    GetRole(_camp: number, _pos: number, _inBattleOnly = true): MapRoleBase | null {
        return null;
    }
    CreateRole(_key: number, _camp: number, _slot: number, _fighter: BattleReportPosItem, _runIn = false): MapRoleBase | null {
        return null;
    }
    IsAnyRoleInBusy(_inBattleOnly = true): boolean {
        return false;
    }
    isFakePos(_pos: number): boolean {
        return false;
    }
}
