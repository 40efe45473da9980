import { Ins, Observer } from '#core';
import {
    ENABLE_SSJS,
    EVT_ACTIVITY_MAPS,
    EVT_VIE_ALTAR,
    EVT_VIE_ALTARS,
    EVT_VIE_CLOSED,
    EVT_VIE_FIGHTS,
    EVT_VIE_NEW_ALTAR,
    EVT_WORLD_BOSSES,
    VQFlagBase,
} from '#game';
import { fightsLeft, VQSSJSMgr } from '#late';

/** A fight for an altar is left; guards that the player has beaten before wait again. */
export const SSJS_DOT = { fights: 0, guards: 1 } as const;

/** The vie battle, while it is open. */
export class SSJSFlag extends VQFlagBase {
    static get Ins(): SSJSFlag {
        return Ins(SSJSFlag);
    }

    private FlagCache: Record<number, boolean> = {};

    override Init(): boolean {
        this.UpdateOp();
        // prettier-ignore
        for (const event of [EVT_ACTIVITY_MAPS, EVT_WORLD_BOSSES, EVT_VIE_ALTARS, EVT_VIE_ALTAR, EVT_VIE_FIGHTS, EVT_VIE_NEW_ALTAR, EVT_VIE_CLOSED])
            Observer.addEventListener(event, this.OnNotifyToUpdate, this);
        return super.Init();
    }

    override DoUpdate(): void {
        this.UpdateOp();
    }

    private UpdateOp(): void {
        const mgr = VQSSJSMgr.Ins;
        if (!ENABLE_SSJS || !mgr.CheckOpen(false)) return;
        const [isOpen] = mgr.CheckTime(),
            guards = mgr.ActMapData;
        this.FlagCache = {
            [SSJS_DOT.fights]: isOpen && fightsLeft() > 0,
            [SSJS_DOT.guards]: isOpen && !!guards && !guards.IsPhaseMax && guards.nPhase < guards.i64PhaseMax,
        };
    }

    getFlag(dot: number): boolean {
        return this.FlagCache[dot] ?? false;
    }
    getAllFlag(): boolean {
        return Object.values(this.FlagCache).some(Boolean);
    }
}
