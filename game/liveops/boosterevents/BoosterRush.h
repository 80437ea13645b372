#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "game/ports/BoosterRushPort.h"

class MyMockScoreManager;

// The booster rush: players who win levels in a row start the next level with free power-ups. One win brings one
// power-up, two bring two, and three or more bring three. That number is called the tier.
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

  // True if the last win has raised the tier, and BoosterRushMainPopUp has not shown that yet.
  bool isBoosterRushStepIncreased = false;

 private:
  static constexpr int m_boosterRush_levelWinForFirstPrice = 1;
  static constexpr int m_boosterRush_levelWinForSecondPrice = 2;
  static constexpr int m_boosterRush_levelWinForThirdPrice = 3;
  static constexpr int m_boosterRushUnlockLevelNumber = 45;

  Ref<MyMockScoreManager> m_scoreManager;
};
