#include "game/minigames/tilematch/pages/UIComplete.h"

#include <utility>

#include "engine/math/Vec.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Button.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/minigames/kit/audio/AudioController.h"
#include "game/minigames/kit/currency/CurrenciesController.h"
#include "game/minigames/kit/currency/Currency.h"
#include "game/minigames/kit/currency/CurrencyUIPanelSimple.h"
#include "game/minigames/kit/currency/FloatingCloud.h"
#include "game/minigames/kit/pages/NotchSaveArea.h"
#include "game/minigames/kit/pages/UIController.h"
#include "game/minigames/kit/save/SaveController.h"
#include "game/minigames/kit/tween/Ease.h"
#include "game/minigames/kit/tween/Tween.h"
#include "game/minigames/kit/tween/TweenShortcuts.h"
#include "game/minigames/shared/TileGames.h"
#include "game/minigames/tilematch/flow/GameController.h"
#include "game/minigames/tilematch/flow/LevelController.h"
#include "game/minigames/tilematch/levels/LevelDatabase.h"
#include "game/minigames/tilematch/pages/PageAds.h"

namespace tilematch {

namespace {

constexpr int kFlyingCoins = 10;
constexpr float kHideSeconds = 0.25f;

}  // namespace

REGISTER(UIComplete);

void UIComplete::Describe(Description<UIComplete>& type) {
  using Self = UIComplete;
  type.Field("backgroundFade", &Self::backgroundFade)
      .Field("levelCompleteLabel", &Self::levelCompleteLabel)
      .Field("rewardLabel", &Self::rewardLabel)
      .Field("rewardAmountText", &Self::rewardAmountText)
      .Field("coinsPanelUI", &Self::coinsPanelUI)
      .Field("coinsPanelScalable", &Self::coinsPanelScalable)
      .Field("multiplyRewardButton", &Self::multiplyRewardButton)
      .Field("multiplyRewardButtonFade", &Self::multiplyRewardButtonFade)
      .Field("nextLevelButton", &Self::nextLevelButton)
      .Field("nextLevelButtonScaleAnimation", &Self::nextLevelButtonScaleAnimation)
      .Field("homeButton", &Self::homeButton)
      .Field("homeButtonScaleAnimation", &Self::homeButtonScaleAnimation)
      .Field("safeAreaTransform", &Self::safeAreaTransform)
      .Call("MultiplyRewardButton", &Self::MultiplyRewardButton)
      .Call("NextLevelButton", &Self::NextLevelButton)
      .Call("HomeButton", &Self::HomeButton);
}

void UIComplete::Initialise() {
  coinsPanelUI->Initialise();
  // Don't update the counter when the reward is paid, but only when the coins have reached it.
  coinsPanelUI->Disable();
  NotchSaveArea::RegisterRectTransform(*safeAreaTransform);
}

void UIComplete::PlayShowAnimation() {
  hasChosen = isDoubled = false;
  shownReward = 0;
  SetButtonsInteractable(false);
  PrepareAdOffer(multiplyRewardButton->Object(), WatchAdTypes::UIComplete);
  multiplyRewardButtonFade.HideNow();
  nextLevelButtonScaleAnimation.HideNow();
  homeButtonScaleAnimation.HideNow();
  backgroundFade.Show(0.3f);
  levelCompleteLabel.Show();
  coinsPanelScalable.Show();

  const auto push = [this] {
    rewardTweenCase = DOPushScale(rewardLabel.RectTransform(), Vec3::All(1.1f), Vec3::All(1), 0.2f, 0.2f,
                                  Ease::Type::Linear, Ease::Type::Linear);
    rewardTweenCase->OnComplete({this, &UIComplete::ShowButtons});
  };
  ShowRewardLabel(currentReward, false, 0.3f, {this, push});
}

void UIComplete::PayLevelReward() {
  coinsPanelUI->Redraw();
  currentReward = LevelController::GetCurrentLevelReward();
  PayReward();
}

void UIComplete::PlayHideAnimation() {
  KillActive(rewardTweenCase);
  backgroundFade.Hide(kHideSeconds);
  coinsPanelScalable.Hide();
  Tween::DelayedCall(kHideSeconds, {this, [this] { UIController::OnPageClosed(*this); }});
}

void UIComplete::ShowRewardLabel(int rewardAmounts, bool immediately, float duration, SimpleCallback onComplted) {
  const auto show = [this](float amount) {
    rewardAmountText->SetText(Concat("+", KovrinExtensionsMethods::ToFormat(shownReward = int(amount))));
  };
  KillActive(rewardTweenCase);
  rewardLabel.Show(1, 0, 0, true);
  show(float(immediately ? rewardAmounts : shownReward));
  if (immediately) return onComplted();
  rewardTweenCase = Tween::DoFloat(float(shownReward), float(rewardAmounts), duration, {this, show})
                        ->OnComplete(std::move(onComplted));
}

void UIComplete::MultiplyRewardButton() {
  AudioController::PlayButtonSound();
  if (!hasChosen) TileGames::OfferAd(*this);
}

void UIComplete::NextLevelButton() {
  if (!Choose()) return;
  AudioController::PlayButtonSound();
  FlyCoins(&UIComplete::GoOn);
}

void UIComplete::HomeButton() {
  if (!Choose()) return;
  AudioController::PlayButtonSound();
  FlyCoins(&UIComplete::GoHome);
}

void UIComplete::WatchAds() { TileGames::RequestAd(this, WatchAdTypes::UIComplete); }

void UIComplete::NoteEarned() {
  if (!std::exchange(isDoubled, true)) PayReward();
}

void UIComplete::GiveAdWatchReward() {
  NoteEarned();
  if (!Choose()) return;
  SetButtonsInteractable(false);
  ShowRewardLabel(currentReward * 2, false, 0.3f, {this, [this] { FlyCoins(&UIComplete::GoOn); }});
}

void UIComplete::PayReward() {
  CurrenciesController::Add(CurrencyType::Coins, currentReward);
  SaveController::Save(true);
}

void UIComplete::ShowButtons() {
  UIController::OnPageOpened(*this);
  if (hasChosen) return;
  // The ad offer appears first. The other buttons follow a second later.
  const float delay = multiplyRewardButton->Object().IsActive() ? 1 : 0;
  multiplyRewardButtonFade.Show();
  homeButtonScaleAnimation.Show(1.05f, 0.25f, delay);
  nextLevelButtonScaleAnimation.Show(1.05f, 0.25f, delay);
  SetButtonsInteractable(true);
}

void UIComplete::SetButtonsInteractable(bool interactable) {
  for (Button* const button : {multiplyRewardButton.Get(), nextLevelButton.Get(), homeButton.Get()})
    button->SetInteractable(interactable);
}

bool UIComplete::Choose() {
  if (std::exchange(hasChosen, true)) return false;
  multiplyRewardButtonFade.Hide();
  return true;
}

void UIComplete::FlyCoins(void (UIComplete::*then)()) {
  const auto arrive = [this, then] {
    coinsPanelUI->Redraw();
    (this->*then)();
  };
  FloatingCloud::SpawnCurrency("Coins", rewardLabel.RectTransform(), coinsPanelUI->RectTransform(), kFlyingCoins, {},
                               {this, arrive});
}

void UIComplete::GoOn() {
  if (!GameController::Data().infiniteLevels &&
      LevelController::MaxReachedLevelIndex() >= LevelController::Database().AmountOfLevels()) {
    LevelController::ClampMaxReachedLevel();
    return GoHome();
  }
  UIController::HidePage<UIComplete>({this, [] { GameController::LoadNextLevel(); }});
  AdOnInvervalsSetups(false);
}

void UIComplete::GoHome() {
  AdOnInvervalsSetups(false);
  UIController::HidePage<UIComplete>({this, [] { GameController::ReturnToMenu(); }});
}

}  // namespace tilematch
