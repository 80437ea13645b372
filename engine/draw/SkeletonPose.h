#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Skeleton.h"

class Painter;
class SkeletonPose;

// A bone of one SkeletonView. What code sets here takes the place of the setup pose; animations come on top.
class SkeletonBone {
 public:
  const std::string& Name() const;

  // In its parent bone, in the skeleton's pixels. The getters include what animations add.
  Vec2 Local() const { return Posed().at; }
  float Angle() const { return Posed().angle; }
  Vec2 Scale() const { return Posed().scale; }
  void SetLocal(Vec2 point);
  void SetAngle(float degrees);
  void SetScale(Vec2 scale);

  // In the space of the view's object.
  Vec2 Position() const;
  void SetPosition(Vec2 point);

 private:
  friend class SkeletonPose;

  // One of the numbers that animations key, on its way from what was shown to what its driver wants.
  struct Channel {
    float Value() const;

    float target = 0;
    float from = 0;
    float elapsed = INFINITY;
    float mix = 0;
    // 0: the setup pose. `next...` gather what the tracks of this frame ask for.
    uint32_t driver = 0;
    uint32_t nextDriver = 0;
    float nextTarget = 0;
    float nextMix = 0;
  };

  BonePose Posed() const;

  SkeletonPose* pose = nullptr;
  int index = 0;
  BonePose rest;
  std::array<Channel, BonePose::kParts> channels;
};

// A slot of one SkeletonView. It keeps what it is given until an animation keys it.
class SkeletonSlot {
 public:
  const std::string& Name() const;

  // The empty name shows nothing. False, with nothing changed, when the skeleton has none of that name.
  bool SetAttachment(std::string_view name);
  const std::string& AttachmentName() const { return attachmentName; }
  // Takes place and size of the default skin's attachment. None brings the attachment's own picture back.
  void SetImage(SpritePtr sprite);
  // What it shows; none when it shows nothing.
  SpritePtr Image() const;

  // The corners of its picture or the points of its mesh as they stand now, in the space of the view's object.
  std::vector<Vec2> Points() const;
  // Moves each of those points by so much; an empty list takes that back.
  void SetOffsets(std::vector<Vec2> moves);

  // Alpha 0 hides it.
  Color color;

 private:
  friend class SkeletonPose;

  void Resolve();
  Vec2 PointAt(size_t point) const;

  SkeletonPose* pose = nullptr;
  int index = 0;
  std::string attachmentName;
  AttachmentPtr attachment;
  SpritePtr image;
  std::vector<Vec2> offsets;
};

// How one copy of a skeleton stands. For SkeletonView only.
class SkeletonPose {
 public:
  explicit SkeletonPose(SkeletonPtr skeleton);
  SkeletonPose(const SkeletonPose&) = delete;
  SkeletonPose& operator=(const SkeletonPose&) = delete;

  const SkeletonPtr& Data() const { return skeleton; }
  // Object units in a pixel of the skeleton; a negative one mirrors.
  void SetUnits(Vec2 units);
  void SetSkin(int skin);
  void Reset();
  void TakeStateOf(const SkeletonPose& original);

  // A pose is made by Drive for each running track, lowest first, then Commit. A number whose driver has changed
  // mixes over from what was shown; the first pose after Reset, and one with `mix` 0, stands at once.
  void Drive(const SkeletonAnimation& animation, float time, uint32_t driver, float mix);
  void Commit(float mixOfUndriven);
  // Outside the tracks. `since` leaves out the keys that were over by then.
  void Apply(const SkeletonAnimation& animation, float since, float time);
  void ClearBones();
  void AdvanceMixing(float seconds);
  bool IsMixing() const { return mixing; }

  Box Bounds() const;
  void Draw(Painter& painter, BlendMode usualBlend) const;

  std::vector<SkeletonBone> bones;
  std::vector<SkeletonSlot> slots;

  // After a change from outside.
  void MarkMoved() { placed = bounded = false; }

 private:
  friend class SkeletonBone;
  friend class SkeletonSlot;

  void KeySlots(const SkeletonAnimation& animation, float since, float time);
  // From a bone, or from the skeleton itself for -1, to the object's space.
  const Transform& Place(int bone) const;
  void PlaceBones() const;

  SkeletonPtr skeleton;
  int skin = 0;
  Transform toObject;
  bool posed = false;
  bool mixing = false;

  mutable std::vector<Transform> places;
  mutable Box bounds;
  mutable bool placed = false;
  mutable bool bounded = false;
};
