#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

struct CandyLevelData;

// Downloads one level file at a time, and holds the last good one until the game ends.
class LevelLoadFromJsonHandler final : public Component {
 public:
  static inline Ref<LevelLoadFromJsonHandler> instance;
  static void Describe(Description<LevelLoadFromJsonHandler>& type);

  // With {0} for the user group and {1} for the level. Every platform takes its levels from there.
  static std::string AndroidUrl();
  static std::string ServerUrl() { return AndroidUrl(); }

  void OnCreated() override;

  // Does nothing when that level is held, or while any level is being fetched.
  void FatchLevel(int level);
  // A new record when that level is held. Otherwise none, and its file is fetched for a later call.
  std::shared_ptr<CandyLevelData> GetLevel(int level);
  // Makes DemolevelData anew from the held text.
  void SetJsonData();

  bool useServerMove = true;
  // The last answer of GetLevel.
  std::shared_ptr<CandyLevelData> DemolevelData;

 private:
  Routine FetchJsonFromLink(int level);

  std::string _fetchedJson;
  std::optional<int> lastFatchedLevel;
  Running routine;
};
