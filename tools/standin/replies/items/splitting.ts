import {
    GAIN,
    ITEM,
    ITEM_ATTR,
    MsgML,
    MsgML2,
    MsgVX,
    PKG,
    s_card,
    s_item_spllit,
    s_item_type,
    s_sj_artifact_lev_up,
    splitCurrencyOf,
    splitGiftOf,
} from '#game';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { cardOfType } from '../../game/cards';
import { giftOf, grant, held, itemOf, pay, takeItems, type Amount } from '../../game/items';

function grantParts(c: Connection, goods: readonly Amount[]): void {
    grant(
        c,
        goods.flatMap(([type, count]) => giftOf(splitGiftOf(type), count)),
        GAIN.toasts,
    );
}

on(MsgML.Create_Smelt, (c, types) => {
    const goods = types.map((type): Amount => [type, 1]);
    if (types.every(type => s_item_type.Ins.Query(type)?.isEquip && splitGiftOf(type)) && pay(c, goods)) grantParts(c, goods);
    c.send(MsgML, 66);
});

on(MsgML2.AskSkinSplit, (c, types) => {
    const goods = types.map((type): Amount => [type, held(c, type)]),
        isSpare = (type: number) => s_item_spllit.Ins.GetGiftId(type) && cardOfType(c, s_card.Ins.GetAcivateCard(type));
    if (types.every(isSpare) && pay(c, goods)) grantParts(c, goods);
    c.send(MsgML2, 65);
});

on(MsgVX.AskItemSplit, (c, uid, count) => {
    const row = s_item_type.Ins.Query(itemOf(c, uid)?.type ?? 0),
        currency = row && splitCurrencyOf(row.id);
    if (currency && takeItems(c, [[uid, count]])) grant(c, [[currency, row.money_val * count]], GAIN.toasts);
    c.send(MsgVX, 65);
});

on(MsgVX.AskGMSoulSmelt, (c, uids) => {
    const isArtifact = (type = 0) => s_item_type.Ins.GetPkgType(type) === PKG.gmArtifacts && splitGiftOf(type),
        spent = uids
            .flatMap(uid => itemOf(c, uid) ?? [])
            .reduce(
                (sum, it) => sum + s_sj_artifact_lev_up.Ins.spentOn(it.type, it.attrs?.[ITEM_ATTR.enhance] ?? 0, ITEM.artifactMaterial),
                0,
            ),
        taken =
            uids.every(uid => isArtifact(itemOf(c, uid)?.type)) &&
            takeItems(
                c,
                uids.map(uid => [uid, 1]),
            );
    if (taken) grantParts(c, taken);
    if (taken && spent) grant(c, [[ITEM.artifactMaterial, spent]], GAIN.toasts);
    c.send(MsgVX, 66);
});
