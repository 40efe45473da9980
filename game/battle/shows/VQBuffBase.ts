/*
 * Turns one buff type on a role into speech, shows and attached effects. VQBuffMgr calls OnCreate
 * and then OnAddToOwner for the first buff of a type, and only raises refCount for later ones.
 * When that count falls to zero, Release plays the closing show and takes off the effects whose
 * handles were kept.
 */
import { BuffEffectMgr, s_buff_info, type BuffEffect, type BuffEffects, type MapRoleBase } from '#game';

/** The display of one buff type on a role. Pooled. */
export class VQBuffBase {
    /** The type. */
    idBuff = 0;
    /** How many buffs of the type the role has. */
    refCount = 0;
    private roleOwner: MapRoleBase | null = null;
    private effectData: BuffEffects | undefined;
    /** Handles of the effects that it has put on the role. */
    private readonly effectRef = new Set<number>();

    get IsReleased(): boolean {
        return !this.roleOwner;
    }

    _onDelete(): void {
        this.roleOwner = null;
        this.effectRef.clear();
    }

    OnCreate(role: MapRoleBase, type: number): void {
        this.roleOwner = role;
        this.idBuff = type;
        this.effectData = BuffEffectMgr.Ins.Query(s_buff_info.Ins.Query(type));
        // The buff that brings the display counts as the first, so a single DelBuff ends it.
        this.refCount = 1;
    }

    OnAddToOwner(): void {
        const effect = this.effectData?.effect;
        this.shout(effect);
        this.playShow(effect?.showskill_in);
        this.AddRoleOwnerEffect(effect);
    }

    OnUpdate(): void {
        const effect = this.effectData?.effectTrg;
        this.shout(effect);
        this.AddRoleOwnerEffect(effect);
    }

    /** Death has removed the buff's effects: an endless one is shown again. */
    OnRebornEvent(): void {
        const effect = this.effectData?.effect;
        this.effectRef.clear();
        if (effect?.PTimes === -1) this.AddRoleOwnerEffect(effect);
    }

    Release(): void {
        // Has to precede _onDelete, which drops the role that both the show and DelEffect need.
        this.playShow(this.effectData?.effect?.showskill_out);
        for (const handle of this.effectRef) this.roleOwner?.EffectMgr.DelEffect(handle);
        this._onDelete();
    }

    private shout(effect: BuffEffect | undefined): void {
        if (effect?.ss && !this.roleOwner?.IsDead) this.roleOwner?.SpeakBuff(effect.ss);
    }

    private playShow(showId: number | undefined): void {
        if (showId && !this.roleOwner?.IsDead) this.roleOwner?.playShowSkill(showId);
    }

    private AddRoleOwnerEffect(effect: BuffEffect | undefined): void {
        const role = this.roleOwner;
        if (!effect || !role || role.IsDead) return;
        // oX and oY are shares of the role's size, offY is added as it is: height 120, oY -0.5 and
        // offY 10 give y -50.
        const { tag, oX = 0, oY = 0, offY = 0, sX = 1, sY = 1, PTimes = 1, IsBack } = effect,
            x = role.GetRelRoleW() * oX,
            y = role.GetRelRoleH() * oY + offY,
            handle = role.EffectMgr.AddEffect(tag, x, y, sX, sY, 0, !IsBack, PTimes, false);
        // Only an endless effect yields a handle to keep; a finite one answers -1 and goes by
        // itself, and 0 means nothing was added.
        if (handle > 0) this.effectRef.add(handle);
    }
}
