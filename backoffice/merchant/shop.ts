/*
 * Answers the calls about the shop's profile, its savings groups and its job posts. Each section
 * gets the shared records and changes them in place, so an answer reflects earlier calls. The
 * profile is one object that consent, listing, config and onboarding all write to, and the credit
 * meter reads it together with the days of sales.
 */
import {
  type JobStatus,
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
import { byId, dayAt, nextId, on, refuse } from '../practice';
import type { Group, Records } from './records';

/** So many days of sales make a shop known to lenders. */
const TARGET_DAYS = 180;

/** What the shop tells of itself: to the community, and to lenders. */
export function shop({ profile, offers, sales }: Records) {
  // Counts dates, not sales: the seed has 264 sales on 41 dates, so the shop starts below the
  // target of 180.
  const daysActive = () => new Set(sales().map(sale => dayAt(sale.at))).size;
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
      // Only asked when active is being switched on; other changes to the listing need no agent.
      if (change.active && !profile.agent_verified)
        refuse('An agent has to verify the shop first.');
      return { listing: Object.assign(profile, change) };
    }),
    on(merchantConfig, change => ({
      config: { ...Object.assign(profile, change), credit_meter_days: daysActive() },
    })),
    on(merchantOnboarding, ({ action, ...answers }) => Object.assign(profile, answers)),
    on(merchantOffers, change => {
      // A call without offers adds nothing and just returns the list.
      offers.push(...(change.offers ?? []));
      return { offers };
    }),
  ];
}

/** Groups that save together: at every round one of the members takes the pot. */
export function savings({ groups }: Records) {
  // Payout follows the order of members: in round 3 of four members (3 - 1) % 4 = 2 picks the
  // third, in round 5 the first again. An empty group gives NaN as index and so no payout member.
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
        // These fields come after the spread, so a new group begins in round 1 without members
        // whatever the call holds.
        groups.push({ ...group, id: nextId(groups), round: 1, members: [] });
        return {};
      },
      'name',
      'amount',
    ),
    on(
      merchantAddMember,
      ({ group_id, ...person }) => {
        const { members } = byId(groups, group_id, 'group');
        // Added at the end, because a place in the list decides when a member is paid out.
        members.push({ id: nextId(members), ...person, cycles_paid: [] });
        return {};
      },
      'phone',
    ),
    on(merchantContribute, ({ group_id, member_id, unpay }) => {
      const group = byId(groups, group_id, 'group');
      const member = byId(group.members, member_id, 'member');
      // Dropping the current round before adding it keeps it from being stored twice. Paid rounds
      // before it stay as they are, also on unpay.
      const others = member.cycles_paid.filter(round => round !== group.round);
      member.cycles_paid = unpay ? others : [...others, group.round];
      // Until everybody has paid, the round stays open. The seeded group lacks only its fourth
      // member; that payment moves round from 3 to 4 and returns cycle 3.
      if (!group.members.every(one => one.cycles_paid.includes(group.round))) return {};
      group.round += 1;
      return { cycle_complete: true, cycle: group.round - 1, current_cycle: group.round };
    }),
  ];
}

/** Help wanted: the posts for a day's work. */
export function jobs({ posts }: Records) {
  const having = (status: JobStatus) => posts.filter(job => job.status === status);
  return [
    on(merchantJobs, asked => {
      const isPost = 'description' in asked;
      if (isPost) posts.push({ ...asked, id: nextId(posts), status: 'open' });
      // Built after the push, so a new post is already in the list and counts. A post has no
      // status to ask for, so it gets the open jobs back.
      return {
        jobs: having(isPost ? 'open' : asked.status),
        counts: {
          open: having('open').length,
          filled: having('filled').length,
          cancelled: having('cancelled').length,
        },
      };
    }),
    on(merchantUpdateJob, ({ id, status }) => {
      byId(posts, id, 'job').status = status;
      return { status };
    }),
  ];
}
