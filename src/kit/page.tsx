import { type ReactNode, useEffect, useRef } from 'react';
import {
  ActivityIndicator,
  type GestureResponderEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  RefreshControl,
  ScrollView,
  StyleSheet,
  Text,
  View,
} from 'react-native';
import { isWeb } from '../api/settings';
import { Button } from './button';
import { atFresh } from './drafts/visits';
import { useFieldInView } from './keyboard';
import { Scrolls } from './opened';
import { FONT, RADIUS, tone, useTheme } from './theme';
import { type Answer, type Load, readOpen, useRefresh } from './useLoad';
import { Words } from './words';

interface HeadProps {
  title: string;
  /** The line under the title. */
  line?: string;
  lineTone?: string;
  /** What can be done here, beside the title: a button or a link. */
  action?: ReactNode;
}

interface PageProps extends HeadProps {
  children: ReactNode;
  /** Stays in view under the page: the button that a form is about. */
  footer?: ReactNode;
}

/** A page that scrolls. Pulling it down asks again for everything it loaded. */
export function Page({ title, line, action, children, footer }: PageProps) {
  const theme = useTheme();
  const pull = usePull();
  const scroll = useRef<ScrollView>(null);
  useFieldInView(scroll);
  const isForm = Boolean(footer);
  // The next customer's name is asked at the top.
  useEffect(() => {
    if (!isForm) return;
    return atFresh.listen(() => scroll.current?.scrollTo({ y: 0 }));
  }, [isForm]);
  return (
    <View style={[styles.fill, { backgroundColor: theme.bg }]}>
      <ScrollView
        {...pull}
        ref={scroll}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.page}
      >
        <PageHead title={title} line={line} action={action} />
        <Scrolls value={scroll}>{children}</Scrolls>
      </ScrollView>
      <Footer>{footer}</Footer>
    </View>
  );
}

/** Stays in view at the foot of the window. */
export function Footer({ children }: { children: ReactNode }) {
  const theme = useTheme();
  return children ? (
    <View style={[styles.footer, { backgroundColor: theme.surf, borderColor: theme.line }]}>
      <View style={styles.footerIn}>{children}</View>
    </View>
  ) : null;
}

export function PageHead({ title, line, lineTone, action }: HeadProps) {
  const theme = useTheme();
  return (
    <View style={styles.head}>
      <View style={styles.headText}>
        <Text role="heading" aria-level={1} style={[styles.title, { color: theme.ink }]}>
          {title}
        </Text>
        {line ? (
          <Words style={[styles.headLine, { color: tone(theme, lineTone) ?? theme.dim }]}>
            {line}
          </Words>
        ) : null}
      </View>
      {action}
    </View>
  );
}

interface LoadedProps<A> {
  load: Load<A>;
  /** Without it, only that it loads or failed is shown. */
  children?: (answer: Answer<A>) => ReactNode;
  /** A title for the failure, where "Could not load" is not enough. */
  failed?: string;
}

/** What a load shows: a spinner, why it failed with "Retry", or its answer. The page around it works on. */
export function Loaded<A>({ load, children, failed }: LoadedProps<A>) {
  const { data, waiting } = load;
  return (
    <>
      <LoadFailure load={load} title={failed} />
      {waiting ? <Waiting /> : null}
      {data === undefined ? null : children?.(data)}
    </>
  );
}

export function Waiting({ label = 'Loading...' }: { label?: string }) {
  const theme = useTheme();
  return (
    <View style={styles.waiting}>
      <ActivityIndicator size="large" color={theme.p600} aria-label={label} />
    </View>
  );
}

export function LoadFailure(props: { load: Load<unknown>; title?: string }) {
  const theme = useTheme();
  const { load, title = 'Could not load' } = props;
  if (!load.failure) return null;
  // What was loaded before is still in view: that is a warning, not a loss, and takes one line. All day
  // without a network it stands above what is recorded.
  const kept = load.data !== undefined;
  const ink = { color: kept ? theme.warnInk : theme.bad };
  const look = kept
    ? { backgroundColor: theme.warnBg, borderColor: theme.warnLine, paddingVertical: 4 }
    : { backgroundColor: theme.badBg, borderColor: theme.badLine };
  return (
    <View role="alert" style={[styles.failure, look]}>
      <View style={styles.headText}>
        <Text style={[styles.failureTitle, ink]}>{kept ? 'This may be out of date' : title}</Text>
        {kept || load.failure === title ? null : (
          <Text style={[styles.failureText, ink]}>{load.failure}</Text>
        )}
      </View>
      <Button small secondary label="Retry" onPress={readOpen} />
    </View>
  );
}

const PULL = 90;

const fingerOf = (event: GestureResponderEvent) =>
  event.nativeEvent.changedTouches[0]?.pageY ?? Number.NaN;

type Scrolled = NativeSyntheticEvent<NativeScrollEvent>;

/** Pull-to-refresh for a scroll view. Browsers have none of their own inside a page. */
export function usePull(onScroll?: (event: Scrolled) => void) {
  const theme = useTheme();
  const { refresh, refreshing } = useRefresh();
  const touch = useRef({ top: 0, from: 0 });
  if (!isWeb)
    return {
      scrollEventThrottle: 100,
      onScroll,
      refreshControl: (
        <RefreshControl refreshing={refreshing} onRefresh={refresh} tintColor={theme.p600} />
      ),
    };
  return {
    scrollEventThrottle: 100,
    onScroll: (event: Scrolled) => {
      onScroll?.(event);
      touch.current.top = event.nativeEvent.contentOffset.y;
    },
    onTouchStart: (event: GestureResponderEvent) => {
      touch.current.from = touch.current.top > 0 ? Number.NaN : fingerOf(event);
    },
    onTouchEnd: (event: GestureResponderEvent) => {
      const pulled = fingerOf(event) - touch.current.from;
      if (pulled > PULL && touch.current.top <= 0) refresh();
    },
  };
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  page: { width: '100%', maxWidth: 860, alignSelf: 'center', padding: 16, gap: 18 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  headText: { flexGrow: 1, flexBasis: 180 },
  title: { flexShrink: 1, fontSize: 24, fontWeight: '800', letterSpacing: -0.5 },
  headLine: { fontSize: FONT.md, lineHeight: 20, marginTop: 3 },
  waiting: { padding: 40, alignItems: 'center' },
  failure: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 12,
    padding: 16,
    borderWidth: 1,
    borderRadius: RADIUS.xl,
  },
  failureTitle: { fontSize: FONT.lg, fontWeight: '800' },
  failureText: { fontSize: FONT.md, lineHeight: 20 },
  footer: { borderTopWidth: 1 },
  footerIn: {
    width: '100%',
    maxWidth: 860,
    alignSelf: 'center',
    paddingHorizontal: 16,
    paddingVertical: 12,
    gap: 8,
  },
});
