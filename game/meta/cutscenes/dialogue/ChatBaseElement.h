#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/meta/cutscenes/dialogue/MansionChat.h"

// A part of the dialogue window that comes and goes. Field: side.
class ChatBaseElement : public Component {
 public:
  static constexpr char DialogFolderName[] = "Dialog/";
  static constexpr char SpritesFolderName[] = "Dialog/Sprites/";
  static constexpr char EmotionsFolderName[] = "Dialog/Emotions/";

  static void Describe(Description<ChatBaseElement>& type) { type.Field("side", &ChatBaseElement::side); }

  virtual void Enter(Callback<> callback) = 0;
  virtual void Exit(Callback<> callback) = 0;
  // This side of the talk speaks; after Deactivate it listens.
  virtual void Activate() = 0;
  virtual void Deactivate() = 0;

  Side side = Side::None;
};
