import { md5 } from '#core';
import { SERVERS } from '../game/Realm';
import type { Service } from './services';

const NOTICE = '歡迎來到雲境群英的開發伺服器。====這裡的一切都只為開發與試玩而設。';
const CONTACT = '請在開發討論區提出問題';

/** Server list, notices and the addresses of further services. */
export const data: Record<string, Service> = {
    '/get_svrlist2': ({ host, secure }) => {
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
            1,
            1001,
        ];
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
    '/get_battle_server': ({ host }) => ({ host: `${host}/cs`, host_ssl: `${host}/cs` }),
};
