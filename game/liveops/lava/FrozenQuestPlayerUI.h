#pragma once

#include "engine/objects/Component.h"

class Animator;
class Image;
class Random;

// A player's pin on the lava; its object stands at the tip. The own one holds a "community/avatar".
class FrozenQuestPlayerUI final : public Component {
 public:
  static void Describe(Description<FrozenQuestPlayerUI>& type);

  // Leaves the player's own face alone. One series gives the same faces again.
  void SetRandomProfilePic(Random& chance);
  void StandAt(Vec2 place);
  // Above 0 it looks to the left.
  void SetScale(float scale);
  void PlayAnimation(std::string_view id);

  // In the air it is drawn over all else on the board, and in the lava behind its splash.
  void AddCanvas();
  void ChangeCanvasOrderForDrowning();
  void RemoveCanvas();

 private:
  Ref<Image> playerProfile;
  bool isSelf = false;
  std::vector<Ref<GameObject>> scaleParents;
  Ref<Animator> playerUIAnimator;
};
