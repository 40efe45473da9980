import { FourTimesRechargeMgr, ITEM, MainCommon, RECHARGE_ACT_TIMES, RmbMgr, s_rmbpackage_lev, ui } from '#game';
import { TEXT } from '#texts';

/** "$4.99" */
export function packagePriceText(packageId: number): string {
    return ui.text(TEXT.packagePrice, s_rmbpackage_lev.Ins.Query(packageId)?.rmb_by_yuan ?? 0);
}

/** The premium money that comes with the next purchase of a package. */
export function packagePremium(packageId: number): number {
    const pkg = s_rmbpackage_lev.Ins.Query(packageId);
    if (!pkg) return 0;
    if (FourTimesRechargeMgr.Ins.CanGetFourTimes(packageId)) return RECHARGE_ACT_TIMES * pkg.emoney;
    const isFirst = RmbMgr.Ins.GetTimes(packageId) < pkg.ext_times;
    return pkg.emoney + pkg.extra_emoney + (isFirst ? pkg.first_extra_emoney : 0);
}

/** All that a purchase brings: the package's premium money, then what its offer adds. Package 0 is paid already. */
export function packageContents(packageId: number, gift: MainCommon.Gifts): MainCommon.GiftEntry[] {
    const counts = new Map<number, number>([[ITEM.premiumMoney, packagePremium(packageId)]]);
    for (const entry of gift ?? []) {
        const [type, count] = MainCommon.itemOf(entry) ?? [0, 0];
        counts.set(type, (counts.get(type) ?? 0) + count);
    }
    return [...counts].filter(([, count]) => count).map(([itemtype, item_data]) => ({ itemtype, item_data }));
}
