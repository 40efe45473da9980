import { GAIN, MsgML, s_item_type } from '#game';
import { on } from '../../game/answers';
import { grant, pay, withPremium } from '../../game/items';

on(MsgML.createByGoodItem, (c, type, count) => {
    const row = s_item_type.Ins.Query(type);
    if (!count || !row?.emoney_type || !row.emoney_price) return;
    if (pay(c, withPremium(c, [[row.emoney_type, row.emoney_price * count]]))) grant(c, [[type, count]], GAIN.toasts);
});
