// What simulated players say. The same moment and line bring the same words, so that chance stays free for the rules.

const ANSWERS: [asked: RegExp, answers: string[]][] = [
    [/你好|大家好|嗨|哈囉|早安|晚安/, ['你好呀#2#', '嗨，今天也一起升級吧！', '晚上好，剛打完首領回來']],
    [/[?？]|怎麼|哪裡|請問/, ['先去地圖上逛逛，多半就找到了', '我也是昨天才弄懂，問問公會的人吧', '看主線任務，一步一步來#1#']],
    [/公會|招人|會長/, ['我們公會還有位子喔', '找個活躍的公會，升級快很多']],
    [/謝|感謝/, ['不客氣#16#', '小事一樁']],
];
const REST = ['說得好#1#', '我也這麼覺得', '哈哈，有意思#2#', '一起加油！', '我先去打副本，等等聊', '剛抽到新神將，開心#5#'];
const CHATTER = [
    '有人一起打組隊副本嗎？',
    '世界首領快出現了，大家準備好#9#',
    '今天的跑環終於做完了',
    '求推薦寵物，控制型的',
    '剛換了新坐騎，好看#4#',
    '早點休息，明天繼續#14#',
    '這張地圖的首領怎麼打？',
    '公會任務記得做喔',
];

const pick = (list: readonly string[], seed: number) => list[Math.abs(Math.trunc(seed)) % list.length];
const sum = (text: string) => [...text].reduce((n, c) => n + c.codePointAt(0)!, 0);

/** An answer to what somebody said. */
export function phrase(now: number, line: string): string {
    return pick(ANSWERS.find(([asked]) => asked.test(line))?.[1] ?? REST, sum(line) + Math.floor(now / 7));
}

/** What somebody says by himself. */
export const chatter = (minute: number): string => pick(CHATTER, minute);
