#pragma once

#include "engine/objects/Component.h"
#include "game/meta/mansion/selector/RayProvider.h"

class CutsceneManager;
class LongPressArrow;
class MyMapTask;

// How far a click pulse widens and flattens this object.
class CustomeMapObjectAnimSize final : public Component {
 public:
  static void Describe(Description<CustomeMapObjectAnimSize>& type);

  Vec3 GetAnimationSize() const { return size; }

 private:
  Vec3 size;
};

// Tells other screens whether a cutscene runs, and lets authored events open a selector or pulse a touched object.
class ChoiceSelectController final : public Component {
 public:
  static inline Ref<ChoiceSelectController> instance;

  static void Describe(Description<ChoiceSelectController>& type);

  // Whether a cutscene runs, also while it is being skipped.
  bool IsAnyCutsceneRunning() const;
  bool IsCutsceneRunning() const { return IsAnyCutsceneRunning(); }
  void CommandCallChoice(MyMapTask* task);
  void GenerateChoiceSelector(GameObject* canvas);
  // In the selector, once that is open.
  LongPressArrow* ShowArrowAtFinger();
  // An object that was hit once stays the target.
  void PlayClickAnimation();

  void OnCreated() override;
  void OnStart() override;
  void OnLowMemory() override;

  Ref<MyMapTask> MyMapObject;
  double CurrentSelectedObject = 0;
  double LastSelectedObject = 0;
  // From a second after its start.
  bool MainSceneReady = false;

 private:
  Ref<GameObject> HitInfo;
  Ref<GameObject> RefCanvas;
  Ref<GameObject> TempChoiceCotroller;
  Ref<CutsceneManager> cutsceneManager;
  RayProvider _RayProvider;
  bool _alreadyClicked = false;
};
