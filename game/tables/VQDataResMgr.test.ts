import assert from 'node:assert/strict';
import { test } from 'node:test';
import { resources, transport } from '#engine';
import { allCfgData, CfgZipProcessor, DynFlag, IconInfoMgr, s_card, s_item_ext_item, VQComStr, VQDataResMgr } from '#game';

const bundle = {
    comstr_json: { guistr: [[1, 'one']] },
    icons_json: { item_5: 'a_png', item_6: 'b_png', package_0: 'p_png', e1: 'emoji_10_png', e2: 'emoji_2_png', e3: 'emoji_1_png' },
    s_item_ext_json: { s_item_ext: [[5, 'blade', 6]] },
};
globalThis.zipUnpack = (data, onText) => {
    onText(new TextDecoder().decode(data as Uint8Array));
    return true;
};
transport.fetch = async () => new Response(JSON.stringify(bundle));
resources.setProcessor('cfgzip', CfgZipProcessor);
resources.addConfig({ resources: [{ name: 'cfgjson_zip', type: 'cfgzip', url: 'x' }] });

test('the tables of a bundle are read once it is there, and each only once', async () => {
    assert.equal(VQDataResMgr.InitAllCfg(VQDataResMgr.ALL_CFG_G), false);
    await resources.load('cfgjson_zip');
    assert.equal(VQDataResMgr.InitAllCfg(VQDataResMgr.ALL_CFG_G), true);
    assert.deepEqual([VQComStr.Ins.Get(1), DynFlag.isAllCfgLoaded], ['one', true]);
    allCfgData.comstr_json = { guistr: [[1, 'two']] };
    VQDataResMgr.InitAllCfg(VQDataResMgr.ALL_CFG_G);
    assert.equal(VQComStr.Ins.Get(1), 'one');
});

test('icons by id, by the job of the player, and where there is none', () => {
    const icons = IconInfoMgr.Ins;
    assert.deepEqual(
        [icons.QueryItem(5), icons.QueryItem(7), icons.QuerySkill(1), icons.QueryAchIcon(1), icons.QueryMailPkg('x')],
        ['a_png', '', undefined, 'bg048_png', 'p_png'],
    );
    s_item_ext_item.JOB_TYPE = 2;
    assert.deepEqual([icons.QueryItem(5, false), icons.QueryItem(6, false)], ['b_png', 'b_png']);
    assert.deepEqual([icons.QueryMerUp(0), icons.QueryMerUp(3)], ['jingjie_1_png', `jingjie_${s_card.Ins.GetShowRank(11, 3)}_png`]);
    assert.deepEqual(icons.EmojiList, ['emoji_1_png', 'emoji_2_png', 'emoji_10_png']);
});
