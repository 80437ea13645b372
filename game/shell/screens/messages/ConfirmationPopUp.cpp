/*
 * Fills one popup for both questions and plain messages. Ask shows the popup and fills it through
 * Init, while other callers show it themselves and then call Init.
 */
#include "game/shell/screens/messages/ConfirmationPopUp.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(ConfirmationPopUp);

void ConfirmationPopUp::Describe(Description<ConfirmationPopUp>& type) {
  type.Base<GamePopup>()
      .Field("m_headerBox", &ConfirmationPopUp::m_headerBox)
      .Field("m_description", &ConfirmationPopUp::m_description)
      .Field("AcceptBtnText", &ConfirmationPopUp::AcceptBtnText)
      .Field("m_okayButton", &ConfirmationPopUp::m_okayButton)
      .Field("noButton", &ConfirmationPopUp::noButton);
}

void ConfirmationPopUp::Ask(std::string_view question, Callback<> action) {
  auto* const popup = PopupManager::Instance->Show<ConfirmationPopUp>();
  // If the popup can't be shown, the action doesn't run, so nothing happens without the player's
  // consent.
  if (!popup) return;
  popup->Init(Terms::Get("Are you sure?"), {}, std::move(action), false);
  // This must follow Init, which writes its own message into the same label.
  popup->m_description->SetPlain(question);
}

void ConfirmationPopUp::Init(std::string_view header, std::string_view message, Callback<> action, bool wantSingleBtn) {
  m_headerBox->SetText(header);
  m_description->SetText(message);
  // Without this, a popup that is filled again would also run the action of the earlier question.
  m_okayButton->OnClick.Clear();
  m_okayButton->OnClick.Add(this, [this, action] {
    // Closing comes first, so the action can show another popup without this one being closed
    // after it.
    Close();
    action();
  });
  noButton->Object().SetActive(!wantSingleBtn);
  AcceptBtnText->SetTerm(wantSingleBtn ? "Ok" : "Yes");
}
