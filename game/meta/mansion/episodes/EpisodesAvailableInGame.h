#pragma once

#include <memory>
#include <set>

#include "engine/objects/Component.h"
#include "game/meta/mansion/episodes/CharactersInfoHolder.h"

class PopupManager;
class Scroll;
class Template;

// The story tab of the tasks popup, with a card for each published episode. Template: mansion/episode-list.
class EpisodesAvailableInGame final : public Component {
 public:
  static inline Ref<EpisodesAvailableInGame> Instance;
  // The episodes that the player has seen locked. When such an episode is open, its card plays the unlock animation.
  static inline std::set<int> LockedEpisodesIds;

  static void Describe(Description<EpisodesAvailableInGame>& type);

  // Returns null if there is no such episode.
  const CharactersInfoHolder::EpisodeDetails* GetEpisodeDetails(int EpisodeID) const;
  // When the list is built next, the card of `lockEpisode` shows how it is unlocked, and the card before it how it is
  // finished.
  void LockEpisode(int lockEpisode);
  void OnActiveEpisodeDownloaded();
  void OnNewsItemClicked();
  void OnBackClicked();
  void OnDownloadButtonClick();
  void HideTasksPopup();
  // Switches to the tab with the tasks.
  void ShowTasks();

  void OnCreated() override { Instance = this; }
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Routine Build();
  void AddCard(int number);

  Ref<Scroll> ListItemRect;
  Ref<PopupManager> _popupManager;
  std::shared_ptr<const Template> EpisodeRefObject;
  Ref<GameObject> EpisodeTargetParent;
  Ref<GameObject> CommingSoonEpisode;
  std::vector<Ref<GameObject>> GenerateObjects;
  bool IsCompleteAnimationPlay = false;
  int newAreaIndex = 0;
  std::shared_ptr<const CharactersInfoHolder> CharInfos;
};
