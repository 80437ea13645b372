#pragma once

#include "game/core/helpers/StringStringDictionary.h"
#include "game/core/records/SerializableData.h"

// A countdown of MyTimeManager in its saved form.
struct KovrinTimeEntryInfoData final : SavedRecord<KovrinTimeEntryInfoData> {
  static void Describe(Description<KovrinTimeEntryInfoData>& type);

  KovrinTimeEntryInfoData() = default;
  KovrinTimeEntryInfoData(std::string clientName, std::string clientObjectKey, float durationSeconds, int isRepeating,
                          std::string beginDate)
      : ClientName(std::move(clientName)),
        ClientObjectKey(std::move(clientObjectKey)),
        DurationSeconds(durationSeconds),
        IsRepeating(isRepeating),
        BeginDate(std::move(beginDate)) {}

  std::string ClientName;
  std::string ClientObjectKey;
  float DurationSeconds = 0;
  int IsRepeating = 0;
  // When the countdown began, as a text from SavedDate.
  std::string BeginDate;
};

// The record "TimeEntry": all countdowns. The keys of its maps are MyTimeManager's subscribe keys.
struct KovrinTimeEntryData final : SavedRecord<KovrinTimeEntryData> {
  static void Describe(Description<KovrinTimeEntryData>& type);

  KovrinTimeEntryData() = default;
  KovrinTimeEntryData(StringStringDictionary timeEntryListWithString,
                      OrderedMap<std::string, KovrinTimeEntryInfoData> timeEntryList, int isEmpty)
      : TimeEntryListWithString(std::move(timeEntryListWithString)),
        TimeEntryList(std::move(timeEntryList)),
        IsEmpty(isEmpty) {}

  void serialize() override;
  bool parse() override;

  StringStringDictionary TimeEntryListWithString;
  OrderedMap<std::string, KovrinTimeEntryInfoData> TimeEntryList;
  int IsEmpty = 0;
};
