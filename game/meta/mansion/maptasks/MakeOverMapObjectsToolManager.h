#pragma once

#include <memory>
#include <vector>

#include "engine/audio/SoundClip.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Template.h"
#include "engine/time/Routine.h"
#include "game/meta/mansion/maptasks/ObjectTool.h"

class SkeletonView;

// Lets brooms, brushes and hammers work by themselves where the room changes.
class MakeOverMapObjectsToolManager final : public Component {
 public:
  struct ObjectToolTemplate {
    static void Describe(Description<ObjectToolTemplate>& type);

    // With a skeleton.
    TemplatePtr ToolObject;
    ObjectToolType ToolType = ObjectToolType::Axe;
    SoundClipPtr ToolSound;
    // The sound starts again after half of this; 0 is its own length.
    float LoopTime = 0;
  };

  static inline Ref<MakeOverMapObjectsToolManager> Instace;

  static void Describe(Description<MakeOverMapObjectsToolManager>& type);

  // Answers true when the last tool has gone, false for each that cannot be made, and not at all for an empty list.
  void PlayTools(Callback<bool> OnCompleteCall, const std::vector<ObjectTool>& ToolsToPlay);
  // Takes all tools away in the midst of their work, without an answer.
  void PutAway();

  TemplatePtr GetToolByToolType(ObjectToolType toolType) const { return Entry(toolType).ToolObject; }
  SoundClipPtr GetToolSoundByToolType(ObjectToolType toolType) const { return Entry(toolType).ToolSound; }
  float GetLoopTime(ObjectToolType toolType) const { return Entry(toolType).LoopTime; }
  // None for a template without a skeleton.
  SkeletonView* GenerateToolOnGivenPosition(const TemplatePtr& tool,
                                            const MakeOverToolPositionHelper::ToolTransformData& place);

  void OnCreated() override { Instace = this; }

  std::vector<ObjectToolTemplate> MapObjectTools;

 private:
  ObjectToolTemplate Entry(ObjectToolType toolType) const;
  Routine PlayNow(ObjectTool Tool, Callback<bool> PlayStatus);
  Routine RepeatSound(ObjectToolType toolType);
};
