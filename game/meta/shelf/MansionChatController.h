#pragma once

#include <string>

#include "engine/objects/Component.h"

class InputField;
class Scrollbar;
class Text;

// Shows a log of the lines that are typed into a field, each with its time.
class MansionChatController final : public Component {
 public:
  static void Describe(Description<MansionChatController>& type);

  void OnEnabled() override;

 private:
  void AddToChatOutput(const std::string& entered);

  Ref<InputField> TextChatInput;
  Ref<Text> TextChatOutput;
  Ref<Scrollbar> ChatScrollbar;
};

// For authors: stores the name of the sprite that the Image on the same object shows.
class MansionChatImage final : public Component {
 public:
  void OnCreated() override;

  std::string SpriteName;
};
