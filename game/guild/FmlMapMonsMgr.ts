import { Ins } from '#core';
import { ACT_TYPE, MapMonsMgrBase, MONSTER_KIND, ownAttr, ATTR, s_map, ui } from '#game';

/** What the player's level lets him fight on the guild's map, by the kind of the monster. */
const TASK_MAPS = [
    [MONSTER_KIND.guildTask, ACT_TYPE.guildCollectTask],
    [MONSTER_KIND.guildKill, ACT_TYPE.guildKillTask],
] as const;

/** The task monsters and the boss on the guild's map. */
export class FmlMapMonsMgr extends MapMonsMgrBase {
    static get Ins(): FmlMapMonsMgr {
        return Ins(FmlMapMonsMgr);
    }

    override OnUpdMonsInfo(): void {
        if (!this.isActived) return;
        for (const [kind, type] of TASK_MAPS) {
            this.MONS_MAP[kind] = s_map.Ins.QueryByLev(type, ownAttr(ATTR.level));
            this.UpdTaskPosByType(kind);
        }
    }

    protected override bossState(): ReturnType<MapMonsMgrBase['bossState']> {
        const boss = ui.callInsFn('VQGuildMapMgr', 'GetMapInfo');
        return boss && { mapId: boss.nMapId, hp: boss.i64CurHp, isGiftTaken: boss.bGotGift };
    }
}
