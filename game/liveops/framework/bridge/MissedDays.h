#pragma once

// The calendar of daily rewards goes on also when a day's gift was let go. Such a day must not look collected.
namespace MissedDays {

// Before the next day begins.
void NoteEndOfDay();
// Counted from 0.
bool Has(int day);

}  // namespace MissedDays
