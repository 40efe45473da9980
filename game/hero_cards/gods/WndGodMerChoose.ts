import { ArrayCollection } from '#engine';
import { Ins, Observer, UIMgr, WND_EVT } from '#core';
import {
    CARD_KIND,
    CardCell,
    CfgOpFunc,
    EVT_CARD_GAINED,
    EVT_EQUIP_MASTER,
    EVT_EQUIP_SUITS,
    EVT_FORMATION,
    EVT_GM_CARD,
    EVT_GM_EQUIP,
    Flag,
    FLAG,
    GMUpFlag,
    GOD_DOT,
    GOD_TAB,
    hasArtifactDot,
    hasFetterDot,
    hasGrowthDot,
    hasOwnArtifactDot,
    hasPieceDot,
    hasSkinSkillDot,
    JUMP,
    MainCommon,
    MASTER,
    openGodRules,
    showGodTotals,
    ui,
    VQCardInfoMgr,
    VQUserCardInfoMgr,
    WND,
    WndBase,
    type CardCellMarks,
    type Row,
} from '#game';
import type { GodListSkin } from '#types';

/** All god mercenaries by element: those at hand, and the others. */
export class WndGodMerChoose extends WndBase<GodListSkin> {
    static get Ins(): WndGodMerChoose {
        return Ins(WndGodMerChoose);
    }
    static wnd = { id: WND.godMercenaryList, skin: 'GodListSkin' };

    /** The element that is listed: 0 all, 101 the super elements. */
    merType = 0;
    private readonly obtained = new ArrayCollection<Row>();
    private readonly others = new ArrayCollection<Row>();

    OpenFor(): void {
        UIMgr.Ins.OpenWindow(WND.godMercenaryList);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        skin.yhd_list.itemRenderer = GodChooseItemTbl;
        skin.yhd_list.dataProvider = this.obtained;
        skin.whd_list.itemRenderer = GodChooseItemTbl;
        skin.whd_list.dataProvider = this.others;
        this.AddRbtEvt('bt_pos_skill0', this.onChangePetTbl);
        this.AddEvt('rule', openGodRules);
        this.AddEvt('battle', () => CfgOpFunc(JUMP.godFormation));
        this.AddEvt('button_addtion', () => ui.openFor(WND.collectionBonus, CARD_KIND.godMercenary));
        this.AddEvt('master', () => ui.openFor(WND.enhanceMaster, MASTER.godMercenaries));
        this.AddEvt('bt_jntj', () => ui.openFor(WND.effectSkillBook));
    }

    override OnInit(): void {
        super.OnInit();
        this.merType = 0;
        for (const id of [FLAG.gmStar, FLAG.gmUp, FLAG.gm, FLAG.gmSoulEquip, FLAG.gmGodEquip, FLAG.gmHufu, FLAG.btlPosAct])
            this.listenFlag(id, this.RefreshList);
        for (const event of [EVT_FORMATION, EVT_CARD_GAINED, EVT_GM_CARD, EVT_GM_EQUIP]) this.listen(Observer, event, this.RefreshList);
        this.listenFlag(FLAG.master, this.showMaster);
        for (const event of [EVT_EQUIP_SUITS, EVT_EQUIP_MASTER]) this.listen(Observer, event, this.showMaster);
        this.listen(UIMgr.Ins, String(WND_EVT.closed), this.RefreshList);
        this.bindDot(
            this.curSkin?.battle.flag,
            [FLAG.gmUp, FLAG.btlPosAct, FLAG.skinSkill],
            () => GMUpFlag.Ins.GetAllBattleFlag() || Flag.Get(FLAG.gmUp, 1) || hasSkinSkillDot(),
        );
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.RefreshList();
        ui.SetSelectionVal(this.curSkin?.bt_pos_skill0, this.merType);
        this.showMaster();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.merType = 0;
    }

    /** The rows that are owned or can be activated. */
    queryListData(): Row[] {
        return VQUserCardInfoMgr.Ins.getListData(true, this.merType);
    }

    /** The rows of both lists, or only those that are owned or not owned. */
    queryListDataAll(activated?: boolean, element = this.merType): Row[] {
        const rows = [true, false].flatMap(atHand => VQUserCardInfoMgr.Ins.getListData(atHand, element));
        return activated === undefined ? rows : rows.filter(([typeId]) => VQCardInfoMgr.Ins.isActivated(typeId) === activated);
    }

    /** Waits while a card's window covers the lists. */
    RefreshList(): void {
        const skin = this.curSkin;
        if (!skin || UIMgr.Ins.IsWndVisible(WND.godMercenaryMain)) return;
        this.obtained.replaceAll(this.queryListData());
        this.others.replaceAll(VQUserCardInfoMgr.Ins.getListData(false, this.merType));
        ui.showInLayout(skin.yhd_g, this.obtained.length > 0);
        ui.showInLayout(skin.whd_g, this.others.length > 0);
        showGodTotals(skin.totals);
    }

    private showMaster(): void {
        MainCommon.setMasterComponent(this.curSkin?.master, MASTER.godMercenaries);
    }

    private onChangePetTbl(): void {
        this.merType = ui.GetSelectionVal(this.curSkin?.bt_pos_skill0);
        ui.SetScrollY(this.curSkin?.sc, 0);
        this.RefreshList();
    }
}

class GodChooseItemTbl extends CardCell<Row> {
    get cardType(): number {
        return this.data[0];
    }

    override get marks(): CardCellMarks {
        const type = this.cardType;
        return {
            starUp: GMUpFlag.Ins.GetStarUpFlag(GOD_DOT.resting, type),
            dot: [hasGrowthDot, hasArtifactDot, hasPieceDot, hasFetterDot].some(has => has(type)),
            ownArtifact: hasOwnArtifactDot(type),
        };
    }

    OnChange(): void {
        ui.openFor(WND.godMercenaryMain, GOD_TAB.info, this.cardType);
    }
}
