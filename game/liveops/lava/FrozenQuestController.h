#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "game/shell/helpers/ItemAmountPair.h"

class BaseTimer;
class FrozenQuestEvent;
class Text;

// Opens the popup that fits the lava quest's state, writes the countdown into all labels that show it, and reports to
// analytics.
class FrozenQuestController final : public Component {
 public:
  static constexpr char kTitle[] = "Lava Quest";
  static inline Ref<FrozenQuestController> Instance;

  static void Describe(Description<FrozenQuestController>& type);
  // Reports each press on the button of FrozenQuestInfoPopUp.
  static void StartEvent();
  // Reports that a cycle was closed, or that the player has opened the popup of a closed one. `rewardData` is the
  // player's share, if they were paid one.
  static void EventComplete(std::optional<ItemAmountPair> rewardData = {});
  static void CollectTargetEvent(int rank);
  static void ReportShare(const ItemAmountPair& share);

  void OnButtonClick_Play();
  void OnCheckForNewMatchmaking();
  void OnMainLevelPanelVisited();

  void AddTimerText(Text& label);
  void RemoveTimerText(const Ref<Text>& label) { std::erase(Timers, label); }
  void OnRefreshUITimer();

  void OnCreated() override;

  std::string TimerString;

 private:
  void RegisterTimerEvents();
  BaseTimer* ShownCountdown() const;

  Ref<FrozenQuestEvent> m_frozenQuestEvent;
  std::vector<Ref<Text>> Timers;
};
