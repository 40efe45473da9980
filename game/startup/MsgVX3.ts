import { many, requests, u32, u8 } from '#core';
import { MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.VX3);

/** Answers of a questionnaire: for each question the chosen options as bits. */
export const AnswerQuestionReq = ask<[activityType: number, paper: number, answers: number[]]>(1, u32, u32, many(u8, u32));
