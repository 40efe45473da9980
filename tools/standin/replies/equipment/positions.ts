import {
    addAttrs,
    ATTR,
    CARD_KIND,
    EQUIP_POSITIONS,
    EquipPosStarInfo,
    GAIN,
    ITEM,
    MsgQOLM,
    MsgVX2,
    roleEquipRow,
    s_equip_enhance,
    s_equip_magic_rank,
    sumAttrs,
    type AttrObj,
} from '#game';
import { MsgVX3 } from '#late';
import { on } from '../../game/answers';
import { powerChanged, powerSource } from '../../game/cards';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { equipPosition, equipPositions, extraAttrsOf, sendJewels, wornRow, type EquipPosition } from '../../game/equipment';
import { atLogin, atNewDay, forVeteran } from '../../game/hooks';
import { grant, itemOf, pay, type Amount } from '../../game/items';
import { attr } from '../../game/role';

const VETERAN = { equipClass: 6, level: 6, rank: 1 };
const pieceOf = (equipClass: number, pos: number): Amount => [ITEM.firstEquip + equipClass * 1000 + pos, 1];

function wear(c: Connection, uid: number): void {
    const item = itemOf(c, uid),
        row = item && roleEquipRow(item.type),
        position = row && equipPosition(c, row.pos_id);
    if (!position || row.lev_req > attr(c, ATTR.level) || (row.job_req && row.job_req !== attr(c, ATTR.job))) return;
    delete itemOf(c, position.uid)?.worn;
    item.worn = 1;
    position.uid = uid;
    did(c, 'equipmentWorn', equipPositions(c).filter(it => it.uid).length);
    powerChanged(c);
}

function sendWorn(c: Connection): void {
    const uids = equipPositions(c).map(it => it.uid);
    c.send(MsgQOLM, 92, uids);
}

/** No request raises a position's stars: here it gains one with each magic rank. */
function sendStars(c: Connection, positions: readonly EquipPosition[]): void {
    const stars = positions.map(({ pos, rank }) => EquipPosStarInfo.of({ pos, failTimes: 0, star: rank, rank: 0 }));
    c.send(MsgQOLM, 93, stars);
}

function enhance(c: Connection, position: EquipPosition): boolean {
    const next = s_equip_enhance.Ins.QueryByEnhLev(position.pos, position.level + 1);
    if (!position.uid || !next || position.rank < next.rank_lev_require || attr(c, ATTR.level) < next.user_lev_req) return false;
    if (!pay(c, [[next.cost_itemtype, next.cost_itemnum]])) return false;
    position.level++;
    did(c, 'equipmentEnhanced');
    powerChanged(c);
    return true;
}

atLogin(c => {
    const positions = equipPositions(c),
        levels = positions.map(it => it.level),
        ranks = positions.map(it => it.rank);
    sendWorn(c);
    sendStars(c, positions);
    c.send(MsgVX2, 94, levels, ranks);
});

atNewDay(c => {
    if (equipPositions(c).every(({ pos, level }) => !s_equip_enhance.Ins.QueryByEnhLev(pos, level + 1))) did(c, 'noEnhancementLeft');
});

on(MsgQOLM.EquipPlayerReq, (c, uids) => {
    for (const uid of uids) wear(c, uid);
    sendWorn(c);
});

on(MsgVX2.EquipPosEnhanceReq, (c, pos) => {
    const position = equipPosition(c, pos);
    if (position && enhance(c, position)) c.send(MsgVX2, 92, pos, position.level);
});

on(MsgVX3.EquipPosOneKeyEnhanchReq, (c, pos) => {
    const position = equipPosition(c, pos);
    if (!position || !enhance(c, position)) return;
    while (enhance(c, position));
    c.send(MsgVX3, 92, pos, position.level);
});

on(MsgVX2.EquipPosMagicRankUpReq, (c, pos) => {
    const position = equipPosition(c, pos),
        next = position && s_equip_magic_rank.Ins.QueryByRank(pos, position.rank + 1);
    if (!next || position.level < next.enhanceReq) return;
    const costs: Amount[] = [
        [next.costType1, next.costNum1],
        [next.costType2, next.costNum2],
    ];
    if (!pay(c, costs)) return;
    position.rank++;
    powerChanged(c);
    sendStars(c, [position]);
    sendJewels(c, [position]);
    c.send(MsgVX2, 93, pos, position.rank);
});

powerSource((c, card) => {
    if (card.mainType !== CARD_KIND.hero) return false;
    const attrs: AttrObj = {};
    for (const position of equipPositions(c)) {
        const row = wornRow(c, position);
        if (!row) continue;
        addAttrs(attrs, row.GetAttrObj(s_equip_magic_rank.Ins.QueryByRank(position.pos, position.rank)?.baseAttr));
        sumAttrs(extraAttrsOf(itemOf(c, position.uid)), attrs);
        const level = s_equip_enhance.Ins.QueryByEnhLev(position.pos, position.level);
        if (!level) continue;
        sumAttrs([[level.attr1_type, level.attr1_value]], attrs);
        if (level.attr2_type) sumAttrs([[level.attr2_type, level.attr2_value]], attrs);
    }
    return attrs;
});

forVeteran(c => {
    const lacking = equipPositions(c).filter(position => (wornRow(c, position)?.classLev ?? 0) < VETERAN.equipClass);
    if (!lacking.length) return;
    const set = lacking.map(({ pos }) => pieceOf(VETERAN.equipClass, pos)),
        better = EQUIP_POSITIONS.slice(0, 2).map(pos => pieceOf(VETERAN.equipClass + 1, pos));
    for (const item of grant(c, set, GAIN.silent)) wear(c, item.uid);
    grant(c, better, GAIN.silent);
    for (const position of lacking.filter(it => it.level < VETERAN.level)) {
        position.level = VETERAN.level;
        position.rank = VETERAN.rank;
    }
});
