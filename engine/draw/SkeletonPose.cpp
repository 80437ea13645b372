/*
 * Computes where the bones and slot pictures of one skeleton are. Each number of a bone combines a
 * rest value, which code can set, with a channel, which animations set. Drive and then Commit let
 * channels blend from one animation to the next while AdvanceMixing moves the time on; Apply sets
 * them at once. Changes call MarkMoved, and the places of the bones and the bounds are computed
 * only when someone asks for them.
 */
#include "engine/draw/SkeletonPose.h"

#include "engine/draw/Painter.h"

namespace {

// Marks channels that were set directly. Drivers given to Drive must differ from this value and
// from 0, which stands for no driver, or Commit would miss the change.
constexpr uint32_t kAppliedDriver = ~0u;

// The value that leaves the rest pose as it is: 0 for the parts that are added, 1 for the scales,
// which are multiplied.
float Neutral(int part) { return part >= BonePose::ScaleX ? 1 : 0; }

template <class T>
bool IsDue(const Keyframes<T>& keys, float since) {
  // Keys that ended before `since` no longer count, so they don't overwrite what code has set
  // after them. With a last key at 1 s, they are due for a `since` of 0.5 but not of 2.
  return !keys.IsEmpty() && keys.End() >= since - kTimeSlack;
}

}  // namespace

float SkeletonBone::Channel::Value() const {
  // Testing `elapsed` first also covers a mix of 0, which would otherwise divide by zero, and the
  // INFINITY of a finished blend.
  return elapsed >= mix ? target : Lerp(from, target, Eased(Ease::InOutSine, elapsed / mix));
}

const std::string& SkeletonBone::Name() const { return pose->skeleton->bones[index].name; }

BonePose SkeletonBone::Posed() const {
  const auto keyed = [this](BonePose::Part part) { return channels[part].Value(); };
  // A rest angle of 30 with a keyed 10 gives 40, and a rest scale of 2 with a keyed 0.5 gives 1.
  return {rest.at + Vec2(keyed(BonePose::X), keyed(BonePose::Y)), rest.angle + keyed(BonePose::Angle),
          rest.scale * Vec2(keyed(BonePose::ScaleX), keyed(BonePose::ScaleY))};
}

void SkeletonBone::SetLocal(Vec2 point) {
  rest.at = point;
  pose->MarkMoved();
}

void SkeletonBone::SetAngle(float degrees) {
  rest.angle = degrees;
  pose->MarkMoved();
}

void SkeletonBone::SetScale(Vec2 scale) {
  rest.scale = scale;
  pose->MarkMoved();
}

Vec2 SkeletonBone::Position() const { return pose->BoneToObject(index).origin.XY(); }

void SkeletonBone::SetPosition(Vec2 point) {
  SetLocal(pose->BoneToObject(pose->skeleton->bones[index].parent).Inverse().Flat(point));
}

const std::string& SkeletonSlot::Name() const { return pose->skeleton->slots[index].name; }

bool SkeletonSlot::SetAttachment(std::string_view name) {
  // An unknown name changes nothing. An empty name is allowed and empties the slot.
  if (!name.empty() && !pose->skeleton->FindAttachment(pose->skin, index, name)) return false;
  attachmentName = name;
  SetImage(nullptr);
  return true;
}

void SkeletonSlot::SetImage(SpritePtr sprite) {
  image = std::move(sprite);
  Resolve();
}

SpritePtr SkeletonSlot::Image() const { return image || !attachment ? image : attachment->sprite; }

void SkeletonSlot::Resolve() {
  const Skeleton& skeleton = *pose->skeleton;
  pose->MarkMoved();
  // With an image of its own, the slot needs the attachment only for its mesh, so the search
  // ignores the current skin. If the name finds nothing, the attachment of the setup pose lends
  // its mesh.
  attachment = skeleton.FindAttachment(image ? 0 : pose->skin, index, attachmentName);
  if (attachment || !image) return;
  attachment = skeleton.FindAttachment(0, index, skeleton.slots[index].attachment);
  if (attachment) return;
  // The slot is empty in the setup pose. Use the place and size of its first attachment, sorted by name.
  const StringMap<AttachmentPtr>& known = skeleton.skins[0].attachments[index];
  const auto first = std::ranges::min_element(known, {}, [](const auto& entry) { return entry.first; });
  attachment = first != known.end()
                   ? first->second
                   : std::make_shared<const Attachment>(Attachment::Region(image, skeleton.slots[index].bone));
}

// Needs an attachment. Each influence places the point by its own bone, and the weights blend the
// results: x = 0 at weight 0.25 and x = 4 at 0.75 give 3. Points beyond the end of `offsets`
// aren't moved.
Vec2 SkeletonSlot::PointAt(size_t point) const {
  Vec2 position = point < offsets.size() ? offsets[point] : Vec2();
  for (const Attachment::Influence& influence : attachment->points[point].influences) {
    position += pose->BoneToObject(influence.bone).Flat(influence.offset) * influence.weight;
  }
  return position;
}

std::vector<Vec2> SkeletonSlot::Points() const {
  std::vector<Vec2> points(attachment ? attachment->points.size() : 0);
  for (size_t i = 0; i < points.size(); ++i) points[i] = PointAt(i);
  return points;
}

void SkeletonSlot::SetOffsets(std::vector<Vec2> moves) {
  offsets = std::move(moves);
  pose->MarkMoved();
}

// The order of the members in the class matters: `bones` and `slots` read their sizes from `data`,
// so they must be initialized before `skeleton` takes it over, and `places` after `bones`.
SkeletonPose::SkeletonPose(SkeletonPtr data)
    : bones(data->bones.size()), slots(data->slots.size()), skeleton(std::move(data)), places(bones.size()) {
  Reset();
}

void SkeletonPose::SetUnits(Vec2 units) {
  toObject = Transform::Of({}, {}, {units, 1});
  MarkMoved();
}

void SkeletonPose::SetSkin(int other) {
  // The new skin must be stored before the slots resolve, because they read it from the pose.
  if (std::exchange(skin, other) == other) return;
  for (SkeletonSlot& slot : slots) slot.Resolve();
}

// Also sets the links from bones and slots back to this pose, which Resolve needs. Images and
// offsets set by code are lost, but the skin stays.
void SkeletonPose::Reset() {
  for (size_t i = 0; i < bones.size(); ++i) {
    SkeletonBone& bone = bones[i];
    bone.pose = this;
    bone.index = int(i);
    bone.rest = skeleton->bones[i].setup;
  }
  for (size_t i = 0; i < slots.size(); ++i) {
    SkeletonSlot& slot = slots[i] = {};
    slot.pose = this;
    slot.index = int(i);
    slot.color = skeleton->slots[i].color;
    slot.attachmentName = skeleton->slots[i].attachment;
    slot.Resolve();
  }
  // Makes the next Commit show its pose at once instead of blending into it.
  posed = false;
  ClearBones();
}

// Both poses must belong to the same skeleton, because the lists are copied without resizing and
// the attachments come over already resolved. The copies still point to the original pose, so
// their links are set anew. Blends that were running are frozen at their present value.
void SkeletonPose::TakeStateOf(const SkeletonPose& original) {
  std::ranges::copy(original.bones, bones.begin());
  std::ranges::copy(original.slots, slots.begin());
  for (SkeletonBone& bone : bones) {
    bone.pose = this;
    for (SkeletonBone::Channel& channel : bone.channels)
      channel = {.target = channel.Value(), .driver = kAppliedDriver};
  }
  for (SkeletonSlot& slot : slots) slot.pose = this;
  MarkMoved();
}

// For bones, this only notes what Commit will use. If several animations drive the same channel
// before a Commit, the last call wins. Slots don't blend and change immediately.
void SkeletonPose::Drive(const SkeletonAnimation& animation, float time, uint32_t driver, float mix) {
  for (const SkeletonAnimation::BoneKeys& keyed : animation.bones) {
    SkeletonBone::Channel& channel = bones[keyed.bone].channels[keyed.part];
    channel.nextDriver = driver;
    channel.nextTarget = keyed.keys.At(time);
    channel.nextMix = mix;
  }
  KeySlots(animation, 0, time);
}

void SkeletonPose::Commit(float mixOfUndriven) {
  mixing = false;
  for (SkeletonBone& bone : bones) {
    for (int part = 0; part < BonePose::kParts; ++part) {
      SkeletonBone::Channel& channel = bone.channels[part];
      // Clearing the driver makes a channel that no Drive call touches before the next Commit
      // return to its neutral value.
      const uint32_t driver = std::exchange(channel.nextDriver, 0);
      const float target = driver ? channel.nextTarget : Neutral(part);
      if (std::exchange(channel.driver, driver) != driver) {
        // Value still uses the old target here, so the blend starts from what is on the screen.
        // The new target must therefore be stored later.
        channel.from = channel.Value();
        // Takes the shorter way round. From 350 to 10 degrees, the start becomes -10, and the bone
        // turns by 20 degrees instead of back by 340.
        if (part == BonePose::Angle) channel.from = target + std::remainder(channel.from - target, 360.0f);
        channel.elapsed = posed ? 0 : INFINITY;
      }
      // Code may change `Track::mix` right after Play, which has already made the first pose. So `mix` is read again as
      // long as no time has passed.
      if (channel.elapsed == 0) channel.mix = driver ? channel.nextMix : mixOfUndriven;
      channel.target = target;
      mixing |= channel.elapsed < channel.mix;
    }
  }
  posed = true;
  MarkMoved();
}

void SkeletonPose::Apply(const SkeletonAnimation& animation, float since, float time) {
  for (const SkeletonAnimation::BoneKeys& keyed : animation.bones) {
    bones[keyed.bone].channels[keyed.part] = {.target = keyed.keys.At(time), .driver = kAppliedDriver};
  }
  KeySlots(animation, since, time);
  posed = true;
  MarkMoved();
}

// Returns only the bones to their rest pose. Slots keep what keys or code gave them.
void SkeletonPose::ClearBones() {
  for (SkeletonBone& bone : bones) {
    for (int part = 0; part < BonePose::kParts; ++part) bone.channels[part] = {.target = Neutral(part)};
  }
  mixing = false;
  MarkMoved();
}

void SkeletonPose::KeySlots(const SkeletonAnimation& animation, float since, float time) {
  for (const SkeletonAnimation::SlotKeys& keyed : animation.slots) {
    SkeletonSlot& slot = slots[keyed.slot];
    // Colour and alpha have separate keys, so a colour key must leave the alpha alone.
    if (IsDue(keyed.color, since)) slot.color = keyed.color.At(time).WithAlpha(slot.color.a);
    if (IsDue(keyed.alpha, since)) slot.color.a = Clamp01(keyed.alpha.At(time));
    const int index = IsDue(keyed.image, since) ? keyed.image.IndexAt(time) : -1;
    // Skips a slot that already shows the keyed attachment, which saves a search in each frame. An
    // image set by code gives way as soon as a key is due.
    if (index < 0 || (slot.attachmentName == keyed.image.keys[index].value && !slot.image)) continue;
    slot.attachmentName = keyed.image.keys[index].value;
    slot.SetImage(nullptr);
  }
}

void SkeletonPose::AdvanceMixing(float seconds) {
  // Costs nothing while no channel blends. The loop sets the flag again if a blend is still
  // running.
  if (!std::exchange(mixing, false)) return;
  for (SkeletonBone& bone : bones) {
    for (SkeletonBone::Channel& channel : bone.channels) {
      channel.elapsed += seconds;
      if (channel.elapsed >= channel.mix - kTimeSlack) channel.elapsed = INFINITY;
      mixing |= channel.elapsed < channel.mix;
    }
  }
  MarkMoved();
}

const Transform& SkeletonPose::BoneToObject(int bone) const {
  // The flag must be set before the call, because PlaceBones asks this method for the parents and
  // would otherwise call itself without end. Parents come earlier in the list, so their places are
  // already new.
  if (!std::exchange(placed, true)) PlaceBones();
  // Bone -1, the parent of a bone without one, stands for the object itself.
  return bone < 0 ? toObject : places[bone];
}

void SkeletonPose::PlaceBones() const {
  for (size_t i = 0; i < bones.size(); ++i) {
    places[i] = BoneToObject(skeleton->bones[i].parent) * bones[i].Posed().ToTransform();
  }
  // Runs after all bones are placed. Follows work in the order of the list, so a later one sees
  // the moves of earlier ones.
  for (const Skeleton::Follow& follow : skeleton->follows) {
    const Vec3 move = (places[follow.target].origin - places[follow.bone].origin) * follow.share;
    for (int bone = follow.bone; bone < int(bones.size()); ++bone) {
      int above = bone;
      while (above > follow.bone) above = skeleton->bones[above].parent;
      if (above == follow.bone) places[bone].origin += move;
    }
  }
}

// Includes hidden slots. Code can show them by changing `color` directly, and the stored bounds would then be too
// small.
Box SkeletonPose::Bounds() const {
  if (std::exchange(bounded, true)) return bounds;
  std::optional<Box> around;
  for (const SkeletonSlot& slot : slots) {
    for (size_t i = 0; slot.attachment && i < slot.attachment->points.size(); ++i) {
      const Vec2 point = slot.PointAt(i);
      // Starts with the first point rather than an empty box at the origin, which would stretch
      // the bounds to there.
      around = around.value_or(Box{point, point}).Including(point);
    }
  }
  return bounds = around.value_or(Box());
}

void SkeletonPose::Draw(Painter& painter, BlendMode usualBlend) const {
  std::vector<Vertex> vertices;
  for (const SkeletonSlot& slot : slots) {
    const SpritePtr sprite = slot.Image();
    if (!sprite || slot.color.a <= 0) continue;
    // There is an attachment whenever there is a sprite, because Resolve also finds or creates one
    // for an image set by code.
    const Attachment& attachment = *slot.attachment;
    const BlendMode blend = skeleton->slots[slot.index].blend;
    // A slot with a blend mode of its own keeps it. Only Normal gives way to the mode of the whole
    // skeleton.
    painter.SetBlend(blend == BlendMode::Normal ? usualBlend : blend);
    const Color color = slot.color * attachment.color;
    if (attachment.IsPlainPicture()) {
      painter.DrawSprite(*sprite, {slot.PointAt(0), slot.PointAt(1), slot.PointAt(2), slot.PointAt(3)}, color);
      continue;
    }
    vertices.resize(attachment.points.size());
    for (size_t i = 0; i < vertices.size(); ++i) {
      // Uses the shares with the sprite that is shown, so an image set by code fills the same
      // mesh.
      vertices[i] = {slot.PointAt(i), sprite->Uv(attachment.points[i].share), color};
    }
    painter.DrawMesh(sprite->texture.get(), vertices, attachment.triangles);
  }
}
