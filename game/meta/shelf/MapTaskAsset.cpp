/*
 * Names the fields of a map task asset and of its two nested types, for the content under
 * "collections/MapTasks/".
 */
#include "game/meta/shelf/MapTaskAsset.h"

#include "engine/files/Assets.h"

CHECK_CONTENT("collections/MapTasks/", MapTaskAsset::MyTask);

namespace MapTaskAsset {

// Each string names its field separately from the member, so a member can be renamed while its
// string stays the same.
void MyTask::Choices::Describe(Description<MyTask::Choices>& type) {
  type.Field("ChoicesAnimations", &MyTask::Choices::ChoicesAnimations)
      .Field("MyChoiceIndexes", &MyTask::Choices::MyChoiceIndexes);
}

void MyTask::SoundData::Describe(Description<MyTask::SoundData>& type) {
  type.Field("startDelay", &MyTask::SoundData::startDelay).Field("audioTags", &MyTask::SoundData::audioTags);
}

void MyTask::Describe(Description<MyTask>& type) {
  type.Field("AllTasks", &MyTask::AllTasks)
      .Field("MyTaskChoices", &MyTask::MyTaskChoices)
      .Field("soundDatas", &MyTask::soundDatas);
}

}  // namespace MapTaskAsset
