import { clearTimeout, setTimeout, Tween } from '#engine';
import { Ins, Observer, UIEffect } from '#core';
import {
    AchieveMgr,
    askToPay,
    EVT_ACHIEVE_GOT,
    EVT_ACHIEVE_PROGRESS,
    EVT_GUILD_BEAST_LEVELS,
    EVT_GUILD_BEASTS,
    EVT_GUILD_GOD_POWER,
    EVT_GUILD_INFO,
    EVT_GUILD_LEFT,
    EVT_GUILD_PRAYED,
    FB_MAX_PRAY_COUNT,
    FB_OPEN_LEV,
    FB_PRAY_COST,
    FB_PRAY_OPEN_LEV,
    FLAG,
    Flag,
    ITEM,
    MainCommon,
    MINUTE_MS,
    partN,
    s_achieve,
    SECOND_MS,
    ui,
    VQAttrObserver,
    VQGuildMgr,
    WND,
    WndBase,
    WndOpenPackage,
} from '#game';
import { BEASTS, FamilyBeastMgr, FB_DOT, FBFlag, FBHPInfoMgr, MsgGuild, s_fb_levup, s_guild_job, s_guild_up } from '#late';
import type { FBMainSkin } from '#types';
import { TEXT } from '#texts';

const PLACES = 5,
    CENTRE = 2;
const STEP_MS = 500;
const REWARDS = 2;
const PRAYED = 'shentan';
const BOX = { shut: 'vxwd645_1_png', ready: 'vxwd645_2_png', taken: 'vxwd645_3_png' };

/** Beasts follow each other in a ring. */
const wrap = (type: number) => ((((type - 1) % BEASTS) + BEASTS) % BEASTS) + 1;

/** A prayer costs the first of these that the player has. */
const PAYMENTS = [
    [ITEM.prayerItem, 1],
    [ITEM.giftMoney, FB_PRAY_COST],
    [ITEM.premiumMoney, FB_PRAY_COST],
] as const;
const payment = () => PAYMENTS.find(([item, count]) => MainCommon.CheckItemNumEx(item, count));

/** The guild's beasts: members pray for god power, officers raise the beasts with it. */
export class WndFBMain extends WndBase<FBMainSkin> {
    static get Ins(): WndFBMain {
        return Ins(WndFBMain);
    }
    static wnd = { id: WND.guildBeasts, skin: 'FBMainSkin', need_black: true };

    /** The chosen beast; 0 while none is known. */
    private selIdType = 1;
    /** The choice stays when levels come: the player has stepped to a beast, or the first answer has chosen one. */
    private isChosen = false;
    private isAning = false;
    /** The places of the row, from the left; the outer ones are out of sight. */
    private places: { x: number; scale: number }[] = [];

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        this.places = this.bodies().map(({ x, scaleX }) => ({ x, scale: scaleX }));
        this.AddEvt('button_left', () => this.step(-1));
        this.AddEvt('button_right', () => this.step(1));
        for (const body of this.bodies()) this.AddEvtObj(body, () => this.step(Math.sign(body.x - this.places[CENTRE].x)));
        this.AddClickCTEvt('pray', this.onPray);
        this.AddClickCTEvt('lev_up', this.onLevUp);
        this.AddEvt('bt_box', this.onBox);
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.guildBeastRulesTitle, TEXT.guildBeastRules));
        for (let i = 1; i <= REWARDS; i++) this.AddEvtObj(partN(skin, 'get_item', i), e => MainCommon.ShowItemTip(e));
    }

    override OnInit(): void {
        super.OnInit();
        const skin = this.curSkin;
        // In the evening the beasts can be raised again.
        this.every(SECOND_MS, this.showLevel);
        this.isChosen = false;
        this.listen(Observer, EVT_GUILD_BEASTS, () => {
            if (!this.isChosen) this.chooseLowest();
            this.isChosen = true;
            this.OnUpdateUI();
        });
        this.listen(Observer, EVT_GUILD_GOD_POWER, this.showLevel);
        this.listen(Observer, EVT_GUILD_INFO, this.showLevel);
        this.listen(Observer, EVT_GUILD_BEAST_LEVELS, () => {
            this.showBeasts();
            this.showLevel();
        });
        this.listen(Observer, EVT_GUILD_PRAYED, () => UIEffect.AddEffectFront(skin?.ani_pray, PRAYED, undefined, 1));
        for (const event of [EVT_ACHIEVE_PROGRESS, EVT_ACHIEVE_GOT]) this.listen(Observer, event, this.showPrayer);
        for (const [item] of PAYMENTS) this.listen(VQAttrObserver, item, this.showPrayer);
        this.listen(Observer, EVT_GUILD_LEFT, this.SimpleClose);
        this.bindDot(skin?.pray_flag, FLAG.fb, () => Flag.Get(FLAG.fb, FB_DOT.prayer));
        this.bindDot(skin?.box_flag, FLAG.fb, () => Flag.Get(FLAG.fb, FB_DOT.box));
        this.isAning = false;
        this.ask();
        // Other members pray and raise the beasts, too.
        this.every(MINUTE_MS, this.ask);
        this.chooseLowest();
    }

    private ask(): void {
        const guild = VQGuildMgr.Ins.GetMyGuildInfo();
        if (!guild) return;
        MsgGuild.QueryGodPowerReq().send();
        if (guild.lev >= FB_OPEN_LEV) MsgGuild.GodBeastInfoListReq().send();
    }

    /** The beast of the lowest level comes first. */
    private chooseLowest(): void {
        const all = [...FamilyBeastMgr.Ins.GetFBInfoDic().values()].sort((a, b) => a.u16Lev - b.u16Lev || a.i64Type - b.i64Type);
        this.selIdType = VQGuildMgr.Ins.GetMyGuildId() ? (all[0]?.i64Type ?? 0) : 1;
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showBeasts();
        this.showLevel();
        this.showPrayer();
    }

    // The row of beasts

    private bodies() {
        return Array.from({ length: PLACES }, (_, i) => partN(this.curSkin, 'body', i + 1)!);
    }

    private showBeasts(): void {
        // The end of a step shows the beasts anew.
        if (this.isAning) return;
        for (const [i, part] of this.bodies().entries()) {
            const type = wrap(this.selIdType - CENTRE + i),
                row = s_fb_levup.Ins.Query(type, FamilyBeastMgr.Ins.GetFBLev(type)),
                { x, scale } = this.places[i];
            Tween.removeAll(part);
            part.x = x;
            part.scaleX = part.scaleY = scale;
            ui.ShowCtrl(part, i > 0 && i < PLACES - 1);
            ui.SetStr(part.fb_name, TEXT.guildBeastLevelAndName, row?.lev ?? 1, row?.fb_name ?? '');
            UIEffect.DelSeqAni(part.ani);
            if (row) MainCommon.AddModelWithScale(part.ani, row.body, 'd_stand');
        }
    }

    /** Moves the row by one beast. */
    private step(direction: number): void {
        if (!direction || this.isAning || !this.curSkin) return;
        this.isAning = this.isChosen = true;
        for (const [i, part] of this.bodies().entries()) {
            const to = this.places[i - direction];
            ui.ShowCtrl(part, true);
            if (to) Tween.get(part).to({ x: to.x, scaleX: to.scale, scaleY: to.scale }, STEP_MS, 'sineOut');
        }
        const stepped = () => {
            this.isAning = false;
            this.selIdType = wrap(this.selIdType + direction);
            this.showBeasts();
            this.showLevel();
        };
        const timer = setTimeout(stepped, null, STEP_MS);
        this.untilHidden(() => clearTimeout(timer));
    }

    // Levels

    private showLevel(): void {
        const skin = this.curSkin,
            guild = VQGuildMgr.Ins.GetMyGuildInfo(),
            beasts = FamilyBeastMgr.Ins,
            power = beasts.GetGodPower(),
            beast = beasts.GetFBInfo(this.selIdType),
            row = beast && s_fb_levup.Ins.Query(this.selIdType, beast.u16Lev),
            next = beast && s_fb_levup.Ins.Query(this.selIdType, beast.u16Lev + 1);
        if (!skin || !guild) return;
        ui.SetStr(skin.god_value, TEXT.guildGodPower, power, s_guild_up.Ins.Query(guild.lev)?.max_god_power ?? 0);
        ui.ShowCtrl(skin.next_lev_g, !!next);
        ui.ShowCtrl(skin.lev_up_g, !!next && s_guild_job.Ins.canGBLevUp(guild.job));
        ui.ShowCtrl(skin.lev_flag, beasts.CanLevUp(this.selIdType));
        if (!row) return;
        ui.toggleAbleShow(skin.lev_up, FBHPInfoMgr.Ins.CanRecovery() && power >= row.need_god_power);
        ui.SetStr(skin.need_god_value, TEXT.progressOfNeeded, power, row.need_god_power);
        ui.SetText(skin.att, row.attr_desc);
        ui.SetStr(skin.god_lev, TEXT.guildBeastNameAndLevel, row.fb_name, row.lev);
        if (!next) return;
        ui.SetText(skin.att_next, next.attr_desc);
        ui.SetStr(skin.god_next_lev, TEXT.guildBeastNameAndLevel, next.fb_name, next.lev);
    }

    private onLevUp(): void {
        const guild = VQGuildMgr.Ins.GetMyGuildInfo(),
            beast = FamilyBeastMgr.Ins.GetFBInfo(this.selIdType),
            row = beast && s_fb_levup.Ins.Query(this.selIdType, beast.u16Lev);
        if (!FBHPInfoMgr.Ins.CanRecovery()) return void ui.refuse(TEXT.raiseBeastHours);
        if (this.isAning) return void ui.refuse(TEXT.waitForBeastAnimation);
        if (!guild || !beast) return;
        if (!s_guild_job.Ins.canGBLevUp(guild.job)) return void ui.refuse(TEXT.guildJobCannotRaiseBeast);
        if (!row) return;
        if (FamilyBeastMgr.Ins.GetGodPower() < row.need_god_power) return void ui.refuse(TEXT.guildGodPowerShort);
        MsgGuild.GodBeastLevUpReq(this.selIdType).send();
    }

    // Prayers

    private showPrayer(): void {
        const skin = this.curSkin,
            flag = FBFlag.Ins,
            achievements = AchieveMgr.Ins,
            prayed = achievements.GetCurVal(flag.achType),
            isOver = prayed >= FB_MAX_PRAY_COUNT;
        if (!skin) return;
        ui.SetImg(skin.bt_box, flag.HasGotBox ? BOX.taken : flag.CanGetBox ? BOX.ready : BOX.shut);
        ui.ShowCtrl(skin.pray_g, !isOver);
        ui.ShowCtrl(skin.overG, isOver);
        ui.SetPrgInfo(skin.pro, achievements.GetTotalVal(flag.achType), FB_MAX_PRAY_COUNT);
        const goal = s_achieve.Ins.QueryForTask(flag.achType, prayed + 1);
        if (isOver || !goal) return;
        for (let i = 1; i <= REWARDS; i++) {
            const cell = partN(skin, 'get_item', i),
                it = goal.GiftArr[i - 1];
            ui.showInLayout(cell, !!it);
            if (it) MainCommon.SetItemById(cell, it.itemtype, it.item_data);
        }
        const [item, count] = payment() ?? PAYMENTS.at(-1)!;
        ui.SetImgEx(skin.cost_item, item);
        ui.SetText(skin.cost, count);
    }

    private onPray(): void {
        const guild = VQGuildMgr.Ins.GetMyGuildInfo(),
            cost = payment(),
            isOver = () => AchieveMgr.Ins.GetCurVal(FBFlag.Ins.achType) >= FB_MAX_PRAY_COUNT,
            pray = () => MsgGuild.GuildPrayReq().send();
        if (!guild) return;
        if (guild.lev < FB_PRAY_OPEN_LEV) ui.refuse(TEXT.needsGuildLevel, FB_PRAY_OPEN_LEV);
        else if (isOver()) ui.refuse(TEXT.prayersOfDayUsed);
        else if (!cost) MainCommon.ItemUnEnoughTips(ITEM.premiumMoney, FB_PRAY_COST);
        else if (cost[0] === ITEM.premiumMoney)
            askToPay(() => (!isOver() && payment()?.[0] === ITEM.premiumMoney ? ui.text(TEXT.askPrayForPremium, FB_PRAY_COST) : ''), pray);
        else pray();
    }

    private onBox(): void {
        const flag = FBFlag.Ins,
            goal = s_achieve.Ins.QueryForTask(flag.mFinishAchType, flag.mFinishAchGoalVal);
        if (flag.HasGotBox) ui.refuse(TEXT.awardAlreadyClaimed);
        else if (goal) {
            const whyNot = flag.CanGetBox ? '' : ui.text(TEXT.prayerBoxNeedsPrayers, FB_MAX_PRAY_COUNT);
            WndOpenPackage.Ins.SetInfo(goal.GiftID, flag.CanGetBox, goal.GoalVal, false, whyNot);
            ui.openFor(WND.packagePreview, goal.AchieveType);
        }
    }
}
