import { Ins, Observer, UIMgr } from '#core';
import {
    ATTR,
    BaseItemRenderer,
    BitTest,
    EVT_RANK_OVERVIEW,
    EVT_SERVER_DAY,
    GetTypeIdByToptenz,
    ITEM,
    MainCommon,
    ONE_KEY_WORSHIP_OPEN_LEV,
    ownAttr,
    s_gift,
    s_sys_open_limit,
    ui,
    VQAttrObserver,
    WND,
} from '#game';
import { MsgML, RankPlayerMgr, RankTotalMgr, s_toptenz_worship, WndRankBase, type RankDataInfo, type RankTotalInfo } from '#late';
import type { RankPageSkin, RankRowSkin, RankTotalSkin, RankTypeRowSkin } from '#types';

const isWorshipped = ({ flagPos }: RankTotalInfo) => BitTest(ownAttr(ATTR.worshipped), flagPos);

/** Rankings of cards open with these. */
function isOpen({ topType }: RankTotalInfo, showTip = false): boolean {
    const system = GetTypeIdByToptenz(topType);
    return !system || s_sys_open_limit.Ins.checkOpen(system, showTip);
}

/** All rankings of the server, and the daily worship of their leaders. */
export class Wnd_RankTotal extends WndRankBase<RankTotalSkin> {
    static get Ins(): Wnd_RankTotal {
        return Ins(Wnd_RankTotal);
    }
    static wnd = { id: WND.totalRank, skin: 'RankTotalSkin', need_black: true };

    /** The rankings on offer, and which of them shows. */
    private rankings: RankTotalInfo[] = [];
    private index = 0;

    /** @param index of all rankings, in `RankTotalMgr` */
    openFor(index: number): void {
        const wanted = RankTotalMgr.Ins.GetRankTotalArr()[index];
        if (wanted && !isOpen(wanted, true)) return;
        this.findRankings();
        this.index = Math.max(0, this.rankings.indexOf(wanted));
        UIMgr.Ins.OpenWindow(WND.totalRank);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.rank_type_list, [], RankTypeTbl);
        this.AddClickCTEvt('pray', this.onPray);
        this.AddClickCTEvt('bt_one_key', this.onOneKeyPray);
    }

    override OnInit(): void {
        this.findRankings();
        this.topType = this.rankings[this.index]?.topType ?? 0;
        super.OnInit();
        this.listen(Observer, EVT_SERVER_DAY, this.OnUpdateUI);
        this.listen(Observer, EVT_RANK_OVERVIEW, this.OnUpdateUI);
        // The level opens rankings, and changes what worship pays.
        this.listen(VQAttrObserver, ATTR.level, this.OnUpdateUI);
        this.listen(VQAttrObserver, ATTR.worshipped, this.updateWorship);
        ui.ScrollListTo(this.curSkin?.rank_type_list, this.index);
    }

    private findRankings(): void {
        this.rankings = RankTotalMgr.Ins.GetRankTotalArr().filter(it => isOpen(it));
    }

    override OnUpdateUI(): void {
        this.findRankings();
        super.OnUpdateUI();
        this.updateBaseInfo();
        this.updateWorship();
    }

    isShown({ topType }: RankTotalInfo): boolean {
        return topType === this.topType;
    }

    select(ranking: RankTotalInfo): void {
        this.index = this.rankings.indexOf(ranking);
        this.showRanking(ranking.topType);
        this.OnUpdateUI();
    }

    // Entries

    override showEntry(parts: Partial<RankRowSkin> | Partial<RankPageSkin>, entry: RankDataInfo): void {
        super.showEntry(parts, entry);
        const hasDetails = RankPlayerMgr.Ins.isShowBtn(this.topType);
        ui.ShowCtrl(parts.bt_detail, hasDetails && ui.isBuilt(WND.otherPlayerDetail));
        ui.ShowCtrl(parts.bt_compare, hasDetails && ui.isBuilt(WND.otherPlayerCompare));
    }

    override showDetail({ id }: RankDataInfo): void {
        ui.openFor(WND.otherPlayerDetail, id);
    }

    override showComparison({ id }: RankDataInfo): void {
        ui.openFor(WND.otherPlayerCompare, id);
    }

    // Worship

    /** What worship pays at the team's level. */
    private updateBaseInfo(): void {
        const gift = s_toptenz_worship.Ins.Query(ownAttr(ATTR.level))?.gift_id ?? 0,
            amount = (type: number) => MainCommon.MoneyFormate(s_gift.Ins.QueryIncludeNum(gift, type));
        ui.SetText(this.curSkin?.exp, amount(ITEM.exp));
        ui.SetText(this.curSkin?.money, amount(ITEM.money));
    }

    private updateWorship(): void {
        const skin = this.curSkin,
            shown = this.rankings.find(it => this.isShown(it)),
            canPray = !!shown && !isWorshipped(shown),
            canPrayAll = RankTotalMgr.Ins.IsFlagNotGot();
        ui.ShowCtrl(skin?.pray_g, canPray);
        ui.showInLayout(skin?.one_key_g, canPrayAll);
        ui.ShowCtrl(skin?.prayed, !canPray && !canPrayAll);
        ui.SetListData(skin?.rank_type_list, this.rankings);
    }

    private onPray(): void {
        if (MainCommon.CheckOpen(ONE_KEY_WORSHIP_OPEN_LEV)) this.onOneKeyPray();
        else MsgML.CreateToptenzWorshipReq(this.topType).send();
    }

    private onOneKeyPray(): void {
        if (RankTotalMgr.Ins.IsFlagNotGot()) MsgML.CreateOneKeyWorshipReq().send();
    }
}

/** One ranking to choose. */
class RankTypeTbl extends BaseItemRenderer<RankTypeRowSkin, RankTotalInfo> {
    static skin = 'RankTypeRowSkin';

    override OnCreateTbl(): void {
        this.AddEvt('bt_radio', () => Wnd_RankTotal.Ins.select(this.data));
    }

    override OnDataChg(): void {
        const { bt_radio, flag } = this.parts;
        ui.SetBtnText(bt_radio, ui.text(this.data.txtId));
        ui.SetSelected(bt_radio, Wnd_RankTotal.Ins.isShown(this.data));
        ui.ShowCtrl(flag, !isWorshipped(this.data));
    }
}
