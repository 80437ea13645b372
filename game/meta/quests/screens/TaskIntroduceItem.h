/*
 * Declares the card that TaskIntroduceArea switches on, fills through Refresh and then animates;
 * its two parts come from the template.
 */
#pragma once

#include "engine/objects/Component.h"
#include "game/meta/quests/engine/Quest.h"

class Image;
class TaskIconProvider;
class Text;

// The card that introduces one new quest.
class TaskIntroduceItem final : public Component {
 public:
  static void Describe(Description<TaskIntroduceItem>& type);

  void Refresh(const Quest& quest, TaskIconProvider& icons);

 private:
  Ref<Image> TaskIcon;
  Ref<Text> title;
};
