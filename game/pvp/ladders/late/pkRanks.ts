import type { RadioButtonGroup } from '#engine';
import { Ins, Observer, UIMgr, type WND_REG } from '#core';
import {
    AllPKMgr,
    ATTR,
    BaseItemRenderer,
    BsnsSerInfoMgr,
    earnsArenaTicket,
    EVT_ARENA_TOP,
    EVT_RANK,
    EVT_SERVER_DAY,
    GMPkFormationMgr,
    ITEM,
    MainCommon,
    ownAttr,
    ownName,
    PKRankToStr,
    RANK_TYPE,
    RANKING_TAB,
    s_gift,
    SerTimeMgr,
    ui,
    WND,
    WndBase,
    type IPKDataMgr,
} from '#game';
import { MsgCard2, RankAwardTbl, RankDataMgr, s_pk_daypos_award } from '#late';
import type { PkRankRowSkin, PkRankSkin } from '#types';
import { TEXT } from '#texts';

const MEDALS = 3;
const LAST_PLACE = 19;
const SHOWN_AWARDS = 2;

interface PkRankEntry {
    place: number;
    name: string;
    power: number;
    level?: number;
    /** What the place earns, where the row tells it. */
    awards?: readonly MainCommon.GiftEntry[];
}

/** Base of the windows about a ladder: its best players, and what each place earns. */
abstract class WndPkRankBase extends WndBase<PkRankSkin> {
    static wnd: WND_REG;
    protected mainType_: number = RANKING_TAB.ranking;

    /** Of `RANK_TYPE`. */
    abstract get rankType(): number;
    protected abstract readonly listEvent: number;
    protected abstract readonly awardClass: new () => RankAwardTbl;
    /** Undefined until the list has come. */
    protected abstract ownPlace(): number | undefined;
    protected abstract entries(): PkRankEntry[];

    /** The player's own power, as the list shows it of others. */
    protected ownPower(): number {
        return ownAttr(ATTR.battlePower);
    }

    /** What a place earns each day. */
    awardsOf(place: number): MainCommon.GiftEntry[] {
        return s_gift.Ins.QueryImm(s_pk_daypos_award.Ins.QueryAwardId(this.rankType, place)).slice(0, SHOWN_AWARDS);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], PkRankTbl);
        ui.InitList(this.curSkin?.rank_list, [], this.awardClass);
        this.AddRbtEvt('pk1', e => this.onTab(Number((e.currentTarget as RadioButtonGroup).selectedValue)));
        ui.InitList(this.curSkin?.list, [], PkRankTbl);
        ui.InitList(this.curSkin?.rank_list, [], this.awardClass);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, this.listEvent, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        skin.title.title = ui.text(TEXT.pvpRankingTitle);
        this.onTab(this.mainType_);
    }

    private onTab(tab: number): void {
        this.mainType_ = tab;
        this.onChgBtn();
        this.onMyPosInfoReq();
    }

    private onChgBtn(): void {
        const skin = this.curSkin,
            isRanking = this.mainType_ === RANKING_TAB.ranking,
            awards = s_pk_daypos_award.Ins;
        ui.ShowCtrl(skin?.G0, isRanking);
        ui.ShowCtrl(skin?.G2, !isRanking);
        if (isRanking) ui.SetListData<PkRankEntry>(skin?.list, this.entries());
        else ui.SetListData(skin?.rank_list, awards.RefactorArray(awards.QueryRankType(this.rankType)) ?? []);
        ui.SetSelectionVal(skin?.pk1, this.mainType_);
    }

    /** The player's own place, and his power or what it earns. */
    private onMyPosInfoReq(): void {
        const skin = this.curSkin,
            place = this.ownPlace(),
            isRanking = this.mainType_ === RANKING_TAB.ranking,
            awards = isRanking ? [] : this.awardsOf(place ?? 0);
        ui.SetText(skin?.myrank, place === undefined ? '' : PKRankToStr(place));
        ui.ShowCtrl(skin?.rName, isRanking);
        ui.SetText(skin?.rName, ownName());
        ui.ShowCtrl(skin?.power_G, isRanking);
        ui.SetText(skin?.power, MainCommon.MoneyFormate(this.ownPower()));
        ui.ShowCtrl(skin?.reward, awards.length > 0);
        ui.ShowCtrl(skin?.noreward, !isRanking && !awards.length);
        MainCommon.ShowGiftAuto(awards, skin?.reward, 'item');
    }
}

class PkRankTbl extends BaseItemRenderer<PkRankRowSkin, PkRankEntry> {
    static skin = 'PkRankRowSkin';

    override OnDataChg(): void {
        const { parts, data } = this,
            { place, name, level, power, awards } = data;
        MainCommon.showRankUITbl(parts, place, 'rankImg', 'bg');
        if (place > MEDALS) ui.SetStr(parts.rank, TEXT.place, place);
        else ui.SetText(parts.rank, '');
        ui.SetText(parts.rName, name);
        ui.SetText(parts.teamLev, level === undefined ? '' : ui.text(TEXT.rankLevel, level));
        ui.showInLayout(parts.teamLev, level !== undefined);
        ui.SetStr(parts.power, TEXT.memberPower, MainCommon.MoneyFormate(power));
        MainCommon.ShowGiftAuto(awards, parts, 'item');
    }
}

// The arena

class ArenaRankAwardTbl extends RankAwardTbl {
    protected override awards(): readonly MainCommon.GiftEntry[] {
        return WndArenaRank.Ins.awardsOf(this.data.low_pos);
    }
}

export class WndArenaRank extends WndPkRankBase {
    static get Ins(): WndArenaRank {
        return Ins(WndArenaRank);
    }
    static override wnd = { id: WND.arenaRank, skin: 'PkRankSkin', need_black: true };

    protected readonly listEvent = EVT_ARENA_TOP;
    protected readonly awardClass = ArenaRankAwardTbl;

    get rankType(): number {
        return RANK_TYPE.arena;
    }
    private get ladder(): IPKDataMgr {
        return AllPKMgr.Ins.GetData(this.rankType);
    }

    protected ownPlace(): number | undefined {
        return this.ladder.KnowsCurRank ? this.ladder.GetCurRank() : undefined;
    }

    override awardsOf(place: number): MainCommon.GiftEntry[] {
        return [
            ...super.awardsOf(place),
            ...(place && earnsArenaTicket(place, SerTimeMgr.Ins.ServerDate.getDay(), BsnsSerInfoMgr.Ins.OpenDay)
                ? [{ itemtype: ITEM.arenaRankTicket, item_data: 1 }]
                : []),
        ];
    }

    override OnInit(): void {
        super.OnInit();
        this.mainType_ = RANKING_TAB.ranking;
        // Some weekdays pay more.
        this.listen(Observer, EVT_SERVER_DAY, this.OnUpdateUI);
        const { ladder } = this;
        if (ladder.GetRankInfoCount() && !ladder.IsRankInfoExpired()) return;
        ladder.ClearRankInfo();
        MsgCard2.CreateDetailTop(0, LAST_PLACE, this.rankType).send();
    }

    protected entries(): PkRankEntry[] {
        return Array.from({ length: this.ladder.GetRankInfoCount() }, (_, i) => {
            const { szName, u8UserLev, nBattlePower } = this.ladder.GetRankInfoByIndex(i)!;
            return { place: i + 1, name: szName, level: u8UserLev, power: nBattlePower, awards: super.awardsOf(i + 1) };
        });
    }
}

// The glory ladders

export class WndGloryRank extends WndPkRankBase {
    static get Ins(): WndGloryRank {
        return Ins(WndGloryRank);
    }
    static override wnd = { id: WND.gloryRank, skin: 'PkRankSkin', need_black: true };

    protected readonly listEvent = EVT_RANK;
    protected readonly awardClass = RankAwardTbl;
    private formType = 1;

    get rankType(): number {
        return RANK_TYPE.glory + this.formType - 1;
    }

    OpenFor(formType: number, tab: number = RANKING_TAB.ranking): void {
        this.formType = formType;
        this.mainType_ = tab;
        MsgCard2.CreateQueryRankInfo(this.rankType, 0, LAST_PLACE).send();
        UIMgr.Ins.OpenWindow(WND.gloryRank);
    }

    protected ownPlace(): number | undefined {
        return RankDataMgr.Ins.getRankByType(this.rankType)?.GetUserTop();
    }

    protected override ownPower(): number {
        return GMPkFormationMgr.Ins.GetBp(this.formType);
    }

    protected entries(): PkRankEntry[] {
        const all = RankDataMgr.Ins.getRankByType(this.rankType)?.GetAllRankData() ?? [];
        return all.flatMap(it => (it ? [{ place: it.pos, name: it.name, power: it.i64BattlePower }] : []));
    }
}
