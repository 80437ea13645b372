/*
 * Holds the saved parts of countdowns and converts them from and to records. A log made from a
 * record begins unbound, and one made from a running entry begins bound. Searches go through the
 * list from the front, either by subscribeKey or by client name and object key together. They
 * return shared pointers, so a change to a found log changes the one in the list.
 */
#include "game/core/time/ActiveTimeEntryLogList.h"

#include <algorithm>

#include "engine/objects/Log.h"
#include "game/core/records/KovrinTimeEntryData.h"
#include "game/core/time/MyActiveTimeEntry.h"
#include "game/core/time/SavedDate.h"

// A record contains no subscribeKey, so the caller supplies one. The last argument is false
// because nothing counts the time of a countdown that was just loaded.
MyActiveEntryLog::MyActiveEntryLog(std::string subscribeKey, const KovrinTimeEntryInfoData& saved)
    : MyActiveEntryLog(std::move(subscribeKey), saved.ClientName, saved.ClientObjectKey,
                       SavedDate::Read(saved.BeginDate), saved.DurationSeconds, saved.IsRepeating != 0, false) {}

MyActiveEntryLog::MyActiveEntryLog(std::string subscribeKey, std::string clientName, std::string clientObjectKey,
                                   DateTime beginDate, float durationSeconds, bool isRepeating, bool isBounded)
    : subscribeKey(std::move(subscribeKey)),
      clientName(std::move(clientName)),
      clientObjectKey(std::move(clientObjectKey)),
      beginDate(beginDate),
      durationSeconds(durationSeconds),
      isRepeating(isRepeating),
      isBounded(isBounded) {}

// Copies the values as they are now. Later changes to the entry don't reach the log by themselves.
MyActiveEntryLog MyActiveEntryLog::ActiveEntryToActiveEntryLog(const MyActiveTimeEntry& entry) {
  return {entry.subscribeKey,
          entry.clientName,
          entry.clientObjectKey,
          entry.beginDate,
          entry.durationSeconds,
          entry.isRepeating,
          true};
}

// The values are matched by position, so their order must be the order of the fields in
// KovrinTimeEntryInfoData. The subscribeKey is left out, so it has to be given again on loading.
KovrinTimeEntryInfoData MyActiveEntryLog::ToRecord() const {
  return {clientName, clientObjectKey, durationSeconds, isRepeating ? 1 : 0, SavedDate::Write(beginDate)};
}

// Doesn't check for duplicates. A second log with the same key is hidden from searches until the
// first one is removed.
void ActiveTimeEntryLogList::addActiveEntryLog(MyActiveEntryLog log) {
  activeEntryLogs.push_back(std::make_shared<MyActiveEntryLog>(std::move(log)));
}

void ActiveTimeEntryLogList::removeActiveEntryLog(std::string_view subscribeKey) {
  const LogPtr found = getActiveEntryLog(subscribeKey);
  if (!found) return Log::Warning("Can't remove ActiveLogEntry from Collection. Key doesn't exists.");
  // This compares pointers, not keys. If two logs have the same subscribeKey, one call removes the
  // older and leaves the other.
  std::erase(activeEntryLogs, found);
}

ActiveTimeEntryLogList::LogPtr ActiveTimeEntryLogList::getActiveEntryLog(std::string_view subscribeKey) const {
  const auto found = std::ranges::find(activeEntryLogs, subscribeKey, &MyActiveEntryLog::subscribeKey);
  return found == activeEntryLogs.end() ? nullptr : *found;
}

ActiveTimeEntryLogList::LogPtr ActiveTimeEntryLogList::getActiveEntryLog(std::string_view clientName,
                                                                         std::string_view clientObjectKey) const {
  for (const LogPtr& entry : activeEntryLogs) {
    // Both texts must match, because different clients may use the same object key.
    if (entry->clientName == clientName && entry->clientObjectKey == clientObjectKey) return entry;
  }
  return nullptr;
}

bool ActiveTimeEntryLogList::doesActiveEntryLogExists(std::string_view subscribeKey) const {
  return getActiveEntryLog(subscribeKey) != nullptr;
}

bool ActiveTimeEntryLogList::doesActiveEntryLogExists(std::string_view clientName,
                                                      std::string_view clientObjectKey) const {
  return getActiveEntryLog(clientName, clientObjectKey) != nullptr;
}

std::vector<std::string> ActiveTimeEntryLogList::getClientsObjectKeys(std::string_view clientName) const {
  return KeysOf(clientName, true);
}

std::vector<std::string> ActiveTimeEntryLogList::getUnboundedClientsObjectKeys(std::string_view clientName) const {
  return KeysOf(clientName, false);
}

// Returns the keys in the order of the list, and repeats a key that occurs in several logs of this
// client. The result is empty if the client has none.
std::vector<std::string> ActiveTimeEntryLogList::KeysOf(std::string_view clientName, bool alsoBound) const {
  std::vector<std::string> keys;
  for (const LogPtr& entry : activeEntryLogs) {
    if (entry->clientName == clientName && (alsoBound || !entry->isBounded)) keys.push_back(entry->clientObjectKey);
  }
  return keys;
}

// Derived from the other count, so the two always add up to the size of the list: with 5 logs, 2
// of them bound, this gives 3.
int ActiveTimeEntryLogList::getUnboundEntryCount() const { return int(activeEntryLogs.size()) - getboundEntryCount(); }

int ActiveTimeEntryLogList::getboundEntryCount() const {
  return int(std::ranges::count(activeEntryLogs, true, &MyActiveEntryLog::isBounded));
}

// Changes only the flags. The logs keep their begin and duration, and afterwards
// getUnboundedClientsObjectKeys returns the same keys as getClientsObjectKeys.
void ActiveTimeEntryLogList::unboundAll() {
  for (const LogPtr& entry : activeEntryLogs) entry->isBounded = false;
}

void ActiveTimeEntryLogList::log() const {
  for (const LogPtr& entry : activeEntryLogs)
    Log::Warning(entry->subscribeKey, ": isBounded: ", entry->isBounded ? "True" : "False");
}
