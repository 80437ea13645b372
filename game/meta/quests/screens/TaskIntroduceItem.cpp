/*
 * Fills a card with a quest's title and picture and plays the sound of a new task; the picture
 * comes through a callback, so it may arrive after the title.
 */
#include "game/meta/quests/screens/TaskIntroduceItem.h"

#include "engine/objects/Log.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/meta/quests/story/TaskIconProvider.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(TaskIntroduceItem);

void TaskIntroduceItem::Describe(Description<TaskIntroduceItem>& type) {
  type.Field("TaskIcon", &TaskIntroduceItem::TaskIcon).Field("title", &TaskIntroduceItem::title);
}

void TaskIntroduceItem::Refresh(const Quest& quest, TaskIconProvider& icons) {
  title->SetTerm("TaskNames/" + quest.Name);
  // Copies the id, because the quest is only a reference and may be gone by the time the callback
  // runs. If there is no picture, the card keeps its former one.
  icons.GetSprite(quest, {this, [this, id = quest.Id](const SpritePtr& picture) {
                            if (!picture || !TaskIcon) return Log::Error("Can't find task icon for: ", id);
                            TaskIcon->SetSprite(picture);
                          }});
  AudioManager::Play(UIAudioClipEnum::NewTaskPopUp);
}
