#pragma once

#include <string_view>

#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class Group;
class Text;

// The cat's speech bubble. It takes touches only while it has a click action, so that it doesn't block the squares
// behind it.
class TutorialBubbleHandler final : public Component {
 public:
  static void Describe(Description<TutorialBubbleHandler>& type);

  void SetText(std::string_view text);
  void SetImage() {}
  void ActivateContinueIcon();
  // In canvas units from the middle of the screen.
  void SetBubblePosition(Vec2 position);
  void SetPosition(SquarePos square);
  // Replaces the action that runs when the player taps the bubble.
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
  // The cat's usual place beside the board. It is hidden while the cat is shown with the bubble.
  Ref<Group> seat;
  Callback<> clickAction;
  Tween scaling;
};
