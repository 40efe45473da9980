import { MainCommon, OFFLINE_REPORT_HOURS, PRIVILEGE, s_achieve, s_privilege, ui } from '#game';
import { packageContents } from '#late';
import { TEXT } from '#texts';

/** In the order in which a buyer would ask for them. Shares are in 1/10000. */
const GRANTS = [
    { privilege: PRIVILEGE.chapterClear, text: TEXT.cardGrantsFinalChallenge, unit: 1 },
    { privilege: PRIVILEGE.mapAttempts, text: TEXT.cardGrantsMaterialFights, unit: 1 },
    { privilege: PRIVILEGE.offlineExp, text: TEXT.cardGrantsOfflineExp, unit: 100 },
    { privilege: PRIVILEGE.offlineMoney, text: TEXT.cardGrantsOfflineMoney, unit: 100 },
    { privilege: PRIVILEGE.conversionBonus, text: TEXT.cardGrantsConversion, unit: 100 },
    { privilege: PRIVILEGE.auctionShare, text: TEXT.cardGrantsAuction, unit: 1 },
];

/** What a privilege card grants while it runs, beside its gift of the day. */
export const grantsOf = (card: number): string[] =>
    GRANTS.flatMap(({ privilege, text, unit }) => {
        const value = Number(s_privilege.Ins.GetParm(card, privilege));
        return value ? ui.text(text, value / unit, OFFLINE_REPORT_HOURS.privileged) : [];
    });

/** What a card brings at once: the premium money of its package, if it is bought, and a gift the first time. */
export function cardStartGift(card: number, pkg: number): MainCommon.GiftEntry[] {
    const first = s_achieve.Ins.QueryItemByAchieveType(s_privilege.Ins.Query(card)?.fst_got_achieve ?? 0);
    return packageContents(pkg, first?.IsDone() ? [] : first?.GiftArr);
}
