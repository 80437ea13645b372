#pragma once

#include "game/liveops/common/EventHintPopup.h"
#include "game/liveops/common/EventPopup.h"

// The base of the lava quest's start popup and of its board. Their countdown comes from FrozenQuestController, because
// a run may outlast the schedule.
class FrozenQuestPopup : public EventPopup {
 public:
  void OnPopupOpen() override;
  void OnClose() override;
};

// Explains how the lava quest works, and shows the days of the current cycle.
class FrozenQuestHintPopUp final : public EventHintPopup {
 public:
  void OnPopupOpen() override;
};

// A label that shows one of the lava quest's numbers.
class FrozenQuestNumberText : public Component {
 public:
  static void Describe(Description<FrozenQuestNumberText>& type);

  void OnEnabled() override;

 private:
  virtual std::string Number() const = 0;

  // A text key with a place for the number. If it is empty, the label shows only the number.
  std::string messageFormat;
  Ref<Text> targetText;
};

class FrozenQuestGrandPrizeCoinsTextUI final : public FrozenQuestNumberText {
  std::string Number() const override;
};

class FrozenQuestTotalPlayersUIText final : public FrozenQuestNumberText {
  std::string Number() const override;
};
