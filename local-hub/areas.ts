// Everything that the local hub answers.
import { peopleCalls, peopleOpenCalls } from './areas/people';
import type { MemberCalls, OpenCalls } from './calls';

export const openCalls: OpenCalls = { ...peopleOpenCalls };

export const memberCalls: MemberCalls = { ...peopleCalls };
