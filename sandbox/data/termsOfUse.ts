/**
 * Supplies the terms of use as an HTML fragment, which the full settings object embeds as its tos
 * text. Trimming removes the outer line breaks, so the string begins with the heading. It is a
 * fixed string with no placeholders, so edits here reach those settings without further changes.
 */
export const termsOfUse = `
<h2>Terms of use of Tindral Campus</h2>
<p>Tindral Campus is the training platform of the Tindral group. These terms hold for everyone who signs in, whether employed, on a fixed-term contract or working for a partner store.</p>
<h3>1. Your account</h3>
<p>Your account is personal. <strong>Do not share your password</strong>, and tell your store manager at once if you think that somebody else has used it.</p>
<h3>2. What we keep</h3>
<ul>
  <li>the trainings you follow, your answers and your results;</li>
  <li>the time you spend on each step;</li>
  <li>what you write in the community.</li>
</ul>
<p>Your manager sees your progress and your results, not the time of day at which you learn.</p>
<h3>3. The community</h3>
<p>Write to others as you would speak to them across the counter. Pictures of customers need their written consent.</p>
<h3>4. Content</h3>
<p>Texts, pictures and videos belong to Tindral or to their authors. You may download them for your own training; you may not pass them on.</p>
<h3>5. Questions</h3>
<p>Write to <a href="mailto:campus@tindral.example">campus@tindral.example</a>.</p>
`.trim();
