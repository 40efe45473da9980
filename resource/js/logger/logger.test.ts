import assert from 'node:assert/strict';
import { test } from 'node:test';
import { AgentInfo } from './agent';
import { channelLabel, channelOnDevice } from './channels';
import { DcLogger } from './DcLogger';

function configured(stored = new Map<string, string>()) {
    const logger = new DcLogger(),
        sent: Record<string, any>[] = [];
    logger.config({
        appId: 1,
        getRequest(url) {
            const query = new URLSearchParams(url.split('?')[1]);
            sent.push({ ...JSON.parse(query.get('data')!)[0], passTime: query.get('time') });
        },
        getLocalStorage: key => stored.get(key) ?? '',
        setLocalStorage: (key, value) => void stored.set(key, value),
    });
    return { logger, sent, stored };
}

test('the oldest message goes first, then the newest; all carry the time of the first, and no empty text', t => {
    t.mock.timers.enable({ apis: ['Date'] });
    const { logger, sent, stored } = configured();
    for (const msgType of 'ABC') {
        t.mock.timers.tick(10);
        logger.push({ msgType, gender: '' }, msgType === 'C');
    }
    assert.deepEqual(
        sent.map(it => [it.msgType, it.time, it.passTime, 'gender' in it]),
        [
            ['A', undefined, '10', false],
            ['C', 30, '10', false],
            ['B', 20, '10', false],
        ],
    );
    assert.equal(configured(stored).logger.deviceId, sent[0].deviceId);
});

test('the heartbeat begins with the login, follows the role and ends with the logout', () => {
    const { logger, sent } = configured();
    const beat = () => {
        logger.sendHeartbeat();
        logger.consume();
    };
    logger.push({ msgType: 'role.login', roleLevel: '1' }, true);
    logger.push({ msgType: 'custom.event', roleLevel: '2' }, true);
    beat();
    logger.push({ msgType: 'role.logout' }, true);
    beat();
    assert.deepEqual(
        sent.map(it => `${it.msgType} ${it.roleLevel ?? ''}`),
        ['role.login 1', 'device.heartbeat 1', 'custom.event 2', 'device.heartbeat 2', 'role.logout '],
    );
    assert.equal(sent[3].timestamp, sent[0].timestamp);
});

test('system and browser are read from the user agent', () => {
    for (const [agent, ...expected] of [
        ['Mozilla/5.0 (Linux; Android 14) Chrome/120.0.1 Mobile Safari/537.36', 'mobile', 'Android', 'Chrome', '120.0.1'],
        ['Mozilla/5.0 (Macintosh) Version/17.1 Safari/605.1', 'pc', 'Mac/iOS', 'Safari', '17.1'],
        ['Mozilla/5.0 (compatible; MSIE 9.0; Windows NT 6.1; Trident/5.0)', 'pc', 'Windows 7', 'IE', '9.0'],
        ['Some Thing/3.2', 'pc', 'unknown', 'Thing', '3.2'],
    ]) {
        const info = new AgentInfo();
        info._init(agent);
        assert.deepEqual([info.deviceType, info.OSname, info.browserName, info.browserVer], expected);
    }
});

test('only a mini-game has a host; some channels have another number there on iOS', t => {
    const page = globalThis as { wx?: object },
        logger = new DcLogger(),
        request = t.mock.method(globalThis, 'fetch', () => Promise.resolve());
    t.after(() => delete page.wx);
    page.wx = { config() {} };
    logger.getRequest('a');
    assert.equal(request.mock.callCount(), 1);
    assert.equal(channelOnDevice(3640), 3640);
    page.wx = { getLaunchOptionsSync() {}, getSystemInfoSync: () => ({ platform: 'ios' }) };
    assert.deepEqual([3640, 3683, 0, 5].map(channelOnDevice).map(channelLabel), ['小遊戲-3641', '小遊戲-3683', '空', '未知']);
});
