import {
    addAttrs,
    ATTR,
    attrsPower,
    CARD_ATTR,
    CARD_KIND,
    GAIN,
    GM_EQUIP_STAR_MAX,
    GME_ATT_LEV,
    godGearAttrs,
    godGearRank,
    GodPieceExtra,
    godPieceRefund,
    godPieceStep,
    godSuitAttrs,
    godSuitRows,
    ITEM,
    ITEM_ATTR,
    MsgVX,
    PKG,
    s_equip,
    s_equip_extra,
    s_equip_suit_new,
    s_item_type,
    s_sj_artifact_lev_up,
} from '#game';
import { cardAttr, cardOf, onCardAttr, powerChanged, powerSource, settlePower } from '../../game/cards';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { isArtifact, levelOf, scoreArtifact, wearerOf } from '../../game/godGear';
import { atLogin, forVeteran } from '../../game/hooks';
import { canPay, fillUp, grant, itemOf, pay, setItemAttr, takeItems, type Amount } from '../../game/items';
import { attr } from '../../game/role';
import { skillBonuses } from '../../game/skillBonuses';
import type { Item } from '../../store';

/** What the lines of extra attributes raise, in turn, and by how much for each star. */
const EXTRAS = [
    [2, 40],
    [1, 120],
    [3, 30],
];

const isPiece = (item?: Item): item is Item => s_item_type.Ins.GetPkgType(item?.type ?? 0) === PKG.gmEquipment;
const isGear = (item?: Item): item is Item => !!item && [isPiece, isArtifact].some(is => is(item));
const wornBy = (c: Connection, card: number) => c.role.items.filter(item => wearerOf(item) === card && isGear(item));

function extrasOf(item: Item): GodPieceExtra[] {
    return Array.from({ length: Math.min(GM_EQUIP_STAR_MAX, Math.floor(levelOf(item) / GME_ATT_LEV)) }, (_, line) => {
        const [attrType, step] = EXTRAS[(item.type + line) % EXTRAS.length],
            attrValue = step * s_equip_extra.Ins.GetStar(item.type);
        return GodPieceExtra.of({ attrType, attrValue, bp: Math.floor(attrsPower([[attrType, attrValue]])) });
    });
}

function takeOff(c: Connection, item: Item): void {
    const wearer = wearerOf(item);
    if (!wearer) return;
    c.send(MsgVX, 104, wearer, 0, item.uid);
    item.worn = 0;
    setItemAttr(c, item, ITEM_ATTR.wearer, 0);
    scoreArtifact(c, wearer);
    powerChanged(c);
}

/** Windows redraw on the answer, so the new power goes first. */
function answer(c: Connection, subOp: 102 | 103 | 108, done: boolean): void {
    settlePower(c);
    c.send(MsgVX, subOp, done);
}

powerSource((c, card) => {
    if (card.mainType !== CARD_KIND.godMercenary) return null;
    const worn = wornBy(c, card.ID),
        types = worn.map(item => item.type),
        attrs = addAttrs(
            godSuitAttrs(types),
            skillBonuses(
                card,
                godSuitRows(types).map(id => s_equip_suit_new.Ins.Query(id)!.skill_id),
            ),
        );
    for (const item of worn) addAttrs(attrs, godGearAttrs(item.type, levelOf(item), extrasOf(item)));
    return attrs;
});

atLogin(c => {
    for (const card of new Set(c.role.items.filter(it => wearerOf(it) && isGear(it)).map(wearerOf)))
        c.send(
            MsgVX,
            105,
            card,
            wornBy(c, card).map(item => item.uid),
        );
});

// A rebirth takes off what the card's rank no longer allows.
onCardAttr((c, card, id, rank, old) => {
    if (id === CARD_ATTR.rank && rank < old) for (const item of wornBy(c, card.ID)) if (rank < godGearRank(item.type)) takeOff(c, item);
});

on(MsgVX.AskGMEquipOn, (c, cardUid, uid) => {
    const card = cardOf(c, cardUid),
        item = itemOf(c, uid);
    if (card?.mainType !== CARD_KIND.godMercenary || !isGear(item) || cardAttr(card, CARD_ATTR.rank) < godGearRank(item.type))
        return answer(c, 103, false);
    const pos = s_equip.Ins.QueryPos(item.type);
    for (const old of [item, ...wornBy(c, cardUid).filter(it => s_equip.Ins.QueryPos(it.type) === pos)]) takeOff(c, old);
    item.worn = 1;
    setItemAttr(c, item, ITEM_ATTR.wearer, cardUid);
    scoreArtifact(c, cardUid);
    c.send(MsgVX, 104, cardUid, uid, 0);
    powerChanged(c);
    answer(c, 103, true);
});

on(MsgVX.AskGMEquipOff, (c, cardUid, uid) => {
    const item = itemOf(c, uid),
        isWorn = isGear(item) && !!cardUid && wearerOf(item) === cardUid;
    if (isWorn) takeOff(c, item);
    answer(c, 103, isWorn);
});

on(MsgVX.QueryGMEquipExAttr, (c, uid) => {
    const item = itemOf(c, uid);
    c.send(MsgVX, 106, uid, isPiece(item) ? extrasOf(item) : []);
});

on(MsgVX.AskGMEquipEnhance, (c, uid) => {
    const item = itemOf(c, uid),
        next = isPiece(item) && godPieceStep(item.type, levelOf(item) + 1);
    if (!item || !next || attr(c, ATTR.level) < next.user_lev || !pay(c, [[next.cost_item, next.cost_num]]))
        return c.send(MsgVX, 107, false, false);
    const raised = c.random() * 10000 < next.rate;
    if (raised) {
        setItemAttr(c, item, ITEM_ATTR.enhance, next.enhance_lev);
        powerChanged(c);
        settlePower(c);
    }
    c.send(MsgVX, 107, true, raised);
});

on(MsgVX.AskGMEquipDismantle, (c, uids) => {
    const pieces = uids.map(uid => itemOf(c, uid)),
        done =
            pieces.every(isPiece) &&
            !!takeItems(
                c,
                uids.map(uid => [uid, 1]),
            );
    if (done)
        grant(
            c,
            pieces.map(it => [ITEM.godEquipMaterial, godPieceRefund(it.type, levelOf(it))]),
            GAIN.awardWindow,
        );
    answer(c, 108, done);
});

function raise(c: Connection, artifact: Item | undefined, spent: number[]): boolean {
    if (!isArtifact(artifact)) return false;
    const levels = s_sj_artifact_lev_up.Ins,
        row = levels.Query(artifact.type, levelOf(artifact));
    if (!row || !levels.Query(artifact.type, row.lev + 1)) return false;
    const costs = [0, 1, 2].map((i): Amount => [row.getCostTypeByIdx(i), row.getCostNumByIdx(i)]),
        isSingle = (type: number) => !!s_item_type.Ins.Query(type)?.is_unstackable,
        stacks = costs.filter(([type]) => !isSingle(type)),
        wanted = costs.flatMap(([type, count]) => (isSingle(type) ? Array<number>(count).fill(type) : [])),
        given = spent.map(uid => itemOf(c, uid)).map(it => (it && it !== artifact && !levelOf(it) ? it.type : 0));
    if (
        String(given.sort()) !== String(wanted.sort()) ||
        !canPay(c, stacks) ||
        !takeItems(
            c,
            spent.map(uid => [uid, 1]),
        )
    )
        return false;
    pay(c, stacks);
    setItemAttr(c, artifact, ITEM_ATTR.enhance, row.lev + 1);
    scoreArtifact(c, wearerOf(artifact));
    powerChanged(c);
    return true;
}

on(MsgVX.AskGMSoulUp, (c, uid, spent) => answer(c, 102, raise(c, itemOf(c, uid), spent)));

/** A suit of the third star, half a suit of the second, and the artifacts of the four first gods. */
forVeteran(c => {
    const pieces = [1, 2, 3, 4, 5, 6].map(pos => 100001300 + pos).concat([1, 2, 3].map(pos => 100002200 + pos)),
        artifacts = [1, 2, 3, 4].map(n => 24000000 + n),
        lacking = [...pieces, ...artifacts].filter(type => !c.role.items.some(it => it.type === type));
    fillUp(c, [...lacking.map((type): Amount => [type, 1]), [ITEM.artifactMaterial, 200], [ITEM.godEquipMaterial, 2000]]);
});
