import { DisplayObjectContainer, LOAD_AHEAD, resources } from '#engine';
import { ANI_TYPE, AnimationFactory, CacheClear, CacheNew, LOCK_KIND, MapObject, ResMgr, type VQAnimation } from '#core';
import {
    CARD_KIND,
    CVQAnimation,
    dress_info,
    ExtraDress,
    FACING,
    GetJobInfoByCT,
    mount_info,
    ROLE_ACT,
    ROLE_PART,
    ROLE_STATUS,
    VQActionInfoMgr,
    VQRolePartMgr,
    weapon_info,
    wing_info,
    type ActionSet,
    type GameSettingBase,
    type LookOffset,
    type LookRecord,
    type role_info_item,
} from '#game';

/** Shows while a body or a mount is on its way. */
const PLACEHOLDER = 'wenhao';
const STAND = 'stand',
    RUN = 'run',
    DASH = 'dash',
    ATTACK = 'atk',
    HURT = 'hurt',
    DIE = 'die';
/** A mount's action in windows: it stands as on the map, but is drawn finer. */
const MOUNT_IN_WINDOW = 'd_show';
const ACTION_OF: Record<number, string> = { [ROLE_ACT.idle]: STAND, [ROLE_ACT.run]: RUN, [ROLE_ACT.attack]: ATTACK, [ROLE_ACT.hurt]: HURT };
const TYPE_OF: Record<string, number | undefined> = { [STAND]: ROLE_ACT.idle, [RUN]: ROLE_ACT.run, [HURT]: ROLE_ACT.hurt };
/** High four bits of a facing code. */
const AS_DRAWN = 1,
    MIRRORED = 2;
/** A step this flat (rise for its length) is seen from the front; one this steep keeps the side that the role looks to. */
const FLAT = 0.2;
const NOWHERE: LookOffset = [0, 0];

/**
 * The picture of a role: a body with its mount, wings and weapon, the way it faces and the action that it plays. Figures are drawn
 * looking left, from the front ("d_stand") and from behind ("u_stand").
 */
export class RoleFigure extends MapObject {
    /** By `ROLE_PART`, as are the next two. */
    readonly curActions: VQAnimation[] = Object.values(ROLE_PART).map(part =>
        part === ROLE_PART.body ? this.curAction : new CVQAnimation(),
    );
    readonly actionDatas: ActionSet[] = [];
    readonly lookInfos: (LookRecord | null)[] = [];
    readonly rolePartMgr = new VQRolePartMgr();
    /** With the player's display settings, what they hide is hidden. */
    setting: GameSettingBase | null = null;
    /** Shown in a window. */
    isOnUI = false;
    /** It is put up to stand there, so its other actions are not loaded ahead. */
    staysPut = false;
    /** It is in a battle, where it also attacks and falls. */
    protected isFighter = false;
    protected baseInfo: role_info_item | null = null;
    /** Holds the parts; it is mirrored and scaled as one. */
    protected readonly figure = new DisplayObjectContainer();
    private statusTagCur = 1 << ROLE_STATUS.mayAct;
    private dress: LookRecord | null = null;
    private readonly extraDresses: ExtraDress[] = [];
    private m_curAct: number = ROLE_ACT.none;
    private m_curIdelAct: number = ROLE_ACT.none;
    private mirrorSign = 1;
    /** The body whose `movesSheets` are locked for as long as it shows, and whether it rides. */
    private mover = '';
    private movesSheets: string[] = [];

    constructor() {
        super();
        this.dirTo = FACING.down;
        this.rectObj.Reset(-25, -100, 50, 100);
        this.curActions.forEach((it, part) => (it.SEQ_ID = part));
    }

    get BaseInfo(): role_info_item | null {
        return this.baseInfo;
    }

    override get lookTag(): string {
        return this.lookInfos[ROLE_PART.body]?.rc ?? this.baseInfo?.look ?? '';
    }

    SetStatus(status: number, on: boolean): void {
        this.statusTagCur = on ? this.statusTagCur | (1 << status) : this.statusTagCur & ~(1 << status);
    }

    CheckStatus(status: number): boolean {
        return !!(this.statusTagCur & (1 << status));
    }

    ResetStatus(): void {
        this.statusTagCur = 1 << ROLE_STATUS.mayAct;
    }

    get IsDead(): boolean {
        return this.CheckStatus(ROLE_STATUS.dead);
    }

    Reset(): void {
        this.m_curAct = this.m_curIdelAct = ROLE_ACT.none;
        this.actionTag = '';
        this.logFrameProcessed = -1;
        this.dirTo = FACING.down;
        this.MirrorSign = 1;
        this.setting = null;
        this.staysPut = false;
        this.ResetStatus();
        CacheClear(this.extraDresses);
    }

    override LoadDisplayObj(): void {
        this.rolePartMgr.SetOwner(this);
        this.stackParts();
        this.m_curAct = ROLE_ACT.none;
        this.SetIdleAction(ROLE_ACT.idle);
    }

    override ReleaseDisplayObj(): void {
        this.rolePartMgr.SetOwner(null);
        for (const part of this.curActions) part.Release();
        this.keepMoves('');
        this.actionTag = '';
        this.m_curAct = ROLE_ACT.none;
    }

    override OnFRateSTD(): void {
        for (const part of this.curActions) part.SetFrameRateSTD(this.frameRateSTD);
    }

    // Looks, by card type and rank; type 0 takes the look off. Without `refresh` the change shows with the next one.

    SetDress(cardType: number, _rank = 1, refresh = true): void {
        this.dress = this.dressOf(cardType);
        this.onLookChg(refresh);
    }

    SetWing(cardType: number, rank: number, refresh = true): void {
        this.lookInfos[ROLE_PART.wing] = wing_info.Ins.Query(cardType, rank);
        this.onLookChg(refresh);
    }

    SetWeapon(cardType: number, rank: number, refresh = true): void {
        const { rcFlag, sex } = GetJobInfoByCT(this.baseInfo?.id ?? 0);
        this.lookInfos[ROLE_PART.weapon] = this.lookInfos[ROLE_PART.weaponBack] = weapon_info.Ins.Query(cardType, rank, rcFlag, sex);
        this.onLookChg(refresh);
    }

    SetMount(cardType: number, rank: number, refresh = true): void {
        this.lookInfos[ROLE_PART.mountFront] = this.lookInfos[ROLE_PART.mountBack] = mount_info.Ins.Query(cardType, rank);
        this.onLookChg(refresh);
    }

    get hasExtraDress(): boolean {
        return this.extraDresses.length > 0;
    }

    /** The last one that was put on shows. @param source tells it from others of the same type */
    addExtraDress(source: number, cardType: number): void {
        this.extraDresses.push(Object.assign(CacheNew(ExtraDress), { source, cardType }));
        this.onLookChg(true);
    }

    /** Without arguments all are taken off. */
    removeExtraDress(source?: number, cardType = 0): void {
        const worn = this.extraDresses,
            at = source === undefined ? 0 : worn.findIndex(it => it.equal(source, cardType));
        if (!worn[at]) return;
        CacheClear(worn.splice(at, source === undefined ? worn.length : 1));
        this.onLookChg(true);
    }

    private dressOf(cardType: number): LookRecord | null {
        const { rcFlag, sex } = GetJobInfoByCT(this.baseInfo?.id ?? 0);
        return dress_info.Ins.Query(cardType, rcFlag, sex, 0);
    }

    private onLookChg(refresh: boolean): void {
        const info = this.baseInfo,
            mount = this.lookInfos[ROLE_PART.mountFront] ?? null;
        if (!info) return;
        const box = mount ? info.boxRole : info.boxRole0,
            zoom = this.isOnUI ? info.scaleUID / info.scaleD : 1;
        this.rectObj.SetW(box.w * zoom, 1);
        this.rectObj.SetH(box.h * zoom, 2);

        const actions = (look: string) => VQActionInfoMgr.Ins.Query(mount?.isFly ? `${look}_fly` : look),
            sets = this.actionDatas;
        sets[ROLE_PART.body] = actions(info.look);
        sets[ROLE_PART.wing] = VQActionInfoMgr.Ins.Query('wing');
        sets[ROLE_PART.weapon] = sets[ROLE_PART.weaponBack] = actions('weapon');
        sets[ROLE_PART.mountFront] = sets[ROLE_PART.mountBack] = actions('mount');

        const dress = this.dressOf(this.extraDresses.at(-1)?.cardType ?? 0) ?? this.dress;
        this.lookInfos[ROLE_PART.body] = dress_info.Ins.TurnToAct(dress, this.rolePartMgr.getRolePartAct(mount)) ?? dress;
        if (refresh) this.OnRolePartUpd();
    }

    /** The running action goes on in the present looks. */
    OnRolePartUpd(): void {
        super.OnDirUpd();
        this.OnShapeChg();
    }

    /** The figure may have another height now. */
    protected OnShapeChg(): void {}

    /** Puts rider, wings and weapon where mount and dress want them. Offsets of looks count y upward. */
    OnRolePartOffUpd(): void {
        const up = this.DIR === FACING.up,
            { lookInfos: looks, curActions: parts } = this;
        const mount = this.isRiding ? looks[ROLE_PART.mountFront] : null,
            dress = looks[ROLE_PART.body];
        const rider = (up ? mount?.offRoleU : mount?.offRoleD) ?? NOWHERE;
        const place = (part: number, look: LookRecord | null, on: LookOffset, joint = NOWHERE) => {
            const own = (up ? look?.offU : look?.offD) ?? NOWHERE;
            parts[part].SetPos(on[0] + joint[0] + own[0], -(on[1] + joint[1] + own[1]));
            parts[part].SetScale((up ? look?.sU : look?.sD) || 1);
        };
        place(ROLE_PART.mountFront, mount, NOWHERE);
        place(ROLE_PART.mountBack, mount, NOWHERE);
        place(ROLE_PART.body, dress, rider);
        place(ROLE_PART.wing, looks[ROLE_PART.wing], rider, up ? dress?.offWingU : dress?.offWingD);
        place(ROLE_PART.weapon, looks[ROLE_PART.weapon], rider, up ? dress?.offWpnU : dress?.offWpnD);
        place(ROLE_PART.weaponBack, looks[ROLE_PART.weapon], rider, up ? dress?.offWpnU : dress?.offWpnD);
    }

    /** Sits on a mount that shows. */
    private get isRiding(): boolean {
        return !!this.lookInfos[ROLE_PART.mountFront] && this.curActions[ROLE_PART.mountFront].visible;
    }

    /** Seen from behind, the wings cover the body. */
    private stackParts(): void {
        const { mountBack, wing, weaponBack, body, weapon, mountFront } = ROLE_PART;
        const order =
            this.DIR === FACING.up
                ? [mountBack, weaponBack, body, mountFront, wing, weapon]
                : [mountBack, wing, weaponBack, body, mountFront, weapon];
        for (const part of order) this.figure.addChild(this.curActions[part]);
    }

    // Facing

    /** Low four bits: 1 up, else down. High four bits: 2 mirrored. */
    get ROLE_DIR(): number {
        return ((this.mirrorSign < 0 ? MIRRORED : AS_DRAWN) << 4) | this.DIR;
    }
    set ROLE_DIR(code: number) {
        this.MirrorSign = code >> 4 === MIRRORED ? -1 : 1;
        this.DIR = (code & 15) === FACING.up ? FACING.up : FACING.down;
    }

    /** 1 looks left, -1 right. */
    get MirrorSign(): number {
        return this.mirrorSign;
    }
    set MirrorSign(sign: number) {
        if (sign === this.mirrorSign) return;
        this.mirrorSign = sign;
        this.figure.scaleX *= -1;
    }

    RoleDirTo(dx: number, dy: number): void {
        if (!dx && !dy) return;
        if (Math.abs(dx) > FLAT * Math.abs(dy)) this.MirrorSign = dx > 0 ? -1 : 1;
        this.DIR = -dy > FLAT * Math.abs(dx) ? FACING.up : FACING.down;
    }

    override OnDirUpd(): void {
        this.stackParts();
        super.OnDirUpd();
    }

    // Actions

    GetAction(part: number): VQAnimation {
        return this.curActions[part];
    }

    CheckAct(type: number): boolean {
        return this.m_curAct === type;
    }

    /** Stands or runs. @param force also cuts an attack or a flinch short; else it follows them */
    SetIdleAction(type: number, force = true): boolean {
        if (this.IsDead) return false;
        this.m_curIdelAct = type;
        if (this.m_curAct === type) return true;
        if (!force && this.isActing) return false;
        this.SetActionByType(type, -1);
        return true;
    }

    private get isActing(): boolean {
        return this.m_curAct === ROLE_ACT.attack || this.m_curAct === ROLE_ACT.hurt;
    }

    SetActionByType(type: number, times: number): boolean {
        return this.SetAction(ACTION_OF[type] ?? STAND, times);
    }

    /** @param action without the prefix of its side. An attack or a flinch begins anew each time. */
    override SetAction(action: string, times: number): boolean {
        if (!this.baseInfo || !this.CheckStatus(ROLE_STATUS.mayAct)) return false;
        this.m_curAct = TYPE_OF[action] ?? ROLE_ACT.attack;
        if (this.isActing) this.actionTag = '';
        return super.SetAction(action, times);
    }

    /** An attack or a flinch is over. The dead stay as they fell. */
    UpdateIdleAct(): void {
        if (this.isActing) this.SetIdleAction(this.m_curIdelAct === ROLE_ACT.run ? ROLE_ACT.run : ROLE_ACT.idle);
    }

    StopAction(_flag?: unknown): void {
        for (const part of this.curActions) part.stop();
    }

    /** Looks and moves as another role does. */
    CopyAction(role: RoleFigure): void {
        this.dress = role.lookInfos[ROLE_PART.body];
        Object.assign(this.lookInfos, role.lookInfos);
        this.setting = role.setting;
        this.onLookChg(false);
        this.SetAction(role.actionTag || STAND, role.actionTimes);
    }

    /** What a part plays for an action of the role; empty when it doesn't show. Parts that lack the action stand. */
    GetPartAction(part: number, action: string): string {
        const known = this.actionDatas[part]?.[action];
        let played = known?.relAction || action;
        if (part !== ROLE_PART.body) {
            if (action === DIE) return '';
            if (!known) played = STAND;
        } else if (played === RUN) played = this.lookInfos[ROLE_PART.mountFront] ? STAND : this.isFighter ? DASH : RUN;
        return this.sided(played);
    }

    private sided(action: string): string {
        return `${this.DIR === FACING.up ? 'u' : 'd'}_${action}`;
    }

    override SetSeqAction(action: string): boolean {
        const info = this.baseInfo;
        if (!info || !this.CheckStatus(ROLE_STATUS.mayAct)) return false;
        this.SetMountAct(action);
        this.setBodyAction(action);
        const scale = info.scaleFor(this.DIR === FACING.up, this.isOnUI, this.isRiding, this.curAction.getAniType() === ANI_TYPE.skeleton);
        this.SetActScale(scale, scale);
        this.SetPartAction(ROLE_PART.wing, action);
        this.SetPartAction(ROLE_PART.weapon, action);
        this.SetPartAction(ROLE_PART.weaponBack, action);
        this.OnRolePartOffUpd();
        return true;
    }

    private setBodyAction(action: string): void {
        this.curAction.SetAction(this.lookTag, this.GetPartAction(ROLE_PART.body, action), PLACEHOLDER);
        if (!this.isOnUI && !this.staysPut) this.keepMoves(this.lookTag);
    }

    /** Loads the next actions ahead: a figure that walks about soon stands with its back to us, and a rider never runs. */
    private keepMoves(body: string): void {
        const rides = !!this.lookInfos[ROLE_PART.mountFront],
            mover = body && `${body} ${rides}`;
        if (mover === this.mover) return;
        this.mover = mover;
        const actions = !body ? [] : this.isFighter ? [this.sided(ATTACK)] : [`u_${STAND}`, ...(rides ? [] : [this.sided(RUN)])];
        for (const sheet of this.movesSheets) ResMgr.Ins.unlockFile(LOCK_KIND.RES, sheet);
        const sheets = new Set(actions.map(action => AnimationFactory.Ins.GetAniKey(body, action).img));
        this.movesSheets = [...sheets].filter(sheet => resources.has(sheet));
        for (const sheet of this.movesSheets) {
            ResMgr.Ins.lockFile(LOCK_KIND.RES, sheet);
            void resources.load(sheet, LOAD_AHEAD);
        }
    }

    /** The body's size, which all that it wears shares. */
    SetActScale(scaleX: number, scaleY: number): void {
        this.figure.scaleX = scaleX * this.mirrorSign;
        this.figure.scaleY = scaleY;
    }

    /** For the wings and the two halves of the weapon. */
    SetPartAction(part: number, action: string): boolean {
        const ani = this.curActions[part],
            look = this.lookInfos[part],
            played = look ? this.GetPartAction(part, action) : '';
        const name = part === ROLE_PART.weaponBack ? (this.isRiding ? look?.mrcB : look?.rcB) : this.isRiding ? look?.mrc : look?.rc;
        ani.visible = !!name && !!played && !(part === ROLE_PART.wing && this.setting?.GetCardSS(CARD_KIND.wing));
        if (ani.visible) return ani.SetAction(name!, played);
        ani.clearAniObj();
        return false;
    }

    /** @param sync the mount's files have just come, and it joins the running action */
    SetMountAct(action: string, sync = false): boolean {
        const front = this.curActions[ROLE_PART.mountFront],
            back = this.curActions[ROLE_PART.mountBack],
            mount = this.lookInfos[ROLE_PART.mountFront];
        const isShown = this.isOnUI && this.DIR !== FACING.up,
            played = !mount ? '' : isShown ? MOUNT_IN_WINDOW : this.GetPartAction(ROLE_PART.mountFront, action),
            { rc = '', mrc = '' } = mount ?? {};
        this.rolePartMgr.SetMountAct(null);
        back.visible = !!played;
        front.visible = !!played && AnimationFactory.Ins.IsMCResOK(rc, played) && AnimationFactory.Ins.IsMCResOK(mrc, played);
        if (front.visible) {
            front.SetAction(mrc, played);
            back.SetAction(rc, played);
            if (sync) this.OnRolePartUpd();
            return true;
        }
        front.clearAniObj();
        if (!played) back.clearAniObj();
        else {
            back.SetAction(PLACEHOLDER, played, null, true);
            if (sync) return true;
            this.rolePartMgr.SetMountAct(action);
            this.rolePartMgr.GetMountResAsync(rc, mrc, played);
        }
        return !!mount;
    }

    override PlayAction(frame: number, times: number): void {
        for (const part of this.curActions) if (part.visible) part.gotoAndPlay(frame, part === this.curAction ? times : -1);
    }
}
