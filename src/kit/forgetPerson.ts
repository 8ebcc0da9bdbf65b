import { forgetSought } from './choices';
import { forgetDrafts } from './drafts/visits';
import { forgetLoads } from './useLoad';
import { forgetWrites } from './writes';

/** Nothing that one person has read, typed or sent is there for the next. */
export function forgetPerson() {
  forgetLoads();
  forgetDrafts();
  forgetWrites();
  forgetSought();
}
