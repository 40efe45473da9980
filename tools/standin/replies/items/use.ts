import { ATTR, GAIN, ITEM, MsgCard2, MsgVX2, s_card, s_gift, s_item_type, s_item_use_cost, SoulPackage } from '#game';
import { on } from '../../game/answers';
import { rulesOf } from '../../game/cardRules';
import { cardOfType } from '../../game/cards';
import type { Connection } from '../../game/Connection';
import { drawFrom } from '../../game/draws';
import { giftOf, grant, held, multiplied, pay, summed, type Amount } from '../../game/items';
import { whenUsed, type Use } from '../../game/itemUses';
import { attr, isAttr } from '../../game/role';

// Boxes and packages, free or for a price
whenUsed((c, type, count) => {
    const box = s_item_use_cost.Ins.Query(type);
    if (!box?.pkgID) return undefined;
    // A gift with weights gives one of its entries.
    const isDrawn = s_gift.Ins.QueryImm(box.pkgID).some(it => it.item_group),
        award = isDrawn ? summed(Array.from({ length: count }, () => drawFrom(c, box.pkgID))) : giftOf(box.pkgID, count);
    return { costs: [[box.costItemType, box.costItemNumber * count]], award };
});

// Boxes to choose from
whenUsed((_c, type, count, choice) => {
    const chosen = s_gift.Ins.QueryImm(s_item_type.Ins.Query(type)?.multi_choice_package_id ?? 0)
        .filter(option => option.item_group === choice)
        .map((option): Amount => [option.itemtype, option.item_data]);
    return chosen.length ? { award: multiplied(chosen, count) } : undefined;
});

// Activation items: the one that is used takes the others that its card needs with it
whenUsed((c, type, count) => {
    const card = s_card.Ins.QueryByActItem(type);
    if (!card || count !== 1 || cardOfType(c, card.id) || rulesOf(card.mainType).activationCost) return undefined;
    return { costs: [[type, Math.max(0, card.activate_num - 1)]], award: [[ITEM.card, card.id]] };
});

function useOf(c: Connection, type: number, count: number, choice: number): Use | undefined {
    const row = s_item_type.Ins.Query(type);
    if (!row || isAttr(type) || !count || count > held(c, type) || row.use_lev > attr(c, ATTR.level)) return undefined;
    return whenUsed.run(c, type, count, choice).find(use => use);
}

on(MsgCard2.CreateUSEITEM_REQ, (c, method, type, count, _uid, choice) => {
    const use = useOf(c, type, count, choice),
        isPaid = !!use && pay(c, [[type, count], ...(use.costs ?? [])]);
    if (isPaid) grant(c, use.award, method);
    c.send(MsgCard2, 20, isPaid);
});

on(MsgVX2.UseSoulOpenPackageReq, (c, type) => {
    const [needed, gift] = SoulPackage[type] ?? [];
    if (!needed || !gift || !pay(c, [[type, needed]])) return;
    const [award] = giftOf(gift),
        god = s_card.Ins.QueryByActItem(award[0]);
    // One who has joined already turns into chips.
    grant(c, [god && cardOfType(c, god.id) ? [ITEM.card, god.id] : award], GAIN.awardWindow);
});
