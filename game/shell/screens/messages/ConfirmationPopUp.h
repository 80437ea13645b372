#pragma once

#include <string_view>

#include "game/shell/popups/GamePopup.h"

class Button;
class Text;

// Asks for a yes or a no, or only tells something. Call Init right after showing it.
class ConfirmationPopUp final : public GamePopup {
 public:
  static void Describe(Description<ConfirmationPopUp>& type);

  // OK hides the popup, then runs `action`. A later call replaces all of an earlier one.
  void Init(std::string_view header, std::string_view message, Callback<> action, bool wantSingleBtn);

 private:
  Ref<Text> m_headerBox;
  Ref<Text> m_description;
  Ref<Text> AcceptBtnText;
  Ref<Button> m_okayButton;
  Ref<Button> noButton;
};
