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

// The marks on the main scene's buttons. An answer stands until its event is rechecked, which
// BridgeSignals::OnClaimChanged brings about.
class ExclamationIconManager final : public Component {
 public:
  static inline Ref<ExclamationIconManager> instance;
  static inline Event<> onCheckAllEventRaised;
  static inline Event<AllEvents> RecheckEventRaised;
  static void Describe(Description<ExclamationIconManager>& type);

  // More waits there than before: its mark returns although the button has been pressed since.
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
