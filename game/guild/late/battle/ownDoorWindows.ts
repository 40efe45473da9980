import { Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    askToPay,
    BaseItemRenderer,
    EVT_CROSS_USER_DETAILS,
    EVT_GUILD_BATTLE_OWN,
    EVT_GUILD_BEAST_HEALED,
    EVT_GUILD_BEAST_HEALTH,
    EVT_RANK,
    FB_HP_RECOVERY_COST,
    FB_HP_RECOVERY_SINGLE,
    Flag,
    FLAG,
    ITEM,
    MainCommon,
    MsgCard2,
    partN,
    RANK_TYPE,
    ROOM_SEATS,
    s_item_type,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
} from '#game';
import {
    BEAST,
    DOORS,
    FBHPInfoMgr,
    FmlBattleMgr,
    GetDoorDesc,
    GetTypeByDoorType,
    GUILD_SIDE,
    MsgGuild,
    NORTH_DOOR,
    RankDataMgr,
    s_fb_levup,
    showDoors,
    type RankDataInfo,
} from '#late';
import type { FamilyBattleOwnfamilyTbl, GuildBuffSkin, MyFBHPInfoSkin, MyFBInfoSkin } from '#types';
import { TEXT } from '#texts';

const PLACES = [1, 2] as const;
const LOG_ROWS = 50,
    LOG_MS = 3000;
const HEAL_MS = 350;
const POSE = 'd_stand';
const STATE = {
    hurt: { color: 0xfe7c25, outline: 0x661f1f, icon: 'wld_bgp104_1_png' },
    well: { color: 0x49df35, outline: 0x1d5d27, icon: 'wld_bgp104_png' },
};

/** The guild's own doors: what the rival has broken, how their beasts are, and who has healed them. */
export class WndMyFBInfo extends WndBase<MyFBInfoSkin> {
    static get Ins(): WndMyFBInfo {
        return Ins(WndMyFBInfo);
    }
    static wnd = { id: WND.guildBattleOwnDoors, skin: 'MyFBInfoSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const doors = this.curSkin!.doors;
        for (const door of DOORS) this.AddEvtObj(partN(doors, 'door', door), () => ui.openFor(WND.guildBattleOwnDoor, door));
        this.AddEvtObj(doors.door4_state, () => ui.openFor(WND.guildBattleOwnDoor, NORTH_DOOR));
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.gateGuardRulesTitle, TEXT.gateGuardRules));
        ui.InitList(this.curSkin?.list, [], RecoveryLogTbl);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_GUILD_BATTLE_OWN, EVT_GUILD_BEAST_HEALED, EVT_GUILD_BEAST_HEALTH])
            this.listen(Observer, event, this.showDoors);
        this.listen(Observer, EVT_RANK, this.showLog);
        MsgGuild.AskkBattleDetail(GUILD_SIDE.own).send();
        this.ask();
        this.every(LOG_MS, this.ask);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showDoors();
        this.showLog();
    }

    /** Asks again and again, since other members heal and raise the beasts, too. */
    private ask(): void {
        MsgGuild.QueryFBHPListReq().send();
        MsgCard2.CreateQueryRankInfo(RANK_TYPE.guildHealings, 0, LOG_ROWS - 1).send();
    }

    private showDoors(): void {
        const own = FmlBattleMgr.Ins.GetGBInfo(GUILD_SIDE.own),
            doors = this.curSkin?.doors;
        if (!own || !doors) return;
        showDoors(doors, own.breakFlag);
        for (const door of DOORS) {
            showBuff(partN(doors, 'door_attack_', door), door, BEAST.attack);
            showBuff(partN(doors, 'door_defense_', door), door, BEAST.defence);
        }
    }

    private showLog(): void {
        const ranking = RankDataMgr.Ins.getRankByType(RANK_TYPE.guildHealings),
            rows = ranking?.GetAllRankData().filter(Boolean) ?? [];
        ui.SetListData(this.curSkin?.list, rows);
        ui.ShowCtrl(this.curSkin?.none, !!ranking && !rows.length);
    }
}

/** Whether a beast of the door helps fully. */
function showBuff(part: GuildBuffSkin | undefined, door: number, kind: number): void {
    const isHurt = !!FBHPInfoMgr.Ins.GetFBHPInfo(GetTypeByDoorType(door, kind))?.isHurt,
        name = ui.text(TEXT.gateBeastAttack + kind);
    ui.showInLayout(part, true);
    ui.ShowCtrl(part?.buff, !isHurt);
    ui.ShowCtrl(part?.debuff, isHurt);
    ui.SetText(part?.well, name);
    ui.SetText(part?.hurt, name);
}

/** A member, and how often he has healed. */
class RecoveryLogTbl extends BaseItemRenderer<FamilyBattleOwnfamilyTbl, RankDataInfo> {
    static skin = 'family_battle_ownfamily_tbl';

    override OnDataChg(): void {
        ui.SetText(this.parts.user_name, this.data.name);
        ui.SetStr(this.parts.reward, TEXT.timesCount, this.data.val);
    }
}

/** One of the guild's doors: its two beasts, which members can heal, and the teams that guard it. */
export class WndMyFBHPInfo extends WndBase<MyFBHPInfoSkin> {
    static get Ins(): WndMyFBHPInfo {
        return Ins(WndMyFBHPInfo);
    }
    static wnd = { id: WND.guildBattleOwnDoor, skin: 'MyFBHPInfoSkin', need_black: true };

    private door = 1;
    /** The beast whose healing is on its way; 0 for none. */
    private healed = 0;

    openFor(door: number): void {
        this.door = door;
        UIMgr.Ins.OpenWindow(FmlBattleMgr.Ins.HasArmy ? WND.guildBattleOwnDoor : WND.guildBattleNoOpponent);
    }

    private typeAt(place: number): number {
        return GetTypeByDoorType(this.door, place - 1);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const place of PLACES) this.AddClickCTEvt(`treat${place}`, () => this.heal(this.typeAt(place)), this, HEAL_MS);
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.healBeastRulesTitle, TEXT.healBeastRules));
    }

    override OnInit(): void {
        super.OnInit();
        const skin = this.curSkin;
        this.listen(Observer, EVT_GUILD_BATTLE_OWN, this.OnUpdateUI);
        this.listen(Observer, EVT_GUILD_BEAST_HEALTH, this.showBeasts);
        this.listen(Observer, EVT_GUILD_BEAST_HEALED, this.onHealed);
        this.listen(Observer, EVT_CROSS_USER_DETAILS, this.showTeams);
        for (const item of [ITEM.giftMoney, ITEM.premiumMoney]) this.listen(VQAttrObserver, item, this.showBeasts);
        for (const place of PLACES) this.bindDot(skin?.[`treat_flag${place}`], FLAG.fbhpInfo, () => Flag.Get(FLAG.fbhpInfo, place));
        this.healed = 0;
        if (!FmlBattleMgr.Ins.HasInfo(GUILD_SIDE.own)) MsgGuild.AskkBattleDetail(GUILD_SIDE.own).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        if (this.curSkin) this.curSkin.frame.title = GetDoorDesc(this.door);
        this.showBeasts();
        this.showTeams();
    }

    private showBeasts(): void {
        const skin = this.curSkin;
        if (!skin) return;
        for (const place of PLACES) {
            const info = FBHPInfoMgr.Ins.GetFBHPInfo(this.typeAt(place)),
                row = info && s_fb_levup.Ins.Query(info.u8idType, info.u16Lev);
            ui.ShowCtrl(skin[`prect_G_${place}`], !!row);
            if (!info || !row) continue;
            const look = info.isHurt ? STATE.hurt : STATE.well,
                state = skin[`prect_state_${place}`],
                cost = VQComAttrMgr.Ins.QueryAmount(ITEM.giftMoney) >= FB_HP_RECOVERY_COST ? ITEM.giftMoney : ITEM.premiumMoney;
            // A body that is shown already goes on moving.
            if (!UIEffect.GetEffect(skin[`prect_${place}`], row.body + POSE)) UIEffect.DelSeqAni(skin[`prect_${place}`]);
            MainCommon.AddModelWithScale(skin[`prect_${place}`], row.body, POSE);
            ui.SetText(skin[`prect_lev_${place}`], `Lv.${row.lev}`);
            ui.SetText(skin[`prect_name_${place}`], row.fb_name);
            ui.SetPrgInfo(skin[`prect_hp_${place}`], info.u32Hp, info.u32HpTopLimit);
            ui.SetText(state, info.GetHPStateDesc());
            ui.SetTxtColor(state, look.color);
            ui.SetTxtStrokeColor(state, look.outline);
            ui.SetImg(skin[`prect_state_icon_${place}`], look.icon);
            ui.SetText(skin[`prect_buff_${place}`], info.GetHPBuffDesc());
            ui.ShowCtrl(skin[`btn_g${place}`], info.isHurt);
            ui.SetImgEx(skin[`cost_img${place}`], cost);
            ui.SetTextByFlag(skin[`cost_desc${place}`], FB_HP_RECOVERY_COST, VQComAttrMgr.Ins.QueryAmount(cost) >= FB_HP_RECOVERY_COST);
        }
    }

    private showTeams(): void {
        const skin = this.curSkin,
            battle = FmlBattleMgr.Ins;
        if (!skin) return;
        for (const place of PLACES) {
            ui.ShowCtrl(skin[`teamG${place}`], battle.GetLookFace(this.door, place, GUILD_SIDE.own).IsEffect());
            const isNorth = this.door === NORTH_DOOR;
            ui.SetText(
                skin[`team_name${place}`],
                isNorth ? ui.text(TEXT.northGateTeam) : ui.text(TEXT.gateTeam, GetDoorDesc(this.door), place),
            );
            const guards = battle.GetUserInfo(this.door, place, GUILD_SIDE.own);
            for (let seat = 1; seat <= ROOM_SEATS; seat++) {
                const slot = skin[`team${place}_${seat as 1 | 2 | 3}`],
                    guard = guards[seat - 1];
                ui.ShowCtrl(slot, !!guard);
                if (!guard) continue;
                MainCommon.showCommonRoleAvatar(slot.face, guard.look, 0, guard.uid);
                ui.SetText(slot.user_name, guard.userName);
                ui.SetText(slot.battle_power, MainCommon.MoneyFormate(guard.bp));
            }
        }
    }

    private heal(type: number): void {
        const has = (item: number) => VQComAttrMgr.Ins.QueryAmount(item) >= FB_HP_RECOVERY_COST,
            send = () => MsgGuild.QueryFBReHPReq(type, 1).send();
        if (!FBHPInfoMgr.Ins.CanRecoveryEx()) return void ui.refuse(TEXT.healBeastHours);
        if (has(ITEM.giftMoney)) {
            if (send()) this.healed = type;
        } else if (!has(ITEM.premiumMoney)) MainCommon.ItemUnEnoughTips(ITEM.premiumMoney, FB_HP_RECOVERY_COST);
        else {
            const question = ui.text(TEXT.askHealGuildBeast, FB_HP_RECOVERY_COST, s_item_type.Ins.QueryName(ITEM.premiumMoney)),
                isOffered = () => FBHPInfoMgr.Ins.CanRecoveryEx() && !!FBHPInfoMgr.Ins.GetFBHPInfo(type)?.isHurt;
            askToPay(() => (isOffered() ? question : ''), send);
        }
    }

    private onHealed(): void {
        this.OnUpdateUI();
        const { healed, curSkin: skin } = this,
            place = healed % 2 ? 1 : 2;
        this.healed = 0;
        if (!healed || !skin) return;
        ui.SetText(skin[`gain_${place}`], `+${FB_HP_RECOVERY_SINGLE}`);
        ui.PlayTweenG(skin[`rise_${place}`]);
    }
}
