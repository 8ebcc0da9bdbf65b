/*
 * Declares the typed requests for nodes, outages, maintenance, installations, faults, jobs,
 * equipment and deposits, together with the shapes they answer with. Each constant binds a path to
 * a type for what is sent and one for what comes back; the screens hand these constants to
 * useLoad. Lists made with listCall are read as plain arrays, while the answers of the others are
 * objects that hold their rows under a named field.
 */
import { call, listCall } from '../../../api/call';

/** The sites, the equipment, and the work on both. */

export interface Node {
  id: number;
  name: string;
  type: string;
  location: string;
  upstream_provider: string;
  subscriber_count: number;
  /** In Mbps. */
  upstream_bandwidth: number;
  /** A month. */
  upstream_cost: number;
}

export const wispNodes = listCall<void, Node>('/wisp/nodes');

/**
 * The two totals stand beside the events, so a screen shows them without adding up the rows.
 */
export const wispDowntime = call<
  void,
  {
    ongoing_count: number;
    total_minutes: number;
    events: {
      id: number;
      node: string;
      start: string;
      cause: string;
      minutes: number;
      subscribers_affected?: number;
    }[];
  }
>('/wisp/downtime');
export const wispMaintenance = call<
  void,
  {
    scheduled: {
      id: number;
      node: string;
      start: string;
      end: string;
      cause: string;
      subscribers_affected?: number;
    }[];
  }
>('/wisp/maintenance');

export interface Installation {
  id: number;
  subscriber_id: number;
  subscriber: string;
  address: string;
  package: string;
  phone: string;
  requested_date: string;
  status: string;
  fee_amount: number;
  scheduled_date?: string;
}

/**
 * The status may be left undefined, as the screen that lists all installations does.
 */
export const wispInstallations = call<{ status?: string }, { installations: Installation[] }>(
  '/wisp/installations',
);

export interface Fault {
  id: number;
  subscriber_id: number;
  subscriber: string;
  reported_date: string;
  status: string;
  node: string;
  description: string;
}

export const wispFaults = call<void, { open: number; resolved: number; faults: Fault[] }>(
  '/wisp/faults',
);

/**
 * These jobs have their own shapes: they carry subscriber_name but no subscriber_id, so a row made
 * from them has no subscriber to open.
 */
export const wispMyJobs = call<
  void,
  {
    installations: {
      id: number;
      subscriber_name: string;
      address: string;
      package_name: string;
      status: string;
      scheduled_date?: string;
    }[];
    faults: {
      id: number;
      subscriber_name: string;
      description: string;
      status: string;
      reported_date: string;
    }[];
  }
>('/wisp/my-jobs');

/** A unit of equipment that stands with a subscriber, or waits for one. */
export interface Unit {
  id: number;
  model: string;
  serial_number: string;
  type: string;
  condition: string;
  /** Nobody has it while it is in stock. */
  subscriber_id?: number;
  subscriber_name?: string;
  deployed_date?: string;
  purchase_cost?: number;
}

export const wispUnits = listCall<void, Unit>('/wisp/cpe');
/**
 * The `only` option ties total_held to 'day' and the other two totals to 'business'; its field
 * names must match those in the answer type.
 */
export const wispDeposits = call<
  void,
  {
    total_held: number;
    total_deducted: number;
    total_refunded: number;
    deposits: {
      id: number;
      subscriber_id: number;
      subscriber: string;
      received_date: string;
      status: string;
      amount: number;
      deduction_reason?: string;
    }[];
  }
>('/wisp/cpe/deposits', {
  only: { day: ['total_held'], business: ['total_deducted', 'total_refunded'] },
});
