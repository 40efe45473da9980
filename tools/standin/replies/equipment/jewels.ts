import { CARD_KIND, GAIN, ITEM, jewelKind, MsgQOLM, s_item_create, s_new_jewel_attr, s_new_jewel_config, sumAttrs } from '#game';
import { on } from '../../game/answers';
import { powerChanged, powerSource } from '../../game/cards';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { equipPosition, equipPositions, isSlotOpen, sendJewels } from '../../game/equipment';
import { atLogin, forVeteran } from '../../game/hooks';
import { fillUp, grant, pay, type Amount } from '../../game/items';

/** What a veteran holds of each kind, by level. */
const VETERAN_JEWELS = [7, 3, 1];
const VETERAN_KINDS = [100, 101, 102, 103];

/** The open slot that a key names. */
function slotAt(c: Connection, key: number) {
    const position = equipPosition(c, Math.floor(key / 10)),
        slot = key % 10;
    if (!position || !isSlotOpen(position, slot)) return null;
    const set = (type: number) => {
        position.jewels[slot - 1] = type;
        powerChanged(c);
        sendJewels(c, [position]);
    };
    return { jewel: position.jewels[slot - 1], set };
}

atLogin(c => sendJewels(c, equipPositions(c)));

on(MsgQOLM.EquipNewJewel, (c, key, type) => {
    const slot = slotAt(c, key);
    if (!slot || (type && (jewelKind(type) !== s_new_jewel_config.Ins.query(key)?.jewel_type || !pay(c, [[type, 1]])))) return;
    if (slot.jewel) grant(c, [[slot.jewel, 1]], GAIN.silent);
    slot.set(type);
});

on(MsgQOLM.NewJewelLevUp, (c, key) => {
    const slot = slotAt(c, key),
        recipe = slot?.jewel ? s_item_create.Ins.Query(slot.jewel + 1) : undefined;
    if (!slot || !recipe) return c.send(MsgQOLM, 96, false);
    const costs: Amount[] = [
        [slot.jewel, recipe.num1 - 1],
        [ITEM.money, recipe.money],
    ];
    if (!pay(c, costs)) return c.send(MsgQOLM, 96, false);
    did(c, 'jewelsComposed');
    slot.set(recipe.id);
    c.send(MsgQOLM, 96, true);
});

powerSource((c, card) => {
    if (card.mainType !== CARD_KIND.hero) return false;
    const jewels = equipPositions(c).flatMap(position => position.jewels.flatMap(type => s_new_jewel_attr.Ins.query(type) ?? []));
    return sumAttrs(jewels.flatMap(jewel => jewel.pairs()));
});

forVeteran(c => {
    const jewels = VETERAN_KINDS.flatMap(kind => VETERAN_JEWELS.map((count, i): Amount => [kind * 100 + i + 1, count]));
    fillUp(c, jewels);
});
