#pragma once

#include <vector>

#include "engine/objects/Calls.h"
#include "game/meta/makeover/interactions/kinds/FadeOperation.h"
#include "game/meta/makeover/interactions/kinds/RubbingTaskController.h"

class MakeoverSpineSlotsLoader;
class Particles;

// Base class for parts of a hands-on task in which rubbing fades a slot in or out. The slot's final state is already
// stored when the task starts.
class SlotFadeTaskController : public RubbingTaskController {
 public:
  using OperationType = FadeOperation;

  static void Describe(Description<SlotFadeTaskController>& type);

  void Init() override;
  void PlayAfterComplete() override;
  virtual bool CheckIsInteractionComplete() const = 0;

  GameObject* Tip() const override { return cleanerObject; }
  GameObject* Mover() const override { return MoveObject; }

  OperationType operationType = OperationType::Decrease;
  // If true, the slot is only a passing effect. Its state is never stored, and a skip hides it.
  bool canNotSave = false;

 protected:
  virtual void OnEffectBegins() {}
  void OnToolCrossed(bool entered) override;

  float EndValue() const { return operationType == OperationType::Increase ? 1 : 0; }
  float Alpha() const;
  void SetAlpha(float alpha);
  // Calculates the slot's next alpha, stores it in `value`, and plays effects and sound. Returns how much the alpha
  // will change.
  float Step();
  // Subtracts `takenBack` from the progress bar, because Complete adds the whole count. Then completes this part and
  // switches it off.
  void Conclude(float takenBack);

  float value = 0;
  Calls<> onFadeValueChange;

 private:
  void SaveFinalState();

  std::vector<Ref<Particles>> myParticle;
  Ref<MakeoverSpineSlotsLoader> makeoverSpineSlotsLoader;
  bool isCleaningAndMovingdiffernt = false;
  Ref<GameObject> MoveObject;
};
