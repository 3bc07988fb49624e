// Everything that the local hub answers.
import { vaultCalls } from './areas/vault';
import { companyPlanCalls } from './areas/company-plan';
import { modelKeyCalls } from './areas/model-keys';
import { reportCalls } from './areas/reports';
import { ovgitCalls } from './areas/ovgit';
import { accessCalls } from './areas/access';
import { agentCalls } from './areas/agents';
import { assistCalls } from './areas/assists';
import { attachmentCalls } from './areas/attachments';
import { authCalls, authOpenCalls } from './areas/auth';
import { automationCalls } from './areas/automations';
import { calendarCalls } from './areas/calendar';
import { channelCalls } from './areas/channels';
import { chatCalls } from './areas/chat';
import { chiefCalls } from './areas/chiefs';
import { companyCalls } from './areas/companies';
import { designCalls } from './areas/designs';
import { deviceLinkCalls } from './areas/device-links';
import { githubPullCalls } from './areas/github-pulls';
import { issueCalls } from './areas/issues';
import { machineCalls } from './areas/machines';
import { mailCalls } from './areas/mail';
import { mailDraftCalls } from './areas/mail-drafts';
import { modelCalls } from './areas/models';
import { noticeCalls } from './areas/notices';
import { orvanePullCalls } from './areas/orvane-pulls';
import { peopleCalls, peopleOpenCalls } from './areas/people';
import { phoneApprovalCalls, phoneApprovalOpenCalls } from './areas/phone-approvals';
import { preferenceCalls } from './areas/preferences';
import { presenceCalls } from './areas/presence';
import { projectCalls, projectOpenCalls } from './areas/projects';
import { pushDeviceCalls } from './areas/push-devices';
import { releaseCalls } from './areas/releases';
import { repositoryCalls } from './areas/repositories';
import { sessionBranchCalls } from './areas/session-branches';
import { sessionGraphCalls } from './areas/session-graphs';
import { sessionPlanCalls } from './areas/session-plans';
import { sessionCalls } from './areas/sessions';
import { guestLinkCalls } from './areas/guest-links';
import { relatedSessionCalls } from './areas/related-sessions';
import { sessionCardCalls } from './areas/session-cards';
import { sessionMoveCalls } from './areas/session-moves';
import { rewindCalls } from './areas/rewinds';
import { skillCalls } from './areas/skills';
import { startBranchCalls } from './areas/start-branches';
import { testDeviceCalls } from './areas/test-devices';
import { timeOffCalls } from './areas/time-off';
import { trackerCalls } from './areas/trackers';
import { usageCalls } from './areas/usage';
import { vitalsCalls } from './areas/vitals';
import { whatsNewCalls } from './areas/whats-new';
import { workingCopyCalls } from './areas/working-copies';
import { workingFileCalls } from './areas/working-files';
import type { MemberCalls, OpenCalls } from './calls';

/**
 * The calls that the areas type as `OpenCalls`, kept in a table of their own. An area can have a
 * part in both tables: people, auth, phone approvals and projects export an open part beside their
 * member part, while releases appear only here. Each area decides by the type of its export where
 * a call belongs, so a new open call goes into the open part of its area and needs no change here
 * unless the area has no such part yet.
 */
export const openCalls: OpenCalls = {
  ...peopleOpenCalls,
  ...authOpenCalls,
  ...phoneApprovalOpenCalls,
  ...releaseCalls,
  ...projectOpenCalls,
};

/**
 * A new area needs its import and its spread here; without the spread its calls are missing from
 * the table. Keys are a method and a path template, such as `GET /roles`, and the area follows the
 * subject, not the path: `agentCalls` also holds calls below `/channels` and `/issues`. If two
 * areas had the same key, the later spread would win without a word, so the order matters only
 * then. The spreads copy the handlers once, when the module loads: a call added to an area's
 * object afterwards would not show up here.
 */
export const memberCalls: MemberCalls = {
  ...peopleCalls,
  ...projectCalls,
  ...issueCalls,
  ...assistCalls,
  ...attachmentCalls,
  ...channelCalls,
  ...chatCalls,
  ...mailCalls,
  ...mailDraftCalls,
  ...calendarCalls,
  ...timeOffCalls,
  ...repositoryCalls,
  ...ovgitCalls,
  ...designCalls,
  ...githubPullCalls,
  ...orvanePullCalls,
  ...trackerCalls,
  ...preferenceCalls,
  ...noticeCalls,
  ...presenceCalls,
  ...usageCalls,
  ...reportCalls,
  ...modelKeyCalls,
  ...companyPlanCalls,
  ...vaultCalls,
  ...whatsNewCalls,
  ...authCalls,
  ...phoneApprovalCalls,
  ...companyCalls,
  ...pushDeviceCalls,
  ...accessCalls,
  ...machineCalls,
  ...modelCalls,
  ...startBranchCalls,
  ...vitalsCalls,
  ...testDeviceCalls,
  ...deviceLinkCalls,
  ...sessionCalls,
  ...guestLinkCalls,
  ...relatedSessionCalls,
  ...sessionCardCalls,
  ...sessionMoveCalls,
  ...rewindCalls,
  ...sessionPlanCalls,
  ...sessionBranchCalls,
  ...agentCalls,
  ...chiefCalls,
  ...skillCalls,
  ...automationCalls,
  ...workingCopyCalls,
  ...workingFileCalls,
  ...sessionGraphCalls,
};
