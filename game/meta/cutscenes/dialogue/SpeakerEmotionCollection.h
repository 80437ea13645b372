#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Template.h"

NAMED_ENUM(ChatEmotionType, Bubble = 0, Mark = 1, BubbleLong = 2);

// A thought: the kind of bubble, and the template or picture inside.
struct ChatEmotionData {
  static void Describe(Description<ChatEmotionData>& type);

  std::string Name;
  ChatEmotionType Type = ChatEmotionType::Bubble;
  TemplatePtr ItemPrefab;
  SpritePtr Icon;
};

struct SpeakerEmotionCollection {
  static void Describe(Description<SpeakerEmotionCollection>& type);

  // Returns null if there is no emotion with this name.
  const ChatEmotionData* GetByName(std::string_view name) const;

  std::vector<ChatEmotionData> Emotions;
};
