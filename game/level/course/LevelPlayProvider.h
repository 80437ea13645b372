#pragma once

#include "game/ports/LevelPlayPort.h"

// Lets lower layers, such as the start of the game, open and start levels; see LevelPlayPort.
class LevelPlayProvider final : public Tracked, public LevelPlayPort {
 public:
  LevelPlayProvider() { Provide(this); }

  void ShowLevelEnterPopup() override;
  std::optional<int> GetLevelNumberToLoad() override;
  bool IsInCatalogue(int levelNo) override;
  bool HasLevelsLeft() const override;
  bool HasEditorLevel() const override;
  bool HasLevelTestSettings() const override;
  void StartLevelTest() override;
  void LoadLevelFromEditor() override;
  void LoadLevel(int levelNo) override;
  void PlayLevel() override;
  bool IsMultipleBoard() const override;
  void StartMultipleBoardAnimation(Callback<> done) override;
  void StartTutorials() override;
  bool ReserveAdBooster(Match3BoosterType tool) override;
  void DisposeMatch3LevelData() override;
};
