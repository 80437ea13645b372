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

// Builds the episodes in the main scene, and shows one of them at a time. Some come with the game, others in a download
// (a bundle). Only two are kept: the shown one, and the story's, which is the one that the story has reached. An
// episode has the same number as its area.
class MakeoverAllEpisodeManager final : public Component,
                                        public IMakeoverEpisodeOperations,
                                        public IMakeoverEpisodeProvider {
 public:
  static inline Ref<MakeoverAllEpisodeManager> Instance;
  // True after the story's episode has been shown once since the game started. The next main scenes then begin with the
  // view that the player opened last.
  static inline bool IsLatestSet = false;
  static inline int OnScreenEpisode = 0;

  static void Describe(Description<MakeoverAllEpisodeManager>& type);
  // Returns the newest episode that is on this device and whose room the story has already shown.
  static int GetHighestAvailableEpisode();

  // Shows the first episode of a new main scene. Does nothing if an episode is open. Also does nothing at the first
  // call in a new installation, which begins with a level.
  void GenerateInitialEpisode() override;
  using IMakeoverEpisodeOperations::OpenEpisode;
  // Opens an episode in one of its views. Episodes other than the story's begin with their reveal, unless they are open
  // already or `IgnoreReveal` is true.
  void OpenEpisode(int EpisodeId, MakeOverSceneViewType ViewId, bool IgnoreReveal) override;
  void OpenCurrentEpisode();
  // Call this when the story's episode has been downloaded. Opens its room. If the player is visiting another episode,
  // the visit ends.
  void ShowStorysRoom(int episode);
  void ChangeCurrentEpisode(int GivenEpisode) { CurrentEpisode = GivenEpisode; }

  // Builds an episode. If it isn't on this device, builds the newest one that is. Returns null if nothing could be
  // built.
  IMakeoverEpisodeViewSet* GenerateEpisodeInScene(int EpisodeID) override;
  // Whether the episode's room is there. It must have come with the game, or have been downloaded and read.
  bool CanBuild(int episode) const;
  MakeoverEpisodeController* GetEpisodeController(int EpisodeId) const override;
  bool IsEpisodeAvailableInScene(int EpisodeId) const override { return GetEpisodeController(EpisodeId); }
  void AddEpisodeToList(MakeoverEpisodeController* Episode);
  void SetEpisodeObjectAnchorsInScene(GameObject& EpisodeObj) const;
  void RemoveFromViewSetter(int Area) { ViewSetters.erase(Area); }
  void RemoveUnusedEpisodes(int episodeId);
  // Does nothing, because a finished episode stays until another one is opened.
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
  // The number of the episode that the story has reached.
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
