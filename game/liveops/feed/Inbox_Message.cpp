/*
 * Fills the letters tab with one card per letter. ShowContent decides whether the cards can stay;
 * if not, it destroys them and starts CreateMessageCards, which requests the letters, waits for
 * OnStartMessageLoadDone and spawns new cards. Both paths end in ShowCardsOrWhyNone, which also
 * covers the case that there are no cards.
 */
#include "game/liveops/feed/Inbox_Message.h"

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/time/Routine.h"
#include "game/core/services/InternetChecker.h"
#include "game/liveops/feed/InboxMessageCard.h"
#include "game/liveops/feed/InboxPanelController.h"
#include "game/liveops/feed/Inbox_NoData.h"
#include "game/social/community/TabContentHandler.h"
#include "game/social/inbox/InboxHandler.h"
#include "game/social/inbox/InboxMessage.h"

REGISTER(Inbox_Message);

void Inbox_Message::Describe(Description<Inbox_Message>& type) {
  type.Base<TabContentHandler>()
      .Field("panel", &Inbox_Message::panel)
      .Field("messageCardTemplate", &Inbox_Message::messageCardTemplate)
      .Field("message_content", &Inbox_Message::message_content);
}

void Inbox_Message::ShowContent() {
  if (creating) return;
  // Letters may have arrived since the cards were made, if the inbox was left open.
  const bool isUpToDate = !myMessages.empty() && myMessages.size() == InboxHandler::instance->inboxMessages.size();
  if (isUpToDate || InternetChecker::IsInternetOff()) return ShowCardsOrWhyNone();
  for (const auto& card : std::exchange(myMessages, {})) card->Object().Destroy();
  if (hasLoaded) panel->ShowLoading();
  // This routine goes on while the player looks at another tab. Otherwise the list would stay half finished.
  creating = RunAlways(CreateMessageCards());
}

Routine Inbox_Message::CreateMessageCards() {
  constexpr float kStep = 0.1f;
  // Load the letters again. Those that the main screen has loaded may be out of date.
  loadingMessage = true;
  // The flag must be set before the request: if the answer came at once, setting it afterwards
  // would leave the loop waiting forever.
  InboxHandler::instance->LoadInboxMessages({this, &Inbox_Message::OnStartMessageLoadDone});
  while (loadingMessage) co_await Seconds(kStep);
  // This copy keeps the loop valid if the handler's list changes during the frames between cards.
  const InboxHandler::Messages messages = InboxHandler::instance->inboxMessages;
  for (const InboxMessage& message : messages) {
    myMessages.push_back(messageCardTemplate->Spawn<InboxMessageCard>(message_content));
    myMessages.back()->UpdateData(message);
    co_await EndOfFrame();
  }
  co_await Seconds(kStep);
  panel->HideLoading();
  ShowCardsOrWhyNone();
}

void Inbox_Message::OnStartMessageLoadDone(bool result, const InboxHandler::Messages& messages) {
  hasLoaded = result;
  // After a failed load nothing is taken over, and the cards are made from what the handler
  // already has.
  if (result) InboxHandler::instance->TakeLoaded(messages);
  loadingMessage = false;
}

void Inbox_Message::NotEmptyInboxView() { panel->noDataHandler->CheckForEmptyCase(); }

void Inbox_Message::CantLoadMessageView() {
  constexpr float kSecondsBetweenTries = 3;
  panel->noDataHandler->CheckForEmptyCase(hasLoaded);
  if (hasLoaded) return;
  // A failed try that leaves no cards leads here again through ShowContent, so the tries go on
  // every three seconds while the tab is active.
  Tween::After(this, kSecondsBetweenTries, [this] {
    if (isActive()) ShowContent();
  });
}

void Inbox_Message::ShowCardsOrWhyNone() {
  myMessages.empty() ? CantLoadMessageView() : NotEmptyInboxView();
  TabContentHandler::ShowContent();
  InboxHandler::instance->MarkSeen();
}
