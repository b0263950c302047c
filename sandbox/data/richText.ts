/**
 * Builds one long HTML step that exercises many kinds of content: nested and right-to-left lists,
 * tables, a video, an iframe, preformatted text and links. The helper turns a code into an
 * empty-looking span whose picture is a background image; joined codes such as 1f468-1f469-1f466
 * form a single file name. Emoticons are filled in when the module loads, whereas {{origin}} stays
 * as literal text for the consumer to replace. The line breaks inside the pre block are content,
 * so indenting those lines would change what is displayed. Classes, inline styles and entities are
 * part of the sample and should survive any reformatting.
 */
const emoticon = (code: string) =>
  `<span class="fr-emoticon fr-deletable fr-emoticon-img" style="background: url(https://scripts.example.net/ajax/libs/emojione/2.0.1/assets/svg/${code}.svg);">&nbsp;</span>`;

/** A step's HTML as the backend's editor saves it, using every element available to authors. */
export const richText = `
<h1 style="text-align: start;">Fitting a boot</h1>
<p class="fr-text-gray">Ten minutes with a customer, and why most of them are spent listening.</p>
<p><img src="{{origin}}/storage/pictures/fitting-a-boot.jpg" style="width: 800px; display: block; margin: 5px auto;" class="fr-fic fr-dib" alt="A brown leather boot with yellow laces"></p>
<p style="text-align: start !important;">A boot that fits is the difference between a customer who comes back with a <strong>story</strong> and one who comes back with a <em>blister</em>. ${emoticon('1f604')} Take your time: <u>nobody</u> ever complained that we measured <strong><em>both</em></strong> feet.</p>
<p class="fr-text-bordered">Rule of the house: never sell a size, sell a fit.</p>
<h2>1. Ask before you measure</h2>
<ul>
  <li>Where are they going, and for how long?</li>
  <li>How much do they carry?
    <ul style="list-style-type: circle;">
      <li>up to 8 kg: a flexible sole</li>
      <li>more than 8 kg: a stiff sole and a high ankle</li>
    </ul>
  </li>
  <li>What has let them down before?</li>
</ul>
<h2>2. Measure both feet, standing</h2>
<ol>
  <li>Socks on, the ones that will be worn.</li>
  <li>Length first, then width, on the board marked <span class="fr-text-uppercase">mondopoint</span>.</li>
  <li>Fit the <strong>larger</strong> foot and leave a finger's width at the toes.</li>
</ol>
<table class="fr-alternate-rows" style="width: 100%;">
  <thead><tr><th>Foot (mm)</th><th>EU</th><th>UK</th><th>US men's</th><th>What to say when it's between two sizes</th></tr></thead>
  <tbody>
    <tr><td>255</td><td>40</td><td>6&frac12;</td><td>7&frac12;</td><td>"Let's try the larger one with a thicker insole."</td></tr>
    <tr><td>265</td><td>41&frac12;</td><td>7&frac12;</td><td>8&frac12;</td><td>&nbsp;</td></tr>
    <tr><td>275</td><td>43</td><td>9</td><td>10</td><td>Width counts more than length here: &lt;98 mm is narrow.</td></tr>
    <tr><td>285</td><td>44&frac12;</td><td>10</td><td>11</td><td>Check the stock room, we carry few pairs.</td></tr>
  </tbody>
</table>
<p>The film shows the whole conversation:</p>
<p><span class="fr-video fr-fvc fr-dvb fr-draggable" contenteditable="false" draggable="true"><video src="{{origin}}/storage/videos/fitting-a-boot.mp4" style="width: 600px;" controls="" class="fr-draggable">Your browser does not support HTML5 video.</video></span></p>
<h2>3. Walk, climb, come down</h2>
<p style="text-align: center;">Going up, the heel stays down.<br>Coming down, the toes stay free.</p>
<blockquote>I bought the boots because the man made me walk up and down the ramp four times. <span class="fr-text-spaced">Four times!</span><br>&mdash; a customer in Leeds</blockquote>
<ul style="list-style-type: square;">
  <li>Lace from the toes up.</li>
  <li>Firm over the instep, looser above the ankle.</li>
</ul>
<table class="fr-dashed-borders fr-thick">
  <tbody>
    <tr><td class="fr-highlighted">The heel lifts</td><td>Lace again, once. Then try another last, <strong>not</strong> another size.</td></tr>
    <tr><td>The toes touch</td><td>Half a size up.</td></tr>
  </tbody>
</table>
<p>Note the result on the fitting card, in this form:</p>
<pre>LEFT   268 x 101
RIGHT  271 x 102
LAST   alpine-wide
SOLE   B2</pre>
<hr>
<h2 dir="rtl">بالعربية: قياس الحذاء</h2>
<p dir="rtl">الحذاء المناسب يصنع الفرق بين رحلة جميلة وقدم متعبة.</p>
<ol dir="rtl">
  <li dir="rtl">اسأل العميل عن وجهته.</li>
  <li dir="rtl">قس القدمين وهو واقف.</li>
  <li dir="rtl">دعه يمشي خمس دقائق على المنحدر.</li>
</ol>
<ul dir="rtl">
  <li dir="rtl">الجوارب مهمة مثل الحذاء.</li>
</ul>
<hr>
<p>The questions that customers ask most, from our own pages:</p>
<p><iframe width="560" height="315" src="{{origin}}/front/about" frameborder="0" allowfullscreen="" title="About the campus"></iframe></p>
<p>To print and keep at the bench: <a class="fr-file" href="{{origin}}/storage/documents/boot-fitting-guide.pdf">boot-fitting-guide.pdf</a></p>
<p>More about lasts and widths is in the <a href="https://www.example.com/lasts?from=campus&amp;lang=en" target="_blank" rel="noopener noreferrer">makers' handbook</a>. Questions? Write to the workshop. ${emoticon('1f44d')} ${emoticon('1f468-1f469-1f466')}</p>
`.trim();
