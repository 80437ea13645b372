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

// The state of one sheet that a downloader has asked for.
struct ABTestingData {
  std::string FileName;
  bool IsRunning = false;
  bool IsDataLoaded = false;
  std::string FetchedData{};
  bool IsParseCompleted = false;
};

// The sheets of an event that is not in the calendar, such as the wheels.
struct OtherEventsClass {
  static void Describe(Description<OtherEventsClass>& type);

  // No sheet is read before the player has reached this level.
  int UnlockedAt = 0;
  ZUR_Events EventName{};
  std::vector<SheetDataSo> SheetList;
};

// Takes the sheets of one event from the file that ABTestingEventsManager has downloaded, and caches them. A derived
// class turns them into the event's table.
class EventsDataDownloader : public Component {
 public:
  // The arguments are the sheet's name and its text.
  using FetchCompleteCallback = Event<const std::string&, const std::string&>;
  static constexpr std::string_view SavePrefix = "AzureUploadEventPrefix_";
  static void Describe(Description<EventsDataDownloader>& type);

  static std::string GetLocalFileName(std::string_view fileName);
  static void SaveData(std::string_view fileName, std::string_view data);
  static bool HasLocalData(std::string_view fileName);
  static std::string GetLocalData(std::string_view fileName);
  // These two throw an exception if `text` is neither the name of a value nor a number.
  static RewardableItemEnum GetRewardType(std::string_view text);
  static SidePanels GetSidePanels(std::string_view text);

  void OnStart() override;

  virtual void LoadData();
  // Reads a sheet into the event's table. Throws an exception if the sheet can't be read.
  virtual void FetchData(const std::string& /*fileName*/, const std::string& /*jsonData*/) {}
  Routine LoadEventData(std::string fileName);
  void Raise_OnFetchComplete(const std::string& fileName, const std::string& jsonData);

  // Returns false if any sheet was broken. Part of the server's table would be worse than the whole built-in one.
  bool HasUsableData() const { return !hasBrokenSheet && HasEntries(); }
  // Returns the event's table, or null if the table has another type.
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

// A downloader whose table has the type `Data`. A pointer to the table stays valid as long as the downloader lives.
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

// A downloader that also keeps what it has read from the sheets, as `Model`s. `kEntries` is the list in the table, such
// as `&CookPass_GoogleSheet::_PassList`. Leave it out if the table itself is a list.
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
