import { CacheDelete, CacheNew } from '#core';
import { VQBuffBase, type MapRoleBase } from '#game';

/** Shows the buffs that the report gives a role, and keeps their counters for its head bars. */
export class VQBuffMgr {
    /** All buffs of a type share one display. */
    static BuffIDToType(buffId: number): number {
        return Math.floor(buffId / 1000);
    }

    private roleOwner: MapRoleBase | null = null;
    /** By type, in the order in which they came. */
    private readonly dicData = new Map<number, VQBuffBase>();
    /** By buff id, in the order in which they first had one. */
    private readonly buffCount = new Map<number, number>();

    SetOwner(role: MapRoleBase | null): void {
        if (!role) this.DelAll();
        this.roleOwner = role;
    }

    AddBuff(buffId: number): void {
        if (!this.roleOwner) return;
        const type = VQBuffMgr.BuffIDToType(buffId),
            shown = this.dicData.get(type);
        if (shown) shown.refCount++;
        else this.AddBuffToDic(this.Create(this.roleOwner, type));
    }

    DelBuff(buffId: number): void {
        const type = VQBuffMgr.BuffIDToType(buffId),
            buff = this.dicData.get(type);
        if (!buff || --buff.refCount > 0) return;
        this.dicData.delete(type);
        buff.Release();
        CacheDelete(buff);
    }

    /** The buff has done its work for this round. */
    Update(buffId: number): void {
        this.clearBuffCount(buffId);
        this.dicData.get(VQBuffMgr.BuffIDToType(buffId))?.OnUpdate();
    }

    addBuffIdCount(buffId: number, counter: number): void {
        this.buffCount.set(buffId, counter);
        this.roleOwner?.SetBuffCount();
    }

    clearBuffCount(buffId: number): void {
        if (this.buffCount.delete(buffId)) this.roleOwner?.SetBuffCount();
    }

    /** The buffs that have a counter. */
    getBufffArr(): number[] {
        return [...this.buffCount.keys()];
    }

    getCountByBuffId(buffId: number): number {
        return this.buffCount.get(buffId) ?? 0;
    }

    OnRebornEvent(): void {
        for (const buff of this.dicData.values()) buff.OnRebornEvent();
    }

    /** Forgets every buff without a show; the effects go with the role. */
    DelAll(): void {
        for (const buff of this.dicData.values()) CacheDelete(buff);
        this.dicData.clear();
        this.buffCount.clear();
    }

    private Create(role: MapRoleBase, type: number): VQBuffBase {
        const buff = CacheNew(VQBuffBase);
        buff.OnCreate(role, type);
        return buff;
    }

    private AddBuffToDic(buff: VQBuffBase): void {
        this.dicData.set(buff.idBuff, buff);
        buff.OnAddToOwner();
    }
}
