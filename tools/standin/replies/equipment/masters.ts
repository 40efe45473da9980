import {
    addAttrs,
    CARD_ATTR,
    CARD_KIND,
    d_equip_enhance_suit_info,
    godMasterLevel,
    jewelLevel,
    MASTER,
    MsgVX2,
    s_equip_suit,
    type AttrObj,
    type s_equip_suit_item,
} from '#game';
import { on } from '../../game/answers';
import { cardAttr, cardsOfKind, powerChanged, powerSource } from '../../game/cards';
import type { Connection } from '../../game/Connection';
import { equipPositions, wornRow, type EquipPosition } from '../../game/equipment';
import { atLogin } from '../../game/hooks';
import { roleState } from '../../game/state';

/** The row of the activated master, by type. */
const activated = roleState('masters', () => ({}) as Record<number, number>);
const mastersOf = (c: Connection) => Object.values(activated(c)).flatMap(id => s_equip_suit.Ins.QueryById(id) ?? []);
const recordOf = ({ mType, mLev, mQua }: s_equip_suit_item) => d_equip_enhance_suit_info.of({ type: mType, lev: mLev, quality: mQua });

function isReached(c: Connection, { mType, mLev, mQua }: s_equip_suit_item): boolean {
    if (mType === MASTER.godMercenaries)
        return godMasterLevel(cardsOfKind(c, CARD_KIND.godMercenary).map(card => cardAttr(card, CARD_ATTR.rank))) >= mLev;
    const levelOf = (position: EquipPosition): Record<number, number | undefined> => ({
        [MASTER.stars]: position.rank,
        [MASTER.equipment]: wornRow(c, position)?.equ_star,
        [MASTER.enhancement]: position.level,
        [MASTER.jewels]: position.jewels.reduce((sum, type) => sum + jewelLevel(type), 0),
    });
    return equipPositions(c).every(position => (levelOf(position)[mType] ?? 0) >= mLev && (wornRow(c, position)?.quality ?? 0) >= mQua);
}

atLogin(c => c.send(MsgVX2, 96, mastersOf(c).map(recordOf)));

on(MsgVX2.AskEquipEnhanceSuitUpgrade, (c, type, lev, quality) => {
    const next = s_equip_suit.Ins.NextOf(s_equip_suit.Ins.QueryById(activated(c)[type] ?? 0), type);
    if (next?.mLev !== lev || next.mQua !== quality || !isReached(c, next)) return c.send(MsgVX2, 95, false);
    activated(c)[type] = next.id;
    powerChanged(c);
    c.send(MsgVX2, 97, recordOf(next));
    c.send(MsgVX2, 95, true);
});

/** The highest activated master of each type whose condition is still met. */
function mastersInForce(c: Connection): s_equip_suit_item[] {
    return Object.entries(activated(c)).flatMap(([type, top]) => {
        const ladder: s_equip_suit_item[] = [];
        while (ladder.at(-1)?.id !== top) {
            const next = s_equip_suit.Ins.NextOf(ladder.at(-1), +type);
            if (!next) break;
            ladder.push(next);
        }
        return ladder.findLast(master => isReached(c, master)) ?? [];
    });
}

powerSource((c, card) =>
    mastersInForce(c)
        .filter(master => card.mainType === (master.mType === MASTER.godMercenaries ? CARD_KIND.godMercenary : CARD_KIND.hero))
        .reduce((attrs: AttrObj, master) => addAttrs(attrs, master.bpObj), {}),
);
