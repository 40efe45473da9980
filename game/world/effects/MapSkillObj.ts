import { CacheDelete, MapMgr, MapObject, SceneMgr } from '#core';
import { HIT_RESULT, VQActionInfoMgr, VQActionParseBase, type CurveFlight, type MapRoleBase, type TARGET_INFO } from '#game';

export interface IMapSkillObjCB {
    onMapSkillObjEnd(obj: MapSkillObj): void;
}

/** The look under which flying things have their descriptors. */
const LOOK = 'object';

/** What a skill sends from its caster to a target, and what strikes there. */
export class MapSkillObj extends MapObject {
    protected readonly actEventMgr = new VQActionParseBase();
    protected roleOwner: MapRoleBase | null = null;
    /** The role of the first target. */
    protected dstTargets: MapRoleBase | null = null;
    /** Percent of the skill's results that this hit brings. */
    private dmgRate = 0;
    /** Which hit of the show it is. */
    private hitS = 0;
    private readonly roleTargets: TARGET_INFO[] = [];
    private cbObj: IMapSkillObjCB | null = null;

    constructor() {
        super(true);
    }

    Init(caster: MapRoleBase | null, dmgRate: number, hitStatus: number): void {
        this.roleTargets.length = 0;
        this.dstTargets = null;
        this.roleOwner = caster;
        this.dmgRate = dmgRate;
        this.hitS = hitStatus;
    }

    AddTarget(target: TARGET_INFO): void {
        if (!this.roleTargets.length) this.dstTargets = target.GetMapRole() ?? null;
        this.roleTargets.push(target);
    }

    SetCBObj(listener: IMapSkillObjCB | null): void {
        this.cbObj = listener;
    }

    /** False for a thing without a descriptor. */
    override SetAction(action: string, times = -1): boolean {
        const info = VQActionInfoMgr.Ins.QueryAction(LOOK, action);
        this.actEventMgr.SetActionInfo(info);
        if (!info) return false;
        this.rectObj.SetW(info.boxRole.w, 1);
        this.rectObj.SetH(info.boxRole.h, 2);
        super.SetAction(info.relAction || action, times);
        return true;
    }

    override SetSeqAction(name: string): boolean {
        return this.curAction.SetAction(name, '');
    }

    /** Gives it its picture and its place; false for a thing without a descriptor. */
    protected appear(name: string, x: number, y: number, scaleX: number, scaleY: number, times = -1): boolean {
        this.curAction.Reset();
        this.actionTag = '';
        this.curAction.scaleX = scaleX;
        this.curAction.scaleY = scaleY;
        this.SetPos(x, y);
        return this.SetAction(name, times);
    }

    override Load(): void {
        super.Load();
        this.enterScene();
    }

    protected enterScene(): void {
        SceneMgr.Ins.MapLayer_Ground_FEFFECT.addChild(this);
    }

    /** Goes along a curve, head first; returns whether it has arrived. */
    protected fly(flight: CurveFlight, dt: number): boolean {
        const isThere = flight.advance(dt),
            dx = flight.x - this.worldX,
            dy = flight.y - this.worldY;
        if (dx || dy) this.curAction.RotateTo(dx, dy);
        this.SetPos(flight.x, flight.y);
        return isThere;
    }

    OnHitTarget(): void {
        const info = this.actEventMgr.ActionInfo;
        if (!info) return;
        const { hitEffect, hitEffectScale: scale = 1, hitEffectPF: height = 0.5, hitEffectRand: turned = false } = info;
        let shakes = false;
        for (const target of this.roleTargets.toReversed()) {
            const role = target.GetMapRole();
            if (!role) continue;
            if (hitEffect) {
                role.EffectMgr.AddHitEffect(hitEffect, height, 0, 0, scale, scale, turned);
                role.EffectMgr.AddHitEffect(hitEffect, height, 0, 0, scale, scale, turned, 1, !!info.hitEffectFlw);
            }
            const result = target.ActPostAttr(role, this.roleOwner, this.dmgRate, info.hitType ?? 0, this.hitS);
            if (result === HIT_RESULT.critical && !target.IsBenefit) shakes = true;
            if (!target.IsMissed && info.hitBack && info.hitBackT)
                this.HitBackShow(role, info.hitBack, info.hitBackT, info.hitBackHT, info.hitBackRT);
        }
        if (shakes) MapMgr.Ins.ShakeScr(0, 5, 200, 400);
    }

    HitBackShow(role: MapRoleBase, distance: number, moveTime: number, holdTime = 0, returnTime = 0): void {
        if (role.IsInBattle) role.CmdMgr.HitBack(distance, moveTime, holdTime, returnTime);
    }

    override Release(): void {
        const { cbObj } = this;
        this.cbObj = null;
        this.parent?.removeChild(this);
        this.Init(null, 0, 0);
        super.Release();
        CacheDelete(this);
        cbObj?.onMapSkillObjEnd(this);
    }
}
