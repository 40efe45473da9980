// Events that move the caster. The show waits for each of them.
import { Config, GetDistance, RandGet, WorldInfoMgr } from '#core';
import {
    BATTLE_POS_WH,
    BattleFunc,
    BattleHelper,
    CAMP,
    CurveFlight,
    ROLE_STATUS,
    RoleMgr,
    VQSkillEvtBase,
    type SkillEventKinds,
    type XY,
} from '#game';

/** The wide layout has longer ways. */
const wideFactor = () => (Config.WEB_GAME ? 1.6 : 1);

abstract class SkillEvtMove extends VQSkillEvtBase {
    /** What the caster looks at when he has arrived. */
    protected readonly aim = { x: 0, y: 0 };

    override IsBlocked(): boolean {
        return true;
    }

    /** Aims at the targets, and returns the point at a distance in front of them; nothing without targets. */
    protected approach(distance: number): XY | undefined {
        if (!this.targets.some(it => it.GetMapRole())) return undefined;
        const { pt, eCamp } = BattleHelper.Ins.GetAtkPos(this.targets),
            step = eCamp === CAMP.foes ? distance : -distance;
        Object.assign(this.aim, pt);
        return { x: pt.x + step * BattleFunc.DIR_DIS_XR, y: pt.y + step * BattleFunc.DIR_DIS_YR };
    }

    protected distanceTo({ x, y }: XY): number {
        return GetDistance(this.roleOwner.worldX, this.roleOwner.worldY, x, y);
    }

    protected faceAim(): void {
        const role = this.roleOwner;
        role.RoleDirTo(this.aim.x - role.worldX, this.aim.y - role.worldY);
    }
}

/** Runs up to the targets: distance. */
class SkillEvtAtkPos extends SkillEvtMove {
    override Beg(): boolean {
        const to = this.approach(this.num(0));
        return !!to && this.distanceTo(to) >= 2 && this.roleOwner.CmdMgr.RunTo(to.x, to.y, null, false, false, wideFactor());
    }

    override OnUpdate(): void {
        if (this.roleOwner.CmdMgr.IsMoving) return;
        this.faceAim();
        this.isEnd = true;
    }
}

/** Stands before the targets at once: distance. */
class SkillEvtAtkPosS extends SkillEvtMove {
    override Beg(): boolean {
        const to = this.approach(this.num(0));
        if (!to) return false;
        this.roleOwner.SetPos(to.x, to.y);
        this.faceAim();
        return false;
    }
}

const HOME_SPEED = 10;

/** Runs back to his place, looking at the foe all the way. */
class SkillEvtRunBack extends SkillEvtMove {
    override Beg(): boolean {
        const role = this.roleOwner;
        if (role.isInBornPos) {
            role.ROLE_DIR = RoleMgr.Ins.GetCampDir(role.Camp);
            return false;
        }
        return role.CmdMgr.RunBack(role.posBorn.x, role.posBorn.y, null, true, HOME_SPEED);
    }

    override OnUpdate(): void {
        this.isEnd = !this.roleOwner.CmdMgr.IsMoving;
    }
}

/** The same from the corner where an entering fighter is put. */
class SkillEvtBackUpRun extends SkillEvtRunBack {}

/** A jump is made from this distance on. */
const MIN_JUMP = 4;

/** Flies along a curve. */
abstract class SkillEvtJump extends SkillEvtMove {
    protected readonly ease?: (t: number) => number;
    private readonly flight = new CurveFlight();

    /** Returns the flight, for the kind to bend it. */
    protected jump(to: XY, ms: number): CurveFlight {
        const role = this.roleOwner;
        role.SetStatus(ROLE_STATUS.jumping, true);
        return this.flight.start(role.worldX, role.worldY, to.x, to.y, ms);
    }

    override OnUpdate(dt: number): void {
        const { flight } = this;
        this.isEnd = flight.advance(dt, this.ease);
        this.roleOwner.SetPos(flight.x, flight.y);
    }

    override OnRelease(): void {
        if (this.roleOwner.CheckStatus(ROLE_STATUS.jumping)) this.faceAim();
        this.roleOwner.SetStatus(ROLE_STATUS.jumping, false);
        super.OnRelease();
    }
}

/** Leaps at the targets: distance, where along the way the arc is highest, its height, points per ms. */
class SkillEvtAtkPosB extends SkillEvtJump {
    override Beg(): boolean {
        const role = this.roleOwner,
            to = this.approach(this.targets[0]?.eCamp === role.Camp ? -this.num(0) : this.num(0)),
            distance = to ? this.distanceTo(to) : 0;
        if (!to || distance < MIN_JUMP) return false;
        this.jump(to, distance / (this.num(3) || 1)).arc(
            this.num(1),
            this.num(2),
            BattleFunc.GetDirCamp(to.x - role.worldX, to.y - role.worldY) === 1 ? -1 : 1,
        );
        return true;
    }
}

/** Leaps to a point of the stage: ms, where along the way the arc is highest, its y offset, x and y for camp 1, then for camp 2. */
class SkillEvtAtkPosB_Fix extends SkillEvtJump {
    protected override readonly ease = (t: number) => 1 - Math.cos((t * Math.PI) / 2);

    override Beg(): boolean {
        const { worldX: x, worldY: y, Camp } = this.roleOwner,
            at = Camp === CAMP.own ? 3 : 5,
            // shows are written for the narrow stage, which lies in the middle of the wide one
            margin = (Config.GAME_W - BATTLE_POS_WH[0]) / 2,
            to = { x: BattleFunc.GetWorldFixedX(this.num(at) + margin), y: BattleFunc.GetWorldFixedY(this.num(at + 1)) },
            ahead = Camp === CAMP.own ? -1 : 1;
        if (this.distanceTo(to) < MIN_JUMP) return false;
        this.aim.x = to.x + ahead * BattleFunc.DIR_DIS_XR;
        this.aim.y = to.y + ahead * BattleFunc.DIR_DIS_YR;
        this.jump(to, this.num(0)).bend(x + (to.x - x) * this.num(1), y + this.num(2));
        return true;
    }
}

/** x per y along the field's diagonal. */
const SLOPE = 1.732;
/** How far beyond the screen the flight ends. */
const GONE = 200;

/** Thrown along the diagonal, off two edges of the screen and out over a third: speed factor. */
class SkillEvtFly extends SkillEvtMove {
    private way: XY[] = [];

    override Beg(): boolean {
        this.way = this.findWay();
        if (this.way.length) this.roleOwner.OnKickOff();
        return this.way.length > 0;
    }

    override OnUpdate(dt: number): void {
        const role = this.roleOwner,
            [to] = this.way,
            distance = this.distanceTo(to),
            step = dt * 0.4 * this.num(0) * wideFactor();
        if (distance <= step) this.way.shift();
        else role.SetPos(role.worldX + ((to.x - role.worldX) * step) / distance, role.worldY + ((to.y - role.worldY) * step) / distance);
        this.isEnd = !this.way.length;
    }

    override OnRelease(): void {
        this.roleOwner.rotation = 0;
        super.OnRelease();
    }

    private findWay(): XY[] {
        const role = this.roleOwner,
            { worldX: x, worldY: y, LastAtker: attacker } = role,
            camera = WorldInfoMgr.Ins.GetCameraRect(),
            left = camera.left + role.GetRelRoleW() / 2,
            right = camera.right - role.GetRelRoleW() / 2,
            top = camera.top + role.GetRelRoleH(),
            bottom = camera.bottom,
            part = (length: number) => Math.floor(length * (0.3 + RandGet(4) / 10)),
            atY = (y: number): XY => ({ x: left + part(right - left), y }),
            atX = (x: number): XY => ({ x, y: top + part(bottom - top) }),
            crossY = (edge: number): XY => ({ x: x + (edge - y) * SLOPE, y: edge }),
            crossX = (edge: number): XY => ({ x: edge, y: y + (edge - x) / SLOPE }),
            side = (attacker && BattleFunc.GetDirCamp(x - attacker.worldX, y - attacker.worldY)) || role.Camp,
            inward = side === 1 ? -5 : 5,
            ways =
                side === 1
                    ? [
                          [crossX(right), atY(bottom), atX(left - GONE)],
                          [crossY(bottom), atX(right), atY(top - GONE)],
                      ]
                    : [
                          [crossY(top), atX(left), atY(bottom + GONE)],
                          [crossX(left), atY(top), atX(right + GONE)],
                      ];
        return ways.find(([first]) => camera.contains(first.x + inward, first.y + inward)) ?? [];
    }
}

export const MOVE_EVENTS: SkillEventKinds = {
    1: SkillEvtAtkPos,
    12: SkillEvtRunBack,
    14: SkillEvtFly,
    19: SkillEvtAtkPosB,
    20: SkillEvtBackUpRun,
    21: SkillEvtAtkPosS,
    39: SkillEvtAtkPosB_Fix,
};
