#include "game/liveops/secrethat/SecretHatWinPopUp.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "game/hud/rewards/screens/RibbonRewardScreen.h"
#include "game/liveops/secrethat/SecretHat.h"
#include "game/liveops/secrethat/SecretHatPlayAreaPopUp.h"
#include "game/liveops/secrethat/SecretHatRewardBox.h"
#include "game/liveops/secrethat/SecretHatRewardGenerator.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(SecretHatWinPopUp);

void SecretHatWinPopUp::Describe(Description<SecretHatWinPopUp>& type) {
  using Self = SecretHatWinPopUp;
  type.Base<GamePopup>()
      .Field("ClaimButton", &Self::ClaimButton)
      .Field("rewardBox", &Self::rewardBox)
      .Field("BigWinHeader", &Self::BigWinHeader)
      .Field("RewardsHeader", &Self::RewardsHeader)
      .Call("ClaimRewardClick", &Self::ClaimRewardClick);
}

void SecretHatWinPopUp::Init() {
  if (auto* const playArea = PopupManager->GetActivePopup<SecretHatPlayAreaPopUp>()) playArea->EndRun();
  rewardBox->SetRewardsInRewardBox();
  SetHeader();
  if (!SecretHatRewardGenerator::Instance->GetWonRewardList().empty()) return;
  isClaiming = true;
  SecretHatRewardGenerator::Instance->GiveUp();
  PopupManager->Hide<SecretHatPlayAreaPopUp>();
  Tween::After(this, 0, [this] { Close(); });
}

void SecretHatWinPopUp::SetHeader() {
  constexpr int kBigWinRung = 40;
  const bool isBig = SecretHatData::Instance().LevelCounter == kBigWinRung;
  BigWinHeader->SetActive(isBig);
  RewardsHeader->SetActive(!isBig);
  AudioManager::Play(isBig ? UIAudioClipEnum::EpisodeComplete : UIAudioClipEnum::NewItems);
}

void SecretHatWinPopUp::ClaimRewardClick() {
  if (std::exchange(isClaiming, true)) return;
  ClaimButton->SetInteractable(false);
  Run(Claim());
}

Routine SecretHatWinPopUp::Claim() {
  constexpr float kSlotSeconds = 0.1f;
  for (size_t i = 0; i < rewardBox->RewardItemsInBox.size() && rewardBox->RewardItemsInBox[i]->isSet; ++i) {
    co_await Seconds(kSlotSeconds);
    rewardBox->RewardItemsInBox[i]->ObjectImgAndCount_OnOff(false);
    AudioManager::Play(UIAudioClipEnum::OBJECT_ADD_IN_PANELSPK);
  }
  const Ref<SecretHatPlayAreaPopUp> playArea = PopupManager->GetActivePopup<SecretHatPlayAreaPopUp>();
  const auto closeStage = [playArea] {
    if (playArea) playArea->CloseBehindCurtain();
  };
  SecretHatRewardGenerator::Instance->ClaimReward({PopupManager.Get(), closeStage});
  if (auto* const prizes = PopupManager->GetActivePopup<RibbonRewardScreen>()) prizes->CollectItself();
  Close();
}
