/*
 * Brings the player's team onto a map and keeps it up to date. `OnFstEnterGame` picks the map,
 * `EnterMap` has `ChgBgMapRc` put up its tiles, and `UpdateMyTeam` builds the hero and his
 * followers from their cards. The tile map's record in `m_mapRCInfo` is the link between these
 * steps: it has to be set before the hero can be placed at its starting point. A relogin clears
 * both map records, while the preparations of the first entry are kept.
 */
import { Bitmap, resources, type Texture } from '#engine';
import { getScreenHeight, getScreenWidth, Ins, MapMgr, Observer, SceneMgr } from '#core';
import {
    EVT_MAP,
    EVT_RELOGIN,
    log,
    PlayerMainMgr,
    ROLE_ATTR,
    RoleInfoMgr,
    s_map,
    s_map_info,
    SoundMgr,
    VQAttrObserver,
    VQCardInfoMgr,
    VQComAttrMgr,
    VQComStr,
    WELCOME_SOUND_TAG,
    WndConfirm,
    type CardInfo,
    type MapPlayerBase,
    type s_map_info_item,
    type s_map_item,
} from '#game';

const ATTR = { map: 100000011, vip: 100000004, speed: 100000013, name: 200000003 };
/**
 * The map to fall back on when the last one is unknown.
 */
const MAINCITY_MAPID = 1000;
const STR_NO_MAP = 20000047;
const BACKDROP = 'mapbg_jpg';
const SPEECH = 7;
/** Bars over the heads: the hero's, and the name alone. */
const BARS = { hero: 1, name: 3 };

/** Battles and their maps. */
export class BattleMgr {
    static get Ins(): BattleMgr {
        return Ins(BattleMgr);
    }

    /** The player's battle speed, 1 to 3. */
    getSpdRate(): number {
        return VQComAttrMgr.Ins.Query(ATTR.speed, 1, 1);
    }
    /** Whether the player may fight at that speed. */
    setSpdRate(_rate: number, _showTip = false): boolean {
        return true;
    }

    enterMapRet = false;
    enterMapRetMapId = 0;
    /** Kind of the battle asked for, 0 for none. */
    EType = 0;
    /**
     * Set by `EnterMap` once its tile map is accepted; null before that and after a relogin.
     */
    curMapData: s_map_item | null = null;
    /**
     * Follows the tiles shown: `ChgBgMapRc` changes it even when it is called alone, and
     * `curMapData` then stays as it was.
     */
    private m_mapRCInfo: s_map_info_item | null = null;
    /**
     * Not reset by a relogin, or the next entry would add a second backdrop and listen twice.
     */
    private hasEntered = false;

    constructor() {
        // Both records go together with the map, so that nothing reads the position or size of a
        // map that is gone.
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.curMapData = this.m_mapRCInfo = null;
            MapMgr.Ins.DestroyCurMap();
        });
    }

    /** The map that the player was on last is entered. */
    OnFstEnterGame(): void {
        this.prepare();
        const last = VQComAttrMgr.Ins.Query(ATTR.map, 0, 1);
        let map = s_map.Ins.Query(last);
        if (!map) {
            log.Print('wrong mapid reset to maincity');
            map = s_map.Ins.Query(MAINCITY_MAPID);
        }
        // Without even the main city there is nothing to enter: the player gets a message, and
        // neither map nor greeting follows.
        if (!map) return WndConfirm.Ins.openFor(VQComStr.Ins.Get(STR_NO_MAP), 0);
        this.EnterMap(map);
        SoundMgr.Ins.playSound(WELCOME_SOUND_TAG, SPEECH);
    }

    /** What the first entry of the page brings. */
    private prepare(): void {
        if (this.hasEntered) return;
        this.hasEntered = true;
        const texture: Texture | null = resources.get(BACKDROP);
        // A missing picture is no error, but it isn't tried again either, since `hasEntered` is
        // already set.
        if (texture) {
            const backdrop = new Bitmap(texture);
            backdrop.width = getScreenWidth();
            backdrop.height = getScreenHeight();
            // Index 0 puts the picture behind whatever else is on the stage.
            SceneMgr.Ins.Stage!.addChildAt(backdrop, 0);
        }
        // A new name or VIP level rebuilds the whole team; `UpdateMyTeam` keeps its place on the
        // map.
        for (const id of [ATTR.vip, ATTR.name]) VQAttrObserver.addEventListener(id, this.UpdateMyTeam, this);
    }

    /** Puts the player's team on a map. */
    EnterMap(map: s_map_item): void {
        // The record is read after the call because `ChgBgMapRc` is what sets it.
        const isThere = this.ChgBgMapRc(map.tmx_id, 0),
            rc = this.m_mapRCInfo;
        if (!isThere || !rc) return;
        this.curMapData = map;
        // The team is built first: `UpdateMyTeam` ends by putting it back where the hero stood
        // before, and only then does the starting point of the new map apply.
        this.UpdateMyTeam();
        PlayerMainMgr.Ins.SetHeroPos(rc.bornX, rc.bornY);
        PlayerMainMgr.Ins.SetHeroDirTo(rc.mW / 2, rc.mH / 2);
        // Sent last, so that listeners find the new map data and the hero in place.
        Observer.dispatchEvent(EVT_MAP);
    }

    /** Shows another tile map; true also while its file is on its way. */
    ChgBgMapRc(tmxId: number, index: number): boolean {
        const rc = s_map_info.Ins.Query(tmxId, index);
        if (!rc) return false;
        this.m_mapRCInfo = rc;
        // The bounds are passed as left, top, right and bottom, while the record has sizes: with
        // `wL` -100 and `mW` 2000 the right edge is 1900.
        return MapMgr.Ins.CreateMap(`${rc.name}_tmx`, rc.wL, rc.wT, rc.wL + rc.mW, rc.wT + rc.mH);
    }

    /** Builds the hero and those who follow him. */
    UpdateMyTeam(): void {
        // The hero's position is read before `show` creates him anew, and given back to the whole
        // team at the end.
        const hero = VQCardInfoMgr.Ins.GetHeroInfo(),
            { heroTeam } = PlayerMainMgr.Ins,
            { worldX, worldY } = heroTeam.hero,
            attrs = VQComAttrMgr.Ins;
        // Without a hero card or its role info the method stops here, and the followers stay as
        // they are.
        if (!hero || !this.show(heroTeam.hero, hero, attrs.Query(ATTR.name, '', 0), BARS.hero, attrs.Query(ATTR.vip, 0, 1))) return;
        const fellows = VQCardInfoMgr.Ins.QueryAllPartnerBattleCardInfos();
        // The first partner card goes to `mer`, the second to `pet`; a place without a card is
        // released, and further cards are not shown.
        [heroTeam.mer, heroTeam.pet].forEach((role, i) => {
            if (fellows[i]) this.show(role, fellows[i], undefined, BARS.name);
            else role.Release();
        });
        heroTeam.SetTeamPos(worldX, worldY);
    }

    /**
     * Fills a role from a card: created first, then given its attributes, and loaded only after
     * that. False, with the role untouched, if the card's type has no role info.
     */
    private show(role: MapPlayerBase, card: CardInfo, name: string | undefined, bars: number, vip = 0): boolean {
        const info = RoleInfoMgr.Ins.Query(card.TypeID);
        if (!info) return false;
        role.Create(info, 1);
        role.AttrMgr.SetAttr(ROLE_ATTR.cardId, card.ID);
        role.AttrMgr.SetAttr(ROLE_ATTR.cardType, card.TypeID);
        role.AttrMgr.SetAttr(ROLE_ATTR.mainType, card.mainType);
        // Followers pass no name, and an empty one is skipped too, so neither overwrites the
        // attribute.
        if (name) role.AttrMgr.SetAttr(ROLE_ATTR.name, name);
        role.AttrMgr.SetAttr(ROLE_ATTR.vip, vip);
        role.Load();
        role.ShowUIInfo(bars);
        return true;
    }

    /**
     * The record of the tile map, null until one is chosen and after a relogin.
     */
    GetMapRCInfo(): s_map_info_item | null {
        return this.m_mapRCInfo;
    }
    GetCurMapData(): s_map_item | null {
        return this.curMapData;
    }

    normal_map_type = 2;
    isStageFight = false;
    IsInBattle(): boolean {
        return false;
    }
    IsInBattleShow(): boolean {
        return false;
    }
    ClearBattle(): void {}
    SkipBattle(): void {}
    StartBattleWithShow(_won: boolean, _noShow = false): void {}
    SetActivityMapData(_map: s_map_item | null): void {}
    SetBossNeedRdNum(_fights: number): void {}
    SetBossNeedTime(_fights: number): void {}
    onStageReportIgnored(): void {}
    onEnterMapAnswer(_map: number, _accepted: boolean): void {}
    onFreeVipInfo(): void {}
    /** The player's main-line stage. */
    getNorMapId(): number {
        return 0;
    }
    /** The server refused: another battle may be asked for. */
    OnReqBattleFailed(): void {}
    SetBattleType(_type: number, _sub: number): void {}
    /** A boss chest waits to be opened. */
    HasBossBox(): boolean {
        return false;
    }

    /** @stub battle */
    get hasAward(): boolean {
        return false;
    }

    /** @stub battle */
    GetAttMapType(): number {
        return 0;
    }

    /** @stub battle */
    ClearBossBox(): void {}

    /** @stub battle */
    ResetBattleRun(): void {}

    /** @stub battle */
    CheckInUnNorBattle(): boolean {
        return false;
    }

    /** @stub battle */
    CheckBattleStep(_step: number): boolean {
        return false;
    }

    /** @stub battle */
    GetBattleType(): number {
        return 0;
    }

    /** @stub battle */
    GetBattleTypeEx(): number {
        return 0;
    }

    /** @stub battle */
    get isActivityBattle(): boolean {
        return false;
    }

    /** @stub battle */
    get isWin(): boolean {
        return false;
    }

    /** @stub battle */
    canSkipResult(_mapType: number): boolean {
        return false;
    }

    // @stub battle
    readonly mapType: number = 0;
    readonly isSwitchLoopMap: boolean = false;
    txmIndex = 0;
    GetCurActMapData(): s_map_item | null {
        return null;
    }
    IsSingleBattle(): boolean {
        return false;
    }
    /**
     * Undefined stands for no position, so callers have to allow for it.
     */
    GetRndMonsPos(): [x: number, y: number] | undefined {
        return undefined;
    }
    CanAutoRun(): boolean {
        return false;
    }
    CheckCanSwitchMap(): boolean {
        return true;
    }
    PreEnterMap(_map: s_map_item, _variant?: number): void {}
    ReqBattle(): void {}
    ReqActivityBattle(..._args: unknown[]): void {}
    ReqSwapBattle(..._args: unknown[]): void {}
    ReqBattleBoss(..._args: unknown[]): void {}
    ReqDxtBattleBoss(..._args: unknown[]): void {}
    ReqDxtBattleplayer(..._args: unknown[]): void {}

    /** @stub battle */
    TryEnterMap(_map: s_map_item): boolean {
        return false;
    }

    /** @stub battle */
    OnSpdRateUpd(): void {}
}
