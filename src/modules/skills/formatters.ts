import { type PageResponse, readPage } from '#/core/api/pages';
import type { Id, Text } from '#/core/api/values';
import { device } from '#/platform/device';

export interface AssessmentResponse {
  id: Id;
  comment?: Text;
  createddate?: Text;
  assessorFirstName?: Text;
  assessorLastName?: Text;
  assessorDisplayName?: Text;
  criteriaTitle?: Text;
  assessorImgUrl?: Text;
  assessorImgUrlTablet?: Text;
}

export interface SkillResponse {
  id: Id;
  title?: Text;
  description?: Text;
  nbAssessments?: number | null;
  lastAssessment: AssessmentResponse;
}

const formatAssessment = (assessment: AssessmentResponse) => ({
  userFirstName: assessment.assessorFirstName ?? '',
  userLastName: assessment.assessorLastName ?? '',
  userDisplayName: assessment.assessorDisplayName ?? '',
  date: assessment.createddate,
  userImgUrl: (device.isTablet ? assessment.assessorImgUrlTablet : assessment.assessorImgUrl) ?? '',
  criteriaTitle: assessment.criteriaTitle ?? '',
  comment: assessment.comment ?? '',
});

export type Assessment = ReturnType<typeof formatAssessment>;

const byId = <Entry extends { id: Id }, Item>(entries: Entry[], format: (entry: Entry) => Item) =>
  Object.fromEntries(entries.map(entry => [Number(entry.id), format(entry)]));

/** Throws if a skill lacks its latest assessment. */
export const formatSkills = (response: PageResponse<SkillResponse>) => {
  const { entries, ...paging } = readPage(response);
  return {
    ...paging,
    skillsList: entries.map(({ id }) => Number(id)),
    skillsItems: byId(entries, ({ title, description }) => ({
      skillTitle: title ?? '',
      description: description ?? '',
    })),
    skillsAssessmentsItems: byId(entries, ({ nbAssessments, lastAssessment }) => ({
      nbAssessments: nbAssessments ?? 0,
      lastAssessmentId: Number(lastAssessment.id),
    })),
    assessmentsItems: byId(
      entries.map(({ lastAssessment }) => lastAssessment),
      formatAssessment,
    ),
  };
};

export const formatAssessments = (response: PageResponse<AssessmentResponse>) => {
  const { entries, ...paging } = readPage(response);
  return { ...paging, list: entries.map(({ id }) => Number(id)), items: byId(entries, formatAssessment) };
};
