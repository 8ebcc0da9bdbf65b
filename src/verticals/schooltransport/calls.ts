/*
 * Declares every request of the school transport screens, each as a typed function made by `call`
 * from a path and options. The first type argument is what a screen sends, `void` for nothing, and
 * the second is what comes back. These types are gone at run time, so they describe the answers
 * without checking them, and a field renamed on the server has to be renamed here by hand. Entry
 * types hold what a form edits; the read types often extend them with ids and names.
 */
import { call } from '../../api/call';

/** What the school transport screens ask of the server. */

export interface ChildLine {
  id: number;
  name: string;
  parent_name: string;
  route: string;
  /**
   * Text and not a number, here and for the child's own record.
   */
  grade: string;
  /** Above 0 is owed. */
  balance: number;
}

/**
 * `for` names the access a call is meant for; the values used here are `work`, `day`, `business`
 * and `route`.
 */
export const transportChildren = call<void, { children: ChildLine[] }>('/transport/children', {
  for: 'work',
});

/**
 * What the form for a child edits. Reading a child gives the same fields and more, so the form can
 * start from that answer.
 */
export interface ChildEntry {
  name: string;
  parent_name: string;
  parent_phone: string;
  school: string;
  grade: string;
  fee_amount: number;
  /** 0 for none. */
  route_id: number;
  stop_id: number;
}

/**
 * One term's fee for a child, used both in the child's record and in the statement for a parent.
 */
export interface Fee {
  term: string;
  amount: number;
  paid: number;
  balance: number;
  status: string;
}

export interface Payment {
  amount: number;
  method: string;
  date: string;
  reference: string;
}

/** Whether a child boarded in the morning, and was dropped off in the afternoon. */
export interface Marks {
  am_boarded: boolean;
  pm_alighted: boolean;
}

/**
 * `:id` in the path stands for the `id` of the request. The answer has the route and stop as names
 * beside the `route_id` and `stop_id` of the entry: the names are to show, the ids to save.
 */
export const transportChild = call<
  { id: number },
  {
    child: ChildEntry & { route: string; stop: string; status: string; enrollment_date: string };
    fees: Fee[];
    payments: Payment[];
    attendance: (Marks & { date: string })[];
  }
>('/transport/child/:id', { for: 'work' });
/** `child_id` is 0 for a new child. */
export const transportChildSave = call<ChildEntry & { child_id: number }, { id: number }>(
  '/transport/child/save',
  { for: 'work' },
);
/**
 * `once` is also set for replacing stops and saving switches.
 */
export const transportWithdraw = call<{ child_id: number }>('/transport/child/withdraw', {
  for: 'work',
  once: true,
});

/**
 * The editable part of a route. Vehicle, driver and the counts come only with `Route`, so saving a
 * route does not send them.
 */
export interface RouteEntry {
  name: string;
  school_name: string;
  am_start: string;
  am_end: string;
  pm_start: string;
  pm_end: string;
  capacity: number;
}

export interface Route extends RouteEntry {
  id: number;
  vehicle: string;
  driver: string;
  children_count: number;
  stops_count: number;
}

/**
 * A stop as it is sent. It has no id, because saving replaces the whole list instead of changing
 * single stops.
 */
export interface StopEntry {
  name: string;
  landmark: string;
  /** Its place on the route: lower numbers come earlier. */
  sequence: number;
  pickup_time_am: string;
}

/**
 * A stop as it is read back, now with its id.
 */
interface Stop extends StopEntry {
  id: number;
}

export const transportRoutes = call<void, { routes: Route[] }>('/transport/routes', {
  for: 'work',
});
/**
 * Here the children carry the name of their stop, not its id.
 */
export const transportRoute = call<
  { id: number },
  {
    route: Route;
    stops: Stop[];
    children: { id: number; name: string; grade: string; stop: string }[];
  }
>('/transport/route/:id', { for: 'work' });
/** `route_id` is 0 for a new route. */
export const transportRouteSave = call<RouteEntry & { route_id: number }, { id: number }>(
  '/transport/route/save',
  { for: 'work' },
);
/** The list takes the place of the one before. */
export const transportStops = call<{ id: number; stops: StopEntry[] }>(
  '/transport/route/:id/stops',
  { for: 'work', once: true },
);

/**
 * One route's morning in figures: how many boarded out of the total, and how many were absent.
 */
export interface Trip {
  route_id: number;
  route: string;
  boarded_am: number;
  total: number;
  absent: number;
  driver: string;
  am_start: string;
}

export const transportToday = call<void, { date: string; routes: Trip[] }>('/transport/today', {
  for: 'work',
});

/**
 * The marks for one route, sent in one request. A child left out would be missing from the marks
 * that replace the old ones.
 */
export interface MarkEntry {
  route_id: number;
  /** All children of the route, in the order of their ids. Their marks take the place of those before. */
  children: ({ child_id: number } & Marks)[];
  /**
   * Optional, so a screen can leave it out; the `reference` option of the call names this field.
   * Payments have the same arrangement.
   */
  client_ref?: string;
}

/**
 * The figures in the answer are optional, so a screen needs a message that works without them.
 */
export const transportMark = call<MarkEntry, { boarded?: number; total?: number }>(
  '/transport/attendance/mark',
  { reference: 'client_ref' },
);

/**
 * The route of who is signed in, so no id is sent. The children are listed under their stops with
 * both marks, which is what marking them needs; the landmark is left out.
 */
export const transportMyRoute = call<
  void,
  {
    route: { id: number; name: string; school_name: string; am_start: string };
    attendance_status: { boarded: number; total: number };
    stops: (Omit<Stop, 'landmark'> & { children: (Marks & { id: number; name: string })[] })[];
  }
>('/transport/my-route', { for: 'route' });
/**
 * Gives boarded and total per day, where the register below gives boarded and absent.
 */
export const transportMyAttendance = call<
  void,
  { days: { date: string; boarded: number; total: number }[] }
>('/transport/my-attendance', { for: 'route' });

export const transportRegister = call<
  void,
  { days: { date: string; boarded: number; absent: number }[] }
>('/transport/attendance', { for: 'work' });
/**
 * The child's id and the parent's phone come along, so a row can open the child and show whom to
 * ring.
 */
export const transportAbsent = call<
  void,
  {
    date: string;
    absent: {
      child_id: number;
      name: string;
      route: string;
      stop: string;
      days_absent_this_term: number;
      parent_phone: string;
    }[];
  }
>('/transport/absent', { for: 'work' });
/**
 * The rate is in percent and comes from the server beside the days it belongs to. There is no
 * child id, so these rows cannot lead to a child.
 */
export const transportSummary = call<
  void,
  {
    children: {
      name: string;
      rate_pct: number;
      route: string;
      days_present: number;
      days_absent: number;
    }[];
  }
>('/transport/attendance/summary', { for: 'work' });

/**
 * A payment is for a child and not for a particular term: the entry has no field to name one.
 */
interface PaymentEntry {
  child_id: number;
  amount: number;
  method: string;
  reference: string;
  client_ref?: string;
}

/**
 * The new balance may be missing from the answer, so it cannot be counted on after paying.
 */
export const transportPayment = call<PaymentEntry, { fee_balance?: number }>('/transport/payment', {
  for: 'work',
  reference: 'client_ref',
});

/**
 * Carries a reason beside the amount, unlike a payment.
 */
interface AdjustmentEntry {
  child_id: number;
  adj_type: string;
  /** Above 0 for every type: the server knows which way it moves the balance. */
  amount: number;
  reason: string;
}

/**
 * For `business`, while taking a payment is for `work`.
 */
export const transportAdjustment = call<AdjustmentEntry, { fee_balance?: number }>(
  '/transport/adjustment',
  { for: 'business' },
);

export interface Term {
  id: number;
  name: string;
  start_date: string;
  end_date: string;
  is_current: boolean;
  cycle: string;
}

export const transportTerms = call<void, { terms: Term[] }>('/transport/terms', {
  for: 'work',
});
/**
 * Just the name and dates are sent. Without an id the request cannot point to an existing term,
 * and `is_current` and `cycle` cannot be set through it.
 */
export const transportTermSave = call<Pick<Term, 'name' | 'start_date' | 'end_date'>>(
  '/transport/term/save',
  { for: 'business' },
);
/**
 * Bills one term, named by its id. All three figures may be missing, so a message about the result
 * has to allow for that.
 */
export const transportGenerate = call<
  { term_id: number },
  { generated_count?: number; total_billed?: number; skipped?: number }
>('/transport/fees/generate', { for: 'day' });
/**
 * `next_due` is optional, so a plan can come without a next date; each instalment has its own
 * `paid` flag.
 */
export const transportInstalments = call<
  void,
  {
    plans: {
      child: string;
      next_due?: string;
      instalments: { amount: number; due_date: string; paid: boolean }[];
    }[];
  }
>('/transport/instalments', { for: 'work' });

export const transportOwing = call<
  void,
  {
    total_owed: number;
    count: number;
    children: {
      child_id: number;
      name: string;
      amount: number;
      parent: string;
      route: string;
      days_overdue: number;
    }[];
  }
>('/transport/owing', { for: 'day' });
/**
 * A payment outside its child's record, so it has to say which child it was for and who took it.
 */
export interface PaymentLine extends Payment {
  child_id: number;
  child: string;
  recorded_by: string;
}

export const transportPayments = call<
  void,
  {
    total: number;
    payments: PaymentLine[];
  }
>('/transport/payments', { for: 'day' });

/**
 * The keys under which arrears are grouped by age.
 */
export type Age = 'current' | 'd30' | 'd60' | 'd90';

/**
 * Both records are keyed by `Age`, so each group has its sum and its children under the same key.
 * An age added to the type must be present in both.
 */
export const transportArrears = call<
  void,
  {
    buckets: Record<Age, number>;
    children_per_bucket: Record<
      Age,
      { child: string; amount: number; parent: string; days: number }[]
    >;
  }
>('/transport/arrears', { for: 'day' });

/**
 * The two amounts behind a collection rate, shared by the answers that give one.
 */
interface Collected {
  billed: number;
  collected: number;
}

/**
 * Used by the collection report, which says `rate`. The call for the collection rate says
 * `rate_pct` for its routes, so the rows of the two are not interchangeable.
 */
export interface RouteRate extends Collected {
  route: string;
  /** In percent. */
  rate: number;
}

export const transportCollectionRate = call<
  void,
  Collected & { rate_pct: number; by_route: (Collected & { route: string; rate_pct: number })[] }
>('/transport/collection-rate', { for: 'business' });

/**
 * The empty text is one of the values a filter may take, beside the two named states.
 */
export type ParentStatus = '' | 'owing' | 'paid';

/**
 * Parents are listed with a phone, which is also what a statement is asked by; there is no parent
 * id. The children are plain names here.
 */
export const transportParents = call<
  { status: ParentStatus },
  {
    parents: {
      phone: string;
      parent_name: string;
      total_owed: number;
      total_paid: number;
      children: string[];
    }[];
  }
>('/transport/parents', { for: 'work' });
/**
 * Holds the fees and payments of each child apart, with the totals over all of them beside.
 */
export const transportStatement = call<
  { parent_phone: string },
  {
    parent: string;
    phone: string;
    total_billed: number;
    total_paid: number;
    total_balance: number;
    children: { name: string; route: string; fees: Fee[]; payments: Payment[] }[];
  }
>('/transport/parent/statement', { for: 'work' });

/**
 * The same shape is read and saved. The four flags are equipment and labels that the vehicle
 * either has or lacks.
 */
export interface VehicleEntry {
  plate: string;
  vehicle_type: string;
  capacity: number;
  insurance_expiry: string;
  next_inspection: string;
  speed_governor: boolean;
  fire_extinguisher: boolean;
  first_aid: boolean;
  ntsa_label: boolean;
}

/**
 * A document of a vehicle with its expiry. The compliance list adds the vehicle's name, which the
 * vehicle's own page does not need.
 */
export interface Paper {
  /** What runs out. */
  type: string;
  expiry_date: string;
  days_remaining: number;
}

/**
 * The kind of vehicle is `type` in this list, but `vehicle_type` in the entry that is saved.
 */
export const transportVehicles = call<
  void,
  {
    vehicles: {
      id: number;
      plate: string;
      type: string;
      capacity: number;
      route: string;
      compliance_status: string;
    }[];
  }
>('/transport/vehicles', { for: 'work' });
/**
 * The alerts come beside the vehicle and not inside it, so they are not sent back when it is
 * saved.
 */
export const transportVehicle = call<
  { id: number },
  { vehicle: VehicleEntry; compliance_alerts: Paper[] }
>('/transport/vehicle/:id', { for: 'work' });
/** `vehicle_id` is 0 for a new vehicle. */
export const transportVehicleSave = call<VehicleEntry & { vehicle_id: number }, { id: number }>(
  '/transport/vehicle/save',
  { for: 'work' },
);
/**
 * The same papers as on a single vehicle, gathered for the whole fleet.
 */
export const transportCompliance = call<void, { alerts: (Paper & { vehicle: string })[] }>(
  '/transport/compliance',
  { for: 'work' },
);

/**
 * `only` keeps the two named figures for `business`. They are given by bare name although they lie
 * inside `stats`, and the type still lists them, so a screen must expect them to be absent for
 * others.
 */
export const transportDashboard = call<
  void,
  {
    term: string;
    stats: {
      children: number;
      routes: number;
      collection_rate: number;
      collected: number;
      outstanding: number;
    };
    attendance_today: { boarded: number; total: number; absent: number };
    /**
     * An alert about one child has its id; others come without it.
     */
    alerts: { severity: string; message: string; child_id?: number }[];
    routes_summary: { name: string; children: number; capacity: number; empty_seats: number }[];
  }
>('/transport/dashboard', {
  for: 'day',
  only: { business: ['collected', 'collection_rate'] },
});

/**
 * The owner's drawings are a figure of their own, apart from the expenses. The routes have revenue
 * only, no profit.
 */
export const transportProfit = call<
  void,
  {
    revenue: number;
    expenses: number;
    profit: number;
    margin: number;
    owner_drawings: number;
    by_route: { route: string; revenue: number }[];
  }
>('/transport/pl', { for: 'business' });
/**
 * Seats are for `work`, but `lost_revenue` in each row is kept for `business`.
 */
export const transportUtilization = call<
  void,
  {
    routes: {
      route: string;
      fill_pct: number;
      assigned: number;
      capacity: number;
      empty_seats: number;
      lost_revenue: number;
    }[];
  }
>('/transport/utilization', { for: 'work', only: { business: ['lost_revenue'] } });
export const transportAttendanceReport = call<
  void,
  {
    avg_attendance: number;
    by_route: { route: string; rate_pct: number; present: number; total: number }[];
  }
>('/transport/report/attendance', { for: 'work' });
export const transportCollectionReport = call<
  void,
  Collected & {
    rate: number;
    /**
     * Keyed by payment method, so methods can be added without a change here.
     */
    by_method: Record<string, number>;
    by_route: RouteRate[];
  }
>('/transport/report/collection', { for: 'business' });
/**
 * The whole sum comes with two breakdowns, by route and by child.
 */
export const transportArrearsReport = call<
  void,
  {
    total: number;
    count: number;
    by_route: { route: string; amount: number }[];
    worst_offenders: { child: string; amount: number; parent: string; route: string }[];
  }
>('/transport/report/arrears', { for: 'day' });

/**
 * `is_owner_drawing` marks money the owner took out, so that it can be told from a cost of the
 * business.
 */
export interface ExpenseEntry {
  name: string;
  amount: number;
  category: string;
  is_owner_drawing: boolean;
}

/**
 * The list is for `day`, while the sum over it is kept for `business`.
 */
export const transportExpenses = call<
  void,
  { expenses: (ExpenseEntry & { date: string })[]; total: number }
>('/transport/expenses', { for: 'day', only: { business: ['total'] } });
/** Without an amount, the server says what is missing. */
export const transportExpenseSave = call<Omit<ExpenseEntry, 'amount'> & { amount: number | null }>(
  '/transport/expense/save',
  { for: 'day' },
);

/** What the owner turns on and off by himself. */
export interface Switches {
  attendance_notification: boolean;
  sms_payment_receipt: boolean;
  sms_arrears_reminder: boolean;
  late_fee_enabled: boolean;
}

/**
 * Everything the settings screen reads. The fields added to the switches can be shown but not
 * saved, since the save call takes switches alone.
 */
export interface Settings extends Switches {
  business_name: string;
  default_fee_cycle: string;
  current_term: string;
  late_fee_amount: number;
  late_fee_grace_days: number;
  adjustment_cap: number;
}

export const transportSettings = call<void, Settings>('/transport/settings', { for: 'work' });
/**
 * `Partial` lets a screen send just the switch that was turned, without repeating the others.
 */
export const transportSettingsSave = call<Partial<Switches>>('/transport/settings/save', {
  for: 'business',
  once: true,
});

export const transportStaff = call<
  void,
  { staff: { name: string; role: string; phone: string }[] }
>('/transport/staff', { for: 'work' });
export const transportAudit = call<
  void,
  { entries: { model: string; date: string; author: string; body: string }[] }
>('/transport/audit', { for: 'business' });
/**
 * Gives the percentage as well as the counts, so a screen need not divide and cannot divide by 0.
 */
export const transportSetup = call<
  void,
  { pct: number; completed: number; total: number; steps: { step: string; done: boolean }[] }
>('/transport/setup-progress', { for: 'work' });
