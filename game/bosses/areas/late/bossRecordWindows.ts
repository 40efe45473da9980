import { Ins, Observer, UIMgr } from '#core';
import {
    ACT_TYPE,
    ATTR,
    BaseItemRenderer,
    EVT_BOSS_KILLERS,
    EVT_GUILD_INFO,
    EVT_RANK,
    formateTimeStr,
    MainCommon,
    ownName,
    partN,
    s_map,
    ui,
    VQAttrObserver,
    VQGuildMgr,
    WND,
    WndBase,
    type s_map_item,
} from '#game';
import {
    BossRecordInfoMgr,
    BossRemindTimerMgr,
    bossesWithinReach,
    MsgML,
    RankDataMgr,
    s_map_ext,
    type BossKiller,
    type RankDataInfo,
} from '#late';
import type { BossRecordRowSkin, BossRemindRowSkin, BossRemindSkin, BossTableSkin } from '#types';
import { TEXT } from '#texts';

/** The title, and the heads of the columns. */
const TEXTS = {
    killers: [TEXT.bossKillers, TEXT.columnKillTime, TEXT.columnKiller, TEXT.columnKillerPower],
    reminders: [TEXT.bossReminders, TEXT.columnBoss, TEXT.columnBossLevel, TEXT.columnBossArea],
    damage: [TEXT.bossDamageRanking, TEXT.columnDamagePlace, TEXT.columnDamagePlayer, TEXT.columnDamage],
} as const;
const MEDALS = 3;
/** A time begins behind the date. */
const CLOCK_AT = 11;

/** The first in the ranking by damage gets the award several times: says how many. */
function rewardOf(mapId: number, place = 1): string {
    const times = place === 1 && s_map_ext.Ins.Query(mapId)?.rank_reward_num;
    return times ? ui.text(TEXT.firstPlaceMultiplier, times) : '';
}

function showHeads(skin: BossTableSkin | BossRemindSkin | null, [title, ...columns]: readonly number[]): void {
    if (!skin) return;
    skin.frame.title = ui.text(title);
    columns.forEach((column, i) => ui.SetStr(partN(skin, 'column_name', i + 1), column));
}

/** The players who have beaten a boss. */
export class WndBossRecord extends WndBase<BossTableSkin> {
    static get Ins(): WndBossRecord {
        return Ins(WndBossRecord);
    }
    static wnd = { id: WND.bossKillers, skin: 'BossTableSkin', need_black: true };

    private mapId = 0;

    OpenFor(mapId: number): void {
        this.mapId = mapId;
        UIMgr.Ins.OpenWindow(WND.bossKillers);
    }

    getMapId(): number {
        return this.mapId;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        showHeads(this.curSkin, TEXTS.killers);
        ui.SetStr(this.curSkin?.column_name4, TEXT.columnFirstPlaceAward);
        ui.ShowCtrl(this.curSkin?.G1, false);
        ui.InitList(this.curSkin?.list, [], BossRecordRenderer);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_BOSS_KILLERS, this.OnUpdateUI);
        const hasRecord = s_map.Ins.GetActTypeById(this.mapId) === ACT_TYPE.areaBoss;
        BossRecordInfoMgr.Ins.setRecordInfos(hasRecord ? undefined : []);
        if (hasRecord) MsgML.CreateQueryWorldBossKillerReq(this.mapId).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const killers = BossRecordInfoMgr.Ins.getRecoredInfos();
        ui.SetListData(this.curSkin?.list, killers ? [...killers] : []);
        ui.ShowCtrl(this.curSkin?.none, killers?.length === 0);
    }
}

class BossRecordRenderer extends BaseItemRenderer<BossRecordRowSkin, BossKiller> {
    static skin = 'BossRecordRowSkin';

    override OnDataChg(): void {
        const { rank, rankImg, user_name, battle_power, title4 } = this.parts,
            { kTime, pName, bPower } = this.data;
        ui.ShowCtrl(rankImg, false);
        ui.SetText(rank, formateTimeStr(kTime * 1000).slice(CLOCK_AT));
        ui.SetText(user_name, pName);
        ui.SetText(battle_power, MainCommon.MoneyFormate(bPower));
        ui.SetText(title4, rewardOf(WndBossRecord.Ins.getMapId()));
    }
}

/** The players by their damage to a boss. The caller asks for the ranking. */
export class Wnd_bossHurt_rank extends WndBase<BossTableSkin> {
    static get Ins(): Wnd_bossHurt_rank {
        return Ins(Wnd_bossHurt_rank);
    }
    static wnd = { id: WND.bossDamageRank, skin: 'BossTableSkin', need_black: true };

    private mapId = 0;

    SetMapId(mapId: number): void {
        this.mapId = mapId;
    }

    GetMapId(): number {
        return this.mapId;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        showHeads(this.curSkin, TEXTS.damage);
        ui.SetStr(this.curSkin?.column_name4, TEXT.columnFirstPlaceAward);
        ui.InitList(this.curSkin?.list, [], Boss_fighthurt_rank);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_RANK, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin } = this,
            ranking = RankDataMgr.Ins.getRankByType(this.mapId),
            place = ranking?.GetUserTop() ?? 0,
            entries = ranking?.GetAllRankData() ?? [];
        ui.SetListData(skin?.list, [...entries]);
        ui.ShowCtrl(skin?.none, !!ranking && !entries.length);
        ui.SetText(skin?.myrank, place ? ui.text(TEXT.place, place) : ranking ? ui.text(TEXT.unranked) : '');
        ui.SetText(skin?.user_name, ownName());
        ui.SetText(skin?.battle_power, MainCommon.MoneyFormate(ranking?.GetUserValue() ?? 0));
        ui.SetText(skin?.title4, rewardOf(this.mapId, place));
    }
}

class Boss_fighthurt_rank extends BaseItemRenderer<BossRecordRowSkin, RankDataInfo> {
    static skin = 'BossRecordRowSkin';

    override OnDataChg(): void {
        const { rank, rankImg, user_name, battle_power, title4 } = this.parts,
            { pos, name, val } = this.data,
            hasMedal = pos <= MEDALS;
        ui.ShowCtrl(rankImg, hasMedal);
        if (hasMedal) ui.SetImg(rankImg, `vxwd377_${pos}_png`);
        ui.SetText(rank, hasMedal ? '' : ui.text(TEXT.place, pos));
        ui.SetText(user_name, name);
        ui.SetText(battle_power, MainCommon.MoneyFormate(val));
        ui.SetText(title4, rewardOf(Wnd_bossHurt_rank.Ins.GetMapId(), pos));
    }
}

/** Which bosses the player wants to be told of when they come back. */
export class WndBossRemind extends WndBase<BossRemindSkin> {
    static get Ins(): WndBossRemind {
        return Ins(WndBossRemind);
    }
    static wnd = { id: WND.bossReminders, skin: 'BossRemindSkin', need_black: true };

    private mapType: number = ACT_TYPE.areaBoss;

    openFor(mapType: number = ACT_TYPE.areaBoss): void {
        this.mapType = mapType;
        UIMgr.Ins.OpenWindow(WND.bossReminders);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        showHeads(this.curSkin, TEXTS.reminders);
        ui.InitList(this.curSkin?.list, [], BossRemindRenderer);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAttrObserver, ATTR.level, this.OnUpdateUI);
        this.listen(Observer, EVT_GUILD_INFO, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const bosses = bossesWithinReach(this.mapType);
        ui.SetBtnText(this.curSkin?.none, ui.text(VQGuildMgr.Ins.GetMyGuildId() ? TEXT.reminderLevelsTooLow : TEXT.reminderNeedsGuild));
        ui.SetListData(this.curSkin?.list, bosses);
        ui.ShowCtrl(this.curSkin?.none, !bosses.length);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        BossRemindTimerMgr.Ins.SaveRemindInfo();
    }
}

class BossRemindRenderer extends BaseItemRenderer<BossRemindRowSkin, s_map_item> {
    static skin = 'BossRemindRowSkin';

    override OnCreateTbl(): void {
        this.AddEvt('remind', () => BossRemindTimerMgr.Ins.toggle(this.data.id), this, 'change');
    }

    override OnDataChg(): void {
        const { boss_name, boss_lev, area_name, remind } = this.parts,
            { ownName: name, needlev, neednormal_Mapid, remind_desc, id } = this.data;
        ui.SetText(boss_name, name);
        ui.SetText(boss_lev, needlev);
        ui.SetText(area_name, s_map.Ins.QueryName(neednormal_Mapid));
        ui.SetBtnText(remind, remind_desc);
        ui.SetSelected(remind, BossRemindTimerMgr.Ins.isOn(id));
    }
}
