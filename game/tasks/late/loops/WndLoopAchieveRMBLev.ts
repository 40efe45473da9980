import { Ins } from '#core';
import {
    AddRmbMgr,
    BaseItemRenderer,
    DAILY_CATEGORY,
    LOOP_KIND,
    LoopAchieveMgr,
    MainCommon,
    s_achieve,
    s_rmbpackage_lev,
    ui,
    VQAchObserver,
    WND,
    type LoopAchieveInfo,
    type s_achieve_item,
    type s_rmbpackage_lev_item,
} from '#game';
import { leftTimeText, loopOf, loopsOfKind, packageContents, WndLoopPage } from '#late';
import type { LoopListSkin, LoopPackageTblSkin } from '#types';
import { TEXT } from '#texts';

/** Each purchase of a package is one step of its achievement type, which has a goal for each. */
interface Offer {
    group: number;
    goal: s_achieve_item;
    pack: s_rmbpackage_lev_item;
    limit: number;
    isSoldOut: boolean;
}

function offerOf(info: LoopAchieveInfo): Offer[] {
    const loop = loopOf(info),
        goal = loop && s_achieve.Ins.QueryTutorAch(DAILY_CATEGORY.loops, loop.achieveType),
        pack = loop && s_rmbpackage_lev.Ins.Query(loop.rmb_pkg);
    if (!goal || !pack) return [];
    const limit = s_achieve.Ins.QueryTypeAchss(DAILY_CATEGORY.loops, goal.AchieveType).length;
    return [{ group: info.group, goal, pack, limit, isSoldOut: goal.NewFormatPrg() >= limit }];
}

/** The packages that the running loop activities sell for money. */
export class WndLoopAchieveRMBLev extends WndLoopPage<LoopListSkin> {
    static get Ins(): WndLoopAchieveRMBLev {
        return Ins(WndLoopAchieveRMBLev);
    }
    static wnd = { id: WND.loopAchievementPackages, skin: 'loop_listSkin' };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.SetImg(this.curSkin?.banner, 'loop_packages_png');
        ui.SetStr(this.curSkin?.note, TEXT.loopPackageHint);
        ui.InitList(this.curSkin?.award_list, [], AchieveTbl);
    }

    override OnInit(): void {
        super.OnInit();
        for (const loop of loopsOfKind(LOOP_KIND.packages)) this.listen(VQAchObserver, loop.achieveType, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const offers = LoopAchieveMgr.Ins.getValidInfos(LOOP_KIND.packages).flatMap(offerOf);
        ui.SetListData(
            this.curSkin?.award_list,
            offers.sort((a, b) => +a.isSoldOut - +b.isSoldOut || a.group - b.group),
        );
    }

    protected showTime(): void {
        ui.SetText(this.curSkin?.time, leftTimeText(LoopAchieveMgr.Ins.getLeftTime(LOOP_KIND.packages)));
    }
}

class AchieveTbl extends BaseItemRenderer<LoopPackageTblSkin, Offer> {
    static skin = 'loop_package_tblSkin';

    override OnCreateTbl(): void {
        ui.AddClickCTEvt(this.parts.onekey, this.onBuy, this, 1000);
    }

    override OnDataChg(): void {
        const { parts } = this,
            { goal, pack, limit, isSoldOut } = this.data;
        ui.SetStr(parts.title, goal.DescInfoID, goal.GoalVal);
        ui.SetStr(parts.prgText, TEXT.loopPurchaseLimit, Math.min(goal.NewFormatPrg(), limit), limit);
        ui.SetBtnText(parts.onekey, ui.text(TEXT.loopPackagePrice, pack.rmb_by_yuan));
        ui.SetStr(parts.old_price, TEXT.loopPackagePrice, pack.discount_by_yuan);
        ui.ShowCtrl(parts.flag, goal.CanGet());
        ui.ShowCtrl(parts.award, !isSoldOut);
        ui.ShowCtrl(parts.received, isSoldOut);
        MainCommon.ShowGiftAuto(packageContents(pack.id, goal.GiftArr), parts, 'item');
    }

    private onBuy(): void {
        const { pack, isSoldOut } = this.data;
        if (!isSoldOut) AddRmbMgr.Ins.PrepareToBuy2(pack.id);
    }
}
