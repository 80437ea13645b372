/*
 * Separates what a caller may ask of a tutorial from what is stored about it. ITutorial is the
 * interface, TutorialBaseSave the stored state, and BaseTutorial joins an id from the described
 * data to the component's enable and disable callbacks.
 */
#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Enum.h"
#include "game/minigames/kit/save/GlobalSave.h"

namespace tilematch {

NAMED_ENUM(TutorialID, None, FirstLevel);

class ITutorial {
 public:
  virtual TutorialID GetTutorialID() const = 0;
  virtual bool IsActive() const = 0;
  virtual bool IsFinished() const = 0;
  virtual int Progress() const = 0;
  virtual bool IsInitialised() const = 0;
  virtual void Initialise() = 0;
  virtual void StartTutorial() = 0;
  virtual void FinishTutorial() = 0;
  virtual void Unload() = 0;

 protected:
  // Protected and not virtual, so a tutorial can't be deleted through an ITutorial pointer.
  ~ITutorial() = default;
};

struct TutorialBaseSave final : ISaveObject {
  static void Describe(Description<TutorialBaseSave>& type) {
    type.Field("isActive", &TutorialBaseSave::isActive)
        .Field("isFinished", &TutorialBaseSave::isFinished)
        .Field("progress", &TutorialBaseSave::progress);
  }

  bool isActive = false;
  bool isFinished = false;
  int progress = 0;
};

// Base class of tutorials. TutorialController finds a tutorial only while its component is enabled.
class BaseTutorial : public Component, public ITutorial {
 public:
  static void Describe(Description<BaseTutorial>& type);

  TutorialID GetTutorialID() const override { return tutorialId; }
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  // Stays None unless the described data sets it. TutorialController::GetTutorial compares the
  // requested id with this value.
  TutorialID tutorialId = TutorialID::None;
};

}  // namespace tilematch
