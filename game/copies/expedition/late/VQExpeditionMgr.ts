import { flag, i64, Ins, MsgRecord, Observer, u32, type InBuffer } from '#core';
import {
    ACT_TYPE,
    BattleMgr,
    CARD_ATTR,
    CARD_KIND,
    EVT_EXPEDITION,
    EVT_EXPEDITION_CARDS,
    EVT_EXPEDITION_REFRESH,
    EVT_RELOGIN,
    EVT_SERVER_DAY,
    EXPEDITION_NUM,
    EXPEDITION_POS_SORT,
    FIRST_SUPER_ELEMENT,
    FORM_TYPE,
    GM_EXPEDITION_SKIP_OPEN_NUM,
    GMPkFormationMgr,
    isSuperGmEle,
    lineupOrder,
    MsgVX,
    ReconnetMgr,
    s_card,
    s_map,
    SendaiMgr,
    ui,
    VQCardInfoMgr,
    WND,
    WndConfirm,
    YES_NO,
    type CardInfo,
    type Row,
} from '#game';
import { MsgVX3, WindowFights } from '#late';
import { TEXT } from '#texts';

/** The health of a card in a run; 0 means that it has fallen. */
export class ExpeditionCardInfo extends MsgRecord({ idCard: i64, curHP: u32, maxHP: u32 }) {}

export class ExpeditionUserInfo extends MsgRecord({
    /** Skills: the buff in force, 0 for none, and those to choose from. */
    nCurBuff: u32,
    nBuff1: u32,
    nBuff2: u32,
    nBuff3: u32,
    /** The highest floor whose award was taken, 0 for none. */
    nCurGiftMap: i64,
    /** Floors of today's run, as maps: the first, the one to fight next, the highest reached. */
    nBeginMap: i64,
    nCurMap: i64,
    nMaxMap: i64,
    /** All of today's floors are won. */
    isDone: flag,
}) {}

/** Gods that a run takes along, and floors of a chapter. */
export const EXPEDITION_GM_NUM = 8;
export const MapGroupNum = 5;

export const EXPEDITION_STEP = { none: 0, squad: 1, formation: 2, buff: 3, fight: 4, over: 5 } as const;

const TYPE = ACT_TYPE.expedition;
/** The list of cards begins with the hero, his pet and those that wait. */
const WAITING_PETS = 4,
    FIRST_GOD = 2 + WAITING_PETS;

const cardOf = (uid: number) => VQCardInfoMgr.Ins.GetCardInfoById(uid);

/** A climb with a squad of gods, whose wounds stay from fight to fight. */
export class VQExpeditionMgr {
    static get Ins(): VQExpeditionMgr {
        return Ins(VQExpeditionMgr);
    }

    /** Fights that go on by themselves. */
    readonly auto = new WindowFights({
        tipTag: 'autoJoinTip',
        wnd: () => WND.expedition,
        CheckBattleType: kind => kind === TYPE,
        canGoOn: () => !this.IsDone && !this.IsAllDead,
        isReady: () => !this.isAwaited && this.CheckStatus() === EXPEDITION_STEP.fight,
        fight: () => this.ReqFight(),
    });
    /** Fights aren't shown. */
    skipFight = false;
    /** The server has been asked how the run stands. */
    private isAwaited = false;
    private info: ExpeditionUserInfo | null = null;
    private all = new Map<number, ExpeditionCardInfo>();
    private squad = new Map<number, ExpeditionCardInfo>();
    private hero: ExpeditionCardInfo | null = null;
    private lastMapId = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.info = this.hero = null;
            this.all.clear();
            this.squad.clear();
            this.skipFight = false;
            this.lastMapId = 0;
        });
        Observer.addEventListener(EVT_SERVER_DAY, () => this.info && this.ask());
    }

    // What the server tells

    ask(): void {
        const query = MsgVX3.CreateQueryExpeditionCard();
        this.isAwaited = query.send();
        ReconnetMgr.Ins.whenAnswered(() => (this.isAwaited = false), query);
    }

    setRun(info: ExpeditionUserInfo, cards: InBuffer): void {
        this.info = info;
        this.parseExpeditionCardList(cards);
        // A run that begins has emptied the formation, and proposes that of the last one.
        if (!this.squad.size && this.ActiveBattlePos.some(card => card)) this.askFormations();
        Observer.dispatchEvent(EVT_EXPEDITION);
    }

    askFormations(): void {
        for (const type of [FORM_TYPE.expedition, FORM_TYPE.expeditionSquad]) MsgVX.AskGmPvpFormation(type).send();
    }

    parseExpeditionCardList(r: InBuffer): void {
        const cards = Array.from({ length: r.popUint8() }, () => {
            const card = new ExpeditionCardInfo();
            card.parse(r);
            return card;
        });
        this.all = new Map(cards.map(card => [card.idCard, card]));
        this.squad = new Map(cards.slice(FIRST_GOD).map(card => [card.idCard, card]));
        this.hero = cards[0] ?? null;
        Observer.dispatchEvent(EVT_EXPEDITION_CARDS);
    }

    GetUserInfo(): ExpeditionUserInfo | null {
        return this.info;
    }
    get nCurBuff(): number {
        return this.info?.nCurBuff ?? 0;
    }
    get MyExpeditionInfo(): ExpeditionCardInfo | null {
        return this.hero;
    }
    GetECInfo(card: number): ExpeditionCardInfo | null {
        return this.all.get(card) ?? null;
    }
    GetECInfoDic(): ReadonlyMap<number, ExpeditionCardInfo> {
        return this.squad;
    }

    // Floors

    get BeginMapId(): number {
        return SendaiMgr.Ins.getBeginId(TYPE) + 1;
    }
    get TodayBeginMapId(): number {
        return this.info?.nBeginMap ?? this.BeginMapId;
    }
    get TodayMaxMapId(): number {
        return this.info?.nMaxMap ?? this.BeginMapId;
    }
    get CurActMapId(): number {
        return this.info?.nCurMap ?? this.BeginMapId;
    }
    /** The floor that the window is about. */
    get shownMapId(): number {
        return this.IsDone || this.IsAllDead ? this.TodayMaxMapId : this.CurActMapId;
    }
    get CurMapGroup(): { arr: Row[] } {
        return s_map.Ins.GetMapGroup(TYPE, this.shownMapId - this.BeginMapId, MapGroupNum);
    }
    GetNextFloorId(mapId: number): number {
        return mapId + 1;
    }
    get IsDone(): boolean {
        return !!this.info?.isDone;
    }

    // The squad

    /** The members of the squad who still stand. */
    get AliveGMArr(): CardInfo[] {
        return [...this.squad.values()].flatMap(it => (it.curHP ? (cardOf(it.idCard) ?? []) : []));
    }
    get IsAllDead(): boolean {
        return this.squad.size > 0 && !this.AliveGMArr.length;
    }
    isAlive(card: CardInfo | null): boolean {
        return !!card && !!this.GetECInfo(card.ID)?.curHP;
    }

    /** @param kind `squad` of `EXPEDITION_STEP` for all gods that the player has, `formation` for the squad @param element 0 for all, 101 for the super elements */
    getListData(kind: number, element = 0, sorted = true): CardInfo[] {
        const cards =
            kind === EXPEDITION_STEP.squad
                ? Object.values(VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.godMercenary))
                : kind === EXPEDITION_STEP.formation
                  ? [...this.squad.keys()].flatMap(id => cardOf(id) ?? [])
                  : [];
        const matches = (card: CardInfo) => {
            const own = s_card.Ins.Query(card.TypeID)?.init_ele_type;
            return !element || (own !== undefined && (element === FIRST_SUPER_ELEMENT ? isSuperGmEle(own) : own === element));
        };
        const found = cards.filter(matches);
        return sorted ? found.sort(kind === EXPEDITION_STEP.formation ? this.sortByCardBattleState : this.sortByCardState) : found;
    }

    /** The strongest first; in the squad those who still stand. */
    readonly sortByCardState = lineupOrder(card => card.GetAttr(CARD_ATTR.power));
    readonly sortByCardBattleState = lineupOrder(card => Number(this.isAlive(card)));

    // The formation, by position

    private placedIn(formType: number): (CardInfo | null)[] {
        const formation = GMPkFormationMgr.Ins.getGloryData(formType),
            placed: (CardInfo | null)[] = [];
        for (const pos of EXPEDITION_POS_SORT) placed[pos] = formation?.GetCardByBattlePos(pos) ?? null;
        return placed;
    }
    get ActiveBattlePos(): (CardInfo | null)[] {
        return this.placedIn(FORM_TYPE.expedition);
    }
    /** The formation of the last run. */
    get CacheBattlePos(): (CardInfo | null)[] {
        return this.placedIn(FORM_TYPE.expeditionSquad);
    }
    needCacheFormation(): boolean {
        return this.squad.size > 0 && !this.ActiveBattlePos.some(card => card);
    }
    /** All gods who are placed have fallen. */
    get IsSelectAllDead(): boolean {
        return !this.ActiveBattlePos.some(card => this.isAlive(card));
    }
    CheckNeedSetForm(): boolean {
        return this.IsSelectAllDead;
    }
    HasCanUpGM(placed: readonly (CardInfo | null | undefined)[]): boolean {
        return placed.filter(card => card).length < EXPEDITION_NUM && this.AliveGMArr.some(card => !placed.includes(card));
    }

    get IsSetBuff(): boolean {
        return this.nCurBuff > 0;
    }

    /** The step that the run is at: see `EXPEDITION_STEP`. */
    CheckStatus(): number {
        if (!this.info) return EXPEDITION_STEP.none;
        if (this.IsDone) return EXPEDITION_STEP.over;
        if (!this.squad.size) return EXPEDITION_STEP.squad;
        if (this.IsSelectAllDead) return EXPEDITION_STEP.formation;
        return this.IsSetBuff ? EXPEDITION_STEP.fight : EXPEDITION_STEP.buff;
    }

    // Fights

    setLastMapId(map: number): void {
        this.lastMapId = map;
    }
    getLastMapId(): number {
        return this.lastMapId;
    }
    canSkipBattleLog(): boolean {
        return SendaiMgr.Ins.GetCurFloor(TYPE) > GM_EXPEDITION_SKIP_OPEN_NUM;
    }

    ReqFight(): void {
        const map = s_map.Ins.Query(this.CurActMapId);
        if (!map) return;
        if (!map.can_fight) {
            this.autoFight = false;
            Observer.dispatchEvent(EVT_EXPEDITION_REFRESH);
            return void ui.refuse(TEXT.floorNeedsLevel, map.needlev);
        }
        this.setLastMapId(map.id);
        BattleMgr.Ins.ReqBattleBoss(map.id, TYPE, true, false, Number(this.skipFight));
    }

    get autoFight(): boolean {
        return this.auto.IsLsning();
    }
    set autoFight(on: boolean) {
        if (on) this.auto.BegToLsn();
        else this.auto.EndLsn();
    }
    get battleStatus(): boolean {
        return this.auto.IsInBOSS;
    }

    /** The result of a fight has been seen: back to the window. */
    CheckEnd(): void {
        ui.openFor(WND.mainCity);
        ui.openFor(WND.expedition, true);
    }

    AskReset(text: string): void {
        WndConfirm.Ins.openFor(text, YES_NO, null, () => MsgVX3.resetExpedition().send());
    }
}
