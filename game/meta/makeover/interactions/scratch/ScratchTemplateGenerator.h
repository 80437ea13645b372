#pragma once

#include <vector>

#include "engine/objects/Component.h"

class Signals;
struct CutsceneSignal;

// Holds prepared scratch scenes, and switches on the one of the story task that was paid last, until a cutscene ends.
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

  void CheckForTemplate();
  void DebugCurrentTaskNumber() const;

  void OnCreated() override;

 private:
  void OnCutscene(const CutsceneSignal& signal);

  std::vector<TemplateGeneratorData> TemplateDatas;
};
