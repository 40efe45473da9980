import { GAIN, ITEM, ITEM_ATTR, MsgML, MsgML2, MsgVX, PKG, s_card, s_item_spllit, s_item_type, s_sj_artifact_lev_up } from '#game';
import { splitCurrencyOf, splitGiftOf } from '#late';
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

// An artifact gives back what raising it has cost; the copies of itself are split with it.
on(MsgVX.AskGMSoulSmelt, (c, uids) => {
    const artifacts = uids.flatMap(uid => itemOf(c, uid) ?? []),
        isArtifact = (type: number) => s_item_type.Ins.GetPkgType(type) === PKG.gmArtifacts && splitGiftOf(type),
        parts = artifacts.flatMap(({ type, attrs }): Amount[] => {
            const spent = (cost: number) => s_sj_artifact_lev_up.Ins.spentOn(type, attrs?.[ITEM_ATTR.enhance] ?? 0, cost),
                refunds = [ITEM.soulCoin, ITEM.artifactMaterial].map((cost): Amount => [cost, spent(cost)]);
            return [...giftOf(splitGiftOf(type), 1 + spent(type)), ...refunds];
        }),
        singles = uids.map(uid => [uid, 1] as const);
    if (artifacts.every(it => isArtifact(it.type)) && takeItems(c, singles)) grant(c, parts, GAIN.toasts);
    c.send(MsgVX, 66);
});
