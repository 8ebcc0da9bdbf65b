import {
  type Job,
  type JobEntry,
  merchantAddMember,
  merchantConfig,
  merchantConsent,
  merchantContribute,
  merchantCreateGroup,
  merchantCreditMeter,
  merchantJobs,
  merchantListing,
  merchantOffers,
  merchantOnboarding,
  merchantSavings,
  merchantUpdateJob,
  type SavingsGroup,
} from '../../src/verticals/merchant/calls';
import { byId, nextId, on, refuse } from '../practice';
import type { Group, Records } from './records';

/** So many days of sales make a shop known to lenders. */
const TARGET_DAYS = 180;

/** What the shop tells of itself: to the community, and to lenders. */
export function shop({ profile, offers, daysActive }: Records) {
  return [
    on(merchantCreditMeter, () => ({
      days_active: daysActive(),
      target_days: TARGET_DAYS,
      agent_verified: profile.agent_verified,
      eligible: daysActive() >= TARGET_DAYS,
      partners_live: false,
      consent_granted: profile.consent_granted,
    })),
    on(merchantConsent, ({ granted }) => {
      profile.consent_granted = granted;
      return {};
    }),
    on(merchantListing, change => {
      if (change.active && !profile.agent_verified)
        refuse('An agent has to verify the shop first.');
      return { listing: Object.assign(profile, change) };
    }),
    on(merchantConfig, change => ({
      config: { ...Object.assign(profile, change), credit_meter_days: daysActive() },
    })),
    on(merchantOnboarding, ({ action, ...answers }) => Object.assign(profile, answers)),
    on(merchantOffers, change => {
      offers.push(...(change.offers ?? []));
      return { offers };
    }),
  ];
}

/** Groups that save together: at every round one of the members takes the pot. */
export function savings({ groups }: Records) {
  const view = ({ round, members, ...group }: Group): SavingsGroup => {
    const paid = members.filter(member => member.cycles_paid.includes(round));
    return {
      ...group,
      member_count: members.length,
      members: members.map((member, i) => ({
        ...member,
        position: i + 1,
        paid_this_cycle: paid.includes(member),
      })),
      current_cycle: round,
      paid_count: paid.length,
      collected_this_cycle: paid.length * group.amount,
      payout_member_id: members[(round - 1) % members.length]?.id,
    };
  };

  return [
    on(merchantSavings, () => groups.map(view)),
    on(
      merchantCreateGroup,
      group => {
        groups.push({ ...group, id: nextId(groups), round: 1, members: [] });
        return {};
      },
      'name',
      'amount',
    ),
    on(
      merchantAddMember,
      ({ group_id, name, phone }) => {
        const { members } = byId(groups, group_id, 'group');
        members.push({ id: nextId(members), name, phone, cycles_paid: [] });
        return {};
      },
      'phone',
    ),
    on(merchantContribute, ({ group_id, member_id, unpay }) => {
      const group = byId(groups, group_id, 'group');
      const member = byId(group.members, member_id, 'member');
      const others = member.cycles_paid.filter(round => round !== group.round);
      member.cycles_paid = unpay ? others : [...others, group.round];
      if (!group.members.every(one => one.cycles_paid.includes(group.round))) return {};
      group.round += 1;
      return { cycle_complete: true, cycle: group.round - 1, current_cycle: group.round };
    }),
  ];
}

/** Help wanted: the posts for a day's work. */
export function jobs({ posts }: Records) {
  /** What has a description is a new post. */
  const take = (asked: Pick<Job, 'status'> | JobEntry) => {
    if ('description' in asked) posts.push({ ...asked, id: nextId(posts), status: 'open' });
  };
  return [
    on(merchantJobs, asked => {
      take(asked);
      const count = (status: Job['status']) => posts.filter(job => job.status === status).length;
      return {
        jobs: posts.filter(job => job.status === asked.status),
        counts: { open: count('open'), filled: count('filled'), cancelled: count('cancelled') },
      };
    }),
    on(merchantUpdateJob, ({ id, status }) => {
      byId(posts, id, 'job').status = status;
      return { status };
    }),
  ];
}
