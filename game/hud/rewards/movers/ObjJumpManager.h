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

// One jump between two points of the world; `speed` is its length in seconds, `jumpForce` its height.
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

  // None for a kind that it lacks.
  std::shared_ptr<const Sprite> GetRewardSprite(JumpObjType type) const;

  std::vector<JumpObject> AllRewards;
};

// Extra moves and bought power-ups pop up and jump to their places, one after the other.
class ObjJumpManager final : public Component {
 public:
  static inline Ref<ObjJumpManager> instance;

  static void Describe(Description<ObjJumpManager>& type);
  static bool IsMoveJump(const MoverData& mover);
  static void BoosterStartMoveingSound(bool play);
  static void ReleaseObj(GameObject& object);

  // Both ways to jump call back after the last landing. JumpTogether runs in real time, with sounds.
  void JumpTogether(const std::vector<MoverData>& movers, Callback<> onComplete, float delay = 0);
  void JumpToInSequence(const std::vector<MoverData>& movers, Callback<> onComplete);

  // None without a canvas.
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
