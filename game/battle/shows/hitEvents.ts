// Events that hit, push and show effects: all targets at once, or one after the other.
import { MapMgr } from '#core';
import {
    FACING,
    HIT_RESULT,
    MapBackEffect,
    MapEffect,
    MapFrontEffect,
    placeMapEffect,
    randomRotation,
    SkillEvtDownSort,
    SkillEvtUpSort,
    VQSkillEvtBase,
    type MapEffectBase,
    type MapRoleBase,
    type SkillEventKinds,
    type TARGET_INFO,
} from '#game';

/** Does the same to each target. */
abstract class SkillEvtEach extends VQSkillEvtBase {
    /** For the kinds that take their time: which parameter is the interval; the next one says whether slots fall. */
    protected intervalAt = -1;
    /** Served from the end. */
    private readonly waiting: TARGET_INFO[] = [];
    private passed = 0;

    protected abstract serve(target: TARGET_INFO): void;

    override Beg(): boolean {
        if (this.intervalAt < 0) {
            for (const target of this.targets) this.serve(target);
            return false;
        }
        this.waiting.push(...this.targets);
        if (this.num(this.intervalAt) > 0) this.waiting.sort(this.num(this.intervalAt + 1) ? SkillEvtUpSort : SkillEvtDownSort);
        this.serveNext();
        return true;
    }

    override OnUpdate(dt: number): void {
        this.passed += dt;
        if (this.passed >= this.num(this.intervalAt)) this.serveNext();
    }

    override OnRelease(): void {
        this.waiting.length = 0;
        super.OnRelease();
    }

    private serveNext(): void {
        const target = this.waiting.pop();
        this.passed = 0;
        this.isEnd = !this.waiting.length;
        if (target) this.serve(target);
    }
}

/** Share in percent, kind of number, spark, its loops, scale, height rate, turned at random, follows the target. */
class SkillEvtHit extends SkillEvtEach {
    private hasShaken = false;

    override Beg(): boolean {
        this.hasShaken = false;
        this.scData.UpdateHitStatus();
        return super.Beg();
    }

    protected serve(target: TARGET_INFO): void {
        const role = target.GetMapRole(),
            spark = this.text(2),
            scale = this.num(4);
        if (!role) return;
        if (spark) role.EffectMgr.AddHitEffect(spark, this.num(5), 0, 0, scale, scale, !!this.num(6), this.num(3), !!this.num(7));
        const result = target.ActPostAttr(role, this.roleOwner, this.num(0), this.num(1), this.scData.hitStatus);
        if (result !== HIT_RESULT.critical || target.IsBenefit || this.hasShaken) return;
        this.hasShaken = true;
        MapMgr.Ins.ShakeScr(0, 5, 200, 400);
    }

    override OnRelease(): void {
        this.TryActOthers();
        super.OnRelease();
    }
}

class SkillEvtHit2 extends SkillEvtHit {
    protected override intervalAt = 8;
}

/** Distance; ms of the push, of the stay and of the way back. */
class SkillEvtHitBack extends SkillEvtEach {
    protected serve(target: TARGET_INFO): void {
        if (!target.IsMissed) target.GetMapRole(true)?.CmdMgr.HitBack(this.num(0), this.num(1), this.num(2), this.num(3));
    }
}

class SkillEvtHitBack2 extends SkillEvtHitBack {
    protected override intervalAt = 4;
}

/** How an effect stands to a role. */
interface Placing {
    loops: number;
    scale: number;
    turned: boolean;
    /** -1 behind the fighters, 0 among them, 1 in front. */
    layer: number;
    heightRate: number;
    /** The first of four parameters: x and y when the role faces up, then when it doesn't. */
    offsetsAt: number;
    attached: boolean;
    /** When the role doesn't face up: 1 mirrors sideways, 2 both ways. */
    mirror: number;
    /** Width of the role that the scale is meant for; 0 for any. */
    baseWidth: number;
}

function effectClass(layer: number): new () => MapEffectBase {
    return layer === -1 ? MapBackEffect : layer === 0 ? MapEffect : MapFrontEffect;
}

/** The first parameter is the effect, or a pair: for a role that faces up, and for one that doesn't. */
abstract class SkillEvtRoleEffect extends SkillEvtEach {
    protected showOn(role: MapRoleBase | null, how: Placing): void {
        if (!role || (how.attached && role !== this.roleOwner && !role.IsInBattle)) return;
        const up = role.DIR === FACING.up,
            [upName, downName] = [this.GetParam(0)].flat() as string[],
            name = up ? upName : downName || upName,
            scale = how.scale * (how.baseWidth > 0 ? role.GetBaseRoleW() / how.baseWidth : 1),
            scaleX = !up && (how.mirror === 1 || how.mirror === 2) ? -scale : scale,
            scaleY = !up && how.mirror === 2 ? -scale : scale,
            at = how.offsetsAt + (up ? 0 : 2),
            x = this.num(at),
            y = this.num(at + 1) - role.GetRelRoleH() * how.heightRate,
            rotation = how.turned ? randomRotation() : 0;
        if (how.attached) role.EffectMgr.AddEffect(name, x, y, scaleX, scaleY, rotation, how.layer > 0, how.loops);
        else placeMapEffect(effectClass(how.layer), name, role.worldCX + x, role.worldY + y, scaleX, scaleY, how.loops, rotation);
    }
}

/** Effect, loops, on the targets (else on the caster), and as `placing` says. */
class SkillEvtEffect extends SkillEvtRoleEffect {
    private get placing(): Placing {
        return {
            loops: this.num(1),
            scale: this.num(3),
            turned: !!this.num(4),
            layer: this.num(5),
            heightRate: this.num(6),
            offsetsAt: 7,
            attached: !!this.num(11),
            mirror: this.num(12),
            baseWidth: this.num(13),
        };
    }

    override Beg(): boolean {
        if (this.num(2)) return super.Beg();
        this.showOn(this.roleOwner, this.placing);
        return false;
    }

    protected serve(target: TARGET_INFO): void {
        this.showOn(target.GetMapRole(), this.placing);
    }
}

class SkillEvtEffect2 extends SkillEvtRoleEffect {
    protected override intervalAt = 11;

    protected serve(target: TARGET_INFO): void {
        const attached = !!this.num(10);
        this.showOn(target.GetMapRole(), {
            loops: attached ? this.num(1) : 1,
            scale: this.num(2),
            turned: !!this.num(3),
            layer: this.num(4) ? 1 : 0,
            heightRate: this.num(5),
            offsetsAt: 6,
            attached,
            mirror: 0,
            baseWidth: this.num(13),
        });
    }
}

/** One effect in the middle of the targets, or without any, of the others who have results: effect, scale, layer, loops. */
class SkillEvtMapEffect extends VQSkillEvtBase {
    override Beg(): boolean {
        const roles = (this.targets.length ? this.targets : (this.scData.others ?? [])).flatMap(it => it.GetMapRole() ?? []),
            mean = (axis: 'worldX' | 'worldY') => roles.reduce((sum, role) => sum + role[axis], 0) / roles.length,
            scale = this.num(1);
        if (roles.length)
            placeMapEffect(effectClass(this.num(2)), this.text(0), mean('worldX'), mean('worldY'), scale, scale, this.num(3) || 1);
        return false;
    }
}

export const HIT_EVENTS: SkillEventKinds = {
    3: SkillEvtHit,
    4: SkillEvtMapEffect,
    5: SkillEvtHitBack,
    6: SkillEvtEffect,
    22: SkillEvtHit2,
    23: SkillEvtHitBack2,
    24: SkillEvtEffect2,
};
