import { Ins, Observer, UIMgr } from '#core';
import {
    AddRmbMgr,
    ATTR,
    EVT_SERVER_DAY,
    EVT_VOYAGE_GIFT_TAKEN,
    EVT_VOYAGE_INFO,
    FLAG,
    Flag,
    MainCommon,
    PAPER_COLOR,
    partN,
    s_gift,
    s_voyage_privilege,
    ui,
    VOYAGE_CFG,
    VOYAGE_DOT,
    VQAttrObserver,
    WND,
    WndBase,
} from '#game';
import { GodExploreMgr, MsgVX3, packageContents, packagePriceText } from '#late';
import type { VoyageGiftSkin, VoyagePrivilegesSkin } from '#types';
import { TEXT } from '#texts';

const LEVELS = 3;
const STR_RULES = [TEXT.voyagePrivilegeRulesTitle, TEXT.voyagePrivilegeRules];

const privilege = (level: number) => s_voyage_privilege.Ins.Query(level);

function isOpen(level: number, showTip = false): boolean {
    const row = privilege(level);
    return !!row && MainCommon.CheckOpen(row.user_lev, row.open_day, showTip);
}

/** The three privileges of the voyages. */
export class WndGodsExplorePrivilege extends WndBase<VoyagePrivilegesSkin> {
    static get Ins(): WndGodsExplorePrivilege {
        return Ins(WndGodsExplorePrivilege);
    }
    static wnd = { id: WND.explorationPrivileges, skin: 'VoyagePrivilegesSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (let k = 0; k < LEVELS; k++) ui.AddClickCTEvt(partN(this.curSkin, 'tq_g', k)!.jh_go, () => this.onLevel(k), this);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_VOYAGE_INFO, EVT_SERVER_DAY]) this.listen(Observer, event, this.OnUpdateUI);
        this.listen(VQAttrObserver, ATTR.level, this.OnUpdateUI);
        this.listen(Observer, EVT_VOYAGE_GIFT_TAKEN, this.SimpleClose);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { nPrivilegeLev: owned, nPrivilegeLevFlag: paid } = GodExploreMgr.Ins.getVoyaInfo();
        for (let k = 0; k < LEVELS; k++) {
            const part = partN(this.curSkin, 'tq_g', k)!,
                isNext = owned === k && isOpen(k + 1),
                canClaim = isNext && paid > owned;
            ui.SetStr(part.name, TEXT.voyagePrivilegeLevel, k + 1);
            ui.SetText(part.desc, privilege(k + 1)?.desc ?? '');
            ui.ShowCtrl(part.jh, !isNext);
            ui.SetAllTextAttr(part.jh, stateOf(k + 1, owned), owned > k ? PAPER_COLOR.green : PAPER_COLOR.red);
            ui.ShowCtrl(part.jh_go, isNext);
            ui.SetBtnText(part.jh_go, ui.text(canClaim ? TEXT.claimVoyagePackage : TEXT.buyVoyagePrivilege));
            ui.ShowCtrl(part.award_flag, canClaim);
        }
        const texts = owned ? (VOYAGE_CFG.privilege_desc[owned] ?? []) : [TEXT.noVoyagePrivilege];
        for (let k = 0; k < LEVELS; k++) ui.SetText(partN(this.curSkin, 'text', k), texts[k] ? ui.text(texts[k]) : '');
    }

    private onLevel(k: number): void {
        const { nPrivilegeLev: owned, nPrivilegeLevFlag: paid } = GodExploreMgr.Ins.getVoyaInfo();
        if (owned === k && k < paid) return void MsgVX3.GetVoyagePrivilegeAwardReq().send();
        ui.openFor(WND.explorationPrivilegeGift);
        this.SimpleClose();
    }
}

/** What a level that can't be bought now says: it is owned, or what it takes. */
function stateOf(level: number, owned: number): string {
    const row = privilege(level);
    if (owned >= level || !row) return ui.text(TEXT.alreadyOwned);
    if (isOpen(level)) return ui.text(TEXT.buyLowerPrivilegeFirst);
    return MainCommon.CheckTeamLev(row.user_lev)
        ? ui.text(TEXT.opensOnServerDay, row.open_day)
        : ui.text(TEXT.voyagePrivilegeNeedsLevel, row.user_lev);
}

/** The gift of the next privilege: bought first, then claimed. */
export class WndGodsExploreGift extends WndBase<VoyageGiftSkin> {
    static get Ins(): WndGodsExploreGift {
        return Ins(WndGodsExploreGift);
    }
    static wnd = { id: WND.explorationPrivilegeGift, skin: 'VoyageGiftSkin', need_black: true };

    openFor(): void {
        UIMgr.Ins.OpenWindow(WND.explorationPrivilegeGift);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('btn_buy', this.onBuy);
        this.AddEvt('rule', () => ui.openFor(WND.rules, ui.text(STR_RULES[0]), ui.text(STR_RULES[1])));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_VOYAGE_INFO, this.OnUpdateUI);
        this.listen(Observer, EVT_VOYAGE_GIFT_TAKEN, this.SimpleClose);
        this.bindDot(this.curSkin?.sucess_flag, FLAG.godsExplore, () => Flag.Get(FLAG.godsExplore, VOYAGE_DOT.privilege));
    }

    private get canClaim(): boolean {
        const { nPrivilegeLev, nPrivilegeLevFlag } = GodExploreMgr.Ins.getVoyaInfo();
        return nPrivilegeLev < nPrivilegeLevFlag;
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin } = this,
            level = GodExploreMgr.Ins.getVoyaInfo().nPrivilegeLev + 1,
            row = privilege(level);
        if (!row) return this.SimpleClose();
        ui.SetStr(skin?.name, TEXT.voyagePrivilegeLevel, level);
        ui.SetText(skin?.txt, row.desc);
        MainCommon.ShowGiftAuto(packageContents(this.canClaim ? 0 : row.rmb_lev, s_gift.Ins.QueryImm(row.gift)), skin, 'item');
        ui.SetBtnText(skin?.btn_buy, this.canClaim ? ui.text(TEXT.claimVoyagePackage) : packagePriceText(row.rmb_lev));
    }

    private onBuy(): void {
        const level = GodExploreMgr.Ins.getVoyaInfo().nPrivilegeLev + 1;
        if (!isOpen(level, true)) return;
        if (this.canClaim) MsgVX3.GetVoyagePrivilegeAwardReq().send();
        else AddRmbMgr.Ins.PrepareToBuy2(privilege(level)!.rmb_lev);
    }
}
