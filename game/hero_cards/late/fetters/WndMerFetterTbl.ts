import { Ins, Observer, UIMgr } from '#core';
import {
    BaseItemRenderer,
    CARD_KIND,
    DEPTH,
    EVT_CARD_GAINED,
    EVT_CARD_RANK_STEP,
    EVT_CARD_STAR_UP,
    EVT_FETTERS,
    Flag,
    FLAG,
    GOD_TAB,
    MainCommon,
    MER_FATE_ATTR_MAX_NUM,
    MER_FETTER,
    MerFetterMgr,
    PAPER_COLOR,
    partN,
    s_card,
    s_mer_fate,
    showAttrRows,
    ui,
    VQCardInfoMgr,
    WND,
    WndBase,
    type s_mer_fate_item,
} from '#game';
import type { FettersSkin, FetterTblSkin } from '#types';
import { TEXT } from '#texts';

/** What changes whether a fetter can be raised. */
const FETTER_EVENTS = [EVT_CARD_RANK_STEP, EVT_CARD_STAR_UP, EVT_CARD_GAINED];

const TABS = [1, 2, 3];
const MAX_MEMBERS = 3;
const IDLE_COLOR = 0x6d6d6d;
const MISSING_ALPHA = 0.5;

const levelOf = (fetter: s_mer_fate_item) => MerFetterMgr.Ins.getCardRelativeLev(fetter.relative_type);
const dotOf = (fetter: s_mer_fate_item) => Flag.Get(FLAG.gmMer, fetter.mer_type, fetter.relative_type);

function orderOf(fetter: s_mer_fate_item): number {
    const index = MER_FETTER.item_order.indexOf(fetter.relative_type);
    return index < 0 ? MER_FETTER.item_order.length : index;
}

/** The fetters of one group, each with its members and bonuses. */
export class WndMerFetterTbl extends WndBase<FettersSkin> {
    static get Ins(): WndMerFetterTbl {
        return Ins(WndMerFetterTbl);
    }
    static wnd = { id: WND.fetters, skin: 'FettersSkin', zVal: DEPTH.fetters, need_black: true };

    private heroType: number = CARD_KIND.godMercenary;
    private merType = 1;

    OpenFor(heroType: number = CARD_KIND.godMercenary, merType = 1): void {
        this.heroType = heroType;
        this.merType = merType;
        UIMgr.Ins.OpenWindow(WND.fetters);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        ui.InitList(skin.fate_list, [], MerFetterTbl);
        ui.setScrollZoom(skin.fate_list, 'wrapper', true, true, MER_FETTER.list_item_scale_max, MER_FETTER.list_item_scale_min, true);
        this.AddEvt('bth_xq', () => ui.openFor(WND.fetterAttributes));
        this.AddRbtEvt('rbt1', () => {
            this.merType = ui.GetSelectionVal(skin.rbt1);
            this.OnUpdateUI();
        });
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of FETTER_EVENTS) this.listen(Observer, event, this.OnUpdateUI);
        // A fetter that has just been raised keeps its place in the list.
        this.listen(Observer, EVT_FETTERS, this.refresh);
        this.listenFlag(FLAG.gmMer, this.OnUpdateUI);
        for (const tab of TABS) this.bindDot(partN(this.curSkin, 'rbt', tab)?.flag, FLAG.gmMer, () => Flag.Get(FLAG.gmMer, tab));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const fetters = Object.values(s_mer_fate.Ins.getFateObj(this.heroType) ?? {}).flatMap(it =>
            it?.mer_type === this.merType ? it : [],
        );
        fetters.sort(
            (a, b) => +!!dotOf(b) - +!!dotOf(a) || levelOf(b) - levelOf(a) || orderOf(a) - orderOf(b) || b.relative_type - a.relative_type,
        );
        ui.SetListData(this.curSkin?.fate_list, fetters, this.merType);
        ui.SetSelectionVal(this.curSkin?.rbt1, this.merType);
        this.showTotal();
    }

    private refresh(): void {
        ui.RefreshVisibleListData(this.curSkin?.fate_list);
        this.showTotal();
    }

    private showTotal(): void {
        const active = s_card.Ins.GetMerFetterArr(this.heroType);
        ui.SetText(this.curSkin?.power0, MainCommon.MoneyFormate(active.reduce((sum, it) => sum + it.power, 0)));
        ui.ShowCtrl(this.curSkin?.bth_xq, active.length > 0);
    }
}

/** Its data are the fetter's first level. */
class MerFetterTbl extends BaseItemRenderer<FetterTblSkin, s_mer_fate_item> {
    static skin = 'FetterTblSkin';

    private get key(): [heroType: number, merType: number, relation: number] {
        return [this.data.card_type, this.data.mer_type, this.data.relative_type];
    }

    override OnCreateTbl(): void {
        this.AddEvt('bth_up', () =>
            levelOf(this.data) ? ui.openFor(WND.fetterUpgrade, ...this.key) : MerFetterMgr.Ins.OnUpMer(...this.key),
        );
        this.AddEvt('bth_yl', () => ui.openFor(WND.fetterDetail, ...this.key, levelOf(this.data)));
        for (let n = 1; n <= MAX_MEMBERS; n++)
            this.AddEvtObj(partN(this.parts, 'mer', n), () => {
                const type = this.data.members[n - 1];
                if (VQCardInfoMgr.Ins.isActivated(type)) return;
                // The god's page activates it, or leads to where its card comes from.
                UIMgr.Ins.CloseWindow(WND.fetters);
                ui.openFor(WND.godMercenaryMain, GOD_TAB.info, type);
            });
    }

    override OnDataChg(): void {
        const { parts } = this,
            level = levelOf(this.data),
            row = s_mer_fate.Ins.GetMerFateLevDic(...this.key, level) ?? this.data,
            next = s_mer_fate.Ins.GetMerFateLevDic(...this.key, level + 1);
        ui.SetImg(parts.bg, MER_FETTER.type_cfg[row.mer_type]?.item_bg ?? '');
        ui.SetText(parts.fatename, row.fate_name);
        ui.SetText(parts.lev, level ? ui.text(TEXT.fetterLevel, level) : '');
        ui.SetStr(parts.power, TEXT.fetterPower, MainCommon.MoneyFormate(row.power));
        ui.SetStr(parts.desc, level ? TEXT.fetterBonusNow : TEXT.fetterBonusOnceActive);
        ui.SetBtnText(parts.bth_up, ui.text(level ? TEXT.levelUpFetter : TEXT.activateFetter));
        // The button of an active fetter leads to its next level.
        const why = level ? '' : MerFetterMgr.Ins.whyNot(row);
        ui.toggleAbleShow(parts.bth_up, !why, why);
        ui.ShowCtrl(parts.lock, !level);
        ui.ShowCtrl(parts.bth_yl, !!level);
        ui.ShowCtrl(parts.up_g, !!next);
        ui.ShowCtrl(parts.max, !next);
        ui.ShowCtrl(parts.up_flag, !!dotOf(row));
        showAttrRows(parts, { name: 'pro', value: 'pro_num' }, row.attObj);
        for (let n = 1; n <= MER_FATE_ATTR_MAX_NUM; n++) ui.SetTxtColor(partN(parts, 'pro_num', n), level ? PAPER_COLOR.green : IDLE_COLOR);
        for (let n = 1; n <= MAX_MEMBERS; n++) this.showMember(n, row.members[n - 1]);
    }

    private showMember(n: number, typeId: number | undefined): void {
        const member = partN(this.parts, 'mer', n)!;
        ui.showInLayout(member, !!typeId);
        if (!typeId) return;
        const type = s_card.Ins.Query(typeId)!,
            card = VQCardInfoMgr.Ins.GetCardInfoByTypeId(typeId);
        ui.SetTextByQua(member.mName, type.name, type.quality);
        ui.SetImg(member.own, card ? 'wld_wd00354_png' : 'wld_wd00353_png');
        MainCommon.SetUIMerBody(member.body, typeId, card?.GetShow());
        member.body.alpha = card ? 1 : MISSING_ALPHA;
    }
}
