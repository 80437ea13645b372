#pragma once

#include "engine/objects/Template.h"
#include "engine/time/Routine.h"
#include "game/social/community/TabContentHandler.h"
#include "game/social/inbox/InboxHandler.h"

class InboxMessageCard;
class InboxPanelController;

// The inbox's tab with letters. It makes their cards when the player first opens it.
class Inbox_Message final : public TabContentHandler {
 public:
  static void Describe(Description<Inbox_Message>& type);

  void ShowContent() override;
  void NotEmptyInboxView();
  void CantLoadMessageView();

 private:
  Routine CreateMessageCards();
  void OnStartMessageLoadDone(bool result, const InboxHandler::Messages& messages);
  void ShowCardsOrWhyNone();

  Ref<InboxPanelController> panel;
  std::vector<Ref<InboxMessageCard>> myMessages;
  TemplatePtr messageCardTemplate;
  Ref<GameObject> message_content;
  bool loadingMessage = false;
  bool hasLoaded = true;
  Running creating;
};
