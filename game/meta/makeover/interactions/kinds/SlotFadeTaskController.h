#pragma once

#include <vector>

#include "engine/objects/Calls.h"
#include "game/meta/makeover/interactions/kinds/FadeOperation.h"
#include "game/meta/makeover/interactions/kinds/RubbingTaskController.h"

class MakeoverSpineSlotsLoader;
class Particles;

// What the two fade kinds share. The slot's final state is saved as soon as the kind is armed.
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
  // A passing effect: its slot is never saved, and a skip leaves it hidden.
  bool canNotSave = false;

 protected:
  virtual void OnEffectBegins() {}
  void OnToolCrossed(bool entered) override;

  float EndValue() const { return operationType == OperationType::Increase ? 1 : 0; }
  float Alpha() const;
  void SetAlpha(float alpha);
  // Works out the next `value`, with bursts and sound, and gives how far it is from the slot's alpha.
  float Step();
  // Takes so much back from the progress bar, completes, and goes off.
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
