#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "engine/time/TimeSpan.h"
#include "game/services/accounts/cloudsave/ProgressDocuments.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Animator;
class Button;
class Image;
class Text;

// A suitcase that fills with coins. It is full after `m_timeInMinutes` minutes, and the player can then take the coins.
class FreeCoinLogic final : public Component {
 public:
  // The key for the time at which the suitcase is full again, in ticks.
  static constexpr const char* kKey = ProgressDocuments::FreeCoinsTimerKey;

  static void Describe(Description<FreeCoinLogic>& type);
  // Returns whether the suitcase is full, for badges. False if the player has never emptied it.
  static bool CanClaimFreeCoin();

  void FreeCoin();
  void _cheat_DeleteKey();

  void OnStart() override;
  void OnEnabled() override;

 private:
  static TimeSpan Remaining();
  static bool HasEnded();
  int RewardAmount() const { return rewardData.empty() ? 0 : rewardData.front().amount; }
  void Claim();
  void ShowState();
  Routine Refill();
  void ShowFilling();
  void ShowFull();
  void Animate(const std::string& state);

  Ref<Button> claimButton;
  Ref<Text> claimText;
  Ref<Text> coinText;
  Ref<Text> coinsSoFarText;
  Ref<Image> filler;
  Ref<GameObject> m_coinOrigin;
  Ref<Animator> suitCase;
  std::string suitCaseFullAnimationName;
  std::vector<std::string> suitCaseFillingAnimations;
  std::vector<ItemAmountPair> rewardData;
  int m_timeInMinutes = 30;

  std::string playing;
  Running timer;
};
