#pragma once

#include "game/liveops/common/EventHintPopup.h"
#include "game/liveops/common/EventPopup.h"

// The base of the lava quest's start popup and board, whose clock is the run's and not the schedule's.
class FrozenQuestPopup : public EventPopup {
 public:
  void OnPopupOpen() override;
  void OnClose() override;
};

// With the days of the cycle.
class FrozenQuestHintPopUp final : public EventHintPopup {
 public:
  void OnPopupOpen() override;
};

// A label with one of the quest's numbers in it. Fields: messageFormat (a term), targetText.
class FrozenQuestNumberText : public Component {
 public:
  static void Describe(Description<FrozenQuestNumberText>& type);

  void OnEnabled() override;

 private:
  virtual std::string Number() const = 0;

  std::string messageFormat;
  Ref<Text> targetText;
};

class FrozenQuestGrandPrizeCoinsTextUI final : public FrozenQuestNumberText {
  std::string Number() const override;
};

class FrozenQuestTotalPlayersUIText final : public FrozenQuestNumberText {
  std::string Number() const override;
};
