import { GAIN, ITEM, PRIVILEGE_CARD, TBItem, TM_BOX_MONEY_TIME } from '#game';
import { MsgQOLM, s_open_treasure_box } from '#late';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { atLogin } from '../../game/hooks';
import { giftOf, grant, pay } from '../../game/items';
import { cardRuns } from '../../game/privileges';
import { roleState } from '../../game/state';

// Boxes that open after a time; the second slot belongs to the pet card

const boxes = roleState('timedBoxes', () => ({}) as Record<number, { itemType: number; endTime: number }>);

atLogin(c =>
    c.send(
        MsgQOLM,
        61,
        Object.entries(boxes(c)).map(([pos, box]) => TBItem.of({ pos: +pos, ...box })),
    ),
);

const send = (c: Connection, pos: number) => c.send(MsgQOLM, 62, TBItem.of({ pos, ...boxes(c)[pos] }));

on(MsgQOLM.PlaceTimedBoxReq, (c, itemType) => {
    const slot = [1, 2].find(it => !boxes(c)[it] && (it === 1 || cardRuns(c, PRIVILEGE_CARD.pet))),
        row = s_open_treasure_box.Ins.Query(itemType);
    if (!slot || !row || !pay(c, [[itemType, 1]])) return;
    boxes(c)[slot] = { itemType, endTime: c.now + row.open_time };
    send(c, slot);
});

on(MsgQOLM.OpenTimedBoxReq, (c, slot) => {
    const box = boxes(c)[slot],
        price = Math.ceil(Math.max(0, (box?.endTime ?? 0) - c.now) / TM_BOX_MONEY_TIME);
    if (!box || !pay(c, [[ITEM.premiumMoney, price]])) return;
    delete boxes(c)[slot];
    send(c, slot);
    grant(c, giftOf(s_open_treasure_box.Ins.GetGiftId(box.itemType)), GAIN.awardWindow);
});
