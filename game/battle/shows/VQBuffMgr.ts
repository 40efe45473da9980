/** The buffs that show on a role. @stub battle */
export class VQBuffMgr {
    SetOwner(_role: unknown): void {}
    getBufffArr(): number[] {
        return [];
    }
    getCountByBuffId(_buffId: number): number {
        return 0;
    }
    OnRebornEvent(): void {}
}
