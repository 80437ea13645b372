#pragma once

#include <vector>

#include "engine/math/Vec.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/meta/mansion/maptasks/IAreaAnimPlayble.h"

class SpriteView;

// The room view of an episode. For the reveal, it can cover the room with dust and wipe the dust off again.
class MakeOverRoomManager final : public Component {
 public:
  static void Describe(Description<MakeOverRoomManager>& type);

  void SetDusty();
  void MoveMasks();
  void ResetRoom();

  void OnCreated() override;

  // The things in the room, in the order in which the reveal renews them.
  std::vector<AreaTasks> Area_Tasks;

 private:
  static constexpr float kWipeSeconds = 4;

  void ShowDust(bool shown);

  Ref<SpriteView> DustyPart;
  Ref<SpriteView> Mask;
  Ref<GameObject> FinalPos;
  Vec3 mypos;
  Tween wipe;
};
