/** What a platform asks the player. */
export const QUESTIONS = {
    login: '登入平台帳號（沒有的帳號會自動建立）',
    pay: '要完成這筆付款嗎？',
    share: '要分享給好友嗎？',
    certify: '要通過實名認證嗎？（不需填寫任何資料）',
    authorise: '允許遊戲使用這項功能嗎？',
    follow: '要關注官方帳號嗎？',
    advert: '廣告播放中。要看到最後嗎？',
};

export type Question = keyof typeof QUESTIONS;

/**
 * `formnovalidate` lets the player refuse with the required fields empty.
 */
const HTML = `<form style="display:grid;gap:12px;width:min(280px,80vw);padding:20px;border-radius:12px;background:#fff;color:#222">
<b>模擬平台</b><span></span>
<input name="account" placeholder="帳號" autocomplete="username" required>
<input name="password" placeholder="密碼" type="password" autocomplete="current-password" required>
<button name="yes">是</button><button name="no" formnovalidate>否</button>
</form>`;

/** Shows a question above the page. Answers with the sheet's fields for "yes", and with null for "no". */
export function ask(question: Question): Promise<Record<string, string> | null> {
    const sheet = document.createElement('div');
    // Lets a test find the sheet and tell which question it asks.
    sheet.dataset.question = question;
    sheet.style.cssText = 'position:fixed;inset:0;z-index:99999;display:grid;place-items:center;background:#0008;font:16px sans-serif';
    sheet.innerHTML = HTML;
    sheet.querySelector('span')!.textContent = QUESTIONS[question];
    // The fields are required, so left in place they would block a "yes". Without them "yes" gives
    // an empty object, which still counts as true for the callers.
    if (question !== 'login') for (const input of sheet.querySelectorAll('input')) input.remove();
    document.body.append(sheet);
    const form = sheet.querySelector('form')!;
    // Settles only when the form is sent, so a caller waits as long as the sheet is open.
    return new Promise(done => {
        form.onsubmit = e => {
            // Without this the browser would send the form itself and load the page anew.
            e.preventDefault();
            sheet.remove();
            done(e.submitter?.getAttribute('name') === 'yes' ? (Object.fromEntries(new FormData(form)) as Record<string, string>) : null);
        };
    });
}
