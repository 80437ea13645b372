#pragma once

#include <memory>

#include "game/ports/Port.h"
#include "game/ports/TestGroupEnum.h"

class MyBoardItemSquareView;
struct CandyLevelData;
struct MatchLevelCheckSettings;

// Cheats and panels.
class DevToolsPort : public Port<DevToolsPort> {
 public:
  // Never in ordinary play.
  virtual bool CanCheat() const { return false; }
  // None: a plain board is played.
  virtual std::shared_ptr<CandyLevelData> GenerateTestLevelData() { return nullptr; }
  virtual std::shared_ptr<CandyLevelData> GenerateRandomLevelData() { return nullptr; }
  // A tile of the board has been made, and may get its overlay.
  virtual void OnSquareViewCreated(MyBoardItemSquareView& /*view*/) {}
  virtual void ShowSquareDebugViews(bool /*shown*/) {}
  // Ends the level checker's run and writes its report.
  virtual void FinishLevelTest() {}

  virtual TestGroupEnum GetActiveTestGroup() const { return TestGroupEnum::Group1234; }

  // The automatic level player, and the extra chances that it has taken in this level.
  virtual bool IsAutoPlaying() const { return false; }
  virtual int AutoPlayExtraChances() const { return 0; }
  virtual void CountAutoPlayExtraChance() {}
  virtual void AutoPlayNextLevel(bool /*isCompleted*/) {}
  virtual void AutoPlayNextStep() {}

  // The story plays itself, with the levels on its way; and the skin that it chooses.
  virtual bool IsStoryPlayingLevels() const { return false; }
  virtual int AutoPlaySkinIndex() const { return 0; }

  // The automatic level checker hears how each level ends. While it runs a test, a win shows nothing.
  virtual void StartLevelTest(const MatchLevelCheckSettings& /*settings*/) {}
  virtual bool IsLevelTestRunning() const { return false; }
  virtual void OnMatch3LevelComplete() {}
  virtual void OnMatch3LevelFail() {}
};
