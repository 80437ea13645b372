#pragma once

#include "game/meta/cutscenes/dialogue/MansionChatArea.h"
#include "game/meta/cutscenes/dialogue/MansionChatWindow.h"

// A speech box whose lines are complete text keys, without the prefix of an episode.
class DialogArea final : public MansionChatArea {
 protected:
  std::string TermOf(const std::string& line) const override { return line; }
};

// A second kind of dialogue window, which the story doesn't use. When it closes, the guest returns to the usual place.
class DialogWindow final : public MansionChatWindow {
 public:
  class Factory final : public MansionChatWindow::Factory {
    std::string_view TemplatePath() const override { return "Dialog/DialogWindowVariant"; }
  };

  static inline Ref<DialogWindow> Instance;

  void HideBlackScreen() override;
  void ResetSpineInMainScene();

 private:
  void Register() override { Instance = this; }
  void FillSlots(const ::Speech& speech) override;
  void HideInBetweenCharacter() override {}
};
