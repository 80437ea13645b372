#pragma once

#include <vector>

#include "game/meta/makeover/episodes/MainTask.h"
#include "game/shell/audio/AudioTags.h"

namespace MapTaskAsset {

// For authors: the states of a map task in a file of their own. The game itself reads them from
// MainTask::MapObjectTask.
struct MyTask {
  struct Choices {
    static void Describe(Description<Choices>& type);

    std::vector<ClipSetPtr> ChoicesAnimations;
    std::vector<int> MyChoiceIndexes;
  };

  struct SoundData {
    static void Describe(Description<SoundData>& type);

    float startDelay = 0;
    AudioTags audioTags{};
  };

  static void Describe(Description<MyTask>& type);

  std::vector<TaskObjects> AllTasks;
  Choices MyTaskChoices;
  std::vector<SoundData> soundDatas;
};

}  // namespace MapTaskAsset
