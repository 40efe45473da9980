/** The titles of the head ranks, from 1. */
export const HEAD_RANKS =
    '布衣 鄉勇 伍長 什長 百夫長 千夫長 校尉 都尉 中郎將 偏將軍 鎮遠將軍 驃騎將軍 大將軍 鄉侯 縣侯 郡公 國公 郡王 親王 人皇 天尊'.split(' ');
