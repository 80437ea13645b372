#include "game/liveops/panel/EventScreens.h"

#include <map>

#include "engine/objects/GameObject.h"
#include "game/liveops/feed/NewsFeedEventBtnState.h"
#include "game/liveops/panel/ManageEventSidePanel.h"
#include "game/shell/popups/GamePopup.h"

REGISTER(EventScreens);

namespace {

template <class Result>
struct OwnedAnswer {
  Result operator()() const { return owner ? ask() : Result(); }

  Ref<Tracked> owner;
  std::function<Result()> ask;
};

std::map<StartEvent, OwnedAnswer<EventStartCheck>> startChecks;
std::map<StartEvent, OwnedAnswer<void>> unlockButtons;
OwnedAnswer<bool> duelRunning;
OwnedAnswer<bool> boosterJump;

}  // namespace

void EventScreens::AnswerStartCheck(StartEvent event, Ref<Tracked> owner, std::function<EventStartCheck()> check,
                                    std::function<void()> press) {
  startChecks[event] = {owner, std::move(check)};
  unlockButtons[event] = {owner, std::move(press)};
}

void EventScreens::AnswerDuelRunning(Ref<Tracked> owner, std::function<bool()> isRunning) {
  duelRunning = {owner, std::move(isRunning)};
}

void EventScreens::AnswerBoosterJump(Ref<Tracked> owner, std::function<bool()> isReady) {
  boosterJump = {owner, std::move(isReady)};
}

EventStartCheck EventScreens::GetStartCheck(StartEvent event) { return startChecks[event](); }

void EventScreens::PressUnlockButton(StartEvent event) { unlockButtons[event](); }

bool EventScreens::HasRunningDuel() { return duelRunning(); }

bool EventScreens::IsReadyForBoosterJump() const { return boosterJump(); }

void EventScreens::SetNewsFeedClick(GameObject& button, Callback<> action) {
  NewsFeedEventBtnState* const state = button.Get<NewsFeedEventBtnState>();
  if (!state) return;
  state->EventUnlockedClick.Clear();
  state->EventUnlockedClick.Add(state, std::move(action));
}

void EventScreens::ManageEventSidePanels(GameObject& place, bool isFromMainMap) {
  place.GetOrAdd<ManageEventSidePanel>().ManageEventSidePanels(isFromMainMap, place.GetAbove<GamePopup>());
}

bool EventScreens::IsEventSidePanelShowing() const { return ManageEventSidePanel::isSidePanelOpen; }
