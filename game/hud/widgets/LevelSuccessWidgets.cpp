/*
 * Fills in the play-time line each time the component is enabled, and opens and closes the share
 * card with paired scale and fade animations. The close button can be pressed only between the end
 * of opening and the start of closing, so the two animations are not started over each other from
 * that button.
 */
#include "game/hud/widgets/LevelSuccessWidgets.h"

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/ports/DailyRewardsPort.h"

REGISTER(LevelSuccessPopUpTimeShare);

namespace {

constexpr float kShareSeconds = 0.5f;
constexpr float kShareDimming = 0.6f;

}  // namespace

void LevelSuccessPopUpTimeShare::Describe(Description<LevelSuccessPopUpTimeShare>& type) {
  using Self = LevelSuccessPopUpTimeShare;
  type.Field("m_playtimeObject", &Self::m_playtimeObject)
      .Field("m_playtimeText", &Self::m_playtimeText)
      .Field("m_strekObject", &Self::m_strekObject)
      .Field("m_streakText", &Self::m_streakText)
      .Field("m_shareItemBG", &Self::m_shareItemBG)
      .Field("m_shareItem", &Self::m_shareItem)
      .Field("m_shareCloseButton", &Self::m_shareCloseButton)
      .Field("m_streakTextShareScreen", &Self::m_streakTextShareScreen)
      .Call("ShareButton", &Self::ShareButton)
      .Call("ShareClosed", &Self::ShareClosed)
      .Call("FacebookButton", &Self::FacebookButton);
}

void LevelSuccessPopUpTimeShare::OnEnabled() {
  const int minutes = DailyRewardsPort::Get().MinutesToNextPlayTimeReward();
  // The line is hidden for 0 or less: with 1 minute left it still shows, with 0 it disappears and
  // its text is left alone.
  m_playtimeObject->SetActive(minutes >= 1);
  if (minutes < 1) return;
  m_playtimeText->SetTerm(PlayTimeRewardText, minutes);
}

void LevelSuccessPopUpTimeShare::ShareButton() {
  m_shareItemBG->SetActive(true);
  Tween::Scale(m_shareItem, 1, kShareSeconds);
  // The button is enabled when the fade ends, not before, so the card can't be closed halfway
  // through opening.
  Tween::Fade(m_shareItemBG, kShareDimming, kShareSeconds).OnComplete(this, [this] {
    m_shareCloseButton->SetInteractable(true);
  });
}

void LevelSuccessPopUpTimeShare::ShareClosed() {
  // Disabled at once, so a second tap can't start the closing again.
  m_shareCloseButton->SetInteractable(false);
  Tween::Scale(m_shareItem, 0.0f, kShareSeconds);
  // The background stays active until it has faded out; switching it off earlier would cut the
  // animation short.
  Tween::Fade(m_shareItemBG, 0, kShareSeconds).OnComplete(this, [this] { m_shareItemBG->SetActive(false); });
}

void LevelSuccessPopUpTimeShare::FacebookButton() { DebugClass::DebugErrorMessage("FB Share Streak"); }
