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

// The position, angle and scale of a bone, relative to its parent bone.
struct BonePose {
  // The five numbers that animations change, in this order.
  enum Part { X, Y, Angle, ScaleX, ScaleY, kParts };

  Transform ToTransform() const { return Transform::Of(at, {0, 0, angle}, {scale, 1}); }

  Vec2 at;
  float angle = 0;
  Vec2 scale{1, 1};
};

// What a slot can show: a picture on a mesh of points and triangles. A plain picture is a mesh with four points.
struct Attachment {
  struct Influence {
    int bone = 0;
    float weight = 1;
    // The point's position in the space of that bone.
    Vec2 offset;
  };
  struct Point {
    // The point's place in the picture, from (0, 0) at the lower left corner to (1, 1).
    Vec2 share;
    std::vector<Influence> influences;
  };

  // Returns a plain picture with its pivot on the bone.
  static Attachment Region(SpritePtr sprite, int bone);
  // Whether the points are the four corners of the picture, in the order in which Region stores them.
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
  // Sorted by time.
  std::vector<SkeletonEvent> events;
};

// A skeleton, read from a file in content/skeletons/. All components that show it share this object. Lengths are in
// reference pixels, which are those of a 1920 x 1080 screen.
struct Skeleton {
  struct Bone {
    std::string name;
    // The index of the parent bone, which comes earlier in the list. -1 if there is none.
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
    // The attachments of each slot, by name.
    std::vector<StringMap<AttachmentPtr>> attachments;
  };
  // Moves a bone towards another one. `share` is how far: at 0.5, the bone is drawn halfway between the two.
  struct Follow {
    std::string name;
    int bone = 0;
    int target = 0;
    float share = 1;
  };

  static const AssetKind kAsset;
  static constexpr std::string_view kDefaultSkin = "default";

  // Returns -1 if nothing has that name.
  template <class Named>
  static int IndexIn(const std::vector<Named>& all, std::string_view name) {
    const auto found = std::ranges::find(all, name, &Named::name);
    return found == all.end() ? -1 : int(found - all.begin());
  }

  const SkeletonAnimation* FindAnimation(std::string_view name) const;
  // Searches the skin, then the default skin, then the sprites of the folder `pictures`. Returns null if nothing has
  // that name.
  AttachmentPtr FindAttachment(int skin, int slot, std::string_view name) const;

  // The size of a reference pixel in world units.
  float scale = 0.01f;
  float mix = 0.2f;
  // The folder of the skeleton's sprites.
  std::string pictures;
  std::vector<Bone> bones;
  // Sorted from back to front.
  std::vector<Slot> slots;
  // The first one is the default skin.
  std::vector<Skin> skins;
  std::vector<Follow> follows;
  std::vector<SkeletonAnimation> animations;
};

using SkeletonPtr = std::shared_ptr<const Skeleton>;
