#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Skeleton.h"

class Painter;
class SkeletonPose;

// A bone of one SkeletonView. The values that code sets here replace the bone's setup pose. Animations are added on
// top.
class SkeletonBone {
 public:
  const std::string& Name() const;

  // The bone's place, angle and scale, relative to its parent bone. Lengths are in the skeleton's pixels. The getters
  // include what animations add.
  Vec2 Local() const { return Posed().at; }
  float Angle() const { return Posed().angle; }
  Vec2 Scale() const { return Posed().scale; }
  void SetLocal(Vec2 point);
  void SetAngle(float degrees);
  void SetScale(Vec2 scale);

  // The bone's position in the space of the view's object.
  Vec2 Position() const;
  void SetPosition(Vec2 point);

 private:
  friend class SkeletonPose;

  // One of the numbers that animations change. The driver is the track that sets it at the moment. When the driver
  // changes, the number moves smoothly from the value that was shown (`from`) to what the new driver wants (`target`).
  struct Channel {
    float Value() const;

    float target = 0;
    float from = 0;
    float elapsed = INFINITY;
    float mix = 0;
    // The serial number of the track that drives this value. If it is 0, the value returns to the setup pose.
    uint32_t driver = 0;
    // The next three collect what the tracks want in this frame. SkeletonPose::Commit then applies it.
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

// A slot of one SkeletonView. What code sets here stays until an animation changes it.
class SkeletonSlot {
 public:
  const std::string& Name() const;

  // Shows another attachment, or nothing if the name is empty. If the skeleton has no such attachment, changes nothing
  // and returns false.
  bool SetAttachment(std::string_view name);
  const std::string& AttachmentName() const { return attachmentName; }
  // Shows this sprite, with the place and size that the attachment has in the default skin. Null shows the attachment's
  // own picture again.
  void SetImage(SpritePtr sprite);
  // Returns the sprite that the slot shows, or null.
  SpritePtr Image() const;

  // Returns the current positions of the picture's corners or the mesh's points, in the space of the view's object.
  std::vector<Vec2> Points() const;
  // Moves each point that Points returns by the entry with the same index. An empty list moves all points back.
  void SetOffsets(std::vector<Vec2> moves);

  // Alpha 0 hides the slot.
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

// The current pose of one SkeletonView's bones and slots. Only SkeletonView uses this class.
class SkeletonPose {
 public:
  explicit SkeletonPose(SkeletonPtr skeleton);
  SkeletonPose(const SkeletonPose&) = delete;
  SkeletonPose& operator=(const SkeletonPose&) = delete;

  const SkeletonPtr& Data() const { return skeleton; }
  // Sets how many units of the object a pixel of the skeleton has. A negative value mirrors the skeleton.
  void SetUnits(Vec2 units);
  void SetSkin(int skin);
  void Reset();
  void TakeStateOf(const SkeletonPose& original);

  // To make a pose, call Drive for each running track, the lowest first, and then Commit. `driver` is the track's
  // serial number. If a bone gets another driver than before, it moves smoothly to its new pose within `mix` seconds.
  // In the first pose after Reset, it jumps there.
  void Drive(const SkeletonAnimation& animation, float time, uint32_t driver, float mix);
  void Commit(float mixOfUndriven);
  // Sets the pose that an animation has at `time`, without a track. A slot's picture or colour stays as it is if its
  // last key comes before `since`.
  void Apply(const SkeletonAnimation& animation, float since, float time);
  void ClearBones();
  void AdvanceMixing(float seconds);
  bool IsMixing() const { return mixing; }

  Box Bounds() const;
  void Draw(Painter& painter, BlendMode usualBlend) const;

  std::vector<SkeletonBone> bones;
  std::vector<SkeletonSlot> slots;

  // Call this after changing a bone or slot, so that positions and bounds are calculated again.
  void MarkMoved() { placed = bounded = false; }

 private:
  friend class SkeletonBone;
  friend class SkeletonSlot;

  void KeySlots(const SkeletonAnimation& animation, float since, float time);
  // Returns the transform from a bone's space to the object's. -1 stands for the skeleton itself.
  const Transform& BoneToObject(int bone) const;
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
