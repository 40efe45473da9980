import { Ins, Observer, UIMgr } from '#core';
import { ACT_TYPE, EVT_RANK, MainCommon, MsgCard2, RANK_TYPE, ui, VQActInsChapterMgr, VQActivityMapMgr, WND, WndBase } from '#game';
import { RankDataMgr, RankEntryTbl, type RankDataInfo, type RankWindow } from '#late';
import type { ProgressRankSkin, RankRowSkin } from '#types';
import { TEXT } from '#texts';

const FIRST_STAGE_BOSS = 200000;
const FLOORS: number[] = [48, 49];
const MERGED = { first: 93, last: 104 };

/** Text ids by ranking: above the places, the title, and what it goes by. */
function textsOf(rankType: number): [round: number, title: number, desc: number] {
    if (rankType === RANK_TYPE.petStars) return [TEXT.columnTotalStars, TEXT.petChallengeRanking, TEXT.rankedByTotalStars];
    return rankType >= MERGED.first && rankType <= MERGED.last
        ? [TEXT.columnSpending, TEXT.spendingRanking, TEXT.rankedBySpending]
        : [TEXT.columnFarthestStage, TEXT.stageRanking, TEXT.rankedByStage];
}

/** Numbers the bosses of the stages from 1; 0 before them. */
export const stageBossText = (boss: number): string => ui.text(TEXT.bossStageNumber, Math.max(0, boss - FIRST_STAGE_BOSS + 1));

/** What a player's value in a ranking means; for 0 the player's own progress stands in. */
function progressText(rankType: number, value: number): string {
    if (FLOORS.includes(rankType)) return ui.text(TEXT.equipmentStagesPassed, value);
    if (rankType === RANK_TYPE.stages)
        return stageBossText(value || (VQActivityMapMgr.Ins.GetTypeTotalData(ACT_TYPE.stageBoss)?.i64PhaseMax ?? 0) - 1);
    if (rankType === RANK_TYPE.petStars)
        return ui.text(TEXT.starsWon, value || VQActInsChapterMgr.Ins.GetTotalStarNum(ACT_TYPE.petChallenge));
    return String(value);
}

/** The players by how far they have come in something. */
export class Wnd_boss_rank extends WndBase<ProgressRankSkin> implements RankWindow {
    static get Ins(): Wnd_boss_rank {
        return Ins(Wnd_boss_rank);
    }
    static wnd = { id: WND.progressRank, skin: 'ProgressRankSkin', need_black: true };

    private Ranktype: number = RANK_TYPE.stages;

    OpenFor(rankType: number = RANK_TYPE.stages): void {
        this.Ranktype = rankType;
        UIMgr.Ins.OpenWindow(WND.progressRank);
    }

    GetRankType(): number {
        return this.Ranktype;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.rank_list, [], RankEntryTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_RANK, this.OnUpdateUI);
        MsgCard2.CreateQueryRankInfo(this.Ranktype).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, Ranktype: type } = this,
            ranking = RankDataMgr.Ins.getRankByType(type),
            entries = ranking?.GetAllRankData() ?? [],
            [round, title, desc] = textsOf(type);
        if (!skin) return;
        skin.frame.title = ui.text(title);
        ui.SetStr(skin.round, round);
        ui.SetStr(skin.type_desc, desc);
        ui.SetListData(skin.rank_list, [...entries]);
        ui.ShowCtrl(skin.none, !!ranking && !entries.length);
        ui.SetText(skin.myrank, ranking ? ranking.GetUserTop() || ui.text(TEXT.unranked) : '');
        ui.SetText(skin.my_copy, progressText(type, ranking?.GetUserValue() ?? 0));
    }

    showEntry(parts: Partial<RankRowSkin>, entry: RankDataInfo): void {
        MainCommon.ShowRankTotalLevText(parts, { ...entry, val: entry.i64BattlePower, val2: entry.lev }, this.Ranktype);
        ui.SetStr(parts.user_lev, TEXT.rankLevel, entry.lev);
        ui.SetText(parts.score, progressText(this.Ranktype, entry.val));
        ui.ShowCtrl(parts.bt_detail, false);
        ui.ShowCtrl(parts.bt_compare, false);
    }
}
