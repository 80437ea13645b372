#pragma once

#include <string_view>

#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class Group;
class Text;

// The cat's speech bubble. It takes touches only while it has an action, so it never hides a square from the finger.
class TutorialBubbleHandler final : public Component {
 public:
  static void Describe(Description<TutorialBubbleHandler>& type);

  void SetText(std::string_view text);
  void SetImage() {}
  void ActivateContinueIcon();
  // In canvas units from the middle.
  void SetBubblePosition(Vec2 position);
  void SetPosition(SquarePos square);
  // In place of the last one.
  void RegisterClick(Callback<> action);
  void FadeInBubble();
  void FadeOutBubble();
  void ScaleUpBubble();
  void ScaleDownBubble();
  void Clear();

 private:
  void OnClick();
  void Fade(bool shown);

  Ref<Group> canvasGroup;
  Ref<Text> infoText;
  Ref<GameObject> continueIcon;
  Ref<GameObject> character;
  // The place of the cat beside the board. It is empty while the cat explains.
  Ref<Group> seat;
  Callback<> clickAction;
  Tween scaling;
};
