#pragma once

#include <string_view>

#include "game/shell/popups/GamePopup.h"

class Button;
class Text;

// Asks for a yes or a no, or only tells something. Call Init right after showing it.
class ConfirmationPopUp final : public GamePopup {
 public:
  static void Describe(Description<ConfirmationPopUp>& type);

  // "Are you sure?", before what cannot be taken back. The question may hold a player's name. No changes nothing.
  static void Ask(std::string_view question, Callback<> action);

  // OK hides the popup, then runs `action`. A later call replaces all of an earlier one.
  void Init(std::string_view header, std::string_view message, Callback<> action, bool wantSingleBtn);

 private:
  Ref<Text> m_headerBox;
  Ref<Text> m_description;
  Ref<Text> AcceptBtnText;
  Ref<Button> m_okayButton;
  Ref<Button> noButton;
};
