#pragma once

#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class Signals;
struct CutsceneSignal;

// Holds an episode's prepared scratch scenes, one for a task. What is shown goes at the latest with its cutscene.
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

  // Answers after a look at the revealed picture; at once when the task has none.
  void Show(int taskId, Callback<> seen);
  // For the story task that was paid last.
  void CheckForTemplate();
  void DebugCurrentTaskNumber() const;

  void OnCreated() override;
  void OnEnabled() override { Instance = this; }

 private:
  Routine ShowUntilSeen(Ref<GameObject> scene, float delay, Callback<> seen);
  void OnCutscene(const CutsceneSignal& signal);

  std::vector<TemplateGeneratorData> TemplateDatas;
};
