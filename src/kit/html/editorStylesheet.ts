/** The rich-text editor's stylesheet, scoped to the class "fr-view". */
export const EDITOR_STYLESHEET = `
.fr-view { word-wrap: break-word; }
.fr-view strong { font-weight: 700; }
.fr-view table { border: none; border-collapse: collapse; empty-cells: show; max-width: 100%; }
.fr-view td, .fr-view th { border: 1px solid #DDD; padding: 4px 6px; }
.fr-view td:empty, .fr-view th:empty { height: 20px; }
.fr-view th { background: #ececec; }
.fr-view table.fr-dashed-borders td, .fr-view table.fr-dashed-borders th { border-style: dashed; }
.fr-view table.fr-alternate-rows tbody tr:nth-child(2n) { background: whitesmoke; }
.fr-view td.fr-highlighted, .fr-view th.fr-highlighted { border: 1px double red; }
.fr-view td.fr-thick, .fr-view th.fr-thick { border-width: 2px; }
.fr-view hr { clear: both; }
.fr-view pre { white-space: pre-wrap; word-wrap: break-word; }
.fr-view blockquote { border-left: 2px solid #5E35B1; color: #5E35B1; margin-left: 0; padding-left: 5px; }
.fr-view img { max-width: 100%; height: auto; position: relative; }
.fr-view img.fr-dib { display: block; margin: 5px auto; }
.fr-view img.fr-dib.fr-fil { margin-left: 0; }
.fr-view img.fr-dib.fr-fir { margin-right: 0; }
.fr-view img.fr-dii { display: inline-block; margin: 0 5px; }
.fr-view img.fr-dii.fr-fil { float: left; margin: 5px 5px 5px 0; }
.fr-view img.fr-dii.fr-fir { float: right; margin: 5px 0 5px 5px; }
.fr-view img.fr-rounded { border-radius: 10px; }
.fr-view img.fr-bordered { border: 5px solid #CCC; }
.fr-view .fr-video { display: block; text-align: center; }
.fr-view .fr-video video { max-width: 100%; }
.fr-view .fr-emoticon { background-repeat: no-repeat; display: inline-block; height: 20px; width: 20px; }
.fr-view a.fr-file::after { content: " 📎"; }
.fr-view .fr-text-gray { color: #AAA; }
.fr-view .fr-text-bordered { border-bottom: 1px solid #222; border-top: 1px solid #222; padding: 10px 0; }
.fr-view .fr-text-spaced { letter-spacing: 1px; }
.fr-view .fr-text-uppercase { text-transform: uppercase; }
`;
