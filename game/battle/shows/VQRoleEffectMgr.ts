import { CacheDelete, CacheNew } from '#core';
import { CVQAnimation, MapFrontEffect, placeMapEffect, randomRotation, type MapRoleBase } from '#game';

/** Where on a role an effect is put. */
export const EFFECT_LAYER = { front: 0, onBody: 1, turning: 2, back: 3 } as const;

/** Answered for an effect that was added but can't be taken off by a handle. */
const NO_HANDLE = -1;
const ENDLESS = -1;

interface Attached {
    readonly ani: CVQAnimation;
    /** The effect goes by itself when it has played. */
    readonly automatic: boolean;
    /** How many have asked for it; more than one only when it is shared by its name. */
    users: number;
}

/** The animations that are attached to a role: auras, sparks and the effects of its skills. */
export class VQRoleEffectMgr {
    private roleOwner: MapRoleBase | null = null;
    private readonly effects: Attached[] = [];

    SetOwner(role: MapRoleBase | null): void {
        if (!role) this.DelAll();
        this.roleOwner = role;
    }

    /**
     * Returns a handle for `DelEffect`; 0 when nothing was added, -1 for an effect that ends by itself.
     * @param loops -1 is without end
     * @param unique false shares one animation among all who ask for that name
     * @param automatic false keeps it, also after it has played
     */
    AddEffectEx(
        name: string,
        x: number,
        y: number,
        scaleX: number,
        scaleY: number,
        rotation = 0,
        layer: number = EFFECT_LAYER.front,
        loops = 1,
        unique = true,
        automatic = true,
        action = '',
    ): number {
        const role = this.roleOwner;
        if (!name || !role) return 0;
        const endsByItself = automatic && loops !== ENDLESS,
            shared = unique ? undefined : this.find(name, automatic);
        if (shared) {
            if (loops === ENDLESS) shared.users++;
            return endsByItself ? NO_HANDLE : shared.ani.SEQ_ID;
        }

        const ani = CacheNew(CVQAnimation);
        ani.Reset();
        if (!ani.SetAction(name, action)) {
            CacheDelete(ani);
            return 0;
        }
        if (layer === EFFECT_LAYER.front) role.AddFrontEffectObj(ani);
        else if (layer === EFFECT_LAYER.onBody) role.AddRoleFrontEffObj(ani);
        else if (layer === EFFECT_LAYER.turning) role.AddRoleFrontDirObj(ani);
        else role.AddBackEffectObj(ani);
        ani.oX = x;
        ani.oY = y;
        ani.scaleX = scaleX;
        ani.scaleY = scaleY;
        ani.Rotation = rotation;
        ani.SetPos(0, 0);
        ani.SetFrameRateSTD(role.frameRateSTD);
        ani.gotoAndPlay(1, loops);
        ani.RefreshID();
        if (!unique) ani.tag = name;
        this.effects.push({ ani, automatic, users: 1 });
        return endsByItself ? NO_HANDLE : ani.SEQ_ID;
    }

    AddEffect(
        name: string,
        x: number,
        y: number,
        scaleX: number,
        scaleY: number,
        rotation = 0,
        front = true,
        loops = 1,
        unique = true,
        automatic = true,
        action = '',
    ): number {
        const layer = front ? EFFECT_LAYER.front : EFFECT_LAYER.back;
        return this.AddEffectEx(name, x, y, scaleX, scaleY, rotation, layer, loops, unique, automatic, action);
    }

    /**
     * @param heightRate how far up the role it shows, 0 to 1
     * @param follow it moves with the role; else it stays on the map and plays once
     */
    AddHitEffect(
        name: string,
        heightRate: number,
        x: number,
        y: number,
        scaleX: number,
        scaleY: number,
        turned = false,
        loops = 1,
        follow = false,
    ): boolean {
        const role = this.roleOwner;
        if (!role) return false;
        const rotation = turned ? randomRotation() : 0;
        y -= heightRate * role.GetRelRoleH();
        if (follow) return this.AddEffect(name, x, y, scaleX, scaleY, rotation, true, loops, false) !== 0;
        return placeMapEffect(MapFrontEffect, name, role.worldCX + x, role.worldY + y, scaleX, scaleY, 1, rotation);
    }

    GetEffect(name: string, automatic: boolean): CVQAnimation | undefined {
        return this.find(name, automatic)?.ani;
    }

    /** A shared effect stays until its last user has taken it off. */
    DelEffect(handle: number): boolean {
        const at = this.effects.findLastIndex(it => it.ani.SEQ_ID === handle);
        if (at >= 0 && --this.effects[at].users <= 0) this.remove(at);
        return at >= 0;
    }

    DelEffectByTag(name: string): void {
        for (let i = this.effects.length - 1; i >= 0; i--) if (this.effects[i].ani.tag === name) this.remove(i);
    }

    DelAll(): void {
        while (this.effects.length) this.remove(this.effects.length - 1);
    }

    /** Takes off what has played. */
    Process(_dt?: number): void {
        for (let i = this.effects.length - 1; i >= 0; i--) {
            const it = this.effects[i];
            if (!it.automatic || it.ani.isSeqPlaying) continue;
            if (--it.users > 0) it.ani.gotoAndPlay(1, ENDLESS);
            else this.remove(i);
        }
    }

    private find(name: string, automatic: boolean): Attached | undefined {
        return this.effects.findLast(it => it.automatic === automatic && it.ani.tag === name);
    }

    private remove(at: number): void {
        const [{ ani }] = this.effects.splice(at, 1);
        ani.Release();
        CacheDelete(ani);
    }
}
