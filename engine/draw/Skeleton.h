#pragma once

#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/BlendMode.h"
#include "engine/draw/Sprite.h"
#include "engine/files/Assets.h"
#include "engine/math/Transform.h"
#include "engine/objects/Strings.h"
#include "engine/time/Keyframes.h"

// Where a bone stands in its parent.
struct BonePose {
  // The five numbers that animations key, in this order.
  enum Part { X, Y, Angle, ScaleX, ScaleY, kParts };

  Transform ToTransform() const { return Transform::Of(at, {0, 0, angle}, {scale, 1}); }

  Vec2 at;
  float angle = 0;
  Vec2 scale{1, 1};
};

// What a slot can show. A plain picture is a mesh of four points.
struct Attachment {
  struct Influence {
    int bone = 0;
    float weight = 1;
    // The point as that bone sees it.
    Vec2 offset;
  };
  struct Point {
    // Shares of the picture from its lower left corner.
    Vec2 share;
    std::vector<Influence> influences;
  };

  // With the picture's pivot on the bone.
  static Attachment Region(SpritePtr sprite, int bone);
  // Whether its points are the picture's four corners, row by row from the lower left.
  bool IsPlainPicture() const;

  SpritePtr sprite;
  Color color;
  std::vector<Point> points;
  std::vector<uint16_t> triangles;
};

using AttachmentPtr = std::shared_ptr<const Attachment>;

struct SkeletonEvent {
  float time = 0;
  std::string name;
  int intValue = 0;
  float floatValue = 0;
  std::string text;
  std::string sound;
};

struct SkeletonAnimation {
  struct BoneKeys {
    int bone = 0;
    BonePose::Part part = BonePose::X;
    Keyframes<float> keys;
  };
  struct SlotKeys {
    int slot = 0;
    Keyframes<std::string> image;
    Keyframes<Color> color;
    Keyframes<float> alpha;
  };

  std::string name;
  float length = 0;
  std::vector<BoneKeys> bones;
  std::vector<SlotKeys> slots;
  // By time.
  std::vector<SkeletonEvent> events;
};

// A file of content/skeletons/, shared by all who show it. Lengths are in reference pixels.
struct Skeleton {
  struct Bone {
    std::string name;
    // Stands earlier in the list; -1 for none.
    int parent = -1;
    BonePose setup;
  };
  struct Slot {
    std::string name;
    int bone = 0;
    std::string attachment;
    Color color;
    BlendMode blend = BlendMode::Normal;
  };
  struct Skin {
    std::string name;
    // For each slot, by their names.
    std::vector<StringMap<AttachmentPtr>> attachments;
  };
  // Draws a bone a share of the way to another.
  struct Follow {
    std::string name;
    int bone = 0;
    int target = 0;
    float share = 1;
  };

  static const AssetKind kAsset;
  static constexpr std::string_view kDefaultSkin = "default";

  // -1 when there is none of that name.
  template <class Named>
  static int IndexIn(const std::vector<Named>& all, std::string_view name) {
    const auto found = std::ranges::find(all, name, &Named::name);
    return found == all.end() ? -1 : int(found - all.begin());
  }

  const SkeletonAnimation* FindAnimation(std::string_view name) const;
  // The attachment of the skin, else of the default skin, else the picture of that name; else none.
  AttachmentPtr FindAttachment(int skin, int slot, std::string_view name) const;

  // World units in a reference pixel.
  float scale = 0.01f;
  float mix = 0.2f;
  // The folder of its sprites.
  std::string pictures;
  std::vector<Bone> bones;
  // From back to front.
  std::vector<Slot> slots;
  // The default skin is the first.
  std::vector<Skin> skins;
  std::vector<Follow> follows;
  std::vector<SkeletonAnimation> animations;
};

using SkeletonPtr = std::shared_ptr<const Skeleton>;
