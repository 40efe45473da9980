import { Ins } from '#core';
import { RowOf, TableOf, type Dic, type Row } from '#game';

const QUESTION = 1,
    ANSWER = 2;

/** A question, or one of its answers. */
export class s_quest_item extends RowOf({
    id: 0,
    paperID: 0,
    questionID: 0,
    /** 1 question, 2 answer. */
    type: 0,
    answerNUM: 0,
    answerID: 0,
    desc: '',
}) {}

/** A question with its answers. */
export class s_questionnaire_item {
    qID = 0;
    paperID = 0;
    qDesc = '';
    /** How many answers to pick. */
    aNum = 0;
    AnswerArr: { id: number; desc: string }[] = [];
}

export class s_questionnaire extends TableOf(s_quest_item) {
    static get Ins(): s_questionnaire {
        return Ins(s_questionnaire);
    }

    private readonly arr = this.rowsBy('paperID', 'questionID');
    private readonly questArr: Dic<s_questionnaire_item> = {};

    QueryQuestion(paper: number, question: number): s_questionnaire_item | undefined {
        const rows = this.arr[paper]?.[question];
        return rows && (this.questArr[1000 * paper + question] ??= this.compose(paper, question, rows));
    }

    needAnswerNum(paper: number, question: number): number {
        return this.QueryQuestion(paper, question)?.aNum ?? 0;
    }

    QuestionNum(paper: number): number {
        return Object.keys(this.arr[paper] ?? {}).length;
    }

    private compose(paperID: number, qID: number, rows: Row[]): s_questionnaire_item {
        const question = Object.assign(new s_questionnaire_item(), { qID, paperID });
        for (const row of rows) {
            const { type, answerID, answerNUM, desc } = this.look(row);
            if (type === ANSWER) question.AnswerArr.push({ id: answerID, desc });
            if (type === QUESTION) {
                question.qDesc = desc;
                question.aNum = answerNUM;
            }
        }
        return question;
    }
}
