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

// The suitcase that fills with coins and can be emptied every so many minutes.
class FreeCoinLogic final : public Component {
 public:
  // The ticks of the moment at which it is full again.
  static constexpr const char* kKey = ProgressDocuments::FreeCoinsTimerKey;

  static void Describe(Description<FreeCoinLogic>& type);
  // For badges; false until the first claim.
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
