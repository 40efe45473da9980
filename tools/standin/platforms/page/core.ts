import { md5 } from '../../../../dep_libs/vqcore/core/md5';
import { ask } from './sheet';

export type Callback = (...answer: any[]) => void;

export const AVATAR = new URL('resource/loading/res/avatar.png', location.href).href;
const PAY_RESULT = { paid: 1, failed: 3, cancelled: 4 };

/** Every call that the platform has received, for tests. */
export const calls: [name: string, ...args: any[]][] = [];

/** The same object, which notes each call of its functions. */
export function noting<T extends object>(face: T): T {
    const noted =
        (name: string, call: Callback) =>
        (...args: unknown[]) => {
            calls.push([name, ...args]);
            return call(...args);
        };
    return Object.fromEntries(Object.entries(face).map(([name, it]) => [name, typeof it === 'function' ? noted(name, it) : it])) as T;
}

/** A platform never answers inside the call. */
export const later = (callback: Callback | null | undefined, ...answer: unknown[]) => queueMicrotask(() => callback?.(...answer));

/** Takes the calls that need no answer. */
export const taking = (...names: string[]) => Object.fromEntries(names.map(name => [name, () => {}]));

const post = (path: string, fields: Record<string, any>) => fetch(path, { method: 'POST', body: new URLSearchParams(fields) });

let account = { uid: 0, token: '', uname: '' };

/** What the platform remembers of the account, on this device. */
type Mark = 'followed' | 'certified' | 'authorised';
const keyOf = (mark: Mark) => `platform.${account.uid}.${account.uname}.${mark}`;
export const has = (mark: Mark) => !!localStorage.getItem(keyOf(mark));

/** Asks for an account, which is made if it is new. Null when the player refuses. */
export async function askAccount(): Promise<{ uname: string; token: string } | null> {
    const fields = await ask('login');
    if (!fields) return null;
    const token = md5(fields.password);
    await post('/velquor/zq/sdk/xaccount/create_account.php', { account: fields.account, pw: token });
    return { uname: fields.account, token };
}

/** Logs in at the account service, as a platform's own server would. */
export async function logIn(): Promise<object | null> {
    const credentials = await askAccount();
    const { resp } = credentials ? await (await post('/velquor/zq/sdk/login_req.php', credentials)).json() : { resp: null };
    if (!resp) return null;
    account = { ...credentials, ...resp };
    return { ...resp, focus: +has('followed'), verify: +has('certified'), verify_award: +has('certified') };
}

async function askFor(question: 'follow' | 'certify' | 'authorise', mark: Mark): Promise<boolean> {
    const agreed = !!(await ask(question));
    if (agreed) localStorage.setItem(keyOf(mark), '1');
    return agreed;
}

export const certify = async (callback: Callback) => callback({ error: (await askFor('certify', 'certified')) ? 0 : 1 });

export const authorise = async (callback: Callback) =>
    callback((await askFor('authorise', 'authorised')) ? { userInfo: { avatarUrl: AVATAR } } : null);

export async function follow(): Promise<boolean> {
    const followed = await askFor('follow', 'followed');
    if (followed) await post('/platform/follow', { uid: account.uid, token: account.token });
    return followed;
}

/** Whether the game server takes the payment. */
const tellPaid = async (order: string) => (await (await post('/platform/pay', { order })).json()).code === 1;

/** Asks for the payment, of which the platform tells the game server. */
export async function takePayment(order: string): Promise<boolean> {
    const isPaid = !!(await ask('pay'));
    if (isPaid) await tellPaid(order);
    return isPaid;
}

/** These platforms give back what the game server doesn't take, and say so. */
export async function pay(order: string, callback: Callback): Promise<void> {
    if (!(await ask('pay'))) return callback(PAY_RESULT.cancelled);
    callback((await tellPaid(order)) ? PAY_RESULT.paid : PAY_RESULT.failed);
}
