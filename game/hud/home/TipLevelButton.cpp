/*
 * Keeps a button and its countdown in step with the state of MyTipManager. Refresh does all the
 * display work; the activation signal, shifted countdowns and a check every second lead to it.
 */
#include "game/hud/home/TipLevelButton.h"

#include "engine/inject/Signals.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "game/core/time/MyTimeManager.h"
#include "game/hud/home/SceneButtonsUI.h"
#include "game/hud/unlocks/MyTipManager.h"
#include "game/shell/localisation/UI_TimeDifference.h"

REGISTER(TipLevelButton);

using enum MyTipManager::TipStateEnum;

void TipLevelButton::Describe(Description<TipLevelButton>& type) {
  using Self = TipLevelButton;
  type.Inject(&Self::tips)
      .Inject(&Self::signals)
      .Field("button", &Self::button)
      .Field("TipLevelCountdownUI", &Self::TipLevelCountdownUI);
}

void TipLevelButton::OnStart() {
  button->OnClick.Add(this, &TipLevelButton::Press);
  signals->Subscribe<TipLevelActivationSignal>(this, [this] { Refresh(); });
  MyTimeManager::OnCountdownsShifted.Add(this, &TipLevelButton::Refresh);
  // MyTipManager doesn't report the end of the cooldown, so check for it every second.
  Tween::Every(this, 1, [this] {
    if (tips->GetState() == Cooldown) Refresh();
  });
  Refresh();
}

void TipLevelButton::Refresh() {
  // Comes before GetState, so that the display follows the state after the check.
  tips->CheckState();
  const auto state = tips->GetState();
  // The button shows in every state but these two, while the countdown needs Active. Before the
  // first press there is thus a button without a countdown.
  button->Object().SetActive(state != NotAvailable && state != Cooldown);
  TipLevelCountdownUI->Object().SetActive(state == Active);
  TipLevelCountdownUI->SetCountdown(double(tips->GetRemainingTime()));
}

void TipLevelButton::Press() {
  // Pressing again while the time runs opens the popup without activating the level a second time.
  if (tips->GetState() != Active) tips->TipLevelActivated();
  SceneButtonsUI::Instance->TipLevelButtonClicked();
}
