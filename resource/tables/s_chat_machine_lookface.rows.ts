import { range, type Rows } from './rows';

const FACES = [119000090, 219000091];
const LOOKS = { Title_card: 8000001, Bicycle_card: 5000001, Fabao_card: 7000001, Shenbing_card: 6000001, Chibang_card: 4000001 };

export default {
    s_chat_machine_lookface: range(1, 12).map(id => ({
        id,
        Lookface: FACES[(id - 1) % 2],
        ...LOOKS,
        level: 20 + 3 * id,
        Vip_lev: id % 4,
        SVip_lev: id % 6,
        Battle_power: 5000 * id,
        weekCard: 0,
        monthCard: id % 2,
    })),
} satisfies Rows;
