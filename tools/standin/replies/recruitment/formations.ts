import {
    CARD_ATTR,
    MAX_BATTLE_POS,
    MsgVX,
    MsgVXBranch,
    PET_POS_INDEX,
    TRUP_TYPE2FORM_TYPES,
    TrupExtParamInfo,
    type TroopFormation,
} from '#game';
import { on } from '../../game/answers';
import { cardAttr, cardOf } from '../../game/cards';
import { body, type Connection } from '../../game/Connection';
import { formationOf, saveFormations, sendFormation, storeFormations, troopOf } from '../../game/formations';

const result = (ok: boolean) => body(w => w.pushUint8(+ok));

function sendTroop(c: Connection, troop: number): void {
    const powerOf = (type: number) =>
        formationOf(c, type)
            .cards.flatMap(uid => cardOf(c, uid) ?? [])
            .reduce((sum, card) => sum + cardAttr(card, CARD_ATTR.power), 0);
    const battlePowers = TRUP_TYPE2FORM_TYPES[troop]?.map(powerOf);
    if (battlePowers)
        c.send(
            MsgVXBranch,
            8,
            body(w => TrupExtParamInfo.of({ nType: troop, ...troopOf(c, troop), battlePowers }).serialize(w)),
        );
}

on(MsgVX.AskGmPvpFormation, (c, type) => sendFormation(c, type));

on(MsgVX.SetGmPvpFormation, (c, type, pos, uid) => {
    const formation = formationOf(c, type);
    if (pos >= 1 && pos <= MAX_BATTLE_POS) formation.cards = formation.cards.map((old, i) => (i === pos - 1 ? uid : old === uid ? 0 : old));
    saveFormations(c, { [type]: formation }, 73);
});

on(MsgVXBranch.AskSetExtraFormationPetReq, (c, type, [fighter, ...waitPets]) => {
    const cards = formationOf(c, type).cards.with(PET_POS_INDEX, fighter);
    c.send(MsgVXBranch, 32, +storeFormations(c, { [type]: { cards, waitPets } }));
});

on(MsgVXBranch.AskQueryTrupExtParam, sendTroop);

on(MsgVXBranch.AskSetTrupExtraFormation, (c, troop, all) => {
    const types = TRUP_TYPE2FORM_TYPES[troop],
        ok =
            types?.length === all.length &&
            storeFormations(c, Object.fromEntries(types.map((type, i) => [type, all[i] as TroopFormation])));
    c.send(MsgVXBranch, 2, result(ok));
});

on(MsgVXBranch.AskSetTrupFightOrder, (c, troop, order) => {
    const orders = String(order).split('').map(Number),
        ok = troop in TRUP_TYPE2FORM_TYPES && orders.toSorted((a, b) => a - b).join() === '1,2,3';
    if (ok) troopOf(c, troop).orders = orders;
    c.send(MsgVXBranch, 4, result(ok));
});

on(MsgVXBranch.AskSetTrupHideFlag, (c, troop, bits) => {
    const types = TRUP_TYPE2FORM_TYPES[troop];
    if (types) troopOf(c, troop).hides = types.map((_, i) => (bits >> i) & 1);
    c.send(MsgVXBranch, 6, result(!!types));
});
