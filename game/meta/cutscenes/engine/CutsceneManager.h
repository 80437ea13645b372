#pragma once

#include <memory>

#include "engine/motion/Tween.h"
#include "engine/objects/Event.h"
#include "game/core/services/InjectedBaseManager.h"
#include "game/meta/cutscenes/engine/Cutscene.h"

class CutsceneDataManager;
class Signals;
struct CutsceneData;

// Plays the cutscenes of the main scene, one at a time, with the HUD out of the way.
//
//   cutscenes->PlayCutsceneByName("gamestart").Then(this, &Story::GoOn);
class CutsceneManager final : public InjectedBaseManager<CutsceneManager> {
 public:
  static inline Ref<CutsceneManager> Instance;
  // For the developers' aids: twice a second with the running cutscene, and with none at its end.
  static inline Event<const Cutscene*> OnPolled;

  static void Describe(Description<CutsceneManager>& type);

  // Resolved at the end, when the next one may start; at once for one that is missing or cannot be built. Rejected
  // while another one runs. One that was cut off is taken up behind the commands that it had played.
  Promise<> PlayCutsceneByName(std::string_view name, int playedCommands = 0, Callback<int> onAdvanced = {});
  // PlayCutsceneById and PlayCutsceneByData throw when it cannot be built.
  Promise<> PlayCutsceneById(int id);
  Promise<> PlayCutsceneByData(const CutsceneData& record);

  // Built, but neither current nor started; none for a missing record. They throw for an unknown command.
  std::shared_ptr<Cutscene> GetCutscene(std::string_view name);
  std::shared_ptr<Cutscene> GetCutsceneById(int id);
  std::shared_ptr<Cutscene> GetCutsceneByData(const CutsceneData* record);
  std::shared_ptr<Cutscene> CreateCutscene(const CutsceneData& record);
  const CutsceneData* GetCutsceneDataByName(std::string_view name) const;
  const std::vector<CutsceneData>& GetCutsceneDataList() const;

  // False while another one is current.
  bool SetCutscene(std::shared_ptr<Cutscene> cutscene);
  Promise<> StartCutscene();
  bool IsAnyCutsceneRunning() const { return currentCutscene != nullptr; }
  // The next one follows the running one within a moment, and the HUD need not come back between them.
  void KeepHudAway() { keepsHudAway = IsAnyCutsceneRunning(); }
  bool PauseCutscene();
  void ResumeCutscene();
  void SkipCutscene();

  // For developers.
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
  // The cutscenes that are being built; one that contains itself would never be.
  std::vector<std::string> building;
  // The calls that have completed them are still under way.
  std::vector<std::shared_ptr<Cutscene>> justEnded;
};
