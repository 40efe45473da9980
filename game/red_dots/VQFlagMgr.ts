import { classesIn, guard, Timer } from '#engine';
import { Ins } from '#core';
import { DynFlag, FLAG, FlagBase, VQFlagBase } from '#game';

const POLL_MS = 1000;

/** The red dots that a new account has before the full tables have come, in the order of their start. */
const CORE_FLAGS: readonly number[] = [
    FLAG.opFunc,
    FLAG.equip,
    FLAG.role,
    FLAG.roleSkill,
    FLAG.goNewMap,
    FLAG.task,
    FLAG.gmStar,
    FLAG.gmSkill,
    FLAG.gmSuit,
    FLAG.gmGodEquip,
    FLAG.gmUp,
    FLAG.gmMer,
    FLAG.btlPosAct,
    FLAG.gm,
    FLAG.gmHufu,
    FLAG.fashion,
    FLAG.skillSoul,
    FLAG.skinSkill,
];

/** Starts the red dots, and polls those of the older kind. */
export class VQFlagMgr {
    static get Ins(): VQFlagMgr {
        return Ins(VQFlagMgr);
    }

    private readonly flagSet = new Set<VQFlagBase>();
    private timerToUpdate?: Timer;

    /** Every red dot of the game: the single instance of each class on one of the two bases. */
    allFlags(): (FlagBase | VQFlagBase)[] {
        return [...new Set(classesIn('vq.game'))]
            .filter(type => Object.hasOwn(type, 'Ins') && (type.prototype instanceof FlagBase || type.prototype instanceof VQFlagBase))
            .map(type => (type as unknown as { Ins: FlagBase | VQFlagBase }).Ins);
    }

    /** Starts the core dots. */
    InitBase(): void {
        if (!this.timerToUpdate) {
            this.timerToUpdate = new Timer(POLL_MS);
            this.timerToUpdate.addEventListener(Timer.TICK, this.OnUpdate, this);
            this.timerToUpdate.start();
        }
        const flags = this.allFlags();
        for (const id of CORE_FLAGS) guard(() => flags.find(it => it instanceof FlagBase && it.flagID === id)?.Init());
    }

    /** Starts all dots, or some of them; the core ones again, since they take triggers from tables that they may not have had. */
    Init(flags = this.allFlags()): boolean {
        for (const flag of flags) guard(() => flag.Init());
        return true;
    }

    RegFlagItem(flag: VQFlagBase): void {
        this.flagSet.add(flag);
    }

    UnRegFlagItem(flag: VQFlagBase): void {
        this.flagSet.delete(flag);
    }

    OnUpdate(): void {
        if (!DynFlag.isAllCfgLoaded) return;
        for (const flag of [...this.flagSet].reverse()) {
            if (!flag.IsNeedUpdate()) continue;
            flag.DoUpdate();
            flag.UpdateDone();
        }
    }
}
