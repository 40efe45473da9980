import type { DisplayObjectContainer } from '#engine';
import { Ins, Message, Observer, UIMgr } from '#core';
import {
    ACT_TYPE,
    AllPKMgr,
    askToPay,
    ATTR,
    BattleMgr,
    EVT_BATTLE_REFUSED,
    EVT_PK_FORMATION,
    EVT_PK_TARGETS,
    EVT_RANK,
    EVT_SHOP_GOODS,
    FLAG,
    FORM_TYPE,
    GM_PK_DAY_NUM,
    GM_PK_OPEN_LEV,
    GMPkFormationMgr,
    ITEM,
    MainCommon,
    MsgVX,
    ownAttr,
    partN,
    PKRankToStr,
    PRICE_LIST,
    RANK_TYPE,
    s_gift,
    s_item_type,
    s_sacrifice_price,
    s_vip_2,
    SHOP,
    ShowComModuleErr,
    SkinSkillMgr,
    ui,
    VIP_RIGHT,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBase,
    type TargetInfo,
} from '#game';
import { isGloryTeamLit, MsgCard2, RankDataMgr, s_pk_daypos_award, showPkTarget, type RankData } from '#late';
import type { GlorySkin } from '#types';
import { TEXT } from '#texts';

const ROLES = [1, 2, 3, 4];
const SWEPT_SLOT = 4;
const LAST_PLACE = 19;
const AWARDS = 2;
/** Two of the three middle targets show. */
const PAIRS = [
    [1, 2],
    [1, 3],
    [2, 3],
];

/** The ladders on which teams of god mercenaries fight. Each of the three has a team and places of its own. */
export class WndGloryPk extends WndBase<GlorySkin> {
    static get Ins(): WndGloryPk {
        return Ins(WndGloryPk);
    }
    static wnd = { id: WND.glory, skin: 'GlorySkin' };

    private ftype: number = FORM_TYPE.glory;
    /** The targets' slots behind the four figures. */
    private slots = [0, 1, 2, SWEPT_SLOT];

    private get pkType(): number {
        return RANK_TYPE.glory + this.ftype - 1;
    }
    private get rankData(): RankData | undefined {
        return RankDataMgr.Ins.getRankByType(this.pkType);
    }
    private get freeFights(): number {
        return GM_PK_DAY_NUM - ownAttr(ATTR.gloryFights);
    }
    private get tickets(): number {
        return VQComAttrMgr.Ins.QueryAmount(ITEM.gloryTicket);
    }

    OpenFor(parent: DisplayObjectContainer | null = null, formType: number = FORM_TYPE.glory): void {
        this.ftype = formType;
        UIMgr.Ins.OpenWindow(WND.glory, parent);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('btrank1', this.onTab);
        this.AddEvt('brank', () => ui.openFor(WND.gloryRank, this.ftype));
        this.AddEvt('blog', () => ui.openFor(WND.pvpLog, this.pkType));
        this.AddEvt('bshop', () => ui.openFor(WND.allShops, SHOP.godPk1));
        this.AddEvt('mwfl', () => ui.openFor(WND.shop, SHOP.rankPlace));
        this.AddEvt('bpos', this.onPos);
        this.AddEvt('add', this.onAdd);
        for (const role of ROLES) this.AddEvtObj(partN(this.curSkin, 'role', role)?.PKBtn, () => this.onBattle(role));
    }

    override OnInit(): void {
        super.OnInit();
        // Another player has taken the player's place, or he has taken another's.
        for (const id of [ATTR.gloryRankA, ATTR.gloryRankB, ATTR.gloryRankC]) this.listen(VQAttrObserver, id, this.askPlaces);
        // Fewer fights mean that one was fought without a show. A purchase keeps the targets: it may be for one of them.
        const fights = () => this.freeFights + this.tickets;
        let before = fights();
        for (const id of [ATTR.gloryFights, ITEM.gloryTicket])
            this.listen(VQAttrObserver, id, () => {
                if (fights() < before) this.askPlaces();
                before = fights();
            });
        for (const id of [ATTR.gloryFights, ATTR.gloryFightsBought, ITEM.gloryTicket]) this.listen(VQAttrObserver, id, this.updNum);
        this.listen(Observer, EVT_RANK, () => {
            this.updRank();
            this.updTeam();
        });
        this.listen(Observer, EVT_PK_FORMATION, () => {
            this.updBp();
            this.updTeam();
        });
        this.listen(Observer, EVT_PK_TARGETS, this.updTeam);
        for (const event of [EVT_SHOP_GOODS, EVT_RANK]) this.listen(Observer, event, this.OnFlag);
        this.listen(Observer, EVT_BATTLE_REFUSED, e => {
            ShowComModuleErr(e.data);
            this.askPlaces();
        });
        for (const flag of [FLAG.gmBattle, FLAG.skinSkill]) this.listenFlag(flag, this.showTeamDot);
        GMPkFormationMgr.Ins.checkGloryData(FORM_TYPE.glory);
        SkinSkillMgr.Ins.reqSkinSkillInfo(FORM_TYPE.glory);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.FType = this.ftype;
        this.updNum();
        this.updBp();
        this.OnFlag();
    }

    /** Shows a ladder, with what the server has now. */
    set FType(formType: number) {
        this.ftype = formType;
        if (!this.curSkin) return;
        Message.query(() => {
            this.askPlaces();
            MsgVX.AskGmPvpFormation(formType).send();
        });
        ui.SetSelectionVal(this.curSkin.btrank1, formType);
        this.updTeam();
        this.updRank();
        this.updBp();
        this.showTeamDot();
    }

    /** The other ladders' teams have neither buffs nor skills. */
    private showTeamDot(): void {
        ui.ShowCtrl(this.curSkin?.bpos_flag, this.ftype === FORM_TYPE.glory && isGloryTeamLit());
    }

    private askPlaces(): void {
        AllPKMgr.Ins.GetData(this.pkType).ExpireLists();
        MsgCard2.CreateQueryPKTarget(this.pkType).send();
        MsgCard2.CreateQueryRankInfo(this.pkType, 0, LAST_PLACE).send();
    }

    private onTab(): void {
        const formType = ui.GetSelectionVal(this.curSkin?.btrank1) || FORM_TYPE.glory;
        if (MainCommon.requireLevel(GM_PK_OPEN_LEV[formType])) this.FType = formType;
        else ui.SetSelectionVal(this.curSkin?.btrank1, this.ftype);
    }

    private OnFlag(): void {
        MainCommon.SetShopCanBuy3(this.curSkin?.mwfl_flag, SHOP.rankPlace);
    }

    private updBp(): void {
        ui.SetText(this.curSkin?.battlePower, MainCommon.MoneyFormate(GMPkFormationMgr.Ins.GetBp(this.ftype)));
    }

    private updNum(): void {
        const skin = this.curSkin,
            { freeFights, tickets } = this,
            paysTicket = freeFights < 1 && tickets >= 1;
        ui.ShowCtrl(skin?.item_G, paysTicket);
        ui.ShowCtrl(skin?.number_G, !paysTicket);
        ui.SetImgEx(skin?.CostIcon, ITEM.gloryTicket);
        ui.SetTextByFlag(skin?.CostVal, `${tickets}/1`, true);
        ui.SetText(skin?.ry_buy_num, freeFights);
        this.updTeam();
    }

    private targetOf(role: number): TargetInfo | undefined {
        return AllPKMgr.Ins.GetData(this.pkType).GetTargetInfo(this.slots[role - 1]);
    }

    private updTeam(): void {
        const skin = this.curSkin,
            power = GMPkFormationMgr.Ins.GetBp(this.ftype),
            place = this.rankData?.GetUserTop() ?? 0;
        this.slots = [0, ...PAIRS[Math.min(PAIRS.length - 1, Math.floor(Math.random() * PAIRS.length))], SWEPT_SLOT];
        const last = this.targetOf(ROLES.length),
            isSwept = place > 0 && !!last && place < last.n32Position;
        for (const role of ROLES) {
            const target = this.targetOf(role);
            showPkTarget(partN(skin, 'role', role), target, {
                isWeaker: this.freeFights > 0 && !!target && target.nBattlePower < power,
                isSwept: isSwept && role === ROLES.length,
            });
        }
        ui.SetBtnText(skin?.role4.PKBtn, ui.text(isSwept ? TEXT.sweepGloryOpponent : TEXT.fightGloryOpponent));
    }

    private updRank(): void {
        const skin = this.curSkin,
            place = this.rankData?.GetUserTop(),
            awards = s_gift.Ins.QueryImm(s_pk_daypos_award.Ins.QueryAwardId(this.pkType, place ?? 0)).slice(0, AWARDS);
        ui.SetText(skin?.rank, place === undefined ? '' : PKRankToStr(place));
        ui.ShowCtrl(skin?.no_award, place !== undefined && !awards.length);
        MainCommon.ShowGiftAuto(awards, skin?.award_G, 'item');
    }

    /** @param role of the four figures */
    private onBattle(role: number): void {
        if (!MainCommon.CheckOpen(GM_PK_OPEN_LEV[this.ftype])) return;
        if (this.freeFights <= 0 && !this.tickets) return this.onAdd();
        if (!GMPkFormationMgr.Ins.GetCardArr(this.ftype).length) return this.onPos();
        const target = this.targetOf(role);
        if (!target?.idRole) return void ui.refuse(TEXT.noOpponentHere);
        BattleMgr.Ins.ReqArenaBattle(target.idRole, target.n32Position, this.pkType, ACT_TYPE.gloryFight, role === ROLES.length);
    }

    private onPos(): void {
        if (this.ftype === FORM_TYPE.glory) ui.openFor(WND.gloryFormation);
        else ui.openFor(WND.gloryFormationList, this.ftype);
    }

    /** The price of a fight falls again at midnight. */
    private get price(): number {
        return s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.gloryFight, ownAttr(ATTR.gloryFightsBought));
    }

    /** Buys a fight. */
    private onAdd(): void {
        if (s_vip_2.Ins.Query(VIP_RIGHT.gloryFights, ownAttr(ATTR.vipLevel)) <= ownAttr(ATTR.gloryFightsBought))
            return void ui.refuse(TEXT.purchaseLimitReached);
        askToPay(
            () => ui.text(TEXT.askBuyGloryFight, s_item_type.Ins.QueryName(ITEM.premiumMoney), this.price),
            () => MainCommon.requireItems(ITEM.premiumMoney, this.price) && MsgCard2.CreateSacrifice(PRICE_LIST.gloryFight, 1).send(),
        );
    }
}
