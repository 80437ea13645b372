#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/time/DateTime.h"

struct KovrinTimeEntryInfoData;
struct MyActiveTimeEntry;

// What is saved of a countdown.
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
  // Whether a running entry drives it; if not, it waits for its client to attach it again. Not saved.
  bool isBounded = false;
};

// The logs, oldest first. Searches give the first that fits, or none.
class ActiveTimeEntryLogList {
 public:
  using LogPtr = std::shared_ptr<MyActiveEntryLog>;

  void addActiveEntryLog(MyActiveEntryLog log);
  // Warns when there is none.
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
  // Writes one warning for each.
  void log() const;

  std::vector<LogPtr> activeEntryLogs;

 private:
  std::vector<std::string> KeysOf(std::string_view clientName, bool alsoBound) const;
};
