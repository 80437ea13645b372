#pragma once

#include "engine/objects/Description.h"
#include "game/ports/DevToolsPort.h"

class KovrinMainManager;
class MyCheatManager;

// Lets the rest of the game use the developers' tools, through DevToolsPort.
class DevToolsProvider final : public Tracked, public DevToolsPort {
 public:
  static void Describe(Description<DevToolsProvider>& type);

  DevToolsProvider() { Provide(this); }

  bool CanCheat() const override;
  std::shared_ptr<CandyLevelData> GenerateTestLevelData() override;
  std::shared_ptr<CandyLevelData> GenerateRandomLevelData() override;
  void OnSquareViewCreated(MyBoardItemSquareView& view) override;
  void ShowSquareDebugViews(bool shown) override;
  TestGroupEnum GetActiveTestGroup() const override;
  bool IsAutoPlaying() const override;
  int AutoPlayExtraChances() const override;
  void CountAutoPlayExtraChance() override;
  void AutoPlayNextLevel(bool isCompleted) override;
  void AutoPlayNextStep() override;
  bool IsStoryPlayingLevels() const override;
  int AutoPlaySkinIndex() const override;
  void StartLevelTest(const MatchLevelCheckSettings& settings) override;
  void FinishLevelTest() override;
  bool IsLevelTestRunning() const override;
  void OnMatch3LevelComplete() override;
  void OnMatch3LevelFail() override;

 private:
  Ref<KovrinMainManager> mainManager;
  Ref<MyCheatManager> cheats;
};
