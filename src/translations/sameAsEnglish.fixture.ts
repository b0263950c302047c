/** The keys whose text is meant to equal the English one. Any other such text is a forgotten translation. */
export const sameAsEnglish: Record<string, string> = {
  ar: `time_format login username sessions_planned.one sessions_planned.zero time_state_finished
    time_state_ongoing step_types.scorm step_types.iframe step_types.h5p step_types.screencast_omatic
    colon time_spent_x_duration bexa_the_bot objective_experience_points ongoing finished view
    favorites`,
  bg: `time_format login username sessions_planned.one sessions_planned.zero time_state_finished
    time_state_ongoing ok step_types.screencast step_types.scorm step_types.iframe step_types.h5p
    step_types.screencast_omatic colon time_spent_x_duration bexa_the_bot objective_experience_points
    ongoing finished view favorites`,
  cs: `time_format time.n_min login username sessions_planned.one sessions_planned.zero
    time_state_finished time_state_ongoing sprint step_types.video step_types.screencast
    step_types.webcast step_types.text step_types.iframe step_types.h5p step_types.screencast_omatic
    colon time_spent_x_duration bexa_the_bot objective_experience_points ongoing finished view
    favorites`,
  de: `time_format version sessions_planned.one sessions_planned.zero trainings sprint training
    step_types.video step_types.screencast step_types.webcast step_types.text step_types.iframe
    step_types.h5p step_types.screencast_omatic languages.Hindi languages.Khmer languages.Thai
    roles.admin_company roles.trainer boards.Board colon community optional
    share_training_community_types.board time_spent_x_duration bexa_the_bot gamification`,
  el: `time_format login username sessions_planned.one sessions_planned.zero time_state_finished
    time_state_ongoing step_types.screencast step_types.webcast step_types.iframe step_types.h5p
    step_types.screencast_omatic colon time_spent_x_duration bexa_the_bot objective_experience_points
    ongoing finished gamification view email favorites`,
  es: `time_format time.hours_minutes time.n_min login username sessions_planned.one
    sessions_planned.zero time_state_finished time_state_ongoing sprint total ok step_types.screencast
    step_types.webcast step_types.scorm step_types.iframe step_types.h5p step_types.screencast_omatic
    languages.Hindi boards.General euros colon time_spent_x_duration bexa_the_bot
    objective_experience_points ongoing finished view favorites`,
  fr: `time_format time.no_minute time.one_minute time.n_minutes time.hours_minutes time.n_min version
    sprint notifications description score minutes correction questions module oquestion_correction
    total step_types.screencast step_types.webcast step_types.quiz step_types.quiz_varnel
    step_types.document step_types.scorm step_types.iframe step_types.h5p step_types.screencast_omatic
    languages.Hindi languages.Kazakh languages.Khmer roles.community_manager modules euros type
    participant.one participant.other message time_spent_x_duration bexa_the_bot
    objective_experience_points points.one points.other gamification question email`,
  it: `time_format time.hours_minutes time.n_min login password username sessions_planned.one
    sessions_planned.zero time_state_finished time_state_ongoing sprint oh_no_user ok step_types.video
    step_types.screencast step_types.webcast step_types.quiz step_types.quiz_varnel step_types.scorm
    step_types.iframe step_types.h5p step_types.screencast_omatic languages.Hindi languages.Khmer
    colon home community time_spent_x_duration bexa_the_bot objective_experience_points ongoing
    finished gamification view favorites`,
  ja: `time_format login username sessions_planned.one sessions_planned.zero time_state_finished
    time_state_ongoing step_types.iframe step_types.h5p step_types.screencast_omatic colon
    time_spent_x_duration objective_experience_points ongoing finished view favorites`,
  ko: `time_format login username sessions_planned.one sessions_planned.zero time_state_finished
    time_state_ongoing step_types.scorm step_types.iframe step_types.h5p step_types.screencast_omatic
    colon time_spent_x_duration bexa_the_bot ongoing finished view favorites`,
  nl: `time_format login username download sessions_planned.one sessions_planned.zero time_state_finished
    time_state_ongoing sprint score elearning_training training module step_types.video
    step_types.webcast step_types.document step_types.scorm step_types.iframe step_types.h5p
    step_types.screencast_omatic languages.Hindi languages.Khmer roles.accountant
    roles.community_manager filters modules type colon home community time_spent_x_duration
    bexa_the_bot objective_experience_points ongoing finished view favorites online_modules`,
  pl: `time_format time.hours_minutes time.n_min login username sprint step_types.screencast
    step_types.webcast step_types.scorm step_types.h5p step_types.screencast_omatic
    roles.admin_company colon time_spent_x_duration bexa_the_bot`,
  'pt-BR': `time_format time.hours_minutes time.n_min login username sprint total ok step_types.webcast
    step_types.scorm step_types.iframe step_types.h5p step_types.screencast_omatic languages.Hindi
    languages.Khmer roles.trainer euros designers colon bexa_the_bot objective_experience_points`,
  pt: `time_format time.hours_minutes time.n_min login username sprint total step_types.screencast
    step_types.webcast step_types.iframe step_types.h5p step_types.screencast_omatic languages.Hindi
    languages.Khmer roles.trainer euros designers colon time_spent_x_duration bexa_the_bot
    objective_experience_points`,
  ru: `step_types.scorm step_types.iframe step_types.h5p step_types.screencast_omatic colon
    time_spent_x_duration bexa_the_bot objective_experience_points email`,
  sr: `time_format time.hours_minutes time.n_min sprint step_types.scorm step_types.iframe step_types.h5p
    step_types.screencast_omatic roles.admin_company colon time_spent_x_duration bexa_the_bot
    objective_experience_points`,
  th: `time_format step_types.scorm step_types.h5p step_types.screencast_omatic colon
    time_spent_x_duration bexa_the_bot objective_experience_points`,
  tr: `time_format sprint step_types.video step_types.scorm step_types.iframe step_types.h5p
    step_types.screencast_omatic colon time_spent_x_duration bexa_the_bot objective_experience_points`,
  uk: `time_format step_types.scorm step_types.iframe step_types.h5p step_types.screencast_omatic colon
    time_spent_x_duration bexa_the_bot objective_experience_points`,
  vi: `time_format sprint ok step_types.video step_types.webcast step_types.scorm step_types.iframe
    step_types.h5p step_types.screencast_omatic colon time_spent_x_duration bexa_the_bot
    objective_experience_points email`,
  zh: `time_format step_types.scorm step_types.iframe step_types.h5p step_types.screencast_omatic
    time_spent_x_duration bexa_the_bot objective_experience_points`,
};
