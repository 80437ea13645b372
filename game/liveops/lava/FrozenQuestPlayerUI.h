#pragma once

#include "engine/objects/Component.h"

class Animator;
class Image;
class Random;

// The pin that stands for a player on the lava. Its position is that of the pin's tip. The player's own pin shows their
// picture, the others have random faces.
class FrozenQuestPlayerUI final : public Component {
 public:
  static void Describe(Description<FrozenQuestPlayerUI>& type);

  // Chooses a face, but not for the player's own pin. Always chooses the same faces for the same seed in `chance`.
  void SetRandomProfilePic(Random& chance);
  void StandAt(Vec2 place);
  // Turns the face to the left if `scale` is above 0, and to the right otherwise.
  void SetScale(float scale);
  void PlayAnimation(std::string_view id);

  // These three change the drawing order. AddCanvas draws a jumping pin above the rest of the board,
  // ChangeCanvasOrderForDrowning draws a sinking one behind its splash, and RemoveCanvas restores the usual order.
  void AddCanvas();
  void ChangeCanvasOrderForDrowning();
  void RemoveCanvas();

 private:
  Ref<Image> playerProfile;
  bool isSelf = false;
  std::vector<Ref<GameObject>> scaleParents;
  Ref<Animator> playerUIAnimator;
};
