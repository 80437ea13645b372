#pragma once

#include "engine/objects/Component.h"
#include "game/meta/mansion/selector/RayProvider.h"

class CutsceneManager;
class LongPressArrow;
class MyMapTask;

// Sets by how much its object gets wider and flatter when PlayClickAnimation lets it pulse.
class CustomeMapObjectAnimSize final : public Component {
 public:
  static void Describe(Description<CustomeMapObjectAnimSize>& type);

  Vec3 GetAnimationSize() const { return size; }

 private:
  Vec3 size;
};

// Tells other screens whether a cutscene runs. Also shows the arrow of a long press on furniture, and lets a touched
// object pulse.
class ChoiceSelectController final : public Component {
 public:
  static inline Ref<ChoiceSelectController> instance;

  static void Describe(Description<ChoiceSelectController>& type);

  // True while a cutscene runs, also while it is being skipped.
  bool IsAnyCutsceneRunning() const;
  bool IsCutsceneRunning() const { return IsAnyCutsceneRunning(); }
  void CommandCallChoice(MyMapTask* task);
  void GenerateChoiceSelector(GameObject* canvas);
  // Shows the arrow of a long press. Call CommandCallChoice first, which creates the overlay in which the arrow
  // appears.
  LongPressArrow* ShowArrowAtFinger();
  // Lets the object under the finger pulse. Later calls use the same object again, wherever the finger is.
  void PlayClickAnimation();

  void OnCreated() override;
  void OnStart() override;
  void OnLowMemory() override;

  Ref<MyMapTask> MyMapObject;
  double CurrentSelectedObject = 0;
  double LastSelectedObject = 0;
  // True from one second after the start of this component.
  bool MainSceneReady = false;

 private:
  Ref<GameObject> HitInfo;
  Ref<GameObject> RefCanvas;
  Ref<GameObject> TempChoiceCotroller;
  Ref<CutsceneManager> cutsceneManager;
  RayProvider _RayProvider;
  bool _alreadyClicked = false;
};
