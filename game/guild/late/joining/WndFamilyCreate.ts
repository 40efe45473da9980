import { Event } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    askToPay,
    ATTR,
    checkInput,
    EVT_GUILD_CREATED,
    EVT_GUILD_INFO,
    GUILD_CREATE_COST,
    GUILD_JOB,
    GUILD_NAME_LEN,
    ITEM,
    MainCommon,
    openGuild,
    s_sys_open_limit,
    ui,
    VQAttrObserver,
    VQGuildMgr,
    WND,
    WndBase,
} from '#game';
import { JOIN_CONDITION, JoinConditionChoice, MsgGuild } from '#late';
import type { FamilyCreateSkin } from '#types';
import { TEXT } from '#texts';

const SYSTEM_FOUNDING = 81;
/** A Chinese character has two thirds of its bytes as width. */
const NAME_WIDTH = (GUILD_NAME_LEN / 3) * 2;
const FIRST_LEVEL = 50;

/** Founds a guild. */
export class WndFamilyCreate extends WndBase<FamilyCreateSkin> {
    static get Ins(): WndFamilyCreate {
        return Ins(WndFamilyCreate);
    }
    static wnd = { id: WND.guildCreation, skin: 'FamilyCreateSkin', need_black: true };

    private condition!: JoinConditionChoice;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.condition = new JoinConditionChoice(this.curSkin!.condition, FIRST_LEVEL);
        ui.SetText(this.curSkin?.CostNum, GUILD_CREATE_COST);
        ui.SetImgEx(this.curSkin?.cost_item, ITEM.giftMoney);
        this.AddEvt('BtnCreate', this.onCreate);
        this.AddEvt('FamilyName', this.showLock, this, Event.CHANGE);
    }

    override OnInit(): void {
        super.OnInit();
        // The guild's record may come before the answer, or after it.
        for (const event of [EVT_GUILD_CREATED, EVT_GUILD_INFO]) this.listen(Observer, event, this.retCreateSuc);
        this.listen(VQAttrObserver, ATTR.level, this.showLock);
        ui.SetText(this.curSkin?.FamilyName, '');
        this.condition.choose(JOIN_CONDITION.consent);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showLock();
    }

    private readonly typed = (): string => ui.GetText(this.curSkin?.FamilyName).trim();

    private showLock(): void {
        const isOpen = s_sys_open_limit.Ins.checkOpen(SYSTEM_FOUNDING);
        const hasName = !!this.typed();
        const why = isOpen ? (hasName ? undefined : TEXT.typeGuildName) : () => MainCommon.requireSystem(SYSTEM_FOUNDING);
        // A tap tells how long the player has to wait.
        ui.toggleAbleShow(this.curSkin?.BtnCreate, isOpen && hasName && VQGuildMgr.Ins.CheckJoinCD(), why);
        ui.ShowCtrl(this.curSkin?.create_tip, !isOpen);
    }

    private onCreate(): void {
        if (!VQGuildMgr.Ins.CheckJoinCD(true)) return;
        const name = this.typed();
        checkInput(this.typed, NAME_WIDTH, this, isAllowed => {
            if (isAllowed)
                askToPay(
                    () => ui.text(TEXT.askCreateGuild, GUILD_CREATE_COST),
                    () => this.found(name),
                );
        });
    }

    private found(name: string): void {
        if (MainCommon.CheckItemNum(ITEM.giftMoney, GUILD_CREATE_COST)) MsgGuild.CreateCreateGuild(name, '').send();
        else MainCommon.ItemUnEnoughTips(ITEM.giftMoney, GUILD_CREATE_COST);
    }

    /** Another guild may have admitted the player meanwhile. */
    private retCreateSuc(): void {
        const guild = VQGuildMgr.Ins.GetMyGuildInfo(),
            hasFounded = guild?.job === GUILD_JOB.leader,
            { chosen } = this.condition;
        if (!guild) return;
        if (hasFounded && chosen) MsgGuild.SetFamilyJoinConditionReq(...chosen).send();
        for (const id of [WND.guildCreation, WND.guildList]) UIMgr.Ins.CloseWindow(id);
        if (hasFounded) openGuild();
    }
}
