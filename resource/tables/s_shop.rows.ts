import { ITEM } from '../../game/constants/itemTypes';
import { shopGood, type Rows } from './rows';

export default {
    s_shop: [
        shopGood(25001, '羽靈×10', 1111, 5, [[ITEM.pkPoints, 80]], { oldPrice: 100 }),
        shopGood(25002, '獸魂×10', 1112, 5, [[ITEM.pkPoints, 80]], { oldPrice: 100 }),
        shopGood(25003, '刃魄×10', 1113, 5, [[ITEM.pkPoints, 80]], { oldPrice: 100 }),
        shopGood(25004, '玉髓×10', 1114, 5, [[ITEM.pkPoints, 80]], { oldPrice: 100, level: 6 }),
        shopGood(25005, '印砂×10', 1115, 5, [[ITEM.pkPoints, 80]], { oldPrice: 100, level: 6 }),
        shopGood(25006, '旗穗×10', 1116, 5, [[ITEM.pkPoints, 80]], { oldPrice: 100, level: 6 }),
        shopGood(25007, '甲片×10', 1117, 5, [[ITEM.pkPoints, 80]], { oldPrice: 100, level: 6 }),
        shopGood(25008, '書頁×10', 1118, 5, [[ITEM.pkPoints, 80]], { oldPrice: 100, level: 11 }),
        shopGood(25009, '靈獸果×10', 1119, 5, [[ITEM.pkPoints, 80]], { oldPrice: 100, level: 11 }),
        shopGood(25010, '瑤池花×10', 1147, 5, [[ITEM.pkPoints, 80]], { oldPrice: 100, level: 11 }),
        shopGood(25011, '冰弦×10', 1148, 5, [[ITEM.pkPoints, 80]], { oldPrice: 100, level: 11 }),
        shopGood(25012, '霓裳扇×10', 1149, 5, [[ITEM.pkPoints, 80]], { oldPrice: 100, level: 11 }),
        shopGood(25013, '劍穗×10', 1150, 5, [[ITEM.pkPoints, 80]], { oldPrice: 100, level: 11 }),
        shopGood(172001, '強化石×10', 1101, 20, [[ITEM.petDungeonCurrency, 20]], { oldPrice: 25 }),
        shopGood(172002, '魔階石×5', 1102, 10, [[ITEM.petDungeonCurrency, 40]], { oldPrice: 50 }),
        shopGood(172003, '召喚令', 1103, 5, [[ITEM.petDungeonCurrency, 280]], { oldPrice: 350 }),
        shopGood(172004, '金幣寶箱', 1104, 10, [[ITEM.petDungeonCurrency, 30]], { oldPrice: 37, level: 6 }),
        shopGood(248001, '強化石×10', 1101, 20, [[ITEM.mineCurrency, 20]], { oldPrice: 25 }),
        shopGood(248002, '魔階石×5', 1102, 10, [[ITEM.mineCurrency, 40]], { oldPrice: 50 }),
        shopGood(248003, '召喚令', 1103, 5, [[ITEM.mineCurrency, 280]], { oldPrice: 350 }),
        shopGood(248004, '金幣寶箱', 1104, 10, [[ITEM.mineCurrency, 30]], { oldPrice: 37, level: 6 }),
        shopGood(248005, '材料寶箱', 1105, 10, [[ITEM.mineCurrency, 50]], { oldPrice: 62, level: 6 }),
        shopGood(248006, '高級神將丹×5', 1106, 5, [[ITEM.mineCurrency, 90]], { oldPrice: 112, level: 6 }),
        shopGood(249001, '靈紋寶匣', 1135, 5, [[ITEM.petEquipEssence, 80]], { oldPrice: 100 }),
        shopGood(249002, '追風寶匣', 1136, 5, [[ITEM.petEquipEssence, 120]], { oldPrice: 150 }),
        shopGood(185001, '公會補給', 1621, 1, [[ITEM.premiumMoney, 60]], { oldPrice: 75 }),
        shopGood(186001, '豪華公會補給', 1622, 1, [[ITEM.premiumMoney, 300]], { oldPrice: 375 }),
    ],
} satisfies Rows;
