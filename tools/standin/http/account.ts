import { OK, REFUSED, type Call, type Service } from './services';

const BASE = '/velquor/zq/sdk/';

/** The account that the request's token opens. */
export function owner({ fields, store }: Call) {
    return store.open(Number(fields.uid), fields.token ?? '');
}

/** Sign-up, sign-in and the servers that an account has played on. */
export const account: Record<string, Service> = {
    [`${BASE}xaccount/create_account.php`]: ({ fields, store }) => (store.create(fields.account ?? '', fields.pw ?? '') ? OK : REFUSED),

    [`${BASE}login_req.php`]: ({ fields, store, fresh, watch }) => {
        // The quick-game platform names no account: its code holds both.
        const [, password = fields.token, uname = fields.uname] = (!fields.uname && /^(\w+):(.+)$/.exec(fields.token)) || [];
        const login = store.login(uname ?? '', password ?? '', watch && !password);
        if (!login) return REFUSED;
        const {
            account: { uid, server },
            token,
        } = login;
        // Other players get to know this id, so it isn't the name that signs in.
        const sdkuid = String(uid);
        return { code: 1, resp: { uid, token, sdkuid, svr: server || (fresh ? 0 : 1), flag: 0, nick: '', pic: '' } };
    },

    [`${BASE}svr_req.php`]: call => {
        const account = owner(call);
        if (!account) return REFUSED;
        account.server = Number(call.fields.svr) || 0;
        call.store.changed();
        return OK;
    },

    [`${BASE}get_svr_history.php`]: call => {
        const account = owner(call);
        return account ? { code: 1, history: Object.keys(account.roles).map(Number) } : REFUSED;
    },
};
