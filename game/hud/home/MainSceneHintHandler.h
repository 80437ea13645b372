#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

class Button;
class PopupManager;
class Text;

// Shows a new player where to tap to open the tasks. Nothing else can be tapped until then.
class MainSceneHintHandler final : public Component {
 public:
  static constexpr char TaskPopupHintMessage[] = "Let's Complete a Task.";
  static inline bool IsMainSceneHintOn = false;

  static void Describe(Description<MainSceneHintHandler>& type);

  void ShowTaskPopupHint();
  void SetHintOnButton(const GameObject& button, std::string_view message, Vec2 characterPosition);

  void OnEnabled() override { IsMainSceneHintOn = true; }
  void OnLateUpdate() override;
  void OnDisabled() override;

 private:
  void OnHintTapped();

  Ref<GameObject> m_taskPopupButton;
  Ref<GameObject> m_hintUI;
  Ref<Button> m_fadedArea;
  Vec2 m_taskCharacterHintPos;
  Ref<Text> m_message;
  Ref<GameObject> m_hintCharacter;
  Ref<PopupManager> m_popupManager;
  Ref<const GameObject> hintedButton;
};
