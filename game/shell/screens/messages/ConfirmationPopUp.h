#pragma once

#include <string_view>

#include "game/shell/popups/GamePopup.h"

class Button;
class Text;

// Asks a yes-or-no question, or only tells the player something. Call Init right after you have shown it.
class ConfirmationPopUp final : public GamePopup {
 public:
  static void Describe(Description<ConfirmationPopUp>& type);

  // Call this before something that can't be undone. Asks "Are you sure?" with `question` below, and runs `action` if
  // the player presses Yes. Tags in `question` have no effect, so it can contain a player's name.
  static void Ask(std::string_view question, Callback<> action);

  // Fills the popup. Its Yes or OK button closes it and then runs `action`. With `wantSingleBtn` there is no No button.
  void Init(std::string_view header, std::string_view message, Callback<> action, bool wantSingleBtn);

 private:
  Ref<Text> m_headerBox;
  Ref<Text> m_description;
  Ref<Text> AcceptBtnText;
  Ref<Button> m_okayButton;
  Ref<Button> noButton;
};
