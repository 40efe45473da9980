import type { Component } from '#engine';
import {
    AMULET_MATERIAL,
    AMULET_TYPES,
    ATTR,
    BaseItemRenderer,
    CHOICE,
    GodMerMgr,
    isMaterialAmulet,
    ITEM,
    MainCommon,
    s_sys_open_limit,
    SYSTEM,
    ui,
    VQItemInfo,
    WND,
    WndMainCity,
    WndSweepConfirm,
} from '#game';
import { showAmuletLines, showAmuletName, wearerText, WndGearBase, type AmuletLines, MsgVX3 } from '#late';
import type { AmuletListSkin, AmuletRowSkin } from '#types';
import { TEXT } from '#texts';

export const SHOW_AMULET_NUM = 5;
const TAB = { amulets: 1, materials: 2 };

/** A row of an amulet list. Without a `label` it has no main button. */
export interface AmuletOffer {
    amulet: VQItemInfo;
    lines: AmuletLines;
    label: string;
    act: () => void;
}

/** Amulets in two tabs, the second for those kept as material, a few to a page. */
export abstract class WndAmuletListBase<S extends { pages: AmuletListSkin }> extends WndGearBase<S> {
    protected override readonly items = [...AMULET_TYPES, ATTR.level];
    protected readonly isPaged: boolean = true;
    curAmuletType = TAB.amulets;
    private curPage = 1;

    protected abstract amulets(): VQItemInfo[];
    protected abstract offer(amulet: VQItemInfo): AmuletOffer;

    protected get showsMaterials(): boolean {
        return this.curAmuletType === TAB.materials;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const pages = this.curSkin!.pages;
        ui.InitList(pages.award_list, [], AmuletTbl);
        for (const tab of [pages.bt1, pages.bt2]) ui.SetRbtGroup(tab, `amulet_list_${this.wndId}`);
        ui.SetCurState(pages as unknown as Component, this.isPaged ? 'pages' : 'whole');
        this.AddRbtEvt(pages.bt1, () => {
            this.curAmuletType = ui.IsSelected(pages.bt1) ? TAB.amulets : TAB.materials;
            this.turnTo(1);
        });
        this.AddEvtObj(pages.button_left, () => this.turnTo(this.curPage - 1));
        this.AddEvtObj(pages.button_right, () => this.turnTo(this.curPage + 1));
        this.AddEvtObj(pages.rule, () => ui.openFor(WND.rules, TEXT.amuletRulesTitle, TEXT.amuletRules));
        this.leadsTo(pages.away, () => WndMainCity.Ins.onTM());
    }

    override OnInit(): void {
        super.OnInit();
        this.curAmuletType = TAB.amulets;
        this.curPage = 1;
        ui.SetSelected(this.curSkin?.pages.bt1, true);
    }

    protected turnTo(page: number): void {
        this.curPage = page;
        this.OnUpdateUI();
    }

    protected draw({ pages }: S): void {
        const all = this.amulets(),
            last = Math.max(1, Math.ceil(all.length / SHOW_AMULET_NUM)),
            page = (this.curPage = Math.max(1, Math.min(this.curPage, last))),
            shown = this.isPaged ? all.slice((page - 1) * SHOW_AMULET_NUM, page * SHOW_AMULET_NUM) : all;
        ui.SetListData(
            pages.award_list,
            shown.map(amulet => this.offer(amulet)),
            `${this.curAmuletType} ${page}`,
        );
        ui.showPage(pages, page, last);
        for (const part of [pages.show, pages.away]) ui.ShowCtrl(part, !all.length);
        const mayHunt = (showTip = false) => s_sys_open_limit.Ins.checkOpen(SYSTEM.treasureMap, showTip);
        ui.toggleAbleShow(pages.away, mayHunt(), () => mayHunt(true));
    }
}

class AmuletTbl extends BaseItemRenderer<AmuletRowSkin, AmuletOffer> {
    static skin = 'AmuletRowSkin';

    override OnCreateTbl(): void {
        this.AddEvt('hufu', e => MainCommon.ShowItemTip(e));
        ui.AddClickCTEvt(this.parts.through, () => this.data.act());
        ui.AddClickCTEvt(this.parts.change, this.switchMaterial, this);
    }

    override OnDataChg(): void {
        const { amulet, lines, label } = this.data,
            { parts } = this,
            wearer = wearerText(amulet);
        MainCommon.SetGMAmuletItemByID(parts.hufu, amulet.ID);
        showAmuletName(parts.hufu_name, amulet, true);
        ui.SetText(parts.unuse, wearer);
        ui.ShowCtrl(parts.change, amulet.TypeID === ITEM.amulet && !wearer && !GodMerMgr.Ins.GetAmuletStar(amulet));
        ui.SetBtnText(parts.change, ui.text(isMaterialAmulet(amulet) ? TEXT.unmarkAmuletAsMaterial : TEXT.markAmuletAsMaterial));
        ui.ShowCtrl(parts.through, !!label);
        ui.SetBtnText(parts.through, label);
        showAmuletLines(parts.lines, amulet, lines);
    }

    private switchMaterial(): void {
        const { amulet } = this.data,
            wasMaterial = isMaterialAmulet(amulet),
            send = () => {
                GodMerMgr.Ins.materialAmuletStatus = wasMaterial;
                MsgVX3.AskSetAmuletType(amulet.ID, wasMaterial ? 0 : AMULET_MATERIAL).send();
            };
        if (wasMaterial) send();
        else WndSweepConfirm.Ins.askOrAct(() => ui.text(TEXT.askMarkAmuletAsMaterial), CHOICE.markAmulet, send);
    }
}
