#pragma once

#include <memory>
#include <set>

#include "engine/objects/Component.h"
#include "game/meta/mansion/episodes/CharactersInfoHolder.h"

class PopupManager;
class Scroll;
class Template;

// The story tab of the tasks popup: a card for each area that is published. Template: mansion/episode-list.
class EpisodesAvailableInGame final : public Component {
 public:
  static inline Ref<EpisodesAvailableInGame> Instance;
  // Cards that were seen locked, and so are owed their unlock animation.
  static inline std::set<int> LockedEpisodesIds;

  static void Describe(Description<EpisodesAvailableInGame>& type);

  // None for an unknown number.
  const CharactersInfoHolder::EpisodeDetails* GetEpisodeDetails(int EpisodeID) const;
  // The next list shows this card being unlocked, and the one before it being finished.
  void LockEpisode(int lockEpisode);
  void OnActiveEpisodeDownloaded();
  void OnNewsItemClicked();
  void OnBackClicked();
  void OnDownloadButtonClick();
  void HideTasksPopup();
  // Changes over to the list of tasks.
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
