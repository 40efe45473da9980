import { Event } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    askForName,
    ATTR,
    BitTest,
    CHANGENAME_COST,
    checkInput,
    EVT_GUILD_RENAMED,
    EVT_USER_RENAMED,
    GUILD_CHANGENAME_EMONEY,
    ITEM,
    MainCommon,
    MaxGuildNameLen,
    MaxUserNameLen,
    MsgGuild,
    ownAttr,
    ownName,
    ui,
    UIFlyWndMgr,
    VQGuildMgr,
    WND,
    WndBase,
    WndConfirm,
    YES_NO,
} from '#game';
import type { ChangeNameSkin } from '#types';
import { TEXT } from '#texts';

/** Bits of what the player has done; this one says that the free change of the name is used up. */
const BIT_RENAMED = 30;

enum NAME {
    role,
    guild,
}

interface Naming {
    old: string;
    /** Greatest width of a name. */
    limit: number;
    /** 0 for a change that is free. */
    cost: number;
}

/** Gives the player's role or his guild another name. */
export class WndChangeName extends WndBase<ChangeNameSkin> {
    static get Ins(): WndChangeName {
        return Ins(WndChangeName);
    }
    static wnd = { id: WND.rename, skin: 'Change_nameSkin', need_black: true };

    private mtype = NAME.role;
    private newName = '';

    get MType(): NAME {
        return this.mtype;
    }

    OpenFor(type: NAME): void {
        this.mtype = type;
        UIMgr.Ins.OpenWindow(WND.rename);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('UserName', this.showButton, this, Event.CHANGE);
        this.AddEvt('BtnOK', this.onOk);
        this.AddEvt('BtnCancel', this.SimpleClose);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, this.mtype === NAME.role ? EVT_USER_RENAMED : EVT_GUILD_RENAMED, this.onSetRet);
        // A refresh keeps what was typed since.
        ui.SetVal(this.curSkin?.UserName, this.naming.old);
    }

    private get naming(): Naming {
        if (this.mtype === NAME.role) {
            const isPaid = BitTest(ownAttr(ATTR.flags), BIT_RENAMED);
            return { old: ownName(), limit: MaxUserNameLen, cost: isPaid ? CHANGENAME_COST : 0 };
        }
        const guild = VQGuildMgr.Ins.GetMyGuildInfo();
        return guild?.idGuild
            ? { old: guild.guildName, limit: MaxGuildNameLen, cost: guild.bFreeNameFlag ? 0 : GUILD_CHANGENAME_EMONEY }
            : { old: '', limit: 0, cost: 0 };
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            { cost } = this.naming;
        ui.showInLayout(skin?.CostItem, !!cost);
        ui.SetText(skin?.CostLabel, cost ? `x${cost}` : ui.text(TEXT.renameFree));
        ui.SetStr(skin?.title, this.mtype === NAME.guild ? TEXT.guildRename : TEXT.rename);
        this.showButton();
    }

    private readonly typed = (): string => ui.GetText(this.curSkin?.UserName).trim();

    private showButton(): void {
        ui.toggleAbleShow(this.curSkin?.BtnOK, this.typed() !== this.naming.old, TEXT.nameUnchanged);
    }

    private onOk(): void {
        checkInput(this.typed, this.naming.limit, this, this.chgName);
    }

    private chgName(passed: boolean): void {
        if (!passed) return;
        this.newName = this.typed();
        const { cost } = this.naming;
        if (!cost) return this.send(false);
        const question = ui.text(this.mtype === NAME.guild ? TEXT.askGuildRename : TEXT.askRename, cost);
        WndConfirm.Ins.openFor(question, YES_NO, this, () => this.checkCost(ITEM.premiumMoney, cost, false));
    }

    private checkCost(itemType: number, count: number, flag: boolean): void {
        if (MainCommon.CheckItemNum(itemType, count, flag)) this.send(true);
        else MainCommon.ItemUnEnoughTips(itemType, count);
    }

    private send(paid: boolean): void {
        if (this.mtype === NAME.role) askForName(this.newName);
        else MsgGuild.CreateSetGuildName(this.newName, paid).send();
    }

    /** With an error the window stays, for another try. */
    private onSetRet(e: Event): void {
        if (e.data) return;
        UIFlyWndMgr.Ins.openSuccessTipWindow2(TEXT.renamed);
        this.SimpleClose();
    }
}
