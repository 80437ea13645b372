/*
 * Loads skeletons as assets and finds their animations and attachments by name. A plain picture is
 * stored as a mesh of four corners in a fixed order. Region and IsPlainPicture must agree on that
 * order, as must code that draws the corners as a sprite.
 */
#include "engine/draw/Skeleton.h"

#include "engine/draw/SkeletonReader.h"
#include "engine/files/ContentFiles.h"

namespace {

SkeletonPtr Load(const std::string& path) {
  const Json::Node node = ContentFiles::ReadJson(Concat("skeletons/", path, ".json"));
  if (node.IsNull()) return nullptr;
  Reading reading(Reading::Strict);
  auto skeleton = std::make_shared<const Skeleton>(ReadSkeleton(node, Concat("skeletons/", path), reading));
  reading.ReportFaults();
  return skeleton;
}

// The attachment has the same name in the slot and in the default skin, so the usual search finds
// the placeholder picture.
SkeletonPtr Placeholder() {
  Skeleton skeleton;
  skeleton.bones = {{.name = "root"}};
  skeleton.slots = {{.name = "missing", .attachment = "missing"}};
  const auto picture = std::make_shared<const Attachment>(Attachment::Region(Sprite::Placeholder(), 0));
  skeleton.skins = {{std::string(Skeleton::kDefaultSkin), {{{"missing", picture}}}}};
  return std::make_shared<const Skeleton>(std::move(skeleton));
}

}  // namespace

const AssetKind Skeleton::kAsset(AssetLoader<Skeleton>{
    .name = "skeleton", .folder = "skeletons", .load = Load, .placeholder = Placeholder});

Attachment Attachment::Region(SpritePtr sprite, int bone) {
  Attachment region{.sprite = std::move(sprite), .triangles = {0, 1, 2, 0, 2, 3}};
  for (const Vec2 share : {Vec2(0, 0), Vec2(1, 0), Vec2(1, 1), Vec2(0, 1)}) {
    // Each corner hangs on one bone with full weight. For a size of (100, 40) and a pivot of (0.5,
    // 0.5), the offsets run from (-50, -20) to (50, 20).
    region.points.push_back({share, {{bone, 1, (share - region.sprite->pivot) * region.sprite->size}}});
  }
  return region;
}

const SkeletonAnimation* Skeleton::FindAnimation(std::string_view name) const {
  const int index = IndexIn(animations, name);
  return index < 0 ? nullptr : &animations[index];
}

AttachmentPtr Skeleton::FindAttachment(int skin, int slot, std::string_view name) const {
  if (name.empty()) return nullptr;
  for (const int tried : {skin, 0}) {
    const StringMap<AttachmentPtr>& attachments = skins[tried].attachments[slot];
    if (const auto found = attachments.find(name); found != attachments.end()) return found->second;
  }
  SpritePtr sprite = Assets::Load<Sprite>(Concat(pictures, "/", name));
  // Creates a new attachment at each call, hung on the slot's own bone.
  return sprite ? std::make_shared<const Attachment>(Attachment::Region(std::move(sprite), slots[slot].bone)) : nullptr;
}

bool Attachment::IsPlainPicture() const {
  constexpr Vec2 kCorners[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
  // Compares only the places in the picture. The corners may still hang on different bones.
  return triangles.size() == 6 && std::ranges::equal(points, kCorners, {}, &Point::share);
}
