import { Ins, Observer, UIMgr } from '#core';
import {
    BaseItemRenderer,
    DEPTH,
    EVT_CONTEND_BOXES,
    EVT_CONTEND_FORTS,
    EVT_CONTEND_LOG,
    EVT_RANK,
    dateText,
    GUILD_BATTLE_LOSE_GIFT,
    GUILD_BATTLE_WIN_GIFT,
    MainCommon,
    ownName,
    RANK_TYPE,
    RANKING_TAB,
    s_gift,
    s_map,
    ui,
    VQGuildMgr,
    WND,
    WndBase,
} from '#game';
import {
    CONTEND_FIGHT,
    FamilyContendFlag,
    FamilyContendMgr,
    openFort,
    GUILD_CHECK_MS,
    RankDataMgr,
    s_guild_contend,
    awardBoxLayout,
    showAwardBox,
    WndFamilyContendChallenge,
    type GuildBattleFortInfo,
    type GuildBattleLog,
    type GuildPkBoxInfo,
    type RankDataInfo,
} from '#late';
import type {
    AwardBoxesSkin,
    AwardBoxRowSkin,
    ContendFortRowSkin,
    ContendFortsSkin,
    ContendLogRowSkin,
    ContendLogSkin,
    ContendRankRowSkin,
    ContendRankSkin,
} from '#types';
import { TEXT } from '#texts';

const SHOWN_GIFTS = 6;
const MEDALS = 3;

// The boxes of a finished contend

export class WndFamilyContendAwardBox extends WndBase<AwardBoxesSkin> {
    static get Ins(): WndFamilyContendAwardBox {
        return Ins(WndFamilyContendAwardBox);
    }
    static wnd = { id: WND.guildContendBoxes, skin: 'AwardBoxesSkin', zVal: DEPTH.guildWarPopUp, need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], AwardBoxTbl, awardBoxLayout());
        ui.ShowCtrl(this.curSkin?.rule, false);
    }

    override OnInit(): void {
        super.OnInit();
        const ask = () => FamilyContendMgr.Ins.queryGuildPkBox();
        this.listen(Observer, EVT_CONTEND_BOXES, this.OnUpdateUI);
        ask();
        this.every(GUILD_CHECK_MS, ask);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const boxes = FamilyContendMgr.Ins.getAwardBoxes(),
            end = boxes.find(it => !it.idUser)?.nTime ?? 0;
        ui.ShowCtrl(this.curSkin?.G_1, !boxes.length && FamilyContendMgr.Ins.knows('boxes'));
        ui.SetListData(this.curSkin?.list, boxes);
        ui.ShowCtrl(this.curSkin?.time, end > 0);
        ui.SetStr(this.curSkin?.time, TEXT.contendBoxesUntil, dateText(end));
    }
}

class AwardBoxTbl extends BaseItemRenderer<AwardBoxRowSkin, GuildPkBoxInfo> {
    static skin = 'AwardBoxRowSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this.parts.item2, this.onTake);
        this.AddEvtObj(this.parts.item1.item, e => MainCommon.ShowItemTip(e));
    }

    override OnDataChg(): void {
        const { nItemType, nNum, szName } = this.data;
        showAwardBox(this.parts, !!nItemType, FamilyContendMgr.Ins.isVictory, { player: szName, item: nItemType, count: nNum });
    }

    private onTake(): void {
        const { idUser, nPos } = this.data;
        if (!idUser && FamilyContendMgr.Ins.canGetAnyAwardBox(true)) FamilyContendMgr.Ins.receiveGuildPkBoxReq(nPos);
    }
}

// The log

const LOG = { attacks: 0, defences: 1 };

export class WndFamilyContendLog extends WndBase<ContendLogSkin> {
    static get Ins(): WndFamilyContendLog {
        return Ins(WndFamilyContendLog);
    }
    static wnd = { id: WND.guildContendLog, skin: 'ContendLogSkin', zVal: DEPTH.guildWarPopUp, need_black: true };

    CurType = LOG.attacks;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], ContendLogTbl);
        this.AddRbtEvt('pk1', () => {
            this.CurType = ui.GetSelectionVal(this.curSkin?.pk1);
            this.OnUpdateUI();
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.CurType = LOG.attacks;
        this.listen(Observer, EVT_CONTEND_LOG, this.OnUpdateUI);
        FamilyContendMgr.Ins.queryGuildBattleLogList();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        // The rival also takes forts that nobody held.
        const fights = FamilyContendMgr.Ins.getBattleInfo(this.CurType).filter(it => this.CurType === LOG.attacks || it.defender.idUser);
        ui.SetSelectionVal(this.curSkin?.pk1, this.CurType);
        ui.ShowCtrl(this.curSkin?.none, !fights.length && FamilyContendMgr.Ins.knows('log'));
        ui.SetListData(this.curSkin?.list, fights, this.CurType);
    }
}

class ContendLogTbl extends BaseItemRenderer<ContendLogRowSkin, GuildBattleLog> {
    static skin = 'ContendLogRowSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this.parts.check, () => WndFamilyContendChallenge.Ins.OpenForLog(CONTEND_FIGHT.log, this.data));
    }

    override OnDataChg(): void {
        const { parts, data } = this,
            isAttack = WndFamilyContendLog.Ins.CurType === LOG.attacks,
            foe = isAttack ? data.defender : data.atker,
            row = s_guild_contend.Ins.Query(data.nFort),
            isWon = !!data.u8Win === isAttack;
        // The guardian of a free fort has no name.
        ui.SetText(parts.user_name, foe.idUser ? foe.szName : ui.text(TEXT.fortHeldByMonsters));
        ui.ShowCtrl(parts.my, !!foe.idUser);
        ui.SetImg(parts.fort, foe.idUser ? '' : `fort_${data.nFort}_png`);
        MainCommon.showCommonRoleAvatar(parts.my, foe.u32Lookface, foe.u8JobQuality, foe.idUser);
        ui.SetText(parts.time, dateText(data.nTime));
        ui.ShowCtrl(parts.check, !isWon && !!foe.idUser);
        ui.SetTextByFlag(
            parts.state,
            `${ui.text(isAttack ? TEXT.contendAttack : TEXT.contendDefence)}[${row?.name ?? ''}]${ui.text(isWon ? TEXT.contendWon : TEXT.contendLost)}`,
            isWon,
        );
    }
}

// All forts

export class WndFamilyContendFightInfo extends WndBase<ContendFortsSkin> {
    static get Ins(): WndFamilyContendFightInfo {
        return Ins(WndFamilyContendFightInfo);
    }
    static wnd = { id: WND.guildContendForts, skin: 'ContendFortsSkin', zVal: DEPTH.guildWarPopUp, need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], FightInfoTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_CONTEND_FORTS, this.OnUpdateUI);
        FamilyContendFlag.Ins.updLoginFlag();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const forts = FamilyContendMgr.Ins.getFortInfo();
        ui.SetListData(this.curSkin?.list, forts);
        ui.ShowCtrl(this.curSkin?.none, !forts.length && FamilyContendMgr.Ins.knows('forts'));
    }
}

class FightInfoTbl extends BaseItemRenderer<ContendFortRowSkin, GuildBattleFortInfo> {
    static skin = 'ContendFortRowSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this.parts.battle, () => openFort(this.data.nFortId));
    }

    override OnDataChg(): void {
        const { parts, data } = this,
            { user, nFortId } = data,
            row = s_guild_contend.Ins.Query(nFortId);
        if (!row) return;
        const isOurs = !!user.idGuild && user.idGuild === VQGuildMgr.Ins.GetMyGuildId(),
            power = user.idUser ? user.i64BattlePower : (s_map.Ins.Query(row.mapId)?.battle_power ?? 0);
        ui.SetImg(parts.fort, `fort_${nFortId}_png`);
        ui.SetText(parts.ys_name, row.name);
        ui.SetTextByFlag(parts.ys_state, user.idGuild ? ui.text(isOurs ? TEXT.fortHeldByOwnGuild : TEXT.fortHeldByEnemy) : '', isOurs);
        ui.SetText(parts.role_name, user.idUser ? user.szName : ui.text(TEXT.fortHeldByMonsters));
        ui.SetText(parts.power, MainCommon.MoneyFormate(power));
        ui.ShowCtrl(parts.battle, !isOurs);
    }
}

// The ranking

/** Both guilds with their best players, and what winner and loser get. */
export class WndFamilyContendRank extends WndBase<ContendRankSkin> {
    static get Ins(): WndFamilyContendRank {
        return Ins(WndFamilyContendRank);
    }
    static wnd = { id: WND.guildContendRank, skin: 'ContendRankSkin', zVal: DEPTH.guildWarPopUp, need_black: true };

    private tab: number = RANKING_TAB.ranking;

    /** @param tab of `RANKING_TAB` */
    OpenFor(tab: number): void {
        this.tab = tab;
        UIMgr.Ins.OpenWindow(WND.guildContendRank);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], ContendRankTbl);
        this.AddRbtEvt('pk1', () => {
            this.tab = ui.GetSelectionVal(this.curSkin?.pk1);
            this.OnUpdateUI();
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_RANK, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            entries = RankDataMgr.Ins.GetRankDate(RANK_TYPE.guildContend).flatMap(it => it ?? []),
            // The chosen tab waits for the ranking.
            tab = entries.length ? this.tab : RANKING_TAB.awards;
        ui.showInLayout(skin?.rbG1, entries.length > 0);
        ui.ShowCtrl(skin?.G_1, tab === RANKING_TAB.ranking);
        ui.ShowCtrl(skin?.G_2, tab === RANKING_TAB.awards);
        ui.SetSelectionVal(skin?.pk1, tab);
        if (tab === RANKING_TAB.ranking) this.showRanking(entries);
        else {
            MainCommon.SetGiftShow(s_gift.Ins.QueryImm(GUILD_BATTLE_WIN_GIFT), SHOWN_GIFTS, 'win', skin, false, true);
            MainCommon.SetGiftShow(s_gift.Ins.QueryImm(GUILD_BATTLE_LOSE_GIFT), SHOWN_GIFTS, 'lost', skin, false, true);
        }
    }

    private showRanking(entries: RankDataInfo[]): void {
        const skin = this.curSkin,
            pair = FamilyContendMgr.Ins.getGuildGroup(),
            [own, rival] = pair?.guilds ?? [],
            ranking = RankDataMgr.Ins.getRankByType(RANK_TYPE.guildContend);
        if (!skin) return;
        const parts = [
            [own, skin.my_guild_name, skin.my_guild_power, skin.my_guild_point, skin.my_guild_state],
            [rival, skin.else_guild_name, skin.else_guild_power, skin.else_guild_point, skin.else_guild_state],
        ] as const;
        for (const [guild, name, power, point, state] of parts) {
            if (!guild) continue;
            ui.SetText(name, guild.szGuildName);
            ui.SetText(power, MainCommon.MoneyFormate(guild.nBattlePower));
            ui.SetText(point, guild.nScore);
            ui.ShowCtrl(state, !!pair?.idWiner);
            ui.SetImg(state, pair?.idWiner === guild.idGuild ? 'win_png' : 'lose_png');
        }
        ui.SetListData(skin.list, entries);
        ui.SetText(skin.myrank, ranking?.GetUserTop() || ui.text(TEXT.unranked));
        ui.SetText(skin.rName, ownName());
        ui.SetText(skin.jf, ranking?.GetUserValue() ?? 0);
    }
}

class ContendRankTbl extends BaseItemRenderer<ContendRankRowSkin, RankDataInfo> {
    static skin = 'ContendRankRowSkin';

    override OnDataChg(): void {
        const { parts, data } = this;
        MainCommon.showRankUITbl(parts, data.pos, 'rankImg', 'bg');
        ui.ShowCtrl(parts.rank, data.pos > MEDALS);
        ui.SetText(parts.rank, data.pos);
        ui.SetText(parts.jf, data.val);
        ui.SetText(parts.rName, data.name);
        ui.SetImg(parts.pos, data.extData === VQGuildMgr.Ins.GetMyGuildId() ? 'vxbg1845_1_png' : 'vxbg1845_2_png');
    }
}
