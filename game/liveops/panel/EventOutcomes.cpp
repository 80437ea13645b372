#include "game/liveops/panel/EventOutcomes.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "game/core/app/SceneNames.h"
#include "game/liveops/daily/WelcomeBackManager.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/liveops/framework/starters/MyEventsInitializer.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/screens/PopupButton.h"
#include "game/shell/turns/Greeting.h"
#include "game/shell/turns/Turns.h"
#include "game/startup/home/PopUpAutoOpenManager.h"

REGISTER(EventOutcomes);

namespace {

// The popup of the event whose outcome comes first; empty when there is none to tell.
std::string PopupToOpen() {
  // With a doubtful clock no prize is paid.
  if (TimeCheck::IsTimeMismatchFound()) return {};
  // Nobody is greeted with what he has lost weeks ago: that has time until after his first level.
  const bool isWelcomedBack = WelcomeBackManager::IsTimerExpired();
  const MyEventsInitializer* told = nullptr;
  for (const MyEventsInitializer* const event : Scenes::FindAll<MyEventsInitializer>()) {
    if (!event->HasOutcome() || (isWelcomedBack && !event->IsClaimAvailable())) continue;
    if (!told || (event->IsClaimAvailable() && !told->IsClaimAvailable())) told = event;
  }
  return told ? told->Object().Get<PopupButton>()->Popup() : std::string();
}

void Open() { PopupManager::Instance->Show(PopupToOpen()); }

const Greetings::Row kOutcome({.window = "EventOutcome",
                               .rank = Greeting::Rank::Outcome,
                               .isDue = [] { return !PopupToOpen().empty(); },
                               .show = &Open});

}  // namespace

void EventOutcomes::OnCreated() {
  Instance = this;
  WeekMonthlyEventTimer::OnRoundOver.Add(
      this, [this](const WeekMonthlyEventTimer&) { TellHere([] { return !PopupToOpen().empty(); }, &Open); });
}

void EventOutcomes::TellHere(std::function<bool()> isWaiting, std::function<void()> open) {
  telling.Stop();
  telling = RunAlways(OpenWhenFree(std::move(isWaiting), std::move(open)));
}

Routine EventOutcomes::OpenWhenFree(std::function<bool()> isWaiting, std::function<void()> open) {
  // After a press on the main screen he may have more to do there.
  constexpr double kPause = 2;
  for (;;) {
    co_await RealSeconds(kPause);
    const Turn turn = Turns::Join(TurnOf::Window);
    const bool comes = co_await turn.Comes();
    if (Scenes::Active().Name() != SceneNames::kMain || !isWaiting()) co_return;
    if (comes && !PopUpAutoOpenManager::Instance->IsAutoOpenRunning()) co_return open();
  }
}
