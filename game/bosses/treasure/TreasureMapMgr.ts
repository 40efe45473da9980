import { CacheNew, Ins, Observer, UIMgr, WorldInfoMgr } from '#core';
import {
    ACT_TYPE,
    ATTR,
    EVT_SERVER_DAY,
    EVT_TREASURE_BOXES,
    MapMonsMgrBase,
    MONSTER_KIND,
    ownAttr,
    PlayerMainMgr,
    RandomNumBoth,
    RUN_FOR,
    RunMapEffect,
    runUpTo,
    s_map,
    takeOffMap,
    TREASURE_BOX_LIST_POS,
    ui,
    valuesOf,
    WND,
    type XY,
} from '#game';
import { TEXT } from '#texts';

/** How far around a box a tap reaches, in pixels. */
const BOX_SIZE = 130;
/** Pictures of the boxes, by their kind. */
const BOX_LOOKS: Record<number, string | undefined> = { [MONSTER_KIND.box]: 'boss_bx', [MONSTER_KIND.luckyBox]: 'boss_bx_gold' };

interface Box {
    kind: number;
    effect: RunMapEffect;
}

/** The treasure map: the guard who is fought for its task, and the lucky boxes that lie about. */
export class TreasureMapMgr extends MapMonsMgrBase {
    static get Ins(): TreasureMapMgr {
        return Ins(TreasureMapMgr);
    }

    private boxes: Box[] = [];
    /** The numbers of boxes for which they were placed. */
    private placedFor = '';

    constructor() {
        super();
        Observer.addEventListener(EVT_TREASURE_BOXES, this.createBox, this);
        // Each day brings new ones.
        Observer.addEventListener(EVT_SERVER_DAY, this.getBoxNum, this);
    }

    override OnEnterMap(): void {
        super.OnEnterMap();
        this.ClearCache();
        this.getBoxNum();
    }

    private getBoxNum(): void {
        if (this.isActived) ui.callInsFn('AuspiciousBoxMgr', 'ask');
    }

    override OnOutMap(): void {
        if (this.isActived) UIMgr.Ins.CloseWindow(WND.treasureMapDigging);
        super.OnOutMap();
        this.ClearCache();
    }

    override OnUpdMonsInfo(): void {
        if (!this.isActived) return;
        this.MONS_MAP[MONSTER_KIND.treasure] = s_map.Ins.QueryByLev(ACT_TYPE.treasureTask, ownAttr(ATTR.level));
        this.UpdTaskPosByType(MONSTER_KIND.treasure);
    }

    private ClearCache(): void {
        for (const { effect } of this.boxes) takeOffMap(effect);
        this.boxes = [];
    }

    /** Each box gets a place of its own; those for which none is left are not shown. They stay until their number changes. */
    private createBox(): void {
        const free = valuesOf(TREASURE_BOX_LIST_POS),
            counts = ui.callInsFn('AuspiciousBoxMgr', 'getItems') ?? {},
            placedFor = JSON.stringify(counts);
        if (!this.isActived || (this.boxes.length && placedFor === this.placedFor)) return;
        this.ClearCache();
        this.placedFor = placedFor;
        for (const [kind, count] of Object.entries(counts))
            for (let n = 0; n < count && free.length; n++) {
                const [{ x, y }] = free.splice(RandomNumBoth(0, free.length - 1), 1),
                    effect = CacheNew(RunMapEffect);
                effect.Create(BOX_LOOKS[Number(kind)]!, x, y, 1, 1, -1);
                effect.Load();
                effect.FadeIn();
                effect.visible = PlayerMainMgr.MAP_MODEL_DEF_VISIBLE;
                this.boxes.push({ kind: Number(kind), effect });
            }
    }

    override OnUpdateVisible(): void {
        super.OnUpdateVisible();
        for (const { effect } of this.boxes) effect.visible = PlayerMainMgr.MAP_MODEL_DEF_VISIBLE;
    }

    override HitTest(stageX: number, stageY: number): boolean {
        if (super.HitTest(stageX, stageY)) return true;
        const world = WorldInfoMgr.Ins,
            x = world.StageToWorld_X(stageX),
            y = world.StageToWorld_Y(stageY);
        const box = this.boxes.find(
            ({ effect }) =>
                effect.visible && Math.abs(effect.worldX - x) <= BOX_SIZE / 2 && Math.abs(effect.worldY - BOX_SIZE / 4 - y) <= BOX_SIZE / 2,
        );
        if (!box) return false;
        ui.callInsFn('WndTreasureMap', 'setUseType', box.kind);
        runUpTo(box.effect, RUN_FOR.treasureBox);
        return true;
    }

    /** Any place where something can lie. */
    getRandBoxPos(): XY {
        const spots = valuesOf(TREASURE_BOX_LIST_POS);
        return spots[RandomNumBoth(0, spots.length - 1)];
    }

    /** The hero runs to the nearest box of the kind in use. */
    RunToFor(): void {
        const kind = ui.callInsFn('WndTreasureMap', 'UseType'),
            { hero } = PlayerMainMgr.Ins,
            distance = ({ effect }: Box) => Math.hypot(effect.worldX - hero.worldX, effect.worldY - hero.worldY);
        const own = this.boxes.filter(it => it.kind === kind);
        if (own.length) runUpTo(own.reduce((a, b) => (distance(b) < distance(a) ? b : a)).effect, RUN_FOR.treasureBox);
        else ui.refuse(TEXT.noSuchBoxNearby);
    }
}
