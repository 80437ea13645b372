#pragma once

#include <memory>
#include <vector>

#include "engine/audio/SoundClip.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Template.h"
#include "engine/time/Routine.h"
#include "game/meta/mansion/maptasks/ObjectTool.h"

class SkeletonView;

// Shows brooms, brushes and hammers that work by themselves while the room changes.
class MakeOverMapObjectsToolManager final : public Component {
 public:
  struct ObjectToolTemplate {
    static void Describe(Description<ObjectToolTemplate>& type);

    // The tool's template, which must contain a SkeletonView.
    TemplatePtr ToolObject;
    ObjectToolType ToolType = ObjectToolType::Axe;
    SoundClipPtr ToolSound;
    // In seconds. While the tool works, its sound starts again each time half of this has passed. If this is 0, the
    // sound's own length counts instead.
    float LoopTime = 0;
  };

  static inline Ref<MakeOverMapObjectsToolManager> Instace;

  static void Describe(Description<MakeOverMapObjectsToolManager>& type);

  // Calls `OnCompleteCall` with true when all tools are done. If tools cannot be created, calls it with false for each
  // of them, and never with true. Doesn't call it for an empty list.
  void PlayTools(Callback<bool> OnCompleteCall, const std::vector<ObjectTool>& ToolsToPlay);
  // Removes all tools at once, even while they work. PlayTools then doesn't call its callback.
  void PutAway();

  TemplatePtr GetToolByToolType(ObjectToolType toolType) const { return Entry(toolType).ToolObject; }
  SoundClipPtr GetToolSoundByToolType(ObjectToolType toolType) const { return Entry(toolType).ToolSound; }
  float GetLoopTime(ObjectToolType toolType) const { return Entry(toolType).LoopTime; }
  // Returns null if the template has no skeleton.
  SkeletonView* GenerateToolOnGivenPosition(const TemplatePtr& tool,
                                            const MakeOverToolPositionHelper::ToolTransformData& place);

  void OnCreated() override { Instace = this; }

  std::vector<ObjectToolTemplate> MapObjectTools;

 private:
  ObjectToolTemplate Entry(ObjectToolType toolType) const;
  Routine PlayNow(ObjectTool Tool, Callback<bool> PlayStatus);
  Routine RepeatSound(ObjectToolType toolType);
};
