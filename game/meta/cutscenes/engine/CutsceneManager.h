#pragma once

#include <memory>

#include "engine/motion/Tween.h"
#include "engine/objects/Event.h"
#include "game/core/services/InjectedBaseManager.h"
#include "game/meta/cutscenes/engine/Cutscene.h"

class CutsceneDataManager;
class Signals;
struct CutsceneData;

// Plays the cutscenes of the main scene, one at a time. The HUD is hidden meanwhile.
//
//   cutscenes->PlayCutsceneByName("gamestart").Then(this, &Story::GoOn);
class CutsceneManager final : public InjectedBaseManager<CutsceneManager> {
 public:
  static inline Ref<CutsceneManager> Instance;
  // Raised twice a second with the running cutscene, and with null at its end. Only developers' tools listen.
  static inline Event<const Cutscene*> OnPolled;

  static void Describe(Description<CutsceneManager>& type);

  // Plays a cutscene. The promise is resolved when the cutscene has ended and the next one may start. It is resolved at
  // once if the cutscene is missing or can't be built, and rejected if another one is running. To go on with an
  // interrupted cutscene, pass the number from the last call of `onAdvanced` as `playedCommands`.
  Promise<> PlayCutsceneByName(std::string_view name, int playedCommands = 0, Callback<int> onAdvanced = {});
  // These two throw if the cutscene can't be built.
  Promise<> PlayCutsceneById(int id);
  Promise<> PlayCutsceneByData(const CutsceneData& record);

  // These four build a cutscene, but don't start it. They return null if there is no data for it, and throw if one of
  // its commands is unknown.
  std::shared_ptr<Cutscene> GetCutscene(std::string_view name);
  std::shared_ptr<Cutscene> GetCutsceneById(int id);
  std::shared_ptr<Cutscene> GetCutsceneByData(const CutsceneData* record);
  std::shared_ptr<Cutscene> CreateCutscene(const CutsceneData& record);
  const CutsceneData* GetCutsceneDataByName(std::string_view name) const;
  const std::vector<CutsceneData>& GetCutsceneDataList() const;

  // Makes this the current cutscene. Returns false if there is one already.
  bool SetCutscene(std::shared_ptr<Cutscene> cutscene);
  Promise<> StartCutscene();
  bool IsAnyCutsceneRunning() const { return currentCutscene != nullptr; }
  // Call this if another cutscene follows the running one within a moment. The HUD then stays hidden between the two.
  void KeepHudAway() { keepsHudAway = IsAnyCutsceneRunning(); }
  bool PauseCutscene();
  void ResumeCutscene();
  void SkipCutscene();

  // The next five functions are for developers.
  void PlayLastCutscene() { PlayCutsceneByName(std::string(DebugCurrentCutsceneName)); }
  void ListNotFinishedCommands() const;
  void ListCurrentStateOfCommands() const;
  void RequirementValidation();
  void ParseValidation();

  void OnCreated() override { Instance = this; }
  bool CanInitialize() override;
  Routine InitializeManager() override;

  bool CutsceneLogs = false;
  std::string DebugCurrentCutsceneName;
  std::shared_ptr<Cutscene> currentCutscene;
  Ref<CutsceneSkipButton> cutsceneSkipButton;
  float characterOutduration = 0;

 private:
  Promise<> Play(std::shared_ptr<Cutscene> cutscene);
  void Poll();
  void OnCutsceneComplete(const Cutscene* played);
  template <class F>
  void ValidateEach(F validate);

  Ref<CutsceneDataManager> _cutsceneDataManager;
  Ref<Container> _container;
  Ref<Signals> _signalBus;
  Tween poll;
  bool keepsHudAway = false;
  Tween hudsReturn;
  // The names of the cutscenes that are being built. With them CreateCutscene notices a cutscene that contains itself,
  // which could never be finished.
  std::vector<std::string> building;
  // Keeps cutscenes alive that have ended in this frame. The calls that ended them may still be running.
  std::vector<std::shared_ptr<Cutscene>> justEnded;
};
