// Mail from the server and from features to anybody.

import { ITEM } from '#game';
import { MsgMail } from '#late';
import type { Connection } from './Connection';
import { summed, type Amount } from './items';
import { roleOf, rolesOn } from './players';
import type { Realm } from './Realm';
import { daily } from './schedule';
import { roleState, serverState } from './state';

export interface Mail {
    id: number;
    title: string;
    text: string;
    sent: number;
    /** When its goods were taken; 0 before. */
    got: number;
    items: Amount[];
}

export interface Delivery {
    to: number;
    title: string;
    items: Amount[];
    time: number;
}

/** The client's field for a title has 32 bytes: ten Chinese characters. */
const MAX_TITLE = 10;
/** So many goods of a mail have room in its window. */
const MAX_GOODS = 15;
const MAX_DELIVERIES = 200;

/** A new role finds one mail. */
export const mailsOf = roleState<Mail[]>('mail', c => [
    {
        id: 1,
        title: '歡迎',
        text: '歡迎來到雲境群英！這份小禮物助你啟程。',
        sent: c.now,
        got: 0,
        items: [
            [ITEM.enhanceStone, 10],
            [ITEM.chatItem, 20],
            [ITEM.firstBeginnerPackage, 1],
        ],
    },
]);

/** The last mails of a server, those to simulated players too. */
export const deliveries = serverState<Delivery[]>('deliveries', () => []);

/** Tells the client whether there is mail to take. */
export function sendMailState(r: Realm, to: number): void {
    const role = roleOf(r, to);
    role?.send(MsgMail, 1, Number(mailsOf(role).some(mail => !mail.got)));
}

/** Sends a mail with goods to a player, whether he plays now or not: `sendMail(c, c.role.id, '排名獎勵', '恭喜！', giftOf(1301))`. */
export function sendMail(r: Realm, to: number, title: string, text: string, items: readonly Amount[] = []): void {
    const role = roleOf(r, to),
        goods = items.filter(([type, count]) => type && count);
    deliveries(r).push({ to, title, items: goods, time: r.now });
    deliveries(r).splice(0, deliveries(r).length - MAX_DELIVERIES);
    if (role) {
        const mails = mailsOf(role);
        mails.push({
            id: Math.max(0, ...mails.map(it => it.id)) + 1,
            title: title.slice(0, MAX_TITLE),
            text,
            sent: r.now,
            got: 0,
            items: goods,
        });
        sendMailState(r, to);
    }
    r.store.changed();
}

/** What a player has paid for and not claimed before its day or event was over. `from` is the name by which he knows it. */
export function mailUnclaimed(c: Connection, from: string, items: readonly Amount[]): void {
    const goods = summed(items).filter(([, count]) => count);
    for (let i = 0; i < goods.length; i += MAX_GOODS)
        sendMail(c, c.role.id, '未領取的禮包', `這是你在「${from}」沒有及時領取的獎勵。`, goods.slice(i, i + MAX_GOODS));
}

/** The same for all players of a server in a day's last second, also those who are away. `take` marks what it returns as claimed. */
export function mailAtDayEnd(from: string, take: (c: Connection) => readonly Amount[], weekdays?: readonly number[]): void {
    daily('24:00', r => rolesOn(r).forEach(c => mailUnclaimed(c, from, take(c))), weekdays);
}
