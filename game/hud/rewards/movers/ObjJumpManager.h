#pragma once

#include <memory>
#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Ease.h"

class ImageTextItem;
class Template;
struct Sprite;
enum class JumpObjType;

struct JumpType {
  static void Describe(Description<JumpType>& description);

  JumpObjType type{};
  int amount = 0;
};

// One jump between two points of the world. Despite their names, `speed` is the duration in seconds, and `jumpForce`
// the height.
struct MoverData {
  MoverData(Vec3 startPos, Vec3 targetPos, float speed, JumpType rewardDataType, float jumpForce)
      : targetPos(targetPos), startPos(startPos), speed(speed), jumpForce(jumpForce), rewardDataType(rewardDataType) {}

  Vec3 targetPos;
  Vec3 startPos;
  float speed;
  float jumpForce;
  JumpType rewardDataType;
};

struct JumpObject {
  static void Describe(Description<JumpObject>& type);

  JumpType Obj;
  std::shared_ptr<const Sprite> img;
};

struct JumpManagerSpriteSO {
  static void Describe(Description<JumpManagerSpriteSO>& type);

  // Returns null if there is no picture for this kind.
  std::shared_ptr<const Sprite> GetRewardSprite(JumpObjType type) const;

  std::vector<JumpObject> AllRewards;
};

// Shows bought moves and power-ups in a level. Their icons pop up one after the other and jump to their places.
class ObjJumpManager final : public Component {
 public:
  static inline Ref<ObjJumpManager> instance;

  static void Describe(Description<ObjJumpManager>& type);
  static bool IsMoveJump(const MoverData& mover);
  static void BoosterStartMoveingSound(bool play);
  static void ReleaseObj(GameObject& object);

  // These two call `onComplete` after the last icon has landed. JumpTogether has sounds and also runs while the game is
  // paused.
  void JumpTogether(const std::vector<MoverData>& movers, Callback<> onComplete, float delay = 0);
  void JumpToInSequence(const std::vector<MoverData>& movers, Callback<> onComplete);

  // These two return null if the scene has no canvas.
  ImageTextItem* GetObjectInHolder();
  ImageTextItem* GetObject();
  void SpawnJumpHolder();
  void PlayParticleEffect(Vec3 position);

  void OnCreated() override { instance = this; }
  void OnEnabled() override;

 private:
  struct Timing;

  void Play(const std::vector<MoverData>& movers, const Timing& timing, Callback<> onComplete);
  void FindCanvas();

  std::shared_ptr<const Template> jumpPref;
  std::shared_ptr<const Template> destinationEffect;
  std::shared_ptr<const Template> JumpObjHolder;
  JumpManagerSpriteSO RewardsSprites;
  Ease moveEaseType = Ease::Linear;
  Ref<GameObject> JumpOpjectReff;
  Ref<GameObject> canvas;
};
