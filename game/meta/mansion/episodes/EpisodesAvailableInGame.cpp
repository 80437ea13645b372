/*
 * Builds the list of episode cards, numbered from 1 to the highest published area, and scrolls to
 * the active one. Build runs each time the tab is enabled and when the active area has arrived; it
 * destroys the old cards and spawns new ones. CharInfos must be loaded before the cards, because
 * each card asks GetEpisodeDetails for its texts and pictures. LockEpisode sets what the next
 * build animates, while the cards report their locks into the static LockedEpisodesIds, which
 * outlasts the cards.
 */
#include "game/meta/mansion/episodes/EpisodesAvailableInGame.h"

#include <algorithm>

#include "engine/files/Assets.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/time/Routine.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"
#include "game/core/services/GameDelegates.h"
#include "game/meta/mansion/episodes/MansionEpisodeAbout.h"
#include "game/meta/quests/screens/TasksPopup.h"
#include "game/shell/popups/PopupManager.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"
#include "game/startup/delivery/screens/AllBundleDownloadPopup.h"

REGISTER(EpisodesAvailableInGame);

void EpisodesAvailableInGame::Describe(Description<EpisodesAvailableInGame>& type) {
  using Self = EpisodesAvailableInGame;
  type.Inject(&Self::_popupManager)
      .Field("ListItemRect", &Self::ListItemRect)
      .Field("EpisodeRefObject", &Self::EpisodeRefObject)
      .Field("EpisodeTargetParent", &Self::EpisodeTargetParent)
      .Field("CommingSoonEpisode", &Self::CommingSoonEpisode)
      .Call("OnNewsItemClicked", &Self::OnNewsItemClicked)
      .Call("OnBackClicked", &Self::OnBackClicked)
      .Call("OnDownloadButtonClick", &Self::OnDownloadButtonClick)
      .Call("ShowTasks", &Self::ShowTasks);
}

// Builds the cards again each time, because the story may have moved on while another tab was open.
void EpisodesAvailableInGame::OnEnabled() {
  GameDelegates::onActiveAreaDownloaded.AddWhileEnabled(this, &EpisodesAvailableInGame::OnActiveEpisodeDownloaded);
  Run(Build());
}

// Makes the list visible again in case OnNewsItemClicked has hidden it.
void EpisodesAvailableInGame::OnDisabled() { OnBackClicked(); }

const CharactersInfoHolder::EpisodeDetails* EpisodesAvailableInGame::GetEpisodeDetails(int EpisodeID) const {
  // Nothing is loaded before the first Build. The returned pointer leads into CharInfos, so don't
  // keep it across another Build.
  if (!CharInfos) return nullptr;
  const auto& all = CharInfos->AllEpisodesDetails;
  const auto found = std::ranges::find(all, EpisodeID, &CharactersInfoHolder::EpisodeDetails::EpisodeIndex);
  return found == all.end() ? nullptr : &*found;
}

// LockEpisode(4) makes card 4 unlock and card 3 finish. The id has to be in the set, because a
// card plays the unlock animation only if it finds itself there.
void EpisodesAvailableInGame::LockEpisode(int lockEpisode) {
  newAreaIndex = lockEpisode;
  IsCompleteAnimationPlay = true;
  LockedEpisodesIds.insert(lockEpisode);
}

void EpisodesAvailableInGame::OnActiveEpisodeDownloaded() {
  // Without the old ids, the new cards show their state at once instead of playing the unlock
  // animation.
  LockedEpisodesIds.clear();
  Run(Build());
}

Routine EpisodesAvailableInGame::Build() {
  CharInfos = Assets::Load<CharactersInfoHolder>(CharactersInfoHolder::kPath);
  co_await NextFrame();
  OnBackClicked();
  // The list is emptied before the new cards are added, so card n is again at index n - 1. A card
  // that is already gone is skipped.
  for (const Ref<GameObject>& card : std::exchange(GenerateObjects, {})) {
    if (card) card->Destroy();
  }
  const int count = MyAssetBundleManager::instance->MaxAreaNumberInAssetBundle;
  for (int number = 1; number <= count; ++number) AddCard(number);
  // Reset only after the cards have read it, so the finish animation plays in one build and not in
  // the next.
  IsCompleteAnimationPlay = false;
  CommingSoonEpisode->SetActive(true);
  CommingSoonEpisode->SetSibling(-1);
  // The story can be past the last published area: area 7 of 6 scrolls to card 6, at index 5. With
  // 0 there is no card to scroll to.
  const int current = std::min(MyAssetBundleManager::ActiveArea(), count);
  if (current > 0) ListItemRect->Show(*GenerateObjects[current - 1]->Get<Rect>());
}

void EpisodesAvailableInGame::AddCard(int number) {
  MansionEpisodeAbout& card = *EpisodeRefObject->Spawn<MansionEpisodeAbout>(EpisodeTargetParent);
  GenerateObjects.push_back(&card.Object());
  // Only ever adds an id. Ids leave the set when a card has played its unlock animation or when
  // the active area has arrived.
  const auto noteLock = [number](bool isLocked) {
    if (isLocked) LockedEpisodesIds.insert(number);
  };
  card.InitThisEpisode(number, {this, noteLock}, IsCompleteAnimationPlay, newAreaIndex);
}

void EpisodesAvailableInGame::OnNewsItemClicked() { ListItemRect->Object().SetActive(false); }

void EpisodesAvailableInGame::OnBackClicked() {
  if (ListItemRect) ListItemRect->Object().SetActive(true);
}

void EpisodesAvailableInGame::OnDownloadButtonClick() {
  HideTasksPopup();
  _popupManager->Show<AllBundleDownloadPopup>();
}

void EpisodesAvailableInGame::HideTasksPopup() { _popupManager->Hide<TasksPopup>(); }

void EpisodesAvailableInGame::ShowTasks() {
  if (TasksPopup* const popup = Object().GetAbove<TasksPopup>()) popup->ShowTabMe("TODO");
}
