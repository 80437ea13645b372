#pragma once

#include <string>

#include "engine/objects/Component.h"

class InputField;
class Scrollbar;
class Text;

// A log of what is typed into a field, each line with its time. Fields: TextChatInput, TextChatOutput, ChatScrollbar.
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

// Beside an Image of a dialogue's template: notes the name of its sprite, for authors.
class MansionChatImage final : public Component {
 public:
  void OnCreated() override;

  std::string SpriteName;
};
