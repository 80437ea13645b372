#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "game/ports/BoosterRushPort.h"

class MyMockScoreManager;

// Counts the levels won in a row. Each of the first three adds a power-up to the basket that starts the next level.
class BoosterRush final : public Component, public BoosterRushPort {
 public:
  static constexpr char BoosterRushWinStreak[] = "BoosterRushWinStreak";
  static constexpr char EventName[] = "BoosterRushEvent";
  static constexpr int kTiers = 3;

  static inline Ref<BoosterRush> Instance;
  static void Describe(Description<BoosterRush>& type);
  static float BoosterRushFillAmount(int boosterRushWinStreak);
  static std::string BoosterRushAmount(int boosterRushWinStreak);

  bool BoosterRushIsUnlocked() const override;
  bool IsBoosterRushAtStake() const override { return BoosterRushCurrentLevel() > 0; }
  int BoosterRushCurrentLevel() const override;
  void InitBoosterRushPanel(GameObject& place) override;
  void PlayBoosterRushAnimation(Callback<> done) override;

  void BoosterRushIncreaseScore();
  void ResetScore();

  void OnCreated() override;

  // A win has raised the tier, and the main popup has not shown that yet.
  bool isBoosterRushStepIncreased = false;

 private:
  static constexpr int m_boosterRush_levelWinForFirstPrice = 1;
  static constexpr int m_boosterRush_levelWinForSecondPrice = 2;
  static constexpr int m_boosterRush_levelWinForThirdPrice = 3;
  static constexpr int m_boosterRushUnlockLevelNumber = 45;

  Ref<MyMockScoreManager> m_scoreManager;
};
