#pragma once

#include <map>
#include <utility>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "game/core/items/AllEvents.h"

struct ExclamationMark {
  static void Describe(Description<ExclamationMark>& type);
  void Show(bool shown) const;

  AllEvents eventName = AllEvents::none;
  Ref<GameObject> exclamationMarkTransform;
};

// Shows the marks on the buttons of the main screen, and remembers which events have something to claim. Raise
// BridgeSignals::OnClaimChanged when that changes for an event. Otherwise its mark stays as it is.
class ExclamationIconManager final : public Component {
 public:
  static inline Ref<ExclamationIconManager> instance;
  static inline Event<> onCheckAllEventRaised;
  static inline Event<AllEvents> RecheckEventRaised;
  static void Describe(Description<ExclamationIconManager>& type);

  // Call this when the player can claim one more thing in an event. Its mark returns, even if the button was pressed.
  static void TellOfNew(AllEvents eventType);

  void Add(const ExclamationMark& mark);
  void CheckAllForClaimableReward();
  void RecheckEvent(AllEvents eventType);
  std::pair<bool, AllEvents> GetEventStatusFromLookup(AllEvents eventName);
  void UpdateInLookup(AllEvents eventName, bool status) { eventExclamationIconStatus[eventName] = status; }

  void OnCreated() override;
  void OnStart() override;

 private:
  Routine CheckOnceEventsHaveStarted();

  std::map<AllEvents, bool> eventExclamationIconStatus;
  std::vector<ExclamationMark> allExclamationMark;
  bool hasChecked = false;
};
