#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Ordered.h"
#include "engine/objects/Template.h"
#include "game/meta/makeover/episodes/MakeOverSceneViewType.h"

class MakeoverEpisodeController;

class IMakeoverEpisodeOperations {
 public:
  virtual ~IMakeoverEpisodeOperations() = default;

  virtual IMakeoverEpisodeViewSet* GenerateEpisodeInScene(int EpisodeID) = 0;
  void OpenEpisode(int EpisodeId, int ViewId) { OpenEpisode(EpisodeId, MakeOverSceneViewType(ViewId), false); }
  virtual void OpenEpisode(int EpisodeId, MakeOverSceneViewType ViewId, bool IgnoreReveal) = 0;
  virtual MakeoverEpisodeController* GetEpisodeController(int EpisodeId) const = 0;
  virtual bool IsEpisodeAvailableInScene(int EpisodeId) const = 0;
  virtual void GenerateInitialEpisode() = 0;
  virtual void ClearAndReset() = 0;
};

class IMakeoverEpisodeProvider {
 public:
  virtual ~IMakeoverEpisodeProvider() = default;

  virtual std::string GetLocalEpisodeTemplatePath(int EpisodeID) const = 0;
  virtual TemplatePtr GetEpisodeTemplateFromLocal(int EpisodeID) const = 0;
  virtual TemplatePtr GetEpisodeTemplateFromAssetBundle(int EpisodeID) const = 0;
};

// Builds the episodes of the main scene, from the game's own content or from a bundle, and shows one at a time. Beside
// that one it keeps only the story's. An episode's number is that of its area.
class MakeoverAllEpisodeManager final : public Component,
                                        public IMakeoverEpisodeOperations,
                                        public IMakeoverEpisodeProvider {
 public:
  static inline Ref<MakeoverAllEpisodeManager> Instance;
  // The story's episode has been shown since the game started; later scenes show the view that the player opened last.
  static inline bool IsLatestSet = false;
  static inline int OnScreenEpisode = 0;

  static void Describe(Description<MakeoverAllEpisodeManager>& type);
  // The newest on the device that the story has opened. The next one's room waits for its first scene.
  static int GetHighestAvailableEpisode();

  // Nothing when one is open, and nothing at the first call of a fresh install, which begins with a level.
  void GenerateInitialEpisode() override;
  using IMakeoverEpisodeOperations::OpenEpisode;
  // Any but the story's episode comes with its reveal, unless it is open already.
  void OpenEpisode(int EpisodeId, MakeOverSceneViewType ViewId, bool IgnoreReveal) override;
  void OpenCurrentEpisode();
  // The story's episode has come. It also ends a visit to an earlier one.
  void ShowStorysRoom(int episode);
  void ChangeCurrentEpisode(int GivenEpisode) { CurrentEpisode = GivenEpisode; }

  // In place of one that is not on the device it builds the newest that is. None when it could build nothing.
  IMakeoverEpisodeViewSet* GenerateEpisodeInScene(int EpisodeID) override;
  // The episode's room has come with the game, or has been downloaded and read.
  bool CanBuild(int episode) const;
  MakeoverEpisodeController* GetEpisodeController(int EpisodeId) const override;
  bool IsEpisodeAvailableInScene(int EpisodeId) const override { return GetEpisodeController(EpisodeId); }
  void AddEpisodeToList(MakeoverEpisodeController* Episode);
  void SetEpisodeObjectAnchorsInScene(GameObject& EpisodeObj) const;
  void RemoveFromViewSetter(int Area) { ViewSetters.erase(Area); }
  void RemoveUnusedEpisodes(int episodeId);
  // A finished episode stays until another is opened.
  void UnloadEpisodeIfFinished() {}
  void ClearAndReset() override;

  std::string GetLocalEpisodeTemplatePath(int EpisodeID) const override;
  TemplatePtr GetEpisodeTemplateFromLocal(int EpisodeID) const override;
  TemplatePtr GetEpisodeTemplateFromAssetBundle(int EpisodeID) const override;

  void OnCreated() override { Instance = this; }

  std::vector<Ref<MakeoverEpisodeController>> AllEpisodes;
  OrderedMap<int, Ref<IMakeoverEpisodeViewSet>> ViewSetters;
  Ref<GameObject> ActiveEpisodeTemplate;
  Ref<MakeoverEpisodeController> ActiveEpisodeController;
  // The episode that the story has reached.
  int CurrentEpisode = 0;

 private:
  MakeoverEpisodeController* Build(int episode);
  MakeoverEpisodeController* BuildNewestOnDevice();
  MakeoverEpisodeController* Instantiate(int episode, const TemplatePtr& source) const;
  void ShowAnyRoom();
  void Activate(MakeoverEpisodeController& episode);
  void ShowView(int episode, MakeOverSceneViewType view);
  void PlayReveal();
  void EndReveal();

  Ref<GameObject> EpisodeSpawnRoot;
};
