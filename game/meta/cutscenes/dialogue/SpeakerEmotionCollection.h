#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Template.h"

NAMED_ENUM(ChatEmotionType, Bubble = 0, Mark = 1, BubbleLong = 2);

// What a speaker thinks of: a template, or only a picture.
struct ChatEmotionData {
  static void Describe(Description<ChatEmotionData>& type);

  std::string Name;
  ChatEmotionType Type = ChatEmotionType::Bubble;
  TemplatePtr ItemPrefab;
  SpritePtr Icon;
};

struct SpeakerEmotionCollection {
  static void Describe(Description<SpeakerEmotionCollection>& type);

  // None for an unknown one.
  const ChatEmotionData* GetByName(std::string_view name) const;

  std::vector<ChatEmotionData> Emotions;
};
