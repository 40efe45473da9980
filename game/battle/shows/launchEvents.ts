// Events that send things or clones against the targets, and end with the last of them.
import { CacheDelete, CacheNew, WorldInfoMgr } from '#core';
import {
    BTL_SPD,
    CAMP,
    MapFlyArrow,
    MapFlyArrowEft,
    MapFlyOrb,
    MapRoleSkill,
    MapSkyItem,
    ROLE_ATTR,
    ROLE_STATUS,
    SKILL_INFO,
    SKY_ITEM_POS,
    VQSkillEvtBase,
    type MapSkillObj,
    type SkillEventKinds,
    type TARGET_INFO,
} from '#game';

/** Lasts while its things are in flight. They know their targets only as long as the cast does, so they go with it when it is cut short. */
abstract class SkillEvtFlight extends VQSkillEvtBase {
    protected readonly flying = new Set<MapSkillObj>();

    protected send(thing: MapSkillObj, isCreated: boolean): void {
        if (!isCreated) return CacheDelete(thing);
        this.flying.add(thing);
        thing.SetCBObj(this);
        thing.Load();
    }

    onMapSkillObjEnd(thing: MapSkillObj): void {
        this.flying.delete(thing);
        this.isEnd = !this.flying.size;
    }

    override OnRelease(): void {
        for (const thing of this.flying) thing.Release();
        this.flying.clear();
        super.OnRelease();
    }
}

/** One projectile for each target, which hits on arrival: share in percent, name, scale, height rate of the launch, speed factor. */
abstract class SkillEvtLaunch extends SkillEvtFlight {
    protected abstract launch(target: TARGET_INFO, index: number): void;

    protected get launchY(): number {
        return this.roleOwner.worldY - this.roleOwner.GetRelRoleH() * this.num(3);
    }

    protected aimed<T extends MapSkillObj>(type: new () => T, target: TARGET_INFO): T {
        const thing = CacheNew(type);
        thing.Init(this.roleOwner, this.num(0), this.scData.hitStatus);
        thing.AddTarget(target);
        return thing;
    }

    override Beg(): boolean {
        // also without targets: the results of the others come with a hit
        this.scData.UpdateHitStatus();
        this.targets.forEach((target, i) => target.GetMapRole() && this.launch(target, i));
        return this.flying.size > 0;
    }

    override OnRelease(): void {
        this.TryActOthers();
        super.OnRelease();
    }
}

/**
 * Then: x and y of the launch for a caster of camp 1 and of camp 2, the same for the point that is struck, ms between
 * two arrows, ms between arrival and hit, and 1 for an arrow that is an effect played once.
 */
class SkillEvtArrow extends SkillEvtLaunch {
    protected launch(target: TARGET_INFO, index: number): void {
        const isEffect = this.num(15) === 1,
            arrow = this.aimed(isEffect ? MapFlyArrowEft : MapFlyArrow, target),
            from = this.roleOwner.Camp === CAMP.own ? 5 : 7,
            to = target.eCamp === CAMP.own ? 9 : 11,
            x = this.roleOwner.worldX + this.num(from),
            y = this.launchY + this.num(from + 1),
            isCreated = arrow.Create(this.text(1), x, y, this.num(2), this.num(2), isEffect ? 1 : -1, index * this.num(13), this.num(14));
        arrow.SetHitTargetOff(this.num(to), this.num(to + 1));
        arrow.SetSpeed(this.num(4));
        this.send(arrow, isCreated);
    }
}

/** Then: height of the arc, and where along the way it is highest. */
class SkillEvtOrb extends SkillEvtLaunch {
    protected launch(target: TARGET_INFO): void {
        const orb = this.aimed(MapFlyOrb, target),
            scale = this.num(2);
        this.send(orb, orb.Create(this.text(1), this.roleOwner.worldX, this.launchY, scale, scale, this.num(4), this.num(5), this.num(6)));
    }
}

/** Something falls on each target, or without any on the other camp; it hits nobody: name, scale, ms. */
class SkillEvtSkyItem extends SkillEvtFlight {
    override Beg(): boolean {
        const roles = this.targets.flatMap(it => it.GetMapRole() ?? []),
            camera = WorldInfoMgr.Ins,
            { x, y } = SKY_ITEM_POS[this.roleOwner.Camp === CAMP.own ? 2 : 1];
        for (const role of roles) this.drop(role.worldX, role.worldY);
        if (!roles.length) this.drop(camera.ScrToWorld_X(x), camera.ScrToWorld_Y(y));
        return this.flying.size > 0;
    }

    private drop(x: number, y: number): void {
        const item = CacheNew(MapSkyItem),
            isCreated = item.Create(this.text(0), this.num(1), this.num(1), x, y, this.roleOwner.Camp === CAMP.own ? 2 : 1);
        item.SetTotalT(this.num(2));
        this.send(item, isCreated);
    }
}

const CLONE_HP = 99999999;
const CLONE_POS = 999;

/** A clone for each target plays a show against him, one after the other: speed factor, alpha, show id, ms between two. */
class SkillEvtFSS extends VQSkillEvtBase {
    /** Targets whose turn hasn't come, the next first. */
    private readonly waiting: TARGET_INFO[] = [];
    private readonly clones = new Set<MapRoleSkill>();
    private passed = 0;

    override Beg(): boolean {
        this.scData.UpdateHitStatus();
        if (!this.targets.length) return false;
        this.waiting.push(...this.targets);
        this.roleOwner.alpha = this.num(1);
        this.passed = Infinity;
        return true;
    }

    override OnUpdate(dt: number): void {
        this.passed += dt;
        if (this.waiting.length && this.passed > this.num(3)) {
            this.passed = 0;
            this.startClone(this.waiting.shift()!);
        }
        for (const clone of this.clones) if (clone.CheckStatus(ROLE_STATUS.dead)) this.dismiss(clone);
        this.isEnd = !this.waiting.length && !this.clones.size;
    }

    onSkillEnd(clone: MapRoleSkill): void {
        clone.SetStatus(ROLE_STATUS.dead, true);
    }

    override OnRelease(): void {
        for (const clone of this.clones) this.dismiss(clone);
        this.waiting.length = 0;
        this.roleOwner.alpha = 1;
        this.TryActOthers();
        super.OnRelease();
    }

    private startClone(target: TARGET_INFO): void {
        const caster = this.roleOwner,
            clone = CacheNew(MapRoleSkill);
        if (!caster.BaseInfo || !clone.Create(caster.BaseInfo, caster.Camp)) return CacheDelete(clone);
        clone.ROLE_DIR = caster.ROLE_DIR;
        clone.AttrMgr.SetAttr(ROLE_ATTR.speed, Math.trunc(BTL_SPD * this.num(0)));
        clone.AttrMgr.SetAttr(ROLE_ATTR.hp, CLONE_HP);
        clone.CopyAction(caster);
        clone.UpdDmgReRole(caster);
        clone.SetParam(this, this.num(1));
        clone.Load();
        clone.Born(caster.worldX, caster.worldY, caster.AttrMgr.GetAttr(ROLE_ATTR.bornIndex, CLONE_POS));
        this.clones.add(clone);

        const record = CacheNew(SKILL_INFO);
        record.isCopy = true;
        record.targets.push(target);
        // At once: if the caster has fallen meanwhile, his revival waits for the clones.
        if (clone.SkillMgr.CastSkillEx(this.num(2), record, 0, true)) return;
        CacheDelete(record);
        this.onSkillEnd(clone);
    }

    private dismiss(clone: MapRoleSkill): void {
        this.clones.delete(clone);
        clone.Release();
        CacheDelete(clone);
    }
}

export const LAUNCH_EVENTS: SkillEventKinds = { 7: SkillEvtArrow, 10: SkillEvtSkyItem, 16: SkillEvtOrb, 17: SkillEvtFSS };
