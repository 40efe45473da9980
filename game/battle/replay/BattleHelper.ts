import { GetDistance, Ins } from '#core';
import { CAMP, FST_FORM_OFF, type TARGET_INFO, type XY } from '#game';

/** Where a group of targets stands. */
export interface AtkPosInfo {
    readonly pt: { x: number; y: number };
    eCamp: number;
}

/** Slots and deaths of the battle unit that is played, and the geometry of attacks. Points that it returns are valid until the next call. */
export class BattleHelper {
    static get Ins(): BattleHelper {
        return Ins(BattleHelper);
    }

    /** Slot by camp and position in the report. */
    private readonly campPos: Record<number, Map<number, number> | undefined> = { 1: new Map(), 2: new Map() };
    private totalMonsC = 0;
    private diedMonsC = 0;
    private diedHeroC = 0;
    private isRoundBattle = false;
    private readonly ptCache: AtkPosInfo = { pt: { x: 0, y: 0 }, eCamp: 0 };

    Reset(): void {
        for (const slots of Object.values(this.campPos)) slots?.clear();
        this.totalMonsC = this.diedMonsC = this.diedHeroC = 0;
    }

    /** A round battle is one of those that the team fights by itself on its way. */
    SetRoundBattle(on: boolean): void {
        this.isRoundBattle = on;
    }

    IsRoundBattle(): boolean {
        return this.isRoundBattle;
    }

    AddPosMap(camp: number, pos: number, slot: number): void {
        this.campPos[camp]?.set(pos, slot);
        if (camp === CAMP.foes) this.totalMonsC++;
    }

    GetPosShow(camp: number, pos: number): number | undefined {
        const slots = this.campPos[camp];
        return slots ? slots.get(pos) : 0;
    }

    AddDieNum(): void {
        this.diedMonsC++;
    }

    AddHeroDieNum(): void {
        this.diedHeroC++;
    }

    GetHeroDieNum(): number {
        return this.diedHeroC;
    }

    /** The monster that dies now is the last of a round battle. */
    IsRoundLastMons(): boolean {
        return this.isRoundBattle && this.diedMonsC === this.totalMonsC - 1;
    }

    /** The middle of the targets, who stop moving; of those in the front row only, when there are any and not all are asked for. */
    GetAtkPos(targets: readonly TARGET_INFO[], all = false): AtkPosInfo {
        const frontOnly = !all && targets.some(it => it.nPos < FST_FORM_OFF),
            info = this.ptCache;
        let x = 0,
            y = 0,
            count = 0;
        for (let i = targets.length - 1; i >= 0; i--) {
            const target = targets[i],
                role = target.GetMapRole();
            if (!role) continue;
            if (role.IsInBattle) role.CmdMgr.StopAll(true);
            info.eCamp = target.eCamp;
            if (frontOnly && target.nPos >= FST_FORM_OFF) continue;
            x += role.worldX;
            y += role.worldY;
            count++;
        }
        info.pt.x = count && x / count;
        info.pt.y = count && y / count;
        return info;
    }

    /** Where a fighter who comes from (x, y) stops, to stand at a distance from (tx, ty); nothing when he is that near already. */
    GetRunForPos(x: number, y: number, tx: number, ty: number, distance: number): XY | undefined {
        const apart = GetDistance(x, y, tx, ty),
            { pt } = this.ptCache;
        if (apart <= distance) return undefined;
        pt.x = tx + ((x - tx) * distance) / apart;
        pt.y = ty + ((y - ty) * distance) / apart;
        return pt;
    }
}
