#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/time/DateTime.h"

struct KovrinTimeEntryInfoData;
struct MyActiveTimeEntry;

// The part of a countdown that is saved. While the countdown runs, there is also a MyActiveTimeEntry.
struct MyActiveEntryLog {
  MyActiveEntryLog() = default;
  MyActiveEntryLog(std::string subscribeKey, const KovrinTimeEntryInfoData& saved);
  MyActiveEntryLog(std::string subscribeKey, std::string clientName, std::string clientObjectKey, DateTime beginDate,
                   float durationSeconds, bool isRepeating, bool isBounded);
  static MyActiveEntryLog ActiveEntryToActiveEntryLog(const MyActiveTimeEntry& entry);

  KovrinTimeEntryInfoData ToRecord() const;

  std::string subscribeKey;
  std::string clientName;
  std::string clientObjectKey;
  DateTime beginDate;
  float durationSeconds = 0;
  bool isRepeating = false;
  // True while a MyActiveTimeEntry counts the time. If it is false, the countdown waits until its client attaches it
  // again. This isn't saved.
  bool isBounded = false;
};

// The saved parts of all countdowns, oldest first. If several match, a search returns the first one. If none does, it
// returns null.
class ActiveTimeEntryLogList {
 public:
  using LogPtr = std::shared_ptr<MyActiveEntryLog>;

  void addActiveEntryLog(MyActiveEntryLog log);
  // Logs a warning if there is no such countdown.
  void removeActiveEntryLog(std::string_view subscribeKey);

  LogPtr getActiveEntryLog(std::string_view subscribeKey) const;
  LogPtr getActiveEntryLog(std::string_view clientName, std::string_view clientObjectKey) const;
  bool doesActiveEntryLogExists(std::string_view subscribeKey) const;
  bool doesActiveEntryLogExists(std::string_view clientName, std::string_view clientObjectKey) const;
  std::vector<std::string> getClientsObjectKeys(std::string_view clientName) const;
  std::vector<std::string> getUnboundedClientsObjectKeys(std::string_view clientName) const;
  int getUnboundEntryCount() const;
  int getboundEntryCount() const;

  void unboundAll();
  // Writes every countdown to the game's log, as a warning.
  void log() const;

  std::vector<LogPtr> activeEntryLogs;

 private:
  std::vector<std::string> KeysOf(std::string_view clientName, bool alsoBound) const;
};
