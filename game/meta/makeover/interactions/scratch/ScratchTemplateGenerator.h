#pragma once

#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class Signals;
struct CutsceneSignal;

// Holds the pictures of an episode that the player rubs clean, one for each task. At the end of a cutscene, all of them
// are hidden.
class ScratchTemplateGenerator final : public Component {
 public:
  struct TemplateGeneratorData {
    static void Describe(Description<TemplateGeneratorData>& type);

    int TaskID = 0;
    Ref<GameObject> Template;
    float TriggerDelay = 0;
  };

  static inline Ref<ScratchTemplateGenerator> Instance;

  static void Describe(Description<ScratchTemplateGenerator>& type);

  // Shows the task's picture. Calls `seen` when the player has rubbed it clean and looked at it for a moment. If the
  // task has no picture, calls `seen` at once.
  void Show(int taskId, Callback<> seen);
  // Shows the picture of the story task that was paid last, if it has one.
  void CheckForTemplate();
  void DebugCurrentTaskNumber() const;

  void OnCreated() override;
  void OnEnabled() override { Instance = this; }

 private:
  Routine ShowUntilSeen(Ref<GameObject> scene, float delay, Callback<> seen);
  void OnCutscene(const CutsceneSignal& signal);

  std::vector<TemplateGeneratorData> TemplateDatas;
};
