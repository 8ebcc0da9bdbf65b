/*
 * Puts a calendar button on the page and reports the picked day as text. On Android the press
 * opens a dialog by a direct call, and `open` stays false; elsewhere it sets `open`, which draws
 * the picker inside a sheet. Both ways end in `onValueChange`.
 */
import DateTimePicker, { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { useState } from 'react';
import { Platform } from 'react-native';
import { dayOf, parseDay } from './format';
import { Sheet } from './sheet';
import { StepButton } from './stepButton';
import { useTheme } from './theme';

export interface CalendarProps {
  /** The day that it opens at; today when there is none. */
  day?: string;
  onPick: (day: string) => void;
}

/** Opens the phone's own calendar. The browser's is in `calendar.web.tsx`. */
export function Calendar({ day, onPick }: CalendarProps) {
  const theme = useTheme();
  const [open, setOpen] = useState(false);
  // An empty `day` also falls back to today, so the picker has a valid date to start from.
  const value = day ? parseDay(day) : new Date();
  // Closes the sheet before passing the day on; on Android there is none to close. Closing the
  // sheet by hand skips this, so `onPick` is not called.
  const onValueChange = (_: unknown, date: Date) => {
    setOpen(false);
    onPick(dayOf(date));
  };
  return (
    <>
      <StepButton
        icon="calendar"
        label="Calendar"
        onPress={() =>
          Platform.OS === 'android'
            ? DateTimePickerAndroid.open({ value, onValueChange })
            : setOpen(true)
        }
      />
      {open ? (
        <Sheet title="Pick a day" onClose={() => setOpen(false)}>
          <DateTimePicker
            testID="calendar"
            display="inline"
            themeVariant={theme.mode === 'dark' ? 'dark' : 'light'}
            accentColor={theme.p600}
            value={value}
            onValueChange={onValueChange}
          />
        </Sheet>
      ) : null}
    </>
  );
}
