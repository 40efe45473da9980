import { CacheClear, CacheDelete, CacheNew, Ins, rec, type InBuffer } from '#core';
import {
    ACT_TYPE,
    BATTLE_TYPE,
    BattleCard,
    CAMP,
    CARD_ATTR,
    CARD_KIND,
    FAKE_ROLE_POS_ATK,
    ML_FORMATION_MAX_NUM,
    PetCatchMgr,
    PlayerMainMgr,
    VQCardInfoMgr,
    s_card,
    BattleInfoUnit,
    BattleMgr,
    BattlePetInfo,
    BtlDescInfo,
    BtlExtInfo,
    CAMP_POS_OFFSET,
    DxtMapMonsMgr,
    DxtMgr,
    EVENT_STREAM,
    FORM_BLOCK,
    FST_FORM_OFF,
    FormExBlock,
    GM_BLOCK,
    HERO_SLOT,
    NAME_BLOCK,
    PET_HERO_OFFSET,
    REPORT,
    ShowMoudelError,
    TrainInfoBlock,
    TrainInfoExtBlock,
    isStageType,
    newBattleRecord,
    s_map,
    type BattleRecord,
} from '#game';

const STATE = { none: 0, ignored: 1, accepted: 2 };
const MERCENARY_SLOT = 8;
const ERR_UNKNOWN_MAP = 1;

function localCard(id: number, card_type: number, pos: number, hp: number, mp: number): BattleCard {
    return Object.assign(CacheNew(BattleCard), { id, card_type, pos, hp, max_hp: hp, mp, max_mp: mp, soul_lev: 0, rankLev: 0 });
}

/** The battle that is being replayed, as the server reported it. It is plain data: the console copies and loads it. */
export class BattleInfoMgr {
    static get Ins(): BattleInfoMgr {
        return Ins(BattleInfoMgr);
    }

    readonly infoUnits: BattleInfoUnit[] = [];
    /** The unit that is being filled or replayed. */
    private curUnitIdx = 0;
    private curIndex = 0;
    private lastRoundNO = 0;
    private heroDieNum = 0;
    /** Players on the own side, and its cards in the front row. */
    private teamRoleNum = 0;
    private fstFormNum = 0;
    private posMerOcp = false;
    private state = STATE.none;

    private get unit(): BattleInfoUnit | undefined {
        return this.infoUnits[this.curUnitIdx];
    }

    // Taking a report in

    /** @param mapId the top type in a battle against a player */
    OnOneUnitBeg(
        err: number,
        battleId: number,
        result: number,
        rounds: number,
        type: number,
        mapId: number,
        _extra = 0,
        show = true,
    ): void {
        // Before the player is on a map there is nowhere to fight.
        if (!BattleMgr.Ins.curMapData) this.SetCurReportInv(true);
        if (this.IgnoreCurBtlRpt()) return;
        if (this.state === STATE.accepted && this.curUnitIdx > 0) return this.InitBattle(battleId, rounds, result, show);

        const battle = BattleMgr.Ins,
            map = type === BATTLE_TYPE.player ? undefined : s_map.Ins.Query(mapId);
        if (type !== BATTLE_TYPE.player) {
            if (err || !map) {
                const isAwaited = battle.IsReqingSpBtl();
                battle.OnReqBattleFailed();
                ShowMoudelError(err || ERR_UNKNOWN_MAP, isAwaited);
                // The blocks of a map that is unknown here must not join the running battle.
                if (!err) this.SetCurReportInv(true);
                return;
            }
            if (map.activity_type === ACT_TYPE.climbing) {
                DxtMgr.Ins.ResetLastFightStamp();
                DxtMgr.Ins.targetId = -1;
                DxtMapMonsMgr.Ins.SetkAuto(false);
            }
            // The stage fight was asked for before the player began something else.
            const isTooLate = battle.IsInBattle() ? !battle.isStageFight : PlayerMainMgr.Ins.IsHeroBusy();
            if (isStageType(map.activity_type) && isTooLate) {
                battle.onStageReport();
                return this.SetCurReportInv(true);
            }
        }
        battle.ClearBattle();
        this.heroDieNum = 0;
        this.InitBattle(battleId, rounds, result, show);
        this.SetCurReportInv(false);
        battle.SetBattleType(type === BATTLE_TYPE.player || type === BATTLE_TYPE.petCatch ? type : BATTLE_TYPE.map, map ? 0 : mapId);
        battle.SetActivityMapData(map ?? null);
        if (map && type !== BATTLE_TYPE.petCatch && battle.isActivityBattle) battle.EType = map.activity_type;
    }

    InitBattle(idBattle: number, totalRound: number, result: number, bSendReport = true): void {
        CacheDelete(this.unit);
        this.infoUnits[this.curUnitIdx] = Object.assign(CacheNew(BattleInfoUnit), { idBattle, totalRound, result, bSendReport });
    }

    /** Reads a block into the open unit; false when there is none or the report is ignored. */
    private fill(read: (unit: BattleInfoUnit) => boolean | void): boolean {
        return !this.IgnoreCurBtlRpt() && !!this.unit && read(this.unit) !== false;
    }

    private extInfoAt(pos: number): BtlExtInfo {
        return (this.unit!.dicPosExtInfo[pos] ??= CacheNew(BtlExtInfo));
    }

    private cardAt(pos: number, slotsBelow = 0): BattleCard | undefined {
        return this.GetCamp(pos < CAMP_POS_OFFSET ? CAMP.own : CAMP.foes)[(pos % CAMP_POS_OFFSET) - slotsBelow];
    }

    ParseForm(r: InBuffer): boolean {
        return this.fill(unit =>
            FORM_BLOCK.read(r).forEach((card, id) => {
                const { camp, real_pos: slot } = card;
                CacheDelete(unit.dicCamp[camp][slot]);
                unit.dicCamp[camp][slot] = Object.assign(card, { id, pos: slot });
                if (camp !== CAMP.own) return;
                if (slot === MERCENARY_SLOT) this.posMerOcp = true;
                else if (!this.curUnitIdx && slot < FST_FORM_OFF) this.fstFormNum++;
            }),
        );
    }

    ParseFormEx(r: InBuffer): boolean {
        return this.fill(() => {
            const { pos, card_type } = rec(FormExBlock).read(r),
                card = this.cardAt(pos, PET_HERO_OFFSET);
            if (card) card.card_type = card_type;
            return !!card;
        });
    }

    ParseTrainInfo(r: InBuffer): boolean {
        return this.fill(() => {
            const { pos, looks, vipLev, jobQuality, gloryTypeId, gloryLimiTime } = rec(TrainInfoBlock).read(r),
                info = this.extInfoAt(pos);
            info.vipLev = vipLev;
            info.jobQuality = jobQuality;
            info.gloryTypeId = gloryTypeId;
            info.gloryLimiTime = gloryLimiTime;
            for (const look of looks) info.trainInfo[look.trainType] = look;
            if (!this.curUnitIdx && pos < CAMP_POS_OFFSET) this.teamRoleNum++;
        });
    }

    ParseTrainInfoExt(r: InBuffer): boolean {
        return this.fill(() => {
            const { pos, decorationCard } = rec(TrainInfoExtBlock).read(r);
            this.extInfoAt(pos).decorationCard = decorationCard;
        });
    }

    ParseTrainName(r: InBuffer): boolean {
        return this.fill(({ dicPosExtInfo }) => {
            for (const { pos, name } of NAME_BLOCK.read(r)) if (pos in dicPosExtInfo) dicPosExtInfo[pos].userName = name;
        });
    }

    ParseDesc(r: InBuffer): boolean {
        return this.fill(unit => {
            const desc = rec(BtlDescInfo).read(r);
            unit.dicDescInfo[desc.isCamp2 ? CAMP.foes : CAMP.own] = desc;
        });
    }

    ParsePetInfos(r: InBuffer): boolean {
        return this.fill(() => {
            for (let n = r.popUint8(); n > 0 && r.left; n--) this.ParsePetInfo(r);
        });
    }

    ParsePetInfo(r: InBuffer): boolean {
        return this.fill(() => this.addCardInfo(rec(BattlePetInfo).read(r)));
    }

    ParseGmInfos(r: InBuffer): boolean {
        return this.fill(() => GM_BLOCK.read(r).forEach(it => this.addCardInfo(it)));
    }

    private addCardInfo({ pos, ...values }: { pos: number; rankLev: number }): void {
        Object.assign(this.extInfoAt(pos), values);
        const card = this.cardAt(pos);
        if (card) card.rankLev = values.rankLev;
    }

    ParseData(r: InBuffer): boolean {
        return this.fill(unit => {
            for (const record of EVENT_STREAM.read(r)) {
                unit.deqData.push(record);
                if (record.u8EventType === REPORT.round) this.lastRoundNO = record.u8RoundNum;
                else if (record.u8EventType === REPORT.death && record.eUserCamp === CAMP.own) this.heroDieNum++;
            }
        });
    }

    OnOneUnitEnd(): void {
        if (!this.IgnoreCurBtlRpt()) this.curUnitIdx++;
    }

    /** The report is complete: its battle starts, and the next report is accepted again. */
    OnAllEvtRcv(): void {
        const isIgnored = this.IgnoreCurBtlRpt(),
            units = this.infoUnits;
        this.ResetFlag();
        if (isIgnored || !units.length) return;
        this.curUnitIdx = 0;
        BattleMgr.Ins.StartBattleWithShow(
            units.every(unit => unit.result === 1),
            units.some(unit => !unit.bSendReport),
        );
    }

    SetCurReportInv(ignore: boolean): void {
        this.state = ignore ? STATE.ignored : STATE.accepted;
    }
    IgnoreCurBtlRpt(): boolean {
        return this.state === STATE.ignored;
    }
    ResetFlag(): void {
        this.state = STATE.none;
    }

    ClearCache(): void {
        this.curIndex = this.curUnitIdx = this.teamRoleNum = this.fstFormNum = 0;
        this.posMerOcp = false;
        CacheClear(this.infoUnits);
    }

    CreateEvt(kind: number): BattleRecord | undefined {
        return newBattleRecord(kind);
    }

    // The pet catch is a battle without a report: between `OnOneUnitBeg` and `OnAllEvtRcv` these three fill its unit.

    /** The player's own side. */
    initCatchInfo(): boolean {
        return this.fill(unit => {
            const cards = VQCardInfoMgr.Ins;
            for (const { Posindex, HeroCardId, posbattle } of Object.values(cards.GetBattlePos())) {
                const card = cards.GetCardInfoById(HeroCardId),
                    slot = posbattle - 1;
                if (!card) continue;
                const hp = Math.max(1, card.GetAttr(CARD_ATTR.hitPoints));
                unit.dicCamp[CAMP.own][slot] = localCard(Posindex - 1, card.TypeID, slot, hp, card.GetAttr(CARD_ATTR.effect15));
                if (card.mainType !== CARD_KIND.mercenary) continue;
                const info = this.extInfoAt(slot);
                info.petflag = card.GetAttr(CARD_ATTR.variantLook);
                info.userName = s_card.Ins.GetDefName(card);
            }
            this.extInfoAt(HERO_SLOT).describeOwnHero();
            this.teamRoleNum = this.fstFormNum = 1;
        });
    }

    /** The pet that is being caught. */
    initCatchGiftInfo(): boolean {
        return this.fill(unit => {
            const pet = s_card.Ins.QueryByActItem(PetCatchMgr.Ins.getItemType());
            if (pet) unit.dicCamp[CAMP.foes][HERO_SLOT] = localCard(ML_FORMATION_MAX_NUM, pet.id, HERO_SLOT, 1, 1);
            return !!pet;
        });
    }

    /** One turn in which nobody acts. */
    initCatchData(): boolean {
        return this.fill(unit => void unit.deqData.push(Object.assign(newBattleRecord(REPORT.turn)!, { user: FAKE_ROLE_POS_ATK })));
    }

    // The replay's cursor

    GetCurEvent(): BattleRecord | undefined {
        return this.unit?.deqData[this.curIndex];
    }
    GoToNext(): void {
        if (this.GetCurEvent()) this.curIndex++;
    }
    get CurIndex(): number {
        return this.curIndex;
    }

    NextUnit(): boolean {
        if (this.IsLastUnit()) return false;
        this.curUnitIdx++;
        this.curIndex = 0;
        return true;
    }
    GetCurUnitIdx(): number {
        return this.curUnitIdx;
    }
    IsLastUnit(): boolean {
        return this.curUnitIdx >= this.infoUnits.length - 1;
    }

    // The current unit

    /** Cards by slot. */
    GetCamp(camp: number): Record<number, BattleCard> {
        return this.unit?.dicCamp[camp] ?? {};
    }
    GetPosExtInfo(camp: number, slot: number): BtlExtInfo | undefined {
        return this.unit?.dicPosExtInfo[camp === CAMP.foes ? slot + CAMP_POS_OFFSET : slot];
    }
    GetRoleExtInfo(_camp: number, name: string): BtlExtInfo | undefined {
        return Object.values(this.unit?.dicPosExtInfo ?? {}).find(info => info.userName === name);
    }
    GetDescInfo(camp: number): BtlDescInfo | undefined {
        return this.unit?.dicDescInfo[camp];
    }
    GetTotalRound(): number {
        return this.unit?.totalRound ?? 0;
    }
    get CurChallengeUserName(): string | undefined {
        return this.GetPosExtInfo(CAMP.own, HERO_SLOT)?.userName;
    }
    GetLastRoundNO(): number {
        return this.lastRoundNO;
    }
    GetHeroDieNum(): number {
        return this.heroDieNum;
    }
    GetTeamRoleNum(): number {
        return this.teamRoleNum;
    }
    GetFstFormNum(): number {
        return this.fstFormNum;
    }
    IsMerOcp(): boolean {
        return this.posMerOcp;
    }
}
