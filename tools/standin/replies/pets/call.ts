import {
    ATTR,
    BitTest64,
    GAIN,
    ITEM,
    LIGHT_PET_DAY_TIP_MOREL_CARD,
    LIGHT_PET_PACKAGE_ID,
    LIGHT_PET_PAGE,
    LIGHT_PETS_BIT,
    PET_CALL_OPEN_PAGES,
    PET_CALL_PAGES,
    PetCallOrder,
    s_pet_call,
    SHOP,
    type s_pet_call_item,
} from '#game';
import { MsgML } from '#late';
import { announce, sendActivityProgress } from '../../game/announcements';
import { cardOfType } from '../../game/cards';
import type { Connection } from '../../game/Connection';
import { afterRequest, beforeLogin, forVeteran } from '../../game/hooks';
import { giftOf, grant, held, type Amount } from '../../game/items';
import { mailAtDayEnd } from '../../game/mail';
import { onPurchase, packageStock } from '../../game/payment';
import { attr, setAttr } from '../../game/role';
import { lacksCard, shopRule } from '../../game/shops';
import { roleState, tells } from '../../game/state';

const rowsOf = (page: number) =>
    Array.from({ length: s_pet_call.Ins.pageLength(page) }, (_, i) => s_pet_call.Ins.getOrderItem(page, i + 1)!);
const hasLightPets = (c: Connection) => BitTest64(attr(c, ATTR.flags), LIGHT_PETS_BIT);
const isGot = (c: Connection, row: s_pet_call_item) => !!cardOfType(c, row.typeId) || held(c, row.itemId) >= row.itemCount;

/** For each open page the pet that comes next, or its last. */
function nextPets(c: Connection): s_pet_call_item[] {
    const next: s_pet_call_item[] = [];
    for (let page = 1; page <= PET_CALL_PAGES && (page <= PET_CALL_OPEN_PAGES || next.every(row => isGot(c, row))); page++) {
        const rows = rowsOf(page);
        next.push(rows.find(row => !isGot(c, row)) ?? rows.at(-1)!);
    }
    return next;
}

tells(MsgML, 125, (c, tell) => tell(nextPets(c).map(row => PetCallOrder.of({ type: row.type1, sub: row.type2, order: row.order }))));

/** Pets come from many sources, so every request may bring the last one that can be called. */
function showLightPets(c: Connection): void {
    if (hasLightPets(c)) return;
    const next = nextPets(c);
    if (next.length === PET_CALL_PAGES && next.every(row => isGot(c, row)))
        setAttr(c, ATTR.flags, attr(c, ATTR.flags) + 2 ** LIGHT_PETS_BIT);
}
beforeLogin(showLightPets);
afterRequest(showLightPets);

shopRule(SHOP.petCall, {
    keepsCounts: true,
    allows: (c, good, count) => count === 1 && nextPets(c).some(row => row.goodId === good.goodID && !isGot(c, row)),
});
shopRule(SHOP.lightPets, {
    keepsCounts: true,
    // Once the light pets have taken the place of the call, chips that are spent don't close them again.
    allows: (c, good) => (hasLightPets(c) || nextPets(c).length > LIGHT_PET_PAGE) && lacksCard(c, good),
});

forVeteran(c => grant(c, [[ITEM.petCallItem, 3000]], GAIN.silent));

// The daily gift of the light pets

const DAY_GIFT = { activity: 11040, package: LIGHT_PET_PACKAGE_ID };
const dayGift = roleState('lightPetGift', () => ({ paidOn: 0, claimedOn: 0 }));

function giftOfDay(c: Connection): number {
    const gifts = Object.keys(LIGHT_PET_DAY_TIP_MOREL_CARD).map(Number);
    return gifts[c.store.clock.day % gifts.length];
}

const isToday = (c: Connection, day: number) => day === c.store.clock.day;

/** What was paid today and not taken yet. */
function takeGift(c: Connection): Amount[] {
    const gift = dayGift(c);
    if (!isToday(c, gift.paidOn) || isToday(c, gift.claimedOn)) return [];
    gift.claimedOn = gift.paidOn;
    return giftOf(giftOfDay(c));
}
mailAtDayEnd('每日光寵禮包', takeGift);

announce(DAY_GIFT.activity, {
    // The target of the step is the package to pay for.
    steps: [{ target: DAY_GIFT.package, award: [] }],
    gift: giftOfDay,
    progress: c => ({ value: isToday(c, dayGift(c).paidOn) ? DAY_GIFT.package : 0, taken: Number(isToday(c, dayGift(c).claimedOn)) }),
    claim: takeGift,
});

packageStock((c, pkg) => (pkg === DAY_GIFT.package ? Number(!isToday(c, dayGift(c).paidOn)) : undefined));
onPurchase((c, pkg) => {
    if (pkg.id !== DAY_GIFT.package) return;
    dayGift(c).paidOn = c.store.clock.day;
    sendActivityProgress(c, DAY_GIFT.activity);
});
