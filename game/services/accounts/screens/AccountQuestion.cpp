/*
 * Shows a question as a popup and delivers the answer through a promise: a button stores its
 * choice and closes the popup, and OnClose resolves the promise.
 */
#include "game/services/accounts/screens/AccountQuestion.h"

#include "game/shell/popups/PopupManager.h"

REGISTER(AccountQuestion);

void AccountQuestion::Describe(Description<AccountQuestion>& type) {
  type.Base<GamePopup>()
      .Call("PlayTogether", &AccountQuestion::PlayTogether)
      .Call("PlayApart", &AccountQuestion::PlayApart);
}

Promise<AccountQuestion::Answer> AccountQuestion::Ask(const char* question) {
  wasClosed = false;
  auto* const popup = dynamic_cast<AccountQuestion*>(::PopupManager::Instance->Show(question));
  // If no such popup can be shown, the caller gets None at once, but TakeClosed stays false.
  if (!popup) return Promise<Answer>::Done(Answer::None);
  popup->answer = Promise<Answer>::OwnedBy(popup);
  return popup->answer;
}

void AccountQuestion::Choose(Answer choice) {
  if (IsClosing()) return;
  chosen = choice;
  Close();
}

void AccountQuestion::OnClose() {
  GamePopup::OnClose();
  // Still None if no button was pressed.
  wasClosed = chosen == Answer::None;
  answer.Resolve(chosen);
}
