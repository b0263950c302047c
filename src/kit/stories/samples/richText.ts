/*
 * Builds one long HTML string that exercises the HTML view. It mixes headings, nested lists, a
 * table within a table, preformatted text, inline styles and entities with media, links and an
 * embedded frame. A right-to-left section in Arabic checks direction as well. The string is put
 * together once, when the module loads, and trimmed of the line breaks that the template literal
 * adds at both ends.
 */
import { settings } from '#/core/config/settings';

/**
 * Taken from the `local` environment by name, whichever one is active. The picture, video and
 * document paths are appended directly and bring their own leading slash, so the value should not
 * end in one.
 */
const storage = settings.environments.local.CDN_DOMAIN;

/**
 * Gives the markup of one emoticon: '1f642' selects the picture 1f642.svg. The picture is the
 * background of a span whose only content is a non-breaking space, so a renderer that ignores
 * inline backgrounds shows just a gap. The code goes into the address unescaped and must be a
 * plain file name without its extension.
 */
const emoticon = (code: string) =>
  '<span class="fr-emoticon fr-deletable fr-emoticon-img" style="background: url(https://emoji.example.net' +
  `/ajax/libs/emojione/2.0.1/assets/svg/${code}.svg);">&nbsp;</span>`;

/** Long HTML as the rich-text editor saves it, using every element available to authors. */
export const richText = `
<h1>When a customer complains</h1>
<p class="fr-text-gray">Chapter 3 &middot; 12 minutes</p>
<p>A complaint is a customer who has <strong>not</strong> left yet. ${emoticon('1f642')} Nine out of ten who had a reason to complain never said a word, they simply <em>went elsewhere</em>. So the first thing you say is always the same: <span style="color: rgb(26, 188, 156);"><strong>thank you for telling me</strong></span>.</p>
<p><img src="${storage}/pictures/listening-to-customers.jpg" class="fr-fic fr-dib" style="width: 640px;" alt="Two colleagues listen to a customer"></p>
<p class="fr-text-bordered" style="text-align: center;">Listen first. Solve second. Explain last, <span class="fr-text-uppercase">if at all</span>.</p>
<h2>Five steps that always work</h2>
<ol>
  <li>Stop what you are doing and look at the person in front of you.</li>
  <li>Let them finish. A pause of two seconds feels long to you and good to them, and more often than not the real reason comes only after it.</li>
  <li>Say back what you heard, in their words:
    <ul style="list-style-type: circle;">
      <li>&ldquo;So the zip broke on the <u>first</u> day.&rdquo;</li>
      <li>&ldquo;And you had to walk home in the rain.&rdquo;</li>
    </ul>
  </li>
  <li>Offer two ways out, and let them choose.</li>
  <li>Write it down, so that nobody has to tell it twice.</li>
</ol>
<h3>What you may decide on your own</h3>
<table class="fr-alternate-rows" style="width: 100%;">
  <thead><tr><th>Value</th><th>You</th><th>Your manager</th></tr></thead>
  <tbody>
    <tr><td>&lt; &euro;50</td><td>Exchange, refund or voucher</td><td>&nbsp;</td></tr>
    <tr><td>&euro;50 &ndash; &euro;200</td><td>Exchange</td><td>Refund</td></tr>
    <tr><td>&gt; &euro;200</td><td>&nbsp;</td><td><table><tbody><tr><td>Repair</td><td>3 days</td></tr><tr><td>Refund</td><td>the customer's choice</td></tr></tbody></table></td></tr>
  </tbody>
</table>
<p>Watch how Amina does it, and count how often she says &ldquo;no&rdquo;:</p>
<p><span class="fr-video fr-dvb fr-draggable" contenteditable="false"><video src="${storage}/videos/fitting-a-boot.mp4" controls="" style="width: 600px;">Your browser does not support HTML5 video.</video></span></p>
<blockquote>I came in angry and left with a friend in the shop.<br><span class="fr-text-gray">Letter to the store in Leeds</span></blockquote>
<h3>Never say</h3>
<ul style="list-style-type: square;">
  <li>&ldquo;That has never happened before.&rdquo;</li>
  <li>&ldquo;You should have read the label.&rdquo; <s>Even if it is true.</s></li>
</ul>
<h3>The note for the next shift</h3>
<pre>Customer:  Mrs Okafor
Product:   Rain jacket, size M
Agreed:    new jacket on Friday, we call her</pre>
<hr>
<h3 dir="rtl">باختصار</h3>
<ul dir="rtl">
  <li>استمع أولا، ثم اعرض حلين.</li>
  <li>اكتب ما اتفقتما عليه.</li>
</ul>
<p>The rules in full: <a class="fr-file" href="${storage}/documents/boot-fitting-guide.pdf">returns-and-refunds.pdf</a></p>
<p>More on this in the <a href="https://www.example.com/consumer-rights?from=campus&amp;lang=en">consumer rights handbook</a>, or in the film of our partners:</p>
<p><span class="fr-video fr-dvb" contenteditable="false"><iframe width="640" height="360" src="//www.example.com/embed/complaints" frameborder="0" allowfullscreen=""></iframe></span></p>
`.trim();
