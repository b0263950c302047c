/**
 * Supplies the privacy policy as an HTML fragment, without html or body tags, for insertion into a
 * page. Trimming removes the line breaks just inside the backticks, so the string starts directly
 * with its first paragraph.
 */
export const privacyPolicy = `
<p>This policy says what the application keeps about you, why, and for how long.</p>
<h2>What is kept</h2>
<ul>
  <li>Your name, your e-mail address and the picture that you add yourself.</li>
  <li>The trainings that you follow, your answers, your results and the time spent on them.</li>
  <li>Your messages in the community.</li>
</ul>
<h2>Who sees it</h2>
<p>Your company's training team sees your progress and your results. Other learners see your name, your picture and what you write to them.</p>
<h2>How long</h2>
<p>For as long as your account exists. When you ask for its deletion, everything above is removed within thirty days, except the certificates that the law obliges your company to keep.</p>
<h2>Your rights</h2>
<p>You can read, correct and take away your data at any time. Write to <a href="mailto:privacy@tindral.example">privacy@tindral.example</a>.</p>
`.trim();
