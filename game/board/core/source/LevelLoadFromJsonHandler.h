#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

struct CandyLevelData;

// Downloads one level file at a time, and keeps the last valid one in memory.
class LevelLoadFromJsonHandler final : public Component {
 public:
  static inline Ref<LevelLoadFromJsonHandler> instance;
  static void Describe(Description<LevelLoadFromJsonHandler>& type);

  // Returns the address, with {0} for the user group and {1} for the level. It is the same for all platforms.
  static std::string AndroidUrl();
  static std::string ServerUrl() { return AndroidUrl(); }

  void OnCreated() override;

  // Downloads the level's file. Does nothing if this file is already in memory, or while any file is being downloaded.
  void FatchLevel(int level);
  // Returns a new record if the level's file is in memory. Otherwise returns null and starts the download, so that a
  // later call finds it.
  std::shared_ptr<CandyLevelData> GetLevel(int level);
  // Reads DemolevelData again from the downloaded text.
  void SetJsonData();

  bool useServerMove = true;
  // The level that GetLevel returned last.
  std::shared_ptr<CandyLevelData> DemolevelData;

 private:
  Routine FetchJsonFromLink(int level);

  std::string _fetchedJson;
  std::optional<int> lastFatchedLevel;
  Running routine;
};
