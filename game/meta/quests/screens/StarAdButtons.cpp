/*
 * Keeps a pair of ad buttons in step with the cooldown of star ads. Follow sets the first state,
 * and after that the timer's signals drive Show and ShowTimeLeft.
 */
#include "game/meta/quests/screens/StarAdButtons.h"

#include "engine/json/Format.h"
#include "engine/objects/GameObject.h"
#include "engine/time/TimeSpan.h"
#include "engine/ui/Text.h"
#include "game/core/services/GameDelegates.h"
#include "game/services/monetisation/freerewards/AddStarManager.h"

void StarAdButtons::Follow(Component* screen, GameObject& watch, GameObject& remaining,
                           std::vector<Ref<Text>> timeTexts) {
  watchButton = &watch;
  remainingButton = &remaining;
  texts = std::move(timeTexts);
  // The signals only tell of later changes, so a cooldown that is already running must be asked
  // for here.
  Show(AddStarManager::IsCoolingDown());
  // The listeners hold this object's address, so it must live as long as the screen, for example
  // as its member.
  GameDelegates::onStarWatchAdTimerStart.AddWhileEnabled(screen, [this] { Show(true); });
  GameDelegates::onStarWatchAdTimerOver.AddWhileEnabled(screen, [this] { Show(false); });
  GameDelegates::onStarWatchAdTimer.AddWhileEnabled(screen, [this](const TimeSpan& left) { ShowTimeLeft(left); });
}

void StarAdButtons::Show(bool isCoolingDown) {
  // Show may be called before Follow has set the buttons.
  if (!watchButton || !remainingButton) return;
  const bool isOffered = AddStarManager::AreAdsOffered();
  watchButton->SetActive(isOffered && !isCoolingDown);
  remainingButton->SetActive(isOffered && isCoolingDown);
}

void StarAdButtons::ShowTimeLeft(const TimeSpan& left) {
  for (const Ref<Text>& text : texts) {
    // One hour, five minutes and nine seconds appear as 1:05:09.
    if (text) text->SetPlain(Format("{0}:{1:00}:{2:00}", left.Hours(), left.Minutes(), left.Seconds()));
  }
}
