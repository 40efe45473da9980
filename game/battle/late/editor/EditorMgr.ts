import { CacheNew, Ins } from '#core';
import { BATTLE_STEP, BattleCard, BattleInfoMgr, BattleMgr, MapMask, PlayerMainMgr, RoleMgr, SpMapMgr, STAGE_VEIL } from '#game';

/** The cards of the fighters, by slot, for both camps. */
const FIGURES = [3300000, 3000053, 3000051, 3000052, 3000062, 3000050, 3000054, 1001000, 1001001, 3000059];
const HEALTH = 1000;

/** The test battle of the show editor. */
export class EditorMgr {
    static get Ins(): EditorMgr {
        return Ins(EditorMgr);
    }

    /** Takes the place of any running battle: full ranks, and no report to play. */
    InitBattle(): void {
        const report = BattleInfoMgr.Ins;
        BattleMgr.Ins.ClearBattle();
        // while a battle seems to run, the team asks for none
        BattleMgr.Ins.SetBattleStep(BATTLE_STEP.replay);
        PlayerMainMgr.Ins.OnStartBattle();
        SpMapMgr.Ins.OnUpdateVisible();
        MapMask.Ins.Create(STAGE_VEIL);
        report.InitBattle(0, 1, 1);
        for (const camp of [1, 2]) {
            FIGURES.forEach((card_type, pos) => {
                report.GetCamp(camp)[pos] = Object.assign(CacheNew(BattleCard), { card_type, pos, hp: HEALTH, max_hp: HEALTH });
            });
        }
        RoleMgr.Ins.InitBattle();
    }
}
