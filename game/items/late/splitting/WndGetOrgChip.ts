import type { TouchEvent } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    BaseItemRenderer,
    CheckClickDT,
    DEPTH,
    EVT_ITEMS,
    ITEM,
    MainCommon,
    qualityColorOnPaper,
    s_item_type,
    SPLIT_PAGE,
    ui,
    WND,
    WndBase,
} from '#game';
import { SPLIT_PAGES, splitOrAsk, stackName, type SplitGood } from '#late';
import type { SplittingSkin, SplittingTblSkin } from '#types';
import { TEXT } from '#texts';

const SPLIT_INTERVAL_MS = 500;
/** Splits spare goods into the currency that their kind gives. */
export class WndGetOrgChip extends WndBase<SplittingSkin> {
    static get Ins(): WndGetOrgChip {
        return Ins(WndGetOrgChip);
    }
    static wnd = { id: WND.splitting, skin: 'SplittingSkin', zVal: DEPTH.splitting, need_black: true };

    private curPage: number = SPLIT_PAGE.equipment;
    /** The quality of the artifacts that are listed; 0 for all. */
    private quality = 0;

    get CurType(): number {
        return this.curPage;
    }

    OpenFor(page: number): void {
        if (!SPLIT_PAGES[page]) return;
        this.curPage = page;
        this.quality = 0;
        UIMgr.Ins.OpenWindow(WND.splitting);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], ChipItemTbl);
        this.AddEvt('go1', () => SPLIT_PAGES[this.curPage].go?.());
        this.AddEvt('cards', () => {
            this.SimpleClose();
            UIMgr.Ins.OpenWindow(WND.activationItemSplit);
        });
        this.AddRbtEvt('choose_0', () => {
            this.quality = ui.GetSelectionVal(this.curSkin?.choose_0);
            this.showGoods();
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ITEMS, this.showGoods);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            { texts, currency, needs } = SPLIT_PAGES[this.curPage];
        if (!skin) return;
        skin.frame.title = ui.text(texts.title);
        ui.SetStr(skin.desc, texts.description);
        ui.showInLayout(skin.go1, !!texts.way && (!needs || ui.isBuilt(needs)));
        if (texts.way) ui.SetBtnText(skin.go1, ui.text(texts.way));
        ui.showInLayout(skin.cards, this.curPage === SPLIT_PAGE.godChips);
        ui.showInLayout(skin.filter, this.curPage === SPLIT_PAGE.artifacts);
        ui.SetSelectionVal(skin.choose_0, this.quality);
        skin.currency.show(currency);
        this.showGoods();
    }

    private showGoods(): void {
        const goods = SPLIT_PAGES[this.curPage].goods().filter(it => !this.quality || s_item_type.Ins.QueryQua(it.type) === this.quality);
        ui.SetListData(this.curSkin?.list, goods, `${this.curPage} ${this.quality}`);
        ui.ShowCtrl(this.curSkin?.empty, !goods.length);
    }
}

class ChipItemTbl extends BaseItemRenderer<SplittingTblSkin, SplitGood> {
    static skin = 'Splitting_tblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('item', (e: TouchEvent) => MainCommon.ShowItemTip(e));
        this.AddEvt('buy', () => CheckClickDT(this, SPLIT_INTERVAL_MS) && this.onSplit());
    }

    override OnDataChg(): void {
        const { parts } = this,
            { type, count, mark = '', name, detail, isOfUse, gain, returned = 0 } = this.data;
        MainCommon.SetItemById(parts.item, type, count);
        ui.SetText(parts.item.str, mark);
        ui.SetAllTextAttr(parts.goods_name, name, qualityColorOnPaper(s_item_type.Ins.QueryQua(type)));
        ui.SetText(parts.lev, detail || (isOfUse ? ui.text(TEXT.splitGoodOfUse) : ''));
        ui.SetImgEx(parts.icon, SPLIT_PAGES[WndGetOrgChip.Ins.CurType].currency);
        ui.SetText(parts.gain, gain);
        ui.showInLayout(parts.costg, returned > 0);
        ui.SetImgEx(parts.returned_icon, ITEM.artifactMaterial);
        ui.SetStr(parts.returned, TEXT.chipsReturned, returned);
    }

    private onSplit(): void {
        const { type, isOfUse, split } = this.data,
            { goods } = SPLIT_PAGES[WndGetOrgChip.Ins.CurType];
        // A stack goes whole, and may have grown when the player says yes.
        const named = () => {
            const { name = '', count } = goods().find(it => it.type === type) ?? {};
            return count ? stackName(type, count) : name;
        };
        splitOrAsk(isOfUse, named, split);
    }
}
