#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "game/liveops/eventdata/EventCalender_GoogleSheet.h"
#include "game/liveops/eventdata/EventKinds.h"

enum class RewardableItemEnum;

// One sheet that was asked for.
struct ABTestingData {
  std::string FileName;
  bool IsRunning = false;
  bool IsDataLoaded = false;
  std::string FetchedData{};
  bool IsParseCompleted = false;
};

// The sheets of an event outside the calendar.
struct OtherEventsClass {
  static void Describe(Description<OtherEventsClass>& type);

  // Below this level nothing is fetched.
  int UnlockedAt = 0;
  ZUR_Events EventName{};
  std::vector<SheetDataSo> SheetList;
};

// Takes the sheets of one event out of the downloaded event file, caches them, and hands them to its subclass's reader.
class EventsDataDownloader : public Component {
 public:
  // The sheet's name and its text.
  using FetchCompleteCallback = Event<const std::string&, const std::string&>;
  static constexpr std::string_view SavePrefix = "AzureUploadEventPrefix_";
  static void Describe(Description<EventsDataDownloader>& type);

  static std::string GetLocalFileName(std::string_view fileName);
  static void SaveData(std::string_view fileName, std::string_view data);
  static bool HasLocalData(std::string_view fileName);
  static std::string GetLocalData(std::string_view fileName);
  // A text that names no value throws.
  static RewardableItemEnum GetRewardType(std::string_view text);
  static SidePanels GetSidePanels(std::string_view text);

  void OnStart() override;

  virtual void LoadData();
  // Throws when the sheet cannot be read.
  virtual void FetchData(const std::string& /*fileName*/, const std::string& /*jsonData*/) {}
  Routine LoadEventData(std::string fileName);
  void Raise_OnFetchComplete(const std::string& fileName, const std::string& jsonData);

  // False also after a sheet broke off half-way: the built-in table serves better than a part of this one.
  bool HasUsableData() const { return !hasBrokenSheet && HasEntries(); }
  // None when the table is of another type.
  virtual const void* DataAs(const std::type_info& /*type*/) const { return nullptr; }

  std::optional<EventCalender_GoogleSheet> _EventSO;
  bool WantOtherEvent = false;
  std::optional<OtherEventsClass> _OtherEventSO;
  std::vector<ABTestingData> FetchedDataList;
  FetchCompleteCallback onFetchComplete;

 protected:
  virtual bool HasEntries() const { return false; }
  void MarkParsed(std::string_view fileName);

 private:
  bool IsWanted() const;
  void TryFetchData(const std::string& fileName, const std::string& jsonData);

  bool hasBrokenSheet = false;
};

// A downloader whose table is a `Data`, which stays in its place for as long as the downloader lives.
template <class Data>
class DownloaderOf : public EventsDataDownloader {
 public:
  void OnStart() override {
    _Data = {};
    EventsDataDownloader::OnStart();
  }
  const void* DataAs(const std::type_info& type) const override { return type == typeid(Data) ? &_Data : nullptr; }

  Data _Data;
};

// A downloader with the `Model`s that it has read; `kEntries` is the list in the table, unless the table is that list.
template <class Model, class Data, auto kEntries = nullptr>
class ListDownloaderOf : public DownloaderOf<Data> {
 public:
  void OnStart() override {
    _JsonModelDataList.clear();
    DownloaderOf<Data>::OnStart();
  }

  std::vector<Model> _JsonModelDataList;

 protected:
  bool HasEntries() const override {
    if constexpr (std::is_null_pointer_v<decltype(kEntries)>) {
      return !this->_Data.empty();
    } else {
      return !(this->_Data.*kEntries).empty();
    }
  }
};
