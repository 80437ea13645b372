#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/meta/cutscenes/dialogue/MansionChat.h"

// A part of the dialogue window that enters and leaves, such as a speaker or the speech box.
class ChatBaseElement : public Component {
 public:
  static constexpr char DialogFolderName[] = "Dialog/";
  static constexpr char SpritesFolderName[] = "Dialog/Sprites/";
  static constexpr char EmotionsFolderName[] = "Dialog/Emotions/";

  static void Describe(Description<ChatBaseElement>& type) { type.Field("side", &ChatBaseElement::side); }

  virtual void Enter(Callback<> callback) = 0;
  virtual void Exit(Callback<> callback) = 0;
  // After Activate this part belongs to the character who speaks, after Deactivate to one who listens.
  virtual void Activate() = 0;
  virtual void Deactivate() = 0;

  Side side = Side::None;
};
