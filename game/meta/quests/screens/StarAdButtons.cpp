#include "game/meta/quests/screens/StarAdButtons.h"

#include "engine/json/Format.h"
#include "engine/objects/GameObject.h"
#include "engine/time/TimeSpan.h"
#include "engine/ui/Text.h"
#include "game/core/services/GameDelegates.h"
#include "game/services/monetisation/freerewards/AddStarManager.h"

void StarAdButtons::Follow(GameObject& watch, GameObject& remaining, std::vector<Ref<Text>> timeTexts) {
  watchButton = &watch;
  remainingButton = &remaining;
  texts = std::move(timeTexts);
  Show(AddStarManager::IsCoolingDown());
  GameDelegates::onStarWatchAdTimerStart.Add(this, [this] { Show(true); });
  GameDelegates::onStarWatchAdTimerOver.Add(this, [this] { Show(false); });
  GameDelegates::onStarWatchAdTimer.Add(this, &StarAdButtons::ShowTimeLeft);
}

void StarAdButtons::Release() {
  GameDelegates::onStarWatchAdTimerStart.RemoveAll(this);
  GameDelegates::onStarWatchAdTimerOver.RemoveAll(this);
  GameDelegates::onStarWatchAdTimer.RemoveAll(this);
}

void StarAdButtons::Show(bool isCoolingDown) {
  if (!watchButton || !remainingButton) return;
  const bool isOffered = AddStarManager::AreAdsOffered();
  watchButton->SetActive(isOffered && !isCoolingDown);
  remainingButton->SetActive(isOffered && isCoolingDown);
}

void StarAdButtons::ShowTimeLeft(const TimeSpan& left) {
  for (const Ref<Text>& text : texts) {
    if (text) text->SetPlain(Format("{0}:{1:00}:{2:00}", left.Hours(), left.Minutes(), left.Seconds()));
  }
}
