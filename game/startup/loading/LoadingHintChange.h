#pragma once

#include "engine/objects/Component.h"

class Button;
class Text;

// Shows an encouraging message in the loading scene. A press shows another one.
class LoadingHintChange final : public Component {
 public:
  // In spite of its name, true once a message has been shown since the game was started. The very first message is one
  // of the first nine, which are greetings.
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
