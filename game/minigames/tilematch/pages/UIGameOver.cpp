#include "game/minigames/tilematch/pages/UIGameOver.h"

#include "engine/ui/Rect.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/core/services/GameDelegates.h"
#include "game/minigames/kit/audio/AudioController.h"
#include "game/minigames/kit/pages/NotchSaveArea.h"
#include "game/minigames/kit/pages/UIController.h"
#include "game/minigames/kit/tween/Ease.h"
#include "game/minigames/kit/tween/Tween.h"
#include "game/minigames/kit/tween/TweenShortcuts.h"
#include "game/minigames/shared/TileGames.h"
#include "game/minigames/tilematch/flow/GameController.h"
#include "game/minigames/tilematch/flow/LevelController.h"
#include "game/minigames/tilematch/pages/PageAds.h"
#include "game/minigames/tilematch/pages/UIGame.h"

namespace tilematch {

namespace {

constexpr float kFadeSeconds = 0.3f;
constexpr float kLabelAfter = 0.24f;
constexpr float kButtonsAfter = 0.75f;

}  // namespace

REGISTER(UIGameOver);

void UIGameOver::Describe(Description<UIGameOver>& type) {
  using Self = UIGameOver;
  type.Field("backgroundFade", &Self::backgroundFade)
      .Field("levelFailed", &Self::levelFailed)
      .Field("menuButtonScalable", &Self::menuButtonScalable)
      .Field("replayButtonScalable", &Self::replayButtonScalable)
      .Field("reviveButtonScalable", &Self::reviveButtonScalable)
      .Field("safeAreaRectTransform", &Self::safeAreaRectTransform)
      .Call("ReviveButton", &Self::ReviveButton)
      .Call("ReplayButton", &Self::ReplayButton)
      .Call("MenuButton", &Self::MenuButton);
}

void UIGameOver::Initialise() { NotchSaveArea::RegisterRectTransform(*safeAreaRectTransform); }

void UIGameOver::PlayShowAnimation() {
  for (UIScaleAnimation* const part : {&levelFailed, &menuButtonScalable, &replayButtonScalable, &reviveButtonScalable})
    part->HideNow();
  PrepareAdOffer(reviveButtonScalable.RectTransform(), WatchAdTypes::GameRevive);
  backgroundFade.Show(kFadeSeconds);
  Tween::DelayedCall(kLabelAfter, {this, &UIGameOver::PopIn});
}

void UIGameOver::PlayHideAnimation() {
  backgroundFade.Hide(kFadeSeconds);
  const auto close = [this] {
    KillActive(continuePingPongCase);
    UIController::OnPageClosed(*this);
  };
  Tween::DelayedCall(kFadeSeconds, {this, close});
}

void UIGameOver::ReviveButton() {
  AudioController::PlayButtonSound();
  if (IsOpen()) TileGames::OfferAd(*this);
}

void UIGameOver::ReviveCallback(bool watchedRV) {
  if (!watchedRV || !IsOpen()) return;
  GameDelegates::RaiseOnTileMatchUseSecondChance(LevelController::DisplayedLevelIndex(), false);
  UIController::HidePage<UIGameOver>();
  UIController::ShowPage<UIGame>();
  GameController::Revive();
}

void UIGameOver::ReplayButton() {
  if (!IsOpen()) return;
  AudioController::PlayButtonSound();
  AdOnInvervalsSetups(true);
  UIController::HidePage<UIGameOver>();
  GameController::ReplayLevel();
}

void UIGameOver::MenuButton() {
  if (!IsOpen()) return;
  AudioController::PlayButtonSound();
  AdOnInvervalsSetups(true);
  UIController::HidePage<UIGameOver>({this, [] { GameController::ReturnToMenu(); }});
}

void UIGameOver::WatchAds() { TileGames::RequestAd(this, WatchAdTypes::GameRevive); }

void UIGameOver::PopIn() {
  levelFailed.Show();
  menuButtonScalable.Show(1.05f, 0.5f, kButtonsAfter);
  replayButtonScalable.Show(1.05f, 0.5f, kButtonsAfter);
  reviveButtonScalable.Show(1.05f, 0.5f, kButtonsAfter, false, {this, &UIGameOver::Pulse});
  UIController::OnPageOpened(*this);
}

void UIGameOver::Pulse() {
  if (!IsOpen()) return;
  continuePingPongCase =
      DOPingPongScale(reviveButtonScalable.RectTransform(), 1, 1.05f, 0.9f, Ease::Type::QuadIn, Ease::Type::QuadOut);
  continuePingPongCase->OnComplete({this, &UIGameOver::Pulse});
}

}  // namespace tilematch
