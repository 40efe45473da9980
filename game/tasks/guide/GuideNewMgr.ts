import { CacheNew, Ins, Observer } from '#core';
import {
    ACT_TYPE,
    CAMP,
    EVT_GUIDE_DELAY_ENDED,
    EVT_RELOGIN,
    GuideNewMgr2,
    MapPlayerBase,
    PAPER_COLOR,
    PlayerMainMgr,
    ROLE_ATTR,
    ROLE_BARS,
    RoleInfoMgr,
    s_map,
    s_task_new,
    takeOffMap,
    TASK_TYPE,
    TaskMgr,
    WndTask,
    type s_task_new_item,
} from '#game';

const FOE_COLOR = PAPER_COLOR.red,
    FRIEND_COLOR = 0xffffff;
const FOES: number[] = [ACT_TYPE.guideTarget, ACT_TYPE.guideTeam];
/** The description of the figure that chapter 1 shows only after its first task. */
const DOOR = 'door';

/** A figure of the guide. One that has left the map keeps its entry, so that it is not put up again. */
interface ModelInfo {
    role: MapPlayerBase | null;
    /** Activity type of its map. */
    readonly eType: number;
    readonly chapter: number;
}

/** The guide's figures on the map, and the switch that holds a new player back while his first windows show. */
export class GuideNewMgr {
    static get Ins(): GuideNewMgr {
        return Ins(GuideNewMgr);
    }

    /** By "chapter-order". */
    private readonly modelObj = new Map<string, ModelInfo>();
    /** The chapter whose figures were last put up. */
    private chapter = 0;
    /** What the current task is about. */
    private curItem: ModelInfo | null = null;
    private cacheDoor: s_task_new_item | null = null;
    /** By map: 1 once its step has begun, 2 once that has paid. */
    private readonly reqFlag = new Map<number, number>();
    private delay = true;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.reqFlag.clear();
            this.delay = true;
        });
    }

    /** While set, the guide and the fights wait. */
    get Delay(): boolean {
        return this.delay;
    }
    set Delay(on: boolean) {
        this.delay = on;
        if (on) return;
        WndTask.Ins.GoPos();
        PlayerMainMgr.Ins.UpdateTick();
        GuideNewMgr2.Ins.checkCurrentGuide();
        Observer.dispatchEvent(EVT_GUIDE_DELAY_ENDED);
    }

    GetReq(mapId: number): number {
        return this.reqFlag.get(mapId) ?? 0;
    }

    setReq(mapId: number, value: number): void {
        this.reqFlag.set(mapId, value);
    }

    OnEnterMap(): void {
        this.updNpcInfo();
    }

    /** @param chapter of the map that is entered; -1 for one that is not the guide's */
    OnOutMap(chapter: number): void {
        for (const model of this.modelObj.values()) {
            if (chapter !== -1 && model.chapter !== chapter - 1) continue;
            takeOffMap(model.role);
            model.role = null;
        }
    }

    clearNPCs(): void {
        this.OnOutMap(-1);
        this.modelObj.clear();
        this.curItem = this.cacheDoor = null;
    }

    /** Fades the current target out, if it is of that activity type. */
    ClearLastOne(type: number): void {
        const target = this.curItem;
        if (!target?.role || target.eType !== type) return;
        target.role.FadeOut();
        target.role = this.curItem = null;
    }

    /** A battle hides all but the collect points, and its target is gone for good. */
    OnUpdateVisible(isShown: boolean): void {
        for (const model of this.modelObj.values()) {
            if (!model.role || model.eType === ACT_TYPE.guideCollect) continue;
            model.role.visible = isShown;
            if (model === this.curItem) this.ClearLastOne(model.eType);
        }
    }

    private updNpcInfo(): void {
        const record = TaskMgr.Ins.GetCurItem(TASK_TYPE.newPlayer);
        if (!record) return;
        for (const place of s_task_new.Ins.GetChapterInfo(record.chapter, ACT_TYPE.guidePerson)) {
            if (this.chapter === 1 && s_map.Ins.Query(place.mapId)?.map_des === DOOR) this.cacheDoor = place;
            else this.showModel(place);
        }
        this.chapter = record.chapter;
        this.UpdNextInfo(record.chapter, record.taskOrder);
    }

    private UpdNextInfo(chapter: number, order: number): void {
        const place = s_task_new.Ins.Query(chapter, order);
        if (!place) return;
        if (s_map.Ins.GetActTypeById(place.mapId) !== ACT_TYPE.guidePerson) this.showModel(place);
        if (order <= 1 || !this.cacheDoor) return;
        this.showModel(this.cacheDoor);
        this.cacheDoor = null;
    }

    private showModel(place: s_task_new_item): void {
        const key = `${place.chapter}-${place.order}`,
            map = s_map.Ins.Query(place.mapId);
        if (!map || this.modelObj.has(key)) return;
        const model: ModelInfo = { role: null, eType: map.activity_type, chapter: place.chapter },
            look = RoleInfoMgr.Ins.Query(map.boss_show_id);
        this.modelObj.set(key, model);
        if (!look) return;
        const role = (model.role = CacheNew(MapPlayerBase));
        role.Create(look, CAMP.foes);
        role.staysPut = true;
        role.ROLE_DIR = place.dir;
        role.AttrMgr.SetAttr(ROLE_ATTR.nameColor, FOES.includes(model.eType) ? FOE_COLOR : FRIEND_COLOR);
        role.SetName(map.name);
        role.Born(place.mapX, place.mapY);
        role.Load();
        if (place.action) role.SetAction(place.action, -1);
        role.ShowUIInfo(ROLE_BARS.map);
        role.FadeIn();
        if (model.eType === ACT_TYPE.guideCollect) role.AddEffect('shiqu', 0, 0, 0, -1);
        if (model.eType !== ACT_TYPE.guidePerson) this.curItem = model;
    }
}
