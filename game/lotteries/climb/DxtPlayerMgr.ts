import { CacheNew, Ins, Observer } from '#core';
import {
    CARD_KIND,
    CLIMB,
    DressRole,
    DXT_REQ_NUM_DISPLAY,
    DxtMgr,
    DXTPLAYER_UPD_CD,
    embody,
    EVT_RELOGIN,
    FACING,
    FSB_REQ_NUM_DISPLAY,
    GetJobByLookID,
    looksOf,
    MapPlayerBase,
    MsgVX2,
    ROLE_BARS,
    ROLE_STATUS,
    RoleInfoMgr,
    takeOffMap,
    VQTimerMgr,
    type DxtUserInfo,
} from '#game';

const MOST_AT_ONCE = 6;
const SERVERS_OF_REGION = 1000;

/** The other players on the same floor of the climb. */
export class DxtPlayerMgr {
    static get Ins(): DxtPlayerMgr {
        return Ins(DxtPlayerMgr);
    }

    private readonly players = new Map<number, { player: DxtUserInfo; role: MapPlayerBase }>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.OnOutMap, this);
    }

    OnEnterMap(): void {
        this.OnOutMap();
        this.onAsk();
        VQTimerMgr.Ins.Register(this.onAsk, this, DXTPLAYER_UPD_CD * 1000);
    }

    OnOutMap(): void {
        VQTimerMgr.Ins.UnRegister(this.onAsk, this);
        for (const { role } of this.players.values()) takeOffMap(role);
        this.players.clear();
    }

    /** Fills the floor up, a few players at a time. */
    private onAsk(): void {
        const { curmapId } = DxtMgr.Ins,
            most = DxtMgr.Ins.CheckEtype(curmapId) === CLIMB.first ? DXT_REQ_NUM_DISPLAY : FSB_REQ_NUM_DISPLAY,
            known = [...this.players.keys()],
            wanted = Math.min(MOST_AT_ONCE, most - known.length);
        if (curmapId && wanted > 0) MsgVX2.QueryClimbBattleUserReq(wanted, curmapId, known).send();
    }

    ParseMapPlayerInfo(players: readonly DxtUserInfo[]): void {
        if (!DxtMgr.Ins.curmapId) return;
        for (const player of players) if (!this.players.has(player.idUser)) this.CreatePlayer(player);
    }

    deletePlayer(id: number): void {
        this.players.get(id)?.role.FadeOut();
        this.players.delete(id);
    }

    private CreatePlayer(player: DxtUserInfo): void {
        const { typeId } = GetJobByLookID(player.u32Lookface),
            look = RoleInfoMgr.Ins.Query(typeId);
        if (!look) return;
        const role = CacheNew(MapPlayerBase),
            server = player.u32Gsid % SERVERS_OF_REGION;
        embody(role, look, typeId, FACING.up, ROLE_BARS.map);
        role.SetName(server ? `s${server}.${player.szName}` : player.szName);
        role.MM_FIGHT = true;
        this.players.set(player.idUser, { player, role });
        this.dress(player.idUser);
        role.SetAutoAct(true);
        role.RandRun();
    }

    /** The best player wears his title, the others none. */
    private dress(id: number): void {
        const { player, role } = this.players.get(id)!,
            title = DxtMgr.Ins.getBestTitle(id),
            worn = looksOf(player.trainCard);
        role.SetStatus(ROLE_STATUS.bestPlayer, !!title);
        DressRole(
            role,
            kind => (kind !== CARD_KIND.title ? worn(kind) : title ? { typeId: title, rankLev: 1 } : null),
            player.trainCard.nGloryTimeLimit,
        );
    }

    showBestPlayer(): void {
        for (const id of this.players.keys()) this.dress(id);
    }

    roleOf(id: number): MapPlayerBase | undefined {
        return this.players.get(id)?.role;
    }

    /** The figures by the players' ids. */
    getPlayMolel(): [id: number, role: MapPlayerBase][] {
        return [...this.players].map(([id, { role }]) => [id, role]);
    }
}
