#pragma once

#include "engine/objects/Component.h"

class Button;
class Text;

// A line of encouragement; its button brings another.
class LoadingHintChange final : public Component {
 public:
  // A message has been shown in this process. The very first is one of those that greet.
  static inline bool IsFirstScene = false;
  static void Describe(Description<LoadingHintChange>& type);

  void OnCreated() override;
  void OnEnabled() override { OnChangeHint(); }

  void OnChangeHint();

 private:
  void ShowNextMessage();

  Ref<Text> m_loadingText;
  Ref<Button> m_changeMessageButton;
  int m_previousNumber = 0;
};
