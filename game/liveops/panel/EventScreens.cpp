/*
 * Passes questions and requests about events on to whoever can handle them. The two checks are
 * kept outside the component, so an event can set them before an EventScreens exists.
 */
#include "game/liveops/panel/EventScreens.h"

#include "engine/objects/GameObject.h"
#include "game/liveops/feed/NewsFeedEventBtnState.h"
#include "game/liveops/panel/ManageEventSidePanel.h"
#include "game/shell/popups/GamePopup.h"

REGISTER(EventScreens);

namespace {

struct OwnedAnswer {
  // The owner is tested first, since the function may use it and must not run once it is gone.
  // Before a check is set there is no owner, so the answer is false and the empty function isn't
  // called.
  bool operator()() const { return owner && ask(); }

  Ref<Tracked> owner;
  std::function<bool()> ask;
};

OwnedAnswer duelRunning;
OwnedAnswer boosterJump;

}  // namespace

void EventScreens::SetDuelRunningCheck(Ref<Tracked> owner, std::function<bool()> isRunning) {
  // Replaces the previous check, whoever owned it.
  duelRunning = {owner, std::move(isRunning)};
}

void EventScreens::SetBoosterJumpCheck(Ref<Tracked> owner, std::function<bool()> isReady) {
  boosterJump = {owner, std::move(isReady)};
}

bool EventScreens::HasRunningDuel() { return duelRunning(); }

bool EventScreens::IsReadyForBoosterJump() const { return boosterJump(); }

void EventScreens::SetNewsFeedClick(GameObject& button, Callback<> action) {
  NewsFeedEventBtnState* const state = button.Get<NewsFeedEventBtnState>();
  if (!state) return;
  // Cleared first, so that one press runs one action however often this is called.
  state->EventUnlockedClick.Clear();
  state->EventUnlockedClick.Add(state, std::move(action));
}

void EventScreens::ManageEventSidePanels(GameObject& place, bool isFromMainMap) {
  place.GetOrAdd<ManageEventSidePanel>().ManageEventSidePanels(isFromMainMap, place.GetAbove<GamePopup>());
}

bool EventScreens::IsEventSidePanelShowing() const { return ManageEventSidePanel::isSidePanelOpen; }
