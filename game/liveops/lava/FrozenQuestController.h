#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "game/shell/helpers/ItemAmountPair.h"

class BaseTimer;
class FrozenQuestEvent;
class Text;

// Leads to the lava quest's popup for its state, writes its countdown wherever it shows, and reports it.
class FrozenQuestController final : public Component {
 public:
  static constexpr char kTitle[] = "Lava Quest";
  static inline Ref<FrozenQuestController> Instance;

  static void Describe(Description<FrozenQuestController>& type);
  // Each press on the invitation's button.
  static void StartEvent();
  // A cycle is closed, or its end is looked at; with the share when he has that.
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
