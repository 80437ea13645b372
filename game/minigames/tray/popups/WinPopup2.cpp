#include "game/minigames/tray/popups/WinPopup2.h"

#include "engine/files/Assets.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/minigames/shared/TileGames.h"
#include "game/minigames/tray/screen/GameDataManager.h"
#include "game/minigames/tray/screen/GamePlayManager.h"
#include "game/shell/helpers/UnusedPayment.h"

REGISTER(WinPopup2);

namespace {

enum WinEntryPart { kEntryFrame, kEntryGlow, kEntryPicture, kEntryAmount };
constexpr float kWinFlightSeconds = 0.4f;
constexpr float kWinFlightHeight = -6;
constexpr float kWinFlightScale = 0.5f;
constexpr float kAmountFadeSeconds = 0.1f;

}  // namespace

void WinPopup2::Describe(Description<WinPopup2>& type) {
  type.Base<AdOfferingPanel>()
      .Field("buttons", &WinPopup2::buttons)
      .Field("rewardTemplate", &WinPopup2::rewardTemplate)
      .Field("rewardParent", &WinPopup2::rewardParent)
      .Field("stars", &WinPopup2::stars)
      .Field("coinTab", &WinPopup2::coinTab)
      .Call("TouchNextLevel", &WinPopup2::TouchNextLevel)
      .Call("TouchHome", &WinPopup2::TouchHome);
}

WinPopup2::WinPopup2() : AdOfferingPanel(WatchAdTypes::TileMatchWinPanel) {}

void WinPopup2::Pay(int level) {
  rewards = GameDataManager::Instance->GetCurrentLevelReward(level);
  Grant();
}

void WinPopup2::ShowWinPopup(int /*level*/, int countStar) {
  for (GameObject* const star : stars->Children()) star->SetActive(star->Sibling() < countStar);
  Object().SetActive(true);
  for (const ItemAmountPair& reward : rewards) {
    GameObject& entry = rewardTemplate->Spawn(rewardParent);
    entry.Child(kEntryPicture)
        ->Get<Image>()
        ->SetSprite(RewardableItemCollection::Standard()->GetItemImage(reward.itemType));
    entry.Child(kEntryAmount)->Get<Text>()->SetText(reward.AmountDisplayString());
    rewardList.push_back(&entry);
  }
  PrepareAd();
  IgnoreEarlyTaps();
  TileGames::Sound("win");
}

void WinPopup2::Grant() const {
  for (const ItemAmountPair& reward : rewards) SetReward(reward.itemType, reward.amount);
}

void WinPopup2::SetReward(RewardableItemEnum rewardType, int amount) {
  DataStoreManager::SetAmount(rewardType, amount);
}

void WinPopup2::NoteEarned() {
  if (!isDoubled) UnusedPayment::NoteVideo(rewards);
}

void WinPopup2::CompleteMethod(bool isCompleted) {
  if (!isCompleted || std::exchange(isDoubled, true)) return;
  Grant();
  adButton->SetActive(false);
  for (size_t i = 0; i < rewards.size(); ++i) {
    rewards[i].amount *= 2;
    rewardList[i]->Child(kEntryAmount)->Get<Text>()->SetText(rewards[i].AmountDisplayString());
  }
  TileGames::Sound("reward");
}

void WinPopup2::TouchNextLevel() { Claim_Finished({GamePlayManager::instance, &GamePlayManager::SetNextGame}); }

void WinPopup2::TouchHome() { Claim_Finished({this, &TileGames::GoHome}); }

void WinPopup2::Claim_Finished(Callback<> action) {
  if (std::exchange(isClaimed, true)) return;
  for (const Ref<Button>& button : buttons) button->SetInteractable(false);
  for (const Ref<GameObject>& entry : rewardList) {
    entry->Child(kEntryFrame)->SetActive(false);
    entry->Child(kEntryGlow)->SetActive(false);
    GameObject& picture = *entry->Child(kEntryPicture);
    Tween::Jump(picture, coinTab->Position(), TileGames::ArcHeight(kWinFlightHeight), 1, kWinFlightSeconds)
        .SetEase(Ease::InSine)
        .OnComplete([&picture] { picture.SetActive(false); });
    Tween::Scale(picture, kWinFlightScale, kWinFlightSeconds);
    Tween::Scale(entry->Child(kEntryAmount), 0, kAmountFadeSeconds);
  }
  Tween::After(this, kWinFlightSeconds, [action] {
    TileGames::Sound("slot");
    action();
  });
}
