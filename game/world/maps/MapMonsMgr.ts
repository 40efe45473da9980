import { i32, i64, Ins, MsgRecord, Observer, u8 } from '#core';
import {
    EVT_MAP_MONSTER_STAR,
    EVT_MAP_MONSTERS,
    EVT_RELOGIN,
    FLAG,
    Flag,
    leaveBox,
    PlayerMainMgr,
    RING,
    ROLE_ATTR,
    s_achieve,
    takeOffMap,
    type MapPlayerBase,
} from '#game';

export class ExpBossInfo extends MsgRecord({ nID: i64, nMapID: i32, nStarLev: u8 }) {
    /** The stars before the last update. */
    nOldStarLev = 0;
}

/** The place on the stage where an experience boss stands. */
export interface ExpBossMapInfo {
    /** Index of the monster position. */
    mIndex: number;
    mShowId: number;
    wX: number;
    wY: number;
    mName: string;
    mSvrId: number;
}

const idOf = (role: MapPlayerBase): number => role.AttrMgr.GetVal(ROLE_ATTR.key);

function nearestToHero<T>(all: T[], placeOf: (it: T) => [x: number, y: number]): T | undefined {
    const distance = (it: T) => PlayerMainMgr.Ins.GetDisTo2(...placeOf(it));
    return all.toSorted((a, b) => distance(a) - distance(b))[0];
}

/** The experience bosses of the ring task: the server's list, and their places and figures on the stage. */
export class MapMonsMgr {
    static get Ins(): MapMonsMgr {
        return Ins(MapMonsMgr);
    }

    private deqMonsInfo: ExpBossInfo[] = [];
    private deqMons: MapPlayerBase[] = [];
    private mapInfos: ExpBossMapInfo[] = [];
    private nextTime = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.onRelogin, this);
    }

    private onRelogin(): void {
        this.deqMonsInfo = [];
        this.nextTime = 0;
        this.Clear();
    }

    // The list

    setMonsInfos(bosses: ExpBossInfo[]): void {
        // The list may come together with the answer to a new star.
        for (const it of bosses) it.nOldStarLev = this.GetMonsInfo(it.nID)?.nOldStarLev ?? it.nStarLev;
        this.deqMonsInfo = bosses;
        Observer.dispatchEvent(EVT_MAP_MONSTERS);
        Flag.NotifyUpdate(FLAG.ringTask);
    }

    AddMonsInfo(nID: number, nMapID: number, nStarLev: number): void {
        const known = this.GetMonsInfo(nID);
        if (known) {
            known.nMapID = nMapID;
            known.nOldStarLev = known.nStarLev;
            known.nStarLev = nStarLev;
        } else this.deqMonsInfo.push(ExpBossInfo.of({ nID, nMapID, nStarLev }));
        Observer.dispatchEvent(known ? EVT_MAP_MONSTER_STAR : EVT_MAP_MONSTERS);
    }

    /** Removes a beaten boss. */
    DelMonsInfo(id: number): void {
        const role = this.GetMonsByID(id);
        if (role) leaveBox(role);
        this.deqMonsInfo = this.deqMonsInfo.filter(it => it.nID !== id);
        this.deqMons = this.deqMons.filter(it => it !== role);
        this.mapInfos = this.mapInfos.filter(it => it.mSvrId !== id);
        takeOffMap(role);
        // Bosses that had no place get one now.
        if (!this.mapInfos.length && this.deqMonsInfo.length) Observer.dispatchEvent(EVT_MAP_MONSTERS);
        this.notifyPrompt();
    }

    GetAllMonsInfo(): readonly ExpBossInfo[] {
        return this.deqMonsInfo;
    }

    GetMonsInfo(id: number): ExpBossInfo | undefined {
        return this.deqMonsInfo.find(it => it.nID === id);
    }

    /** None count once the day's ring task is finished. */
    GetMonsNum(): number {
        return s_achieve.Ins.isFinishLast(RING.monsters) ? 0 : this.deqMonsInfo.length;
    }

    /** When the next ones come, in seconds of the server's clock. */
    GetNextTime(): number {
        return this.nextTime;
    }
    SetNextTime(time: number): void {
        this.nextTime = time;
    }

    // On the map

    Push(role: MapPlayerBase): void {
        this.deqMons.push(role);
        this.notifyPrompt();
    }

    pushMapInfo(place: ExpBossMapInfo): void {
        this.mapInfos.push(place);
    }

    clearMapRoles(): void {
        for (const role of this.deqMons.splice(0)) takeOffMap(role);
    }

    Clear(): void {
        this.clearMapRoles();
        this.mapInfos = [];
        this.notifyPrompt();
    }

    GetMonsByID(id: number): MapPlayerBase | undefined {
        return this.deqMons.find(it => idOf(it) === id);
    }

    getMapInfoById(id: number): ExpBossMapInfo | undefined {
        return this.mapInfos.find(it => it.mSvrId === id);
    }

    /** Where the hero goes first: to a boss that stands there already, else to the nearest place. */
    GetFstMons(): ExpBossMapInfo | undefined {
        if (!PlayerMainMgr.Ins.hero.IsInMap) return undefined;
        const role = nearestToHero(this.deqMons, it => [it.worldX, it.worldY]);
        return (role && this.getMapInfoById(idOf(role))) ?? nearestToHero(this.mapInfos, it => [it.wX, it.wY]);
    }

    HitTest(stageX: number, stageY: number): MapPlayerBase | undefined {
        return this.deqMons.find(it => it.hitByTap(stageX, stageY));
    }

    OnUpdateVisible(): void {
        for (const role of this.deqMons) role.visible = PlayerMainMgr.MAP_MODEL_DEF_VISIBLE;
    }

    private notifyPrompt(): void {
        Flag.NotifyUpdate(FLAG.opFunc);
    }
}
