#include "game/liveops/feed/Inbox_News.h"

#include <algorithm>

#include "engine/objects/Description.h"
#include "game/liveops/feed/EventInfo.h"
#include "game/liveops/feed/InboxPanelController.h"
#include "game/liveops/feed/RewardCollectCard.h"
#include "game/social/community/TabContentHandler.h"

REGISTER(Inbox_News);

void Inbox_News::Describe(Description<Inbox_News>& type) {
  type.Base<TabContentHandler>()
      .Field("panel", &Inbox_News::panel)
      .Field("rewardCollectCardTemplate", &Inbox_News::rewardCollectCardTemplate)
      .Field("spawnParent", &Inbox_News::spawnParent)
      .Field("nothing", &Inbox_News::nothing);
}

bool Inbox_News::IsActiveAndProgressable(EventStatus status) {
  return status == EventStatus::active || status == EventStatus::activeAndCanCollect ||
         status == EventStatus::available;
}

void Inbox_News::OnEnabled() {
  InboxPanelController::InBoxEventDataUpdate.AddWhileEnabled(this, &Inbox_News::OnEventUpdate);
}

void Inbox_News::ShowContent() {
  CheckForCollectebleEvents();
  TabContentHandler::ShowContent();
}

void Inbox_News::CheckForCollectebleEvents() {
  DropEndedCards();
  for (const EventInfo& info : panel->allEventInfo) {
    if (IsActiveAndProgressable(info.status) && !IsSpawnedCard(info.eventName)) CreateCardForEvent(info, false);
  }
}

void Inbox_News::CreateCardForEvent(const EventInfo& info, bool showAnimation) {
  spawnedCard.push_back(rewardCollectCardTemplate->Spawn<RewardCollectCard>(spawnParent));
  spawnedCard.back()->SetCardInfo(info, showAnimation && isActive());
  // Put the cards above the rows of `NewsFeedPopupController`, which are in the same list.
  spawnedCard.back()->Object().SetSibling(int(spawnedCard.size()) - 1);
  nothing->SetActive(false);
}

void Inbox_News::OnEventUpdate(const EventInfo& updatedEvent) {
  DropEndedCards();
  if (IsActiveAndProgressable(updatedEvent.status) && !IsSpawnedCard(updatedEvent.eventName))
    CreateCardForEvent(updatedEvent, true);
}

void Inbox_News::DropEndedCards() {
  for (const EventInfo& info : panel->allEventInfo) {
    if (IsActiveAndProgressable(info.status)) continue;
    const auto card = std::ranges::find(spawnedCard, info.eventName, [](const auto& own) { return own->EventName(); });
    if (card == spawnedCard.end()) continue;
    isActive() ? (*card)->RemoveCard() : (*card)->Object().Destroy();
    spawnedCard.erase(card);
  }
}

bool Inbox_News::IsSpawnedCard(std::string_view name) const {
  return std::ranges::any_of(spawnedCard, [name](const auto& card) { return card->EventName() == name; });
}
