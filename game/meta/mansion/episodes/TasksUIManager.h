#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"

class CutsceneManager;
class MainSceneHintHandler;
class MyMockScoreManager;
class Particles;
class PointerArrow;
class Rect;
class Signals;
struct CutsceneSignal;

// Guides a new player to the first task, and then to the play button.
class TasksUIManager final : public Component {
 public:
  // The store's key for how far the hints are.
  //   1: the player has watched the first task's scene.
  //   2: after that, the arrow at the play button was shown.
  static constexpr char FirstTaskHint[] = "FirstTaskHint";

  static void SkipFirstTaskHint();
  static inline Ref<TasksUIManager> Instance;
  static inline Event<> NewTaskGenerate;

  static void Describe(Description<TasksUIManager>& type);

  // Shows the hint that fits the player's level and progress. Does nothing during a cutscene.
  void Process();
  void ShowPlayButtonArrowHint();
  void HidePlayButtonArrowHint();
  void AfterPerformTaskGenerate();

  void OnEnabled() override;
  void OnStart() override;

 private:
  static constexpr int _levelCountToAutoOpentaskPopup = 3;

  void PointAtFirstTask();
  void SetTutorialWatchedState(const CutsceneSignal& baseSignal);
  void ShowTaskFloater(const CutsceneSignal& baseSignal);
  Routine WaitAndCheck();

  Ref<MyMockScoreManager> m_mockScoreManager;
  Ref<Signals> m_signalBus;
  Ref<CutsceneManager> _cutsceneManager;
  Ref<MainSceneHintHandler> m_mainSceneHintHandler;
  Ref<Particles> m_nextTaskParticle;
  Ref<Rect> PlayButton;
  Ref<Rect> miniGameBtn;
  Ref<PointerArrow> _arrow;
  bool _isPlayButtonHintActive = false;
};
