/*
 * Answers the client's questions about servers, notices and further addresses, through a table
 * from path to handler. Most answers are built from constants, SERVERS and the caller's own host;
 * the invitation lookup searches the realms. That lookup and the chat monitor first compare an MD5
 * digest of the request's fields.
 */
import { md5, unicodeToUtf8 } from '#core';
import { BuildSettings } from '#game';
import { inviterOf } from '../game/invitations';
import { SERVERS } from '../game/Realm';
import type { Service } from './services';

const NOTICE = '歡迎來到雲境群英的開發伺服器。====這裡的一切都只為開發與試玩而設。';
const CONTACT = '請在開發討論區提出問題';

/** In the bytes that the game's server keeps: an emoji's are none that the browser decodes. */
const encodeName = (name: string) => Array.from(unicodeToUtf8(name), byte => `%${byte.toString(16).padStart(2, '0')}`).join('');

/** Server list, notices and the addresses of further services. */
export const data: Record<string, Service> = {
    '/get_svrlist2': ({ host, secure }) => {
        // A row is read by position, so the order must stay. Server 2 gets 'S2' and 1002; the
        // second host is empty unless the request came over a secure connection.
        const server = (id: number, name: string, isNew: number) => [
            id,
            `S${id}`,
            name,
            host,
            secure ? host : '',
            0,
            '',
            isNew,
            1,
            id,
            1000 + id,
        ];
        // The last server is marked as new, which relies on ids that count up from 1. The numbers
        // below are fixed and don't follow SERVERS.
        return {
            s_serverIp: SERVERS.map(({ id, name }) => server(id, name, Number(id === SERVERS.length))),
            newgs: [2],
            recommend_gs: 2,
            newgs2: [],
        };
    },
    '/get_notify': () => ({ v: 1, content: NOTICE, new_gs_ts: 0 }),
    '/get_sdk_cfg': () => ({ code: 0, 1: encodeURIComponent(CONTACT) }),
    /** The chat monitor. */
    '/php/add_chat.php': ({ fields: { gs_group, gs_id, sdk_uid, timestamp, sign } }) =>
        sign === md5(`${gs_group}${gs_id}${sdk_uid}${timestamp}`) ? 'ok' : 'forged',
    /** The owner of an invitation code. */
    '/velquor/invite//QueryInviterInfo.php': ({ realms, fields: { p, sdktype, invitecode, time, sign } }) => {
        // The digest covers the fields in exactly this order. If it differs, found is false and no
        // realm is searched.
        const signed = `p=${p}&invitecode=${invitecode}&time=${time}&sdktype=${sdktype}&secret=${BuildSettings.inviteKey}`,
            found = sign === md5(signed) && realms.map(r => inviterOf(r, invitecode)).find(Boolean);
        // A wrong digest and an unknown code get the same answer. Here 0 means success, unlike in
        // the account services, where 1 does.
        if (!found) return { code: 1 };
        const { id, name, look, server } = found;
        return { code: 0, name: encodeName(name), lookface: look, gsid: server, userid: id };
    },
    '/get_battle_server': ({ host, fields }) => ({ host: `${host}/cs/${fields.pkgroup2}`, host_ssl: `${host}/cs/${fields.pkgroup2}` }),
};
