#pragma once

#include "engine/objects/Template.h"
#include "game/liveops/feed/EventInfo.h"
#include "game/social/community/TabContentHandler.h"

class InboxPanelController;
class RewardCollectCard;

// The inbox's tab with news. It has a card for each event that reports its state while the inbox is open.
class Inbox_News final : public TabContentHandler {
 public:
  static void Describe(Description<Inbox_News>& type);
  static bool IsActiveAndProgressable(EventStatus status);

  void ShowContent() override;
  void CheckForCollectebleEvents();
  void CreateCardForEvent(const EventInfo& info, bool showAnimation);
  void OnEventUpdate(const EventInfo& updatedEvent);
  bool IsSpawnedCard(std::string_view name) const;

  void OnEnabled() override;

 private:
  void DropEndedCards();

  Ref<InboxPanelController> panel;
  TemplatePtr rewardCollectCardTemplate;
  std::vector<Ref<RewardCollectCard>> spawnedCard;
  Ref<GameObject> spawnParent;
  // The text that shows while the list is empty.
  Ref<GameObject> nothing;
};
