import { Event } from '#engine';
import { Message, Observer, UIMgr } from '#core';
import {
    ATTR,
    EVT_GUILD_APPLICATIONS,
    EVT_GUILD_FOUND,
    EVT_GUILD_INFO,
    EVT_GUILD_LEFT,
    EVT_GUILD_LIST,
    EVT_SERVER_TICK,
    ui,
    VQAttrObserver,
    VQGuildMgr,
    WND,
    WndBase,
    type BaseItemRenderer,
} from '#game';
import { GUIDE_PROMPT, MsgGuild, WndFamilyGuide, type GuildInfo } from '#late';
import type { Maker } from '#engine';
import type { FamilyListSkin } from '#types';
import { TEXT } from '#texts';

/** The guilds by their place, page after page, with a search by name. */
export abstract class WndGuildListBase<S extends Omit<FamilyListSkin, 'check1'>> extends WndBase<S> {
    protected override readonly followsVip = false;
    /** The page shown, from 1. */
    protected order = 1;
    /** 1 shows only guilds with room. */
    protected limit = 0;
    /** The player had no guild when the window opened. */
    private isLooking = false;

    protected abstract readonly rowClass: Maker<BaseItemRenderer<any, GuildInfo>>;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        this.AddEvtObj(skin.CreateFamily, () => ui.openFor(WND.guildCreation));
        this.AddEvtObj(skin.Search, this.onSearch);
        this.AddEvtObj(skin.EditFamilyName, this.onInputChg, this, Event.CHANGE);
        this.AddEvtObj(skin.button_left, () => this.turn(-1));
        this.AddEvtObj(skin.button_right, () => this.turn(1));
        ui.InitList(skin.DataList, [], this.rowClass);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_GUILD_FOUND, this.retSearch);
        this.listen(Observer, EVT_GUILD_APPLICATIONS, this.redrawRows);
        for (const event of [EVT_GUILD_LEFT, EVT_GUILD_INFO]) this.listen(Observer, event, this.resetWnd);
        this.listen(Observer, EVT_GUILD_LIST, this.getListData);
        for (const attr of [ATTR.level, ATTR.battlePower]) this.listen(VQAttrObserver, attr, this.redrawRows);
        // The pause after leaving a guild ends.
        this.listen(Observer, EVT_SERVER_TICK, this.redrawRows);
        this.isLooking = !VQGuildMgr.Ins.GetMyGuildId();
        this.order = 1;
        this.limit = 0;
        this.askData();
        WndFamilyGuide.Ins.openOnce(GUIDE_PROMPT.guilds);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.getListData();
    }

    /** Leaves the name that is being typed, and what was found. */
    private redrawRows(): void {
        ui.RefreshList(this.curSkin?.DataList);
    }

    protected askData(): void {
        const { PAGE_ONE } = VQGuildMgr.Ins,
            first = (this.order - 1) * PAGE_ONE + 1;
        Message.query(() => MsgGuild.CreateGetGuildList(first, first + PAGE_ONE, this.limit).send());
    }

    protected getListData(): void {
        const skin = this.curSkin,
            mgr = VQGuildMgr.Ins,
            isFree = !mgr.GetMyGuildId();
        if (!skin) return;
        ui.ShowCtrl(skin.CreateFamily, isFree);
        ui.ShowCtrl(skin.operation, isFree);
        ui.SetText(skin.EditFamilyName, '');
        this.showSearch();
        ui.SetListData(skin.DataList, mgr.GetGuildList(this.order, this.limit), this.order);
        ui.showPage(skin, this.order, Math.max(1, Math.min(mgr.GUILD_PAGE_MAX, mgr.PageNum)));
    }

    private turn(step: number): void {
        const { PageNum, GUILD_PAGE_MAX } = VQGuildMgr.Ins,
            page = Math.max(1, Math.min(this.order + step, PageNum, GUILD_PAGE_MAX));
        if (page === this.order) return;
        this.order = page;
        this.askData();
    }

    private readonly typed = (): string => ui.GetText(this.curSkin?.EditFamilyName).trim();

    private onSearch(): void {
        MsgGuild.CreateMSGGUILD_FINDGUILDBYNAME_REQ(this.typed()).send();
    }

    private showSearch(): void {
        ui.toggleAbleShow(this.curSkin?.Search, !!this.typed(), TEXT.typeGuildName);
    }

    private retSearch({ data }: { data?: { guildInfo?: object } }): void {
        if (!data?.guildInfo) return void ui.refuse(TEXT.guildSearchFoundNothing);
        ui.SetListData(this.curSkin?.DataList, [data.guildInfo as GuildInfo], data.guildInfo);
        ui.showPage(this.curSkin, 1, 1);
    }

    private onInputChg(): void {
        this.showSearch();
        if (!ui.GetText(this.curSkin?.EditFamilyName)) this.getListData();
    }

    /** Closes the list for a player who has found a guild. Members hear of theirs too, but didn't look for one. */
    private resetWnd(): void {
        if (!VQGuildMgr.Ins.GetMyGuildId() || !this.isLooking) return;
        this.isLooking = false;
        UIMgr.Ins.CloseWindow(WND.guildList);
    }
}
