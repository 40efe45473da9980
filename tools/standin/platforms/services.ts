import { md5 } from '#core';
import { BuildSettings } from '#game';
import { did } from '../game/deeds';
import { buyerOf, settleOrder } from '../game/payment';
import { roleOf } from '../game/players';
import { owner } from '../http/account';
import { OK, REFUSED, type Service } from '../http/services';

const RECEIPTS = '/velquor/zq/recharege/recharge_appstore_lib/ploz_recharge_notify';

/** Every signed receipt counts as paid; its text is the number of its transaction. The goods come with the payment itself. */
const checkReceipt: Service = ({ body }) => {
    const { uid, sdk_uid, device_no, server_id, sign, receipt_data } = JSON.parse(body);
    const isSigned = sign === md5(`uid=${uid}sdk_uid=${sdk_uid}device_no=${device_no}server_id=${server_id}${BuildSettings.receiptKey}`);
    return isSigned && uid ? [{ status: '1', transaction_id: receipt_data }] : { status: '0' };
};

/** The web services of platforms and publisher. */
export const platformServices: Record<string, Service> = {
    [`${RECEIPTS}.php`]: checkReceipt,
    [`${RECEIPTS}_sandbox.php`]: checkReceipt,
    '/velquor/zq/gift/certification_award.php': ({ fields, store }) =>
        store.open(Number(fields.accountid), fields.token ?? '') ? OK : REFUSED,
    '/jspush': () => 'ok',

    /** The text is the server's id and the order's number. */
    '/platform/pay': ({ fields, realms, store }) => {
        const order = Number(fields.order?.split('-').at(-1)),
            buyer = roleOf(realms[0], buyerOf(order));
        if (!buyer || !settleOrder(buyer, order)) return REFUSED;
        store.changed();
        return OK;
    },

    /** This product's client never reports a follow: the platform tells the game server. */
    '/platform/follow': call => {
        const account = owner(call);
        if (!account) return REFUSED;
        account.follows = true;
        call.store.changed();
        for (const c of call.players) if (c.account === account) did(c, 'followed');
        return OK;
    },
};
