import { Ins, Observer, UIMgr } from '#core';
import {
    AchieveMgr,
    BaseItemRenderer,
    EVT_ACHIEVE_PROGRESS,
    EVT_ITEM_USED,
    EVT_ITEMS,
    FLAG,
    Flag,
    GUILD_EXPERIENCE_TAB,
    GUILD_OPEN_BOSS_LEV,
    MainCommon,
    MsgCard2,
    PAPER_COLOR,
    qualityColorOnPaper,
    s_achieve,
    s_item_type,
    ui,
    VQComAttrMgr,
    VQGuildMgr,
    WND,
    WndBase,
    type s_item_type_item,
} from '#game';
import { GUILD_EXP_DOT, MsgGuild, MsgVX2, s_guild_exchange, WndFamilyMain, type s_guild_exchange_item } from '#late';
import type { FamilyExpSkin, FamilyExpTblSkin } from '#types';
import { TEXT } from '#texts';

const EXCHANGES = 1;

/** The exchanges that the guild offers. */
export const guildExchanges = (): s_guild_exchange_item[] => s_guild_exchange.Ins.ofType(EXCHANGES);

/** How often an exchange can still be made. */
export const exchangesLeft = ({ achieve_type }: s_guild_exchange_item): number =>
    s_achieve.Ins.QueryForValue(achieve_type) - AchieveMgr.Ins.GetTotalVal(achieve_type);

/** Gives items to the guild for experience, or for something else. */
export class WndFamilyExp extends WndBase<FamilyExpSkin> {
    static get Ins(): WndFamilyExp {
        return Ins(WndFamilyExp);
    }
    static wnd = { id: WND.guildExperience, skin: 'FamilyExpSkin', need_black: true };

    private tab: number = GUILD_EXPERIENCE_TAB.experience;

    OpenFor(tab: number = GUILD_EXPERIENCE_TAB.experience): void {
        this.tab = tab;
        UIMgr.Ins.OpenWindow(WND.guildExperience);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin;
        this.AddRbtEvt('rbt1', () => {
            this.tab = ui.GetSelectionVal(skin?.rbt1);
            this.OnUpdateUI();
        });
        this.AddEvt('way0', this.onWayOut);
        ui.InitList(skin?.list, [], ExpItemTbl);
        ui.InitList(skin?.exchanges, [], GuildExchangeTbl);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_ACHIEVE_PROGRESS, EVT_ITEMS]) this.listen(Observer, event, this.OnUpdateUI);
        this.listen(Observer, EVT_ITEM_USED, () => MsgGuild.CreateQueryMyInfo().send());
        this.bindDot(this.curSkin?.ghjs_red, FLAG.guildExp, () => Flag.Get(FLAG.guildExp, GUILD_EXP_DOT.experience));
        this.bindDot(this.curSkin?.dhwz_red, FLAG.guildExp, () => Flag.Get(FLAG.guildExp, GUILD_EXP_DOT.exchange));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, tab } = this,
            isExchange = tab === GUILD_EXPERIENCE_TAB.exchange,
            exchanges = guildExchanges(),
            canExchange = exchanges.some(it => VQComAttrMgr.Ins.IsHadExchangeItem(it.item_type)),
            experience = VQComAttrMgr.Ins.GetGuildExp();
        if (!skin) return;
        ui.SetSelectionVal(skin.rbt1, tab);
        ui.ShowCtrl(skin.ghjs_g, !isExchange);
        ui.ShowCtrl(skin.wzdh_g, isExchange);
        ui.SetListData(skin.list, experience);
        ui.SetListData(skin.exchanges, canExchange ? exchanges : []);
        ui.ShowCtrl(skin.none, isExchange ? !canExchange : !experience.length);
        const left = exchanges.reduce((sum, it) => sum + exchangesLeft(it), 0);
        ui.SetAllTextAttr(skin.num, left, PAPER_COLOR.green);
    }

    /** Leads to the guild's copy, which brings such items. */
    private onWayOut(): void {
        if ((VQGuildMgr.Ins.GetMyGuildInfo()?.lev ?? 0) < GUILD_OPEN_BOSS_LEV)
            return void ui.refuse(TEXT.fightNeedsGuildLevel, GUILD_OPEN_BOSS_LEV);
        this.SimpleClose();
        WndFamilyMain.Ins.onCopy();
    }
}

abstract class OfferTbl<D> extends BaseItemRenderer<FamilyExpTblSkin, D> {
    static skin = 'FamilyExpTblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('item', e => MainCommon.ShowItemTip(e));
        ui.AddClickCTEvt(this.parts.devote, this.give, this);
    }

    protected show(type: number): void {
        const row = s_item_type.Ins.Query(type);
        MainCommon.SetItemById(this.parts.item, type, VQComAttrMgr.Ins.QueryAmount(type));
        ui.SetAllTextAttr(this.parts.item_name, row?.name ?? '', qualityColorOnPaper(row?.quantity ?? 1));
        ui.SetText(this.parts.item_desc, row?.desc ?? '');
    }

    protected abstract give(): void;
}

export class ExpItemTbl extends OfferTbl<s_item_type_item> {
    override OnDataChg(): void {
        this.show(this.data.id);
        ui.SetBtnText(this.parts.devote, '捐獻');
    }

    protected give(): void {
        MsgCard2.CreateUSEITEM_REQ(this.data.id, 1, 0).send();
    }
}

export class GuildExchangeTbl extends OfferTbl<s_guild_exchange_item> {
    override OnDataChg(): void {
        const { item_type } = this.data,
            isLeft = exchangesLeft(this.data) > 0;
        this.show(item_type);
        ui.SetBtnText(this.parts.devote, ui.text(isLeft ? TEXT.exchange : TEXT.exchangedOut));
        ui.toggleAbleShow(this.parts.devote, isLeft && VQComAttrMgr.Ins.IsHadExchangeItem(item_type));
    }

    protected give(): void {
        const { data } = this;
        if (!VQComAttrMgr.Ins.IsHadExchangeItem(data.item_type))
            ui.refuse(TEXT.guildExpItemShort, s_item_type.Ins.QueryName(data.item_type));
        else if (exchangesLeft(data) > 0) MsgVX2.CreateExchangeReq(data.item_type).send();
        else ui.refuse(TEXT.guildConversionsUsed);
    }
}
