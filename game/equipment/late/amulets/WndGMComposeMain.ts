import { type DisplayObjectContainer } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    AMULET_TYPES,
    amuletCosts,
    amuletPairPrice,
    amuletQuality,
    amuletSkills,
    BaseItemRenderer,
    EVT_AMULET_GAINED,
    hasAmuletSkills,
    ITEM,
    MainCommon,
    MsgVX2,
    partN,
    s_skill,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    VQItemInfo,
    WND,
} from '#game';
import { amuletName, gearCellLayout, showAmuletPlace, showGearCost, showSkillLines, WndGearBase, MsgVX3 } from '#late';
import type { AmuletBenchPageSkin, AmuletBenchSkin, AmuletCellSkin } from '#types';
import { TEXT } from '#texts';

export const BENCH_TAB = { pair: 1, recast: 2 };

/** Lists the unworn amulets without stars, below a page that pairs two of them or recasts one. */
export class WndGMComposeMain extends WndGearBase<AmuletBenchSkin> {
    static get Ins(): WndGMComposeMain {
        return Ins(WndGMComposeMain);
    }
    static wnd = { id: WND.amuletBench, skin: 'AmuletBenchSkin', need_black: true };

    protected override readonly followsVip = false;
    protected override readonly events = [];
    private tab = BENCH_TAB.recast;
    /** 0 for any. */
    private quality = 0;

    get composeIns(): WndGMComposeBase {
        return this.tab === BENCH_TAB.recast ? WndGMComposeRecast.Ins : WndGMComposeAdd.Ins;
    }

    OpenFor(tab = BENCH_TAB.pair): void {
        this.tab = tab;
        UIMgr.Ins.OpenWindow(WND.amuletBench);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        ui.InitList(skin.list, [], BenchAmuletTbl, gearCellLayout());
        this.AddRbtEvt('rbt1', () => {
            this.tab = ui.GetSelectionVal(skin.rbt1);
            this.closePages();
            this.OnUpdateUI();
        });
        this.AddRbtEvt('qua_4', () => {
            this.quality = ui.GetSelectionVal(skin.qua_4);
            this.updList();
        });
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.fuseAmuletsRulesTitle, TEXT.fuseAmuletsRules));
    }

    override OnInit(): void {
        super.OnInit();
        for (const type of AMULET_TYPES) this.listen(VQAttrObserver, type, this.updList);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.closePages();
    }

    private closePages(): void {
        for (const id of [WND.amuletBenchPair, WND.amuletBenchRecast]) UIMgr.Ins.CloseWindow(id);
    }

    protected draw(skin: AmuletBenchSkin): void {
        this.quality = 0;
        ui.SetSelected(partN(skin, 'rbt', this.tab), true);
        for (const radio of [skin.qua_4, skin.qua_6]) ui.SetSelected(radio, false);
        this.composeIns.OpenFor(skin.subWndG);
        this.updList();
    }

    updList(): void {
        const isPair = this.tab === BENCH_TAB.pair,
            // Two amulets without a skill would only become one without a skill.
            amulets = VQComAttrMgr.Ins.GetAmuletArr(this.quality, isPair).filter(it => !isPair || hasAmuletSkills(it));
        ui.SetListData(this.curSkin?.list, amulets, `${this.tab} ${this.quality}`);
        ui.ShowCtrl(this.curSkin?.null, !amulets.length);
        ui.SetStr(this.curSkin?.null.labelDisplay, isPair ? TEXT.amuletsToPairNeedSkill : TEXT.noSpareAmulets);
    }
}

class BenchAmuletTbl extends BaseItemRenderer<AmuletCellSkin, VQItemInfo> {
    static skin = 'AmuletCellSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this, () => (WndGMComposeMain.Ins.composeIns.CurItem = this.data));
    }

    override OnDataChg(): void {
        MainCommon.SetGMEquipItem(this.parts.equip, this.data.TypeID);
        ui.SetText(this.parts.label, s_skill.Ins.QueryName(amuletSkills(this.data)[0]) || amuletName(this.data));
        ui.ShowCtrl(this.parts.choose, WndGMComposeMain.Ins.composeIns.IsShow(this.data));
    }
}

/** Checks the costs of a recast, and offers to buy what is missing. */
export function canPayAmuletRecast(amulet: VQItemInfo): boolean {
    const costs = amuletCosts(amulet.TypeID);
    if (!costs) return false;
    const lacksItem = !MainCommon.CheckItemNumEx(costs.cost_item2, costs.cost_num2),
        buyable = costs.canFastBuyType;
    if (!lacksItem && MainCommon.CheckItemNumEx(costs.cost_item3, costs.cost_num3)) return true;
    if (buyable) ui.openFor(WND.quickBuy, buyable.itemtype, buyable.item_data);
    else MainCommon.ItemUnEnoughTips(lacksItem ? costs.cost_item2 : costs.cost_item3);
    return false;
}

export abstract class WndGMComposeBase extends WndGearBase<AmuletBenchPageSkin> {
    protected override readonly events = [];
    protected override readonly items = [ITEM.amuletMaterialA, ITEM.amuletMaterialB, ITEM.money];
    protected abstract readonly isRecast: boolean;
    private itemInfo: VQItemInfo[] = [];

    OpenFor(parent: DisplayObjectContainer | null = null): void {
        this.choose([]);
        UIMgr.Ins.OpenWindow(this.isRecast ? WND.amuletBenchRecast : WND.amuletBenchPair, parent);
    }

    IsShow(amulet: VQItemInfo): boolean {
        return this.itemInfo.includes(amulet);
    }

    set CurItem(amulet: VQItemInfo) {
        const chosen = this.itemInfo;
        if (this.isRecast) this.choose([amulet]);
        else if (this.IsShow(amulet)) this.choose(chosen.filter(it => it !== amulet));
        else if (chosen.length > 1) ui.refuse(TEXT.placeTwoAmuletsAtMost);
        else if (chosen.some(it => amuletQuality(it) !== amuletQuality(amulet))) ui.refuse(TEXT.needsTwoAmuletsOfQuality);
        else this.choose([...chosen, amulet]);
    }

    private choose(amulets: VQItemInfo[]): void {
        this.itemInfo = amulets;
        this.OnUpdateUI();
        WndGMComposeMain.Ins.updList();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('compose', this.send);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_AMULET_GAINED, () => this.choose([]));
    }

    protected draw(skin: AmuletBenchPageSkin): void {
        const { isRecast } = this,
            [first, second] = this.itemInfo,
            costs = first && isRecast ? amuletCosts(first.TypeID) : undefined;
        ui.SetStr(skin.title, isRecast ? TEXT.recastAmuletTitle : TEXT.composeAmuletsTitle);
        ui.SetStr(skin.say, isRecast ? TEXT.recastAmuletHint : TEXT.composeAmuletsHint);
        ui.SetBtnText(skin.compose, ui.text(isRecast ? TEXT.recast : TEXT.compose));
        showAmuletPlace(skin.need_item1, first, ui.text(TEXT.noAmuletChosen));
        showAmuletPlace(skin.need_item2, second, ui.text(isRecast ? TEXT.randomSkill : TEXT.noAmuletChosen));
        if (isRecast) MainCommon.SetGMAmuletItem(skin.need_item2.hufu, first?.TypeID ?? 0);
        for (const place of [skin.need_item1, skin.need_item2]) ui.ShowCtrl(place.hufu.add, false);
        ui.ShowCtrl(skin.empty, !first);
        ui.SetStr(skin.empty.labelDisplay, TEXT.chooseAmuletFirst);
        ui.ShowCtrl(skin.well1, !!first);
        ui.ShowCtrl(skin.well2, isRecast ? !!first : !!second);
        showSkillLines(skin.lines1, { skills: amuletSkills(first), none: ui.text(TEXT.amuletHasNoSkill) });
        showSkillLines(skin.lines2, {
            skills: amuletSkills(second),
            none: ui.text(isRecast ? TEXT.revealedWhenGained : TEXT.amuletHasNoSkill),
        });
        showGearCost(skin.needg, ITEM.money, first && !isRecast ? amuletPairPrice(first.TypeID) : costs?.cost_num3);
        showGearCost(skin.needg1, costs?.cost_item2, costs?.cost_num2);
        ui.toggleAbleShow(skin.compose, !!(isRecast ? first : second), first ? TEXT.needsTwoAmuletsOfQuality : TEXT.chooseAmuletFirst);
    }

    private send(): void {
        const [first, second] = this.itemInfo;
        if (this.isRecast) {
            if (canPayAmuletRecast(first)) MsgVX3.AmuletRerollReq(first.ID).send();
        } else if (MainCommon.requireItems(ITEM.money, amuletPairPrice(first.TypeID))) MsgVX2.AmuletPairReq(first.ID, second.ID).send();
    }
}

export class WndGMComposeAdd extends WndGMComposeBase {
    static get Ins(): WndGMComposeAdd {
        return Ins(WndGMComposeAdd);
    }
    static wnd = { id: WND.amuletBenchPair, skin: 'AmuletBenchPageSkin' };

    protected readonly isRecast = false;
}

export class WndGMComposeRecast extends WndGMComposeBase {
    static get Ins(): WndGMComposeRecast {
        return Ins(WndGMComposeRecast);
    }
    static wnd = { id: WND.amuletBenchRecast, skin: 'AmuletBenchPageSkin' };

    protected readonly isRecast = true;
}
