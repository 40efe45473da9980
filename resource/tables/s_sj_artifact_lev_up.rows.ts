import { ITEM } from '../../game/constants/itemTypes';
import { EFFECT } from './growth';
import { range, type Rows } from './rows';

const ARTIFACTS = [24000001, 24000002, 24000003, 24000004];

export default {
    s_sj_artifact_lev_up: ARTIFACTS.flatMap((artifact, i) =>
        range(0, 10).map(lev => ({
            id: 20 * i + lev + 1,
            equip_id: artifact,
            lev,
            cost_item1: ITEM.artifactMaterial,
            cost_num1: 2 * (lev + 1),
            cost_item2: ITEM.money,
            cost_num2: 2000 * (lev + 1),
            attr_typ1: EFFECT.attack,
            attr_num1: 100 * (lev + 1),
            attr_typ2: EFFECT.life,
            attr_num2: 250 * (lev + 1),
            attr_typ3: EFFECT.damage,
            attr_num3: 50 * lev,
        })),
    ),
} satisfies Rows;
