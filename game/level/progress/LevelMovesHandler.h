#pragma once

#include <map>
#include <string_view>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

struct MoveData {
  static void Describe(Description<MoveData>& type);

  int level = 0;
  int moves = 0;
};

// The remote value: {"data": [{"level": 10, "moves": 25}]}.
struct LevelMoveData {
  static void Describe(Description<LevelMoveData>& type);

  std::vector<MoveData> data;
};

// Move counts from the remote configuration, which hold over those of the level files. Field: useServerMove.
class LevelMovesHandler final : public Component {
 public:
  static inline Ref<LevelMovesHandler> instance;

  static void Describe(Description<LevelMovesHandler>& type);

  // Replaces the table, unless the text cannot be read. Counts below 1 are skipped; of a repeated level the last holds.
  void ReadDataFromString(std::string_view remoteValue, const Callback<>& onReadCompleteAction = {});
  // Whether the table has the level, and its moves.
  std::pair<bool, int> GetLevelMoveData(int level) const;
  bool IsDataLoaded() const { return isMoveDataLoaded; }
  void OnMoveDataLoadResult(bool isLoaded) { isMoveDataLoaded = isLoaded; }
  // The remote configuration brings the table by itself.
  void StartDataLoad() {}

  void OnCreated() override;

  bool useServerMove = true;

 private:
  std::map<int, int> allLevelMoveDict;
  bool isMoveDataLoaded = false;
};
