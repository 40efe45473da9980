// The data service that knows the players of all servers.
import { md5 } from '#core';
import { BuildSettings } from '#game';
import type { Realm } from '../game/Realm';
import { Registry } from '../game/Registry';
import type { Service } from './services';

type Fields = Record<string, string>;
type Answer = (r: Realm, fields: Fields) => object;

/** Each server is the only one of its group; an address names the group, since some questions tell nothing of the asker. */
const ADDRESS = /^\/cs\/(\d+)\/(.*)/;
const NOTHING = { code: 10 },
    FORGED = { code: 3 };

/** Fields that the client adds to every request. */
const COMMON = ['sdk_type', 'v', 'p', 'vq_ts', 'sign'];

const acts = new Registry<string, { answer: Answer; isSigned: boolean }>(act => `The act ${act} has two answers`);

/** Answers one act; fields are texts. Questions that the client signs must carry the right digest. */
export function onCrossServer(act: string, answer: Answer, isSigned = true): void {
    acts.set(act, { answer, isSigned });
}

function isGenuine(fields: Fields): boolean {
    const text = Object.entries(fields)
        .filter(([name]) => !COMMON.includes(name))
        .map(pair => pair.join('='))
        .join('&');
    return fields.sign === md5(`${text}&secret=${BuildSettings.crossServerSignKey}`);
}

/** What answers an address below that of the service. */
export function crossServer(path: string): Service | undefined {
    const [, group, name] = ADDRESS.exec(path) ?? [];
    if (!name) return undefined;
    const act = acts.get(name);
    return ({ realms, fields }) => {
        const realm = realms.find(it => it.serverId === Number(group));
        if (!act || !realm) return NOTHING;
        if (act.isSigned && !isGenuine(fields)) return FORGED;
        return { code: 1, ...act.answer(realm, fields) };
    };
}
