import { Ins, Observer, UIEffect } from '#core';
import {
    BaseItemRenderer,
    EVT_GUILD_HALL,
    EVT_GUILD_INFO,
    EVT_GUILD_LOG,
    FLAG,
    GetGuildBoxGift,
    GetGuildBoxVal,
    GetGuildBuildAct,
    GetGuildBuildCost,
    GetGuildBuildCostItem,
    GetGuildBuildDevote,
    GetGuildBuildPoint,
    GUILD_ACTIVE_PROGRESS_MAX,
    GUILD_BAIBAI3_DAY_MAX,
    GUILD_BAIBAI_DAY_NUM,
    GUILD_LOG_NUM,
    MainCommon,
    NAV_PAGE,
    partN,
    RechargeFirstMgr,
    s_item_type,
    ui,
    VQGuildMgr,
    WND,
    WndBase,
    WndNavMgr,
    WndOpenPackage,
    type MyGuildInfo,
} from '#game';
import { FormateGuildLogString, GUILD_CHECK_MS, GUILD_LOG, MsgGuild, s_guild_up, showGuildExp, type GuildLogInfo } from '#late';
import type { FamilyBuildSkin, FamilyHallTblSkin } from '#types';
import { TEXT } from '#texts';

const KINDS = [1, 2, 3];
const SPLENDID = 3;
const BOX = { closed: 1, ready: 2, taken: 3 };
const OPEN_EFFECT = 'ui_baoxiang';
const COLOR = { left: 0x1fff1a, none: 0xff1419 };

const boxState = (guild: MyGuildInfo, box: number) =>
    box <= guild.u8ActiveGiftProgress ? BOX.taken : GetGuildBoxVal(box) > guild.u32TodayActivePoint ? BOX.closed : BOX.ready;

/** The guild's hall: a worship a day, boxes for the guild's activity, and who has worshipped. */
export class WndFamilyBuild extends WndBase<FamilyBuildSkin> {
    static get Ins(): WndFamilyBuild {
        return Ins(WndFamilyBuild);
    }
    static wnd = { id: WND.guildHall, skin: 'FamilyBuildSkin' };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin;
        for (const kind of KINDS) {
            const card = partN(skin, 'worship', kind);
            ui.SetStr(card?.devote, TEXT.worshipContribution, GetGuildBuildDevote(kind));
            ui.SetStr(card?.point, TEXT.worshipGuildExp, GetGuildBuildPoint(kind));
            ui.SetStr(card?.act, TEXT.worshipLiveness, GetGuildBuildAct(kind));
            ui.SetStr(card?.cost, TEXT.costs, MainCommon.CostFormate(GetGuildBuildCost(kind)));
            ui.SetImgEx(card?.cost_item, GetGuildBuildCostItem(kind));
            this.AddEvtObj(card?.build, () => this.onBuild(kind));
            this.AddEvtObj(partN(skin, 'Box', kind), () => this.onBox(kind));
        }
        ui.InitList(skin?.DataList, [], BTbl);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_GUILD_INFO, EVT_GUILD_HALL]) this.listen(Observer, event, this.updInfo);
        this.listen(Observer, EVT_GUILD_LOG, this.updLog);
        this.listenFlag(FLAG.guild, () => WndNavMgr.Ins.onFlag(NAV_PAGE.guild));
        const ask = () => MsgGuild.CreateQueryMyInfo().send();
        ask();
        this.every(GUILD_CHECK_MS, ask);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.updInfo();
        this.updLog();
    }

    private updLog(): void {
        const worships = VQGuildMgr.Ins.GetLogListByType(GUILD_LOG.worship);
        ui.SetListData(this.curSkin?.DataList, worships);
        this.showNone(this.curSkin?.none, !worships.length);
    }

    private updInfo(): void {
        const skin = this.curSkin,
            guild = VQGuildMgr.Ins.GetMyGuildInfo();
        if (!skin) return;
        if (!guild) return this.SimpleClose();
        // Each worship, also another member's, stands in the log.
        this.askOnce(() => MsgGuild.CreateQueryLog(1, GUILD_LOG_NUM).send(), guild.guildTodayBuildNum);
        const most = s_guild_up.Ins.GetMaxMember(guild.lev),
            activity = guild.u32TodayActivePoint,
            isFull = guild.dayHighBuild >= GUILD_BAIBAI3_DAY_MAX;
        ui.SetStr(skin.family_lev, TEXT.fetterLevel, guild.lev);
        ui.SetText(skin.FamilyMember, `${guild.memberNum}/${most}`);
        showGuildExp(skin.Familyexp, guild);
        ui.SetStr(skin.curBuildPrg, TEXT.guildLivenessToday, activity, GUILD_ACTIVE_PROGRESS_MAX);
        ui.SetPrgInfo(skin.ProBar, activity, GUILD_ACTIVE_PROGRESS_MAX);
        ui.SetStr(skin.buildPerNum, TEXT.guildWorshippersToday, guild.u32TodayBuildUser, most);
        ui.SetTextFlow(
            skin.build3_num,
            ui.text(TEXT.splendidWorshipsToday, guild.dayHighBuild, GUILD_BAIBAI3_DAY_MAX, isFull ? COLOR.none : COLOR.left),
        );
        for (const kind of KINDS) {
            const effect = partN(skin, 'awardini', kind),
                state = boxState(guild, kind);
            ui.SetImg(partN(skin, 'Box', kind), `box${kind}_${state}_png`);
            UIEffect.DelSeqAni(effect, OPEN_EFFECT);
            if (state === BOX.ready) UIEffect.AddEffectFront(effect, OPEN_EFFECT);
            const canBuild = guild.todayBaibaiNum < GUILD_BAIBAI_DAY_NUM && !(kind === SPLENDID && isFull);
            ui.toggleAbleShow(partN(skin, 'worship', kind)?.build, canBuild);
        }
    }

    private onBuild(kind: number): void {
        const guild = VQGuildMgr.Ins.GetMyGuildInfo(),
            item = GetGuildBuildCostItem(kind),
            cost = GetGuildBuildCost(kind);
        if (!guild) return;
        if (kind === SPLENDID && guild.dayHighBuild >= GUILD_BAIBAI3_DAY_MAX) ui.refuse(TEXT.splendidWorshipsUsed);
        else if (guild.todayBaibaiNum >= GUILD_BAIBAI_DAY_NUM) ui.refuse(TEXT.worshippedToday);
        else if (guild.guildTodayBuildNum >= s_guild_up.Ins.GetMaxMember(guild.lev)) ui.refuse(TEXT.worshippersOfDayFull);
        else if (MainCommon.CheckItemNum(item, cost)) MsgGuild.CreateBuildGuildHall(kind).send();
        else if (kind === SPLENDID && RechargeFirstMgr.Ins.isGot()) MainCommon.ItemUnEnoughTips(item, cost);
        else ui.refuse(TEXT.worshipItemShort, s_item_type.Ins.Query(item)?.name ?? '');
    }

    private onBox(box: number): void {
        const guild = VQGuildMgr.Ins.GetMyGuildInfo();
        if (!guild) return;
        const state = boxState(guild, box);
        WndOpenPackage.Ins.SetInfo(GetGuildBoxGift(box), state === BOX.ready, 0, state === BOX.taken);
        ui.openFor(WND.packagePreview, -box);
    }
}

export class BTbl extends BaseItemRenderer<FamilyHallTblSkin, GuildLogInfo> {
    static skin = 'FamilyHallTblSkin';

    override OnDataChg(): void {
        ui.SetTextFlow(this.parts.Tip, FormateGuildLogString(this.data));
    }
}
