#pragma once

#include <memory>

#include "game/ports/Port.h"
#include "game/ports/TestGroupEnum.h"

class MyBoardItemSquareView;
struct CandyLevelData;
struct MatchLevelCheckSettings;

// The developers' tools: cheats, automatic players and tests of levels.
class DevToolsPort : public Port<DevToolsPort> {
 public:
  // True in the development build, never in ordinary play.
  virtual bool CanCheat() const { return false; }
  // These two return a random level. If they return null, a plain board is played.
  virtual std::shared_ptr<CandyLevelData> GenerateTestLevelData() { return nullptr; }
  virtual std::shared_ptr<CandyLevelData> GenerateRandomLevelData() { return nullptr; }
  // Call this for each new tile of the board. It lets developers look at the tile's square and change it.
  virtual void OnSquareViewCreated(MyBoardItemSquareView& /*view*/) {}
  virtual void ShowSquareDebugViews(bool /*shown*/) {}
  // Ends the automatic test of a level and writes its report.
  virtual void FinishLevelTest() {}

  virtual TestGroupEnum GetActiveTestGroup() const { return TestGroupEnum::Group1234; }

  // These five are about the automatic player who plays level after level (OnlyLevelAutoPlay). An extra chance means
  // more moves after the last one.
  virtual bool IsAutoPlaying() const { return false; }
  virtual int AutoPlayExtraChances() const { return 0; }
  virtual void CountAutoPlayExtraChance() {}
  virtual void AutoPlayNextLevel(bool /*isCompleted*/) {}
  virtual void AutoPlayNextStep() {}

  // These two are about the automatic player of the story (GameAutoPlayer). The first tells whether it plays levels
  // too, the second which look it chooses.
  virtual bool IsStoryPlayingLevels() const { return false; }
  virtual int AutoPlaySkinIndex() const { return 0; }

  // These four are about the automatic test of a level from the level editor (Match3LevelAnalysisManager). The last two
  // tell the test how the level has ended. During a test, a win shows no rewards.
  virtual void StartLevelTest(const MatchLevelCheckSettings& /*settings*/) {}
  virtual bool IsLevelTestRunning() const { return false; }
  virtual void OnMatch3LevelComplete() {}
  virtual void OnMatch3LevelFail() {}
};
