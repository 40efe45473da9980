import { CacheNew, Ins, Observer, RandGet, RateHitTest } from '#core';
import {
    ACT_TYPE,
    BASE_KIND,
    BattleMgr,
    CARD_KIND,
    DressRole,
    EVT_RANK_DETAILS,
    EVT_RELOGIN,
    EVT_SETTINGS,
    FACING,
    FIRST_PLACE,
    FML_PLAYER_UPD_CD,
    FOLLOWER_SLOTS,
    GameSettingClt,
    HERO_SLOT,
    HIDE_EXT,
    looksOf,
    MainCommon,
    MapPlayerTeam,
    MAX_FML_SHOW_NUM,
    MINUTE_MS,
    MsgCard2,
    OTHER_MOVE_SPEED,
    PLAYER_UPD_CD,
    PlayerMainMgr,
    ROLE_ATTR,
    ROLE_BARS,
    RoleInfoMgr,
    s_card,
    s_map_player,
    TaskMgr,
    TITLE_KIND,
    ToptenzDetailMgr,
    VQTimerMgr,
    RANK_TYPE,
    type MapPlayerBase,
    type role_info_item,
    type s_map_item,
    type ToptenzUserInfo,
} from '#game';

/** Players are met from the first places by power. */
const TOP_PLACES = 10;

/** The maps on which others walk: how many teams, and the minutes until they are replaced. */
const CROWDS: Record<number, { teamMaxNum: number; timerDelayM: number } | undefined> = {
    [ACT_TYPE.stage]: { teamMaxNum: 3, timerDelayM: PLAYER_UPD_CD },
    [ACT_TYPE.treasureMap]: { teamMaxNum: 3, timerDelayM: PLAYER_UPD_CD },
    [ACT_TYPE.guildMap]: { teamMaxNum: MAX_FML_SHOW_NUM, timerDelayM: FML_PLAYER_UPD_CD },
};

const areOthersHidden = () => !!GameSettingClt.Ins.GetExtSS(HIDE_EXT.others);

/** Other players' teams, which walk about beside the own one. */
export class MapPlayerMgr {
    static get Ins(): MapPlayerMgr {
        return Ins(MapPlayerMgr);
    }

    private readonly merPri = FOLLOWER_SLOTS.mer;
    private readonly petPri = FOLLOWER_SLOTS.pet;
    private map: s_map_item | null = null;
    /** The places of the ranking asked for, from 0. */
    private readonly rank_pos = new Set<number>();
    /** Ids of those on the map: the server may choose one of the ranking too. */
    private readonly present = new Set<number>();
    /** The players whom the server has chosen. */
    private m_playerDatas: ToptenzUserInfo[] = [];

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.OnRelogin, this);
        Observer.addEventListener(EVT_RANK_DETAILS, this.OnDetailRankUpd, this);
        Observer.addEventListener(EVT_SETTINGS, this.OnSettingUpd, this);
    }

    private get crowd() {
        return CROWDS[this.map?.activity_type ?? 0];
    }

    OnRelogin(): void {
        this.map = null;
        this.forget();
        VQTimerMgr.Ins.UnRegister(this.OnTick, this);
    }

    private forget(): void {
        this.m_playerDatas = [];
        this.rank_pos.clear();
        this.present.clear();
    }

    OnEnterMap(map: s_map_item): void {
        this.OnRelogin();
        this.map = map;
        if (!this.crowd) return PlayerMainMgr.Ins.ResetOtherTeam();
        this.OnTick();
        VQTimerMgr.Ins.Register(this.OnTick, this, this.crowd.timerDelayM * MINUTE_MS);
    }

    OnTick(): void {
        PlayerMainMgr.Ins.ResetOtherTeam(true);
        this.ReqPlayers();
    }

    ReqPlayers(): void {
        if (!this.crowd) return;
        const draws = s_map_player.Ins.Query(this.map!.id);
        this.forget();
        for (let n = 0; n < (draws?.rankC ?? 0); n++) if (RateHitTest(draws!.rankR)) this.rank_pos.add(RandGet(TOP_PLACES));
        for (const place of this.rank_pos) MsgCard2.CreateDetailTop(place, place, RANK_TYPE.power).send();
        const rest = this.crowd.teamMaxNum - this.rank_pos.size;
        if (rest > 0) MsgCard2.CreateMapPlayer_REQ(rest).send();
    }

    /** @param players none when the request has failed: the next one then comes four times as soon */
    ParseMapPlayerInfo(players: ToptenzUserInfo[]): void {
        if (!this.crowd) return;
        VQTimerMgr.Ins.UpdateDuration(this.OnTick, this, (this.crowd.timerDelayM * MINUTE_MS) / (players.length ? 1 : 4));
        // After two quick changes of map the answers to both requests come.
        for (const player of players.slice(0, this.crowd.teamMaxNum - this.rank_pos.size - this.m_playerDatas.length)) {
            this.m_playerDatas.push(player);
            this.CreatePlayer(player);
        }
    }

    OnDetailRankUpd(): void {
        for (const place of this.rank_pos) {
            const player = ToptenzDetailMgr.Ins.GetRankPosInfo(RANK_TYPE.power, place + 1);
            if (player && !MainCommon.IsMe(player.idRole)) this.CreatePlayer(player);
        }
    }

    OnSettingUpd(): void {
        const teams = PlayerMainMgr.Ins;
        if (areOthersHidden()) {
            teams.ResetOtherTeam();
            this.present.clear();
        } else if (!teams.HasOtherTeam()) {
            for (const player of this.m_playerDatas) this.CreatePlayer(player);
            this.OnDetailRankUpd();
        }
        teams.OnSettingUpd();
    }

    /** Returns whether his team has come. */
    CreatePlayer(player: ToptenzUserInfo): boolean {
        const look = RoleInfoMgr.Ins.Query(player.forCards[HERO_SLOT]),
            type = this.map?.activity_type ?? 0;
        if (!player.forCards[HERO_SLOT] || !look || areOthersHidden() || this.present.has(player.idRole)) return false;
        this.present.add(player.idRole);
        const team = CacheNew(MapPlayerTeam);
        team.Reset();
        this.makeHero(team.hero, look, player);
        team.hero.MM_FIGHT = type === ACT_TYPE.stage || type === ACT_TYPE.treasureMap;
        if (type !== ACT_TYPE.guildMap && !TaskMgr.Ins.IsInNewrMap(type)) this.makeFollowers(team, player);
        team.SetTeamRandPos();
        PlayerMainMgr.Ins.AddTeam(team, true);
        return true;
    }

    private makeHero(hero: MapPlayerBase, look: role_info_item, player: ToptenzUserInfo): void {
        const [slowest, fastest] = OTHER_MOVE_SPEED,
            { AttrMgr } = hero;
        embody(hero, look, player.forCards[HERO_SLOT], FACING.up, ROLE_BARS.map);
        AttrMgr.SetAttr(ROLE_ATTR.vip, player.u8Vip);
        AttrMgr.SetAttr(ROLE_ATTR.jobQuality, player.jobQuality);
        AttrMgr.SetAttr(ROLE_ATTR.decoration, player.decoration_card);
        AttrMgr.SetAttr(ROLE_ATTR.speed, slowest + RandGet(fastest - slowest + 1));
        hero.SetName(BattleMgr.Ins.getHeroName(player.szName, player.jobQuality));
        DressRole(hero, looksOf(player.trainCard), player.trainCard.nGloryTimeLimit);
        hero.SetAutoAct(true);
        hero.EnRunPath();
    }

    private makeFollowers({ mer, pet }: MapPlayerTeam, player: ToptenzUserInfo): void {
        const { forCards, trainCard } = player,
            [merCard, petCard] = [this.merPri, this.petPri].map(slots => slots.map(slot => forCards[slot]).find(Boolean) ?? 0),
            merLook = merCard && RoleInfoMgr.Ins.Query(merCard),
            petLook = petCard && RoleInfoMgr.Ins.QueryEx(petCard, player.flag);
        if (merLook) {
            embody(mer, merLook, merCard, FACING.down, ROLE_BARS.name);
            mer.SetName(merLook.name);
        }
        if (!petLook) return;
        embody(pet, petLook, petCard, FACING.down, ROLE_BARS.name);
        pet.SetName(player.petName || petLook.name);
        const isPet = pet.cardKind === CARD_KIND.mercenary;
        pet.SetBaseImg(BASE_KIND.beast, isPet ? trainCard.uBeastRank : 0);
        pet.SetTitle(TITLE_KIND.lineage, isPet ? trainCard.uLineageRank : 0);
    }
}

/** Puts another player's figure on the map. */
export function embody(role: MapPlayerBase, look: role_info_item, cardType: number, facing: number, bars: number): void {
    role.Create(look, 0);
    role.ROLE_DIR = facing;
    role.setting = GameSettingClt.Ins;
    role.AttrMgr.SetAttr(ROLE_ATTR.cardType, cardType);
    role.AttrMgr.SetAttr(ROLE_ATTR.mainType, s_card.Ins.Query(cardType)?.mainType);
    role.Load();
    role.Born(...FIRST_PLACE);
    role.visible = PlayerMainMgr.MAP_MODEL_DEF_VISIBLE;
    role.ShowUIInfo(bars);
}
