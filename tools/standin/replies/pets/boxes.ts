import {
    ATTR,
    CONSUMPTION_PER_MINUTE_ID,
    GAIN,
    IsPetEquipBox,
    MsgVX4,
    PET_EQUIP_POS_OPEN_CONDITION,
    PET_LIST,
    petBoxSpeedUpPrice,
    PetEquipBoxInfo,
    PKG,
    s_french_ball,
    s_item_type,
} from '#game';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { freeVipLevel } from '../../game/freeVip';
import { forVeteran } from '../../game/hooks';
import { fillUp, giftOf, grant, pay } from '../../game/items';
import { pick } from '../../game/random';
import { attr } from '../../game/role';
import { roleState } from '../../game/state';

const VETERAN_STOCK = 12;

const slotsOf = roleState('petBoxes', () => PET_EQUIP_POS_OPEN_CONDITION.map((_, nPos) => ({ nPos, idBall: 0, nEndTime: 0 })));
/** Either VIP level opens a slot. */
const openSlots = (c: Connection) =>
    PET_EQUIP_POS_OPEN_CONDITION.filter(({ freeVip, sVip }) => freeVip <= freeVipLevel(c) || sVip <= attr(c, ATTR.vipLevel)).length;
const boxOf = (type: number) => (IsPetEquipBox(type) ? s_french_ball.Ins.Query(type) : undefined);

/** Each box gives one of the pieces in its gift. */
function openBoxes(c: Connection, types: number[]): void {
    const pieces = types.map(type => giftOf(boxOf(type)!.giftId)).map(all => pick(c.random, all));
    grant(c, pieces, GAIN.awardWindow);
}

forVeteran(c => {
    const types = new Set(s_item_type.Ins.GetItemByPkgType(PKG.petEquipmentBoxes).flatMap(({ id }) => [id, boxOf(id)?.costId ?? 0]));
    fillUp(
        c,
        [...types].map(type => [type, VETERAN_STOCK]),
    );
});

const sendSlots = (c: Connection, slots = slotsOf(c)) =>
    c.send(
        MsgVX4,
        72,
        openSlots(c),
        PET_LIST.change,
        slots.map(slot => PetEquipBoxInfo.of(slot)),
    );
// A client that asks learns of the boxes; a slot without a record is empty.
on(MsgVX4.AskPetEquipBoxReq, c =>
    sendSlots(
        c,
        slotsOf(c).filter(slot => slot.idBall),
    ),
);

on(MsgVX4.SetPetEquipBoxReq, (c, index, type) => {
    const slot = slotsOf(c)[index],
        box = boxOf(type);
    if (!box || index >= openSlots(c) || slot.idBall || !pay(c, [[type, 1]])) return c.send(MsgVX4, 74, 0);
    Object.assign(slot, { idBall: type, nEndTime: c.now + box.needTime });
    sendSlots(c);
    c.send(MsgVX4, 74, 1);
});

on(MsgVX4.GetPetEquipBoxReq, (c, all, speedsUp, index, type) => {
    const asked = slotsOf(c).filter(slot => slot.idBall && (all || (slot.nPos === index && slot.idBall === type))),
        isPaid = (end: number) => !all && speedsUp && pay(c, [[CONSUMPTION_PER_MINUTE_ID, petBoxSpeedUpPrice(end - c.now)]]),
        done = asked.filter(slot => slot.nEndTime <= c.now || isPaid(slot.nEndTime));
    if (!done.length) return c.send(MsgVX4, 76, 0);
    openBoxes(
        c,
        done.map(slot => slot.idBall),
    );
    for (const slot of done) Object.assign(slot, { idBall: 0, nEndTime: 0 });
    sendSlots(c);
    c.send(MsgVX4, 76, 1);
});

on(MsgVX4.OpnPetEquipBoxReq, (c, count, type) => {
    const box = boxOf(type),
        isPaid =
            !!box &&
            count > 0 &&
            pay(c, [
                [type, count],
                [box.costId, box.costNum * count],
            ]);
    if (isPaid) openBoxes(c, Array<number>(count).fill(type));
    c.send(MsgVX4, 78, Number(isPaid));
});
