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

// The text in the remote configuration: {"data": [{"level": 10, "moves": 25}]}.
struct LevelMoveData {
  static void Describe(Description<LevelMoveData>& type);

  std::vector<MoveData> data;
};

// The number of moves for some levels, from the remote configuration. It replaces the number in the level file, unless
// `useServerMove` is false.
class LevelMovesHandler final : public Component {
 public:
  static inline Ref<LevelMovesHandler> instance;

  static void Describe(Description<LevelMovesHandler>& type);

  // Replaces the table, unless the text can't be read. Skips entries with less than one move. If a level has several
  // entries, the last one counts.
  void ReadDataFromString(std::string_view remoteValue, const Callback<>& onReadCompleteAction = {});
  // Returns whether the table has an entry for the level, and its moves.
  std::pair<bool, int> GetLevelMoveData(int level) const;
  bool IsDataLoaded() const { return isMoveDataLoaded; }
  void OnMoveDataLoadResult(bool isLoaded) { isMoveDataLoaded = isLoaded; }
  // Does nothing, because the table arrives with the remote configuration.
  void StartDataLoad() {}

  void OnCreated() override;

  bool useServerMove = true;

 private:
  std::map<int, int> allLevelMoveDict;
  bool isMoveDataLoaded = false;
};
