import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import { setClock } from '#engine';
import { InBuffer, md5, OutBuffer } from '#core';
import { AsyncDataProxy, ATTR, BuildSettings, UIFlyWndMgr, VQComAttrMgr, VQComStr, WndConfirm, type DataRequest } from '#game';
import { KFBattleMgr, KFBattleReqMgr, ServerWarTarget } from '#late';
import { TEXT } from '#texts';

let now = 100000,
    asked: DataRequest[] = [];
const told: unknown[] = [];
setClock(() => now);
AsyncDataProxy.Ins.SafeReq = request => asked.push(request as DataRequest) > 0;
UIFlyWndMgr.Ins.openErrorTipWindow2 = (...args: unknown[]) => void told.push(args[0]);
WndConfirm.Ins.openFor = (text: string) => void told.push(text);
VQComAttrMgr.Ins.Update(ATTR.id, 200201, 0);

/** What was asked since the last call, by its act. */
const acts = () => asked.splice(0).map(it => it.act);
function answer(reply: unknown): void {
    const request = asked.shift()!;
    request.cbFunc?.(reply, request.content);
}

beforeEach(() => {
    acts();
    told.length = 0;
    KFBattleMgr.Ins.OnClearCache();
    KFBattleReqMgr.Ins.OnSerConnected();
    answer({ host: 'battle' });
    now += 100000;
});

const player = (id: number) => ServerWarTarget.of({ idRole: id, szName: `丙${id}`, nBattlePower: 2 ** 40, nStar: 2, jobQuality: 6 });

test('until the address of the service has come a question is dropped, and one asks for it', () => {
    const gateway = KFBattleReqMgr.Ins;
    gateway.OnSerConnected();
    assert.equal(
        gateway.UpdTargetInfos([2000], () => {}),
        false,
    );
    assert.deepEqual(
        asked.map(it => it.act),
        ['get_battle_server'],
    );
    answer({});
    assert.deepEqual(told, [TEXT.crossServerDataUnavailable]);
    gateway.UpdateDataUrl();
    answer({ host: 'there', host_ssl: 'safe' });
    assert.equal(
        gateway.reqKFFormationInfo(2000, 1, 2, () => {}),
        true,
    );
    const { url, srcInfo } = asked[0],
        text = `userid=2000&efbtype=1&type=2`;
    assert.deepEqual(
        [
            url,
            Object.entries(srcInfo!)
                .map(it => it.join('='))
                .join('&'),
        ],
        ['http://there', `${text}&sign=${md5(`${text}&secret=${BuildSettings.crossServerSignKey}`)}`],
    );
    assert.equal(
        gateway.reqKFFormationInfo(999, 1, 2, () => {}),
        false,
    );
});

test('an answer with a digest counts only with the right one', () => {
    const got: unknown[] = [];
    for (const key of ['wrong', BuildSettings.crossServerKey]) {
        KFBattleReqMgr.Ins.GetCommonUrl('any', it => got.push(it));
        answer(`[1,2]${md5(`[1,2]${key}`)}`);
    }
    assert.deepEqual(got, [[1, 2]]);
});

test('a player of another server reads the same from a packet and from the service', () => {
    const target = player(3000),
        w = new OutBuffer(),
        fromGame = new ServerWarTarget(),
        fromWeb = new ServerWarTarget();
    target.trainCard.nWingTypeId = 4000002;
    target.trainCard.ringRank = 3;
    target.serialize(w);
    fromGame.parse(new InBuffer(w.buffer));
    fromWeb.parseFromWeb(target.toWeb());
    assert.deepEqual({ ...fromGame, jobQuality: 6 }, { ...fromWeb });
    assert.deepEqual([fromWeb.trainCard.nWingTypeId, fromWeb.trainCard.ringRank, fromWeb.nBattlePower], [4000002, 3, 2 ** 40]);
});

test('players are asked for once: again after ten seconds without an answer, after thirty with one', () => {
    const mgr = KFBattleMgr.Ins;
    assert.equal(mgr.checkUserDetailInfo(3000), undefined);
    mgr.checkUserDetailInfo(3000);
    assert.equal(asked.length, 1);
    now += 11000;
    mgr.checkUserDetailInfo(3000);
    assert.equal(asked.length, 2);
    answer({ code: 1, target_list: [player(3000).toWeb(), player(3001).toWeb()] });
    assert.deepEqual([mgr.GetUserDetailInfo(3001)?.szName, mgr.checkUserDetailInfo(3000)?.idRole], ['丙3001', 3000]);
    acts();
    now += 20000;
    mgr.UpdUserDetailInfo(3000);
    assert.deepEqual(acts(), []);
    now += 11000;
    mgr.UpdUserDetailInfo(3000);
    answer({ code: 5 });
    assert.match(String(told[0]), /5$/);
});

test('the targets of a checkpoint are asked again for another checkpoint, a new player, or after a minute', () => {
    const mgr = KFBattleMgr.Ins,
        ask = (phase: number, ...ids: number[]) => {
            mgr.UpdTargetInfos(phase, ids);
            return acts().length;
        };
    mgr.UpdTargetInfos(2, [3000, 3005]);
    answer({ code: 1, phase: 2, target_list: [player(3000).toWeb(), player(3005).toWeb()] });
    assert.equal(mgr.checkUserDetailInfo(3005)?.szName, '丙3005', 'A target who is the rival of another contest');
    assert.deepEqual([mgr.GetTargetInfos(2, 3000)?.nStar, mgr.GetTargetInfos(3, 3000)], [2, null]);
    assert.deepEqual([ask(2, 3000, 0), ask(2, 3000, 3001)], [0, 1]);
    now += 61000;
    assert.deepEqual([ask(2, 3000), ask(3, 3000), mgr.GetTargetInfos(2, 3000)], [1, 1, null]);
    mgr.UpdTargetInfos(2, [3000]);
    mgr.UpdTargetInfos(3, [3001]);
    for (const phase of [3, 2]) answer({ code: 1, phase, target_list: [player(2998 + phase).toWeb()] });
    assert.deepEqual([mgr.GetTargetInfos(3, 3001)?.idRole, mgr.GetTargetInfos(3, 3000)], [3001, null], 'After a late answer');
});

test("a rival's three teams are fetched once, each kind of troop by itself", () => {
    const mgr = KFBattleMgr.Ins,
        cards = [0, 24000001, 3000054, 0, 0, 0, 0, 1001000, 0, 0];
    mgr.checkKFTrupFormation(3000, 1);
    assert.equal(asked.length, 3);
    for (const order of [1, 2, 3]) answer({ code: 1, efbtype: 1, info: [3000, order === 2 ? 1 : 0, 500 * order, order, ...cards, 0, 77] });
    const teams = mgr.checkKFTrupFormation(3000, 1);
    assert.deepEqual(
        teams.map(it => [it?.ftype, it?.isHide, it?.power, it?.GetCardByPos(2), it?.getSkillByIdx(1)]),
        [10, 11, 12].map((type, i) => [type, i === 1, 500 * (i + 1), 24000001, 77]),
    );
    assert.equal(asked.length, 0);
    mgr.checkKFFormation(3000, 2, 1);
    assert.equal(asked.length, 1);

    now += 31000;
    mgr.reqKFFormationInfo(3000, 1, 1);
    mgr.reqKFFormationInfo(3000, 1, 2);
    for (const code of [0, 3, 10]) answer({ code });
    assert.deepEqual(told, [TEXT.opponentFormationUnavailable, VQComStr.Ins.Format(TEXT.opponentTeamsFailed, 3)]);
});
