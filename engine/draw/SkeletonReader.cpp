/*
 * Turns the JSON tree of a skeleton into a Skeleton in one pass of a Reader. Bones, slots, skins,
 * follows and animations are read in that order, because later stages find earlier things by name
 * and store their indices. While bones are added, their transforms in the setup pose are
 * collected, and attachments that bend or have weights use these to bind points to several bones.
 * A faulty part is reported and then skipped or replaced by a default, and reading goes on.
 * Attachments that slots or image keys name but no skin describes are made from sprites.
 */
#include "engine/draw/SkeletonReader.h"

#include "engine/audio/SoundClip.h"
#include "engine/draw/ConvexPolygon.h"
#include "engine/files/Authored.h"

namespace {

using Authored::ExpectMembers;
using Authored::ForEachIn;
using Authored::ForEachItem;
using Authored::ReadMember;

// A grid of 32 by 32 cells already has 33 * 33 = 1089 points.
constexpr int kMaxGridCells = 32;
// Used if an attachment has "bend" but no "grid", and also in place of a grid that is out of
// range.
constexpr std::array<int, 2> kUsualGrid{6, 6};

// Maps a track's name to `count` parts of a bone's pose that follow each other, starting with
// `first`.
struct BoneTrack {
  std::string_view name;
  BonePose::Part first;
  int count;
};

// The row for "scale" covers two parts, so ScaleY must come directly after ScaleX in
// BonePose::Part.
constexpr BoneTrack kBoneTracks[] = {{"x", BonePose::X, 1},           {"y", BonePose::Y, 1},
                                     {"angle", BonePose::Angle, 1},   {"scale", BonePose::ScaleX, 2},
                                     {"scaleX", BonePose::ScaleX, 1}, {"scaleY", BonePose::ScaleY, 1}};

// Splits "head.angle" into "head" and "angle".
std::pair<std::string_view, std::string_view> SplitTrackName(std::string_view name) {
  // The last dot counts, so a bone's name may contain dots itself: "arm.left.angle" gives
  // "arm.left" and "angle". Without a dot, the whole name comes first and the track's name is
  // empty, which the callers then report as unknown.
  const size_t dot = name.rfind('.');
  return {name.substr(0, dot), dot == name.npos ? std::string_view() : name.substr(dot + 1)};
}

// Measures to the piece between `from` and `to`, not to the endless line, because the share is
// clamped. From (0, 0) to (10, 0), the point (13, 4) has the share 1.3, which becomes 1, so the
// distance is 5. If both ends are equal, the share is 0, which avoids dividing by zero.
float DistanceToLine(Vec2 point, Vec2 from, Vec2 to) {
  const Vec2 along = to - from;
  const float share = along == Vec2() ? 0 : Clamp01((point - from).Dot(along) / along.Dot(along));
  return (point - Lerp(from, to, share)).Length();
}

// Lays points over the picture row by row, with columns + 1 points in a row, and binds each fully
// to `bone`. The sprite must not be null, because its pivot is read.
Attachment Grid(SpritePtr sprite, Vec2 size, int bone, int columns, int rows) {
  Attachment grid{.sprite = std::move(sprite)};
  for (int row = 0; row <= rows; ++row) {
    for (int column = 0; column <= columns; ++column) {
      const Vec2 share(float(column) / float(columns), float(row) / float(rows));
      const int here = int(grid.points.size());
      grid.points.push_back({share, {{bone, 1, (share - grid.sprite->pivot) * size}}});
      // The last point of a row and the points of the last row don't start a cell.
      if (row == rows || column == columns) continue;
      const int above = here + columns + 1;
      // Two triangles for each cell. With 6 columns, the first cell has here = 0 and above = 7, so
      // it gets 0, 1, 8 and 0, 8, 7.
      for (const int corner : {here, here + 1, above + 1, here, above + 1, above}) grid.triangles.push_back(corner);
    }
  }
  return grid;
}

// Finds the length of an animation that doesn't state one. Looking at the last event is enough,
// because ReadEvent keeps the events sorted by time.
float LastMoment(const SkeletonAnimation& animation) {
  float last = animation.events.empty() ? 0 : animation.events.back().time;
  for (const auto& bone : animation.bones) last = std::max(last, bone.keys.End());
  for (const auto& slot : animation.slots)
    last = std::max({last, slot.image.End(), slot.color.End(), slot.alpha.End()});
  return last;
}

// Holds what the reading steps share. `setup` runs parallel to the skeleton's bones and
// `slotNodes` to its slots, so both lists of a pair must grow together.
class Reader {
 public:
  explicit Reader(Reading& reading) : reading(reading) {}

  Skeleton Read(const Json::Node& node, std::string pictures) {
    skeleton.pictures = std::move(pictures);
    ExpectMembers(node, reading, {"scale", "mix", "pictures", "bones", "slots", "skins", "follow", "animations"});
    ReadMember(node, "scale", skeleton.scale, reading);
    ReadMember(node, "mix", skeleton.mix, reading);
    ReadMember(node, "pictures", skeleton.pictures, reading);
    ForEachIn(node, "bones", reading, std::bind_front(&Reader::ReadBone, this));
    // Bone 0 must exist, because ReadSlot falls back to it when a slot names an unknown bone.
    if (!reading.Expect(!skeleton.bones.empty(), node, "at least one bone")) AddBone({.name = "root"});
    ForEachItem(node, "slots", reading, std::bind_front(&Reader::ReadSlot, this));
    // Comes after the slots, because a skin gets one entry per slot when it is made, and before
    // the file's skins, so that the default skin has index 0, where Provide adds to it.
    SkinNamed(Skeleton::kDefaultSkin);
    ForEachIn(node, "skins", reading, std::bind_front(&Reader::ReadSkin, this));
    // Waits until the skins are read, because Provide adds just those attachments that none of
    // them describes.
    for (size_t slot = 0; slot < skeleton.slots.size(); ++slot) {
      const Reading::Step step(reading, "slots");
      Provide(int(slot), skeleton.slots[slot].attachment, *slotNodes[slot]);
    }
    ForEachIn(node, "follow", reading, std::bind_front(&Reader::ReadFollow, this));
    // Comes after the skins, because image keys call Provide too.
    ForEachIn(node, "animations", reading, std::bind_front(&Reader::ReadAnimation, this));
    // A member isn't moved out by a plain return, so this needs std::move. It leaves the Reader
    // without its skeleton, so Read works once per Reader.
    return std::move(skeleton);
  }

 private:
  // Returns the index of `name`. If nothing has that name, reports it and returns -1.
  template <class Named>
  int IndexOf(const Named& all, std::string_view kind, std::string_view name, const Json::Node& at) {
    // Serves two purposes: its size is the index of the item being compared, and after a miss it
    // holds the complete list of names for the report. If the third item matches, two names are
    // known and the result is 2.
    std::vector<std::string> known;
    for (const auto& one : all) {
      if (one.name == name) return int(known.size());
      known.emplace_back(one.name);
    }
    Authored::ComplainOfName(at, reading, kind, name, known);
    return -1;
  }

  int BoneNamed(const Json::Node& name, const Json::Node& at) {
    return IndexOf(skeleton.bones, "bone", name.Text(), at);
  }

  BonePose ReadPose(const Json::Node& node) {
    BonePose pose;
    ReadMember(node, "at", pose.at, reading);
    ReadMember(node, "angle", pose.angle, reading);
    ReadMember(node, "scale", pose.scale, reading);
    return pose;
  }

  // "alpha" is read after "color", so it wins over an alpha that the colour brings along.
  Color ReadTint(const Json::Node& node) {
    Color color;
    ReadMember(node, "color", color, reading);
    ReadMember(node, "alpha", color.a, reading);
    return color;
  }

  void ReadBone(const Json::Node& node) {
    ExpectMembers(node, reading, {"in", "at", "angle", "scale"});
    // Searches just the bones read so far, so a parent has a lower index than its children and
    // cycles can't arise. With an unknown or later parent, the bone is kept but has no parent.
    const int parent = node.Has("in") ? IndexOf(skeleton.bones, "earlier bone", node["in"].Text(), node["in"]) : -1;
    AddBone({node.Key(), parent, ReadPose(node)});
  }

  void AddBone(Skeleton::Bone bone) {
    // The parent's transform must already be in `setup`. This line also reads `bone` before the
    // next one moves it away.
    setup.push_back((bone.parent < 0 ? Transform() : setup[bone.parent]) * bone.setup.ToTransform());
    skeleton.bones.push_back(std::move(bone));
  }

  void ReadSlot(const Json::Node& node) {
    // The name and the bone are required, while the attachment and the look may be left out.
    const bool isSlot = node.IsList() && node.Size() <= 4 && node[0].IsText() && node[1].IsText();
    if (!reading.Expect(isSlot, node, "[name, bone, attachment] and perhaps a look")) return;
    // Slots are looked up by name in skins and animations, so a name must lead to one slot.
    if (!reading.Expect(Skeleton::IndexIn(skeleton.slots, node[0].Text()) < 0, node, "a name that no other slot has"))
      return;
    // An unknown bone gives -1, which becomes 0, the first bone. The slot stays usable after the
    // report.
    Skeleton::Slot slot{.name = node[0].Text(), .bone = std::max(BoneNamed(node[1], node), 0)};
    ReadValue(slot.attachment, node[2], reading);
    if (const Json::Node& look = node[3]; !look.IsNull() && ExpectMembers(look, reading, {"color", "alpha", "blend"})) {
      slot.color = ReadTint(look);
      ReadMember(look, "blend", slot.blend, reading);
    }
    skeleton.slots.push_back(std::move(slot));
    // Added together with the slot, so that a rejected slot leaves no gap between the two lists.
    // The pointers rely on the JSON tree outliving Read.
    slotNodes.push_back(&node);
  }

  // Finds the skin or adds it. Call it after the slots are read, because `attachments` gets its
  // size here. The reference holds until another skin is added.
  Skeleton::Skin& SkinNamed(std::string_view name) {
    if (const int index = Skeleton::IndexIn(skeleton.skins, name); index >= 0) return skeleton.skins[index];
    Skeleton::Skin& skin = skeleton.skins.emplace_back(Skeleton::Skin{.name = std::string(name)});
    skin.attachments.resize(skeleton.slots.size());
    return skin;
  }

  void ReadSkin(const Json::Node& node) {
    // If the file describes the default skin, its entries go into the one that Read has already
    // made.
    Skeleton::Skin& skin = SkinNamed(node.Key());
    if (!reading.Expect(node.IsObject(), node, "slots with their attachments in braces")) return;
    for (const Json::Node& slotNode : node) {
      const int slot = IndexOf(skeleton.slots, "slot", slotNode.Key(), slotNode);
      // The unknown slot has been reported, and the skin's other slots are still read.
      if (slot < 0) continue;
      ForEachIn(node, slotNode.Key(), reading, [&](const Json::Node& entry) {
        skin.attachments[slot][entry.Key()] =
            std::make_shared<const Attachment>(ReadAttachment(entry, skin.name, skeleton.slots[slot].bone));
      });
    }
  }

  // If no skin describes the attachment, adds it to the default skin, with the sprite of the same name.
  void Provide(int slot, const std::string& name, const Json::Node& at) {
    // Looks through all skins, not just the default one. An attachment that a single skin
    // describes therefore isn't added to the default skin.
    const auto hasIt = [&](const Skeleton::Skin& skin) { return skin.attachments[slot].contains(name); };
    if (name.empty() || std::ranges::any_of(skeleton.skins, hasIt)) return;
    const SpritePtr sprite = FindPicture({Concat(skeleton.pictures, "/", name)}, at);
    skeleton.skins[0].attachments[slot][name] =
        std::make_shared<const Attachment>(Attachment::Region(sprite, skeleton.slots[slot].bone));
  }

  // Tries the paths in order and takes the first that loads. If none does, the report names the
  // last path, and the placeholder stands in, so that the attachment still exists. `paths` must
  // not be empty.
  SpritePtr FindPicture(const std::vector<std::string>& paths, const Json::Node& at) {
    for (const std::string& path : paths) {
      if (SpritePtr sprite = Assets::Load<Sprite>(path)) return sprite;
    }
    Authored::ComplainOfName(at, reading, "sprite", paths.back(), Assets::Paths<Sprite>());
    return Sprite::Placeholder();
  }

  // An "image" is looked for in the skeleton's folder and then as a full path. Otherwise the
  // entry's own key is the name, and the skin's subfolder comes first: for "hat" in the skin "red"
  // with the folder "hero", that means "hero/red/hat" and then "hero/hat".
  SpritePtr PictureOf(const Json::Node& entry, const std::string& skin) {
    const std::string name = entry.Text("image", entry.Key());
    if (entry.Has("image")) return FindPicture({Concat(skeleton.pictures, "/", name), name}, entry);
    return FindPicture({Concat(skeleton.pictures, "/", skin, "/", name), Concat(skeleton.pictures, "/", name)}, entry);
  }

  Attachment ReadAttachment(const Json::Node& node, const std::string& skin, int bone) {
    ExpectMembers(node, reading,
                  {"image", "at", "angle", "scale", "size", "color", "alpha", "mesh", "faces", "weights", "bend",
                   "grid", "between"});
    // "mesh" wins over "between", and a plain picture is what remains. Each of the three readers
    // binds a point to the slot's bone alone, as its first influence, which the steps below rely
    // on.
    Attachment attachment = node.Has("mesh")      ? ReadMesh(node, bone)
                            : node.Has("between") ? ReadBetween(node, PictureOf(node, skin), bone)
                                                  : ReadRegion(node, PictureOf(node, skin), bone);
    // ReadMesh sets no sprite. Without faces there is nothing to fill with a picture, so none is
    // looked for.
    if (node.Has("mesh") && node.Has("faces")) attachment.sprite = PictureOf(node, skin);
    attachment.color = ReadTint(node);
    // Moves the points to the attachment's place within the bone. This must come before weights
    // and bend, because both take the point's place from its first influence and then replace the
    // influences.
    const Transform place = ReadPose(node).ToTransform();
    for (Attachment::Point& point : attachment.points)
      point.influences[0].offset = place.Flat(point.influences[0].offset);
    // If both are given, "weights" wins and "bend" isn't read.
    if (node.Has("weights")) {
      ReadWeights(node, attachment);
    } else if (node.Has("bend")) {
      ReadBend(node, attachment);
    }
    return attachment;
  }

  Attachment ReadRegion(const Json::Node& node, SpritePtr sprite, int bone) {
    Vec2 size = sprite->size;
    ReadMember(node, "size", size, reading);
    // Four corners are enough for a flat picture. Bending needs points inside the picture too, so
    // that case goes on to the grid.
    if (!node.Has("bend") && !node.Has("grid")) {
      Attachment region = Attachment::Region(sprite, bone);
      // With a size of 100 by 50 and the pivot in the middle, the corner with the share (1, 1)
      // lies at (50, 25).
      for (Attachment::Point& point : region.points) point.influences[0].offset = (point.share - sprite->pivot) * size;
      return region;
    }
    std::array<int, 2> grid = kUsualGrid;
    ReadMember(node, "grid", grid, reading);
    // At least one cell is needed each way, because Grid divides by both numbers.
    const bool fits = std::ranges::min(grid) >= 1 && std::ranges::max(grid) <= kMaxGridCells;
    if (!reading.Expect(fits, node["grid"], Concat("from 1 to ", kMaxGridCells, " cells each way"))) grid = kUsualGrid;
    return Grid(std::move(sprite), size, bone, grid[0], grid[1]);
  }

  // Reads an attachment that shows only the part of a picture between two lines. Both lines have the same number of
  // points, in the space of the slot's bone. The picture isn't moved or stretched.
  Attachment ReadBetween(const Json::Node& node, SpritePtr sprite, int bone) {
    std::array<std::vector<Vec2>, 2> lines;
    ReadMember(node, "between", lines, reading);
    const auto& [one, other] = lines;
    Attachment part{.sprite = std::move(sprite)};
    // One point each spans no area, and unequal lines can't be paired. The attachment then stays
    // without points.
    if (!reading.Expect(one.size() == other.size() && one.size() > 1, node["between"], "two lines of as many points"))
      return part;
    const Vec2 pivot = part.sprite->pivot;
    Vec2 size = part.sprite->size;
    ReadMember(node, "size", size, reading);
    // ReadAttachment applies the attachment's place to the points later. Taking it off here first
    // makes the two cancel out, so the cut edges stay on the lines as written.
    const Transform toPicture = ReadPose(node).ToTransform().Inverse();
    for (size_t i = 1; i < one.size(); ++i) {
      // The strip between two neighbouring pairs of points is split into two triangles. A triangle
      // is convex whatever the lines do, as ConvexPolygon needs, while the four corners together
      // may not be.
      for (const auto& corners : {std::array{one[i - 1], other[i - 1], other[i]}, {one[i - 1], other[i], one[i]}}) {
        ConvexPolygon<Vec2> face;
        for (const Vec2 corner : corners) {
          const Vec2 place = toPicture.Flat(corner);
          // Turns a place into a share of the picture, the reverse of the offset below. With a
          // width of 100 and a pivot of 0.5, x = 25 gives 0.75.
          face.corners[face.count++].place = Vec2(place.x / size.x, place.y / size.y) + pivot;
        }
        // Shares outside 0 to 1 lie beyond the picture, so the triangle is trimmed to that square.
        // It may gain corners, or vanish and add nothing.
        const ConvexPolygon<Vec2> shown = face.CutTo({{0, 0}, {1, 1}});
        // The indices must be stored before the points are added, because they count from the
        // present number of points. After 3 earlier points, corner 0 becomes index 3.
        for (const uint16_t point : shown.Triangles()) part.triangles.push_back(uint16_t(part.points.size() + point));
        for (size_t point = 0; point < shown.count; ++point) {
          const Vec2 share = shown.corners[point].place;
          part.points.push_back({share, {{bone, 1, (share - pivot) * size}}});
        }
      }
    }
    return part;
  }

  // An item of "mesh" is x, y, u, v. The file's v runs the other way from the picture's share, so
  // 0.25 becomes 0.75. A point with u or v out of range is reported but kept with clamped values,
  // because faces and weights refer to points by their order.
  Attachment ReadMesh(const Json::Node& node, int bone) {
    Attachment mesh;
    ForEachItem(node, "mesh", reading, [&](const Json::Node& item) {
      std::array<float, 4> point{};
      ReadValue(point, item, reading);
      const Vec2 uv(Clamp01(point[2]), Clamp01(point[3]));
      reading.Expect(uv == Vec2(point[2], point[3]), item, "u and v from 0 to 1");
      mesh.points.push_back({{uv.x, 1 - uv.y}, {{bone, 1, {point[0], point[1]}}}});
    });
    ForEachItem(node, "faces", reading, [&](const Json::Node& item) {
      std::array<uint16_t, 3> face{};
      ReadValue(face, item, reading);
      // The size is checked as well, because a shorter list would leave zeros in `face` that look
      // like valid indices. The points are complete by now, so their count is the limit.
      const bool fits = item.Size() == face.size() && std::ranges::max(face) < mesh.points.size();
      if (reading.Expect(fits, item, "three points of the mesh, counted from 0")) {
        mesh.triangles.insert(mesh.triangles.end(), face.begin(), face.end());
      }
    });
    return mesh;
  }

  void ReadWeights(const Json::Node& node, Attachment& attachment) {
    // Weights belong to points by order, so with another count none are applied, and the points
    // stay bound to the slot's bone.
    if (!reading.Expect(node["weights"].Size() == attachment.points.size(), node["weights"], "weights for each point"))
      return;
    auto point = attachment.points.begin();
    ForEachItem(node, "weights", reading, [&](const Json::Node& pairs) {
      std::vector<Attachment::Influence> influences;
      // The list alternates bones and weights, such as ["arm", 3, "hand", 1]. The body runs at
      // least once, so that an empty list reaches the check too.
      for (size_t i = 0; i < std::max<size_t>(pairs.Size(), 1); i += 2) {
        if (!reading.Expect(pairs[i + 1].Float() > 0, pairs, "bones, each with a weight above 0")) continue;
        if (const int bone = BoneNamed(pairs[i], pairs); bone >= 0) influences.push_back({bone, pairs[i + 1].Float()});
      }
      // Moves on to the next point even if no pair was usable, which keeps points and items in
      // step. Share then leaves that point as it was.
      Share(*point++, std::move(influences));
    });
  }

  // Makes the attachment bend along a chain of bones. Each bone reaches to the next one, and the last is as long as the
  // one before. The nearer a point lies to a bone, the more it moves with that bone.
  void ReadBend(const Json::Node& node, Attachment& attachment) {
    std::vector<int> chain;
    std::vector<Vec2> joints;
    ForEachItem(node, "bend", reading, [&](const Json::Node& name) {
      const int bone = BoneNamed(name, name);
      if (bone < 0) return;
      chain.push_back(bone);
      joints.push_back(setup[bone].origin.XY());
    });
    if (!reading.Expect(chain.size() >= 2, node["bend"], "at least two bones")) return;
    // Extends the chain past its last bone, so that bone i reaches from joint i to joint i + 1 for
    // the last one too. Joints at (0, 0) and (10, 0) get a third at (20, 0).
    joints.push_back(joints.back() * 2 - joints[joints.size() - 2]);
    for (Attachment::Point& point : attachment.points) {
      std::vector<Attachment::Influence> influences;
      for (size_t i = 0; i < chain.size(); ++i) {
        // Longer bones have a wider influence. The added 1 keeps the division below valid if two
        // joints coincide.
        const float softness = (joints[i + 1] - joints[i]).Length() / 2 + 1;
        const float distance = DistanceToLine(SetupPlace(point), joints[i], joints[i + 1]);
        // On the bone the weight is 1, and it falls off smoothly with distance. For a bone 18
        // long, the softness is 10, so a point 10 away gets 2 to the power of -3, or 0.125, before
        // Share scales the weights.
        influences.push_back({chain[i], std::pow(1 + distance * distance / (softness * softness), -3.0f)});
      }
      Share(point, std::move(influences));
    }
  }

  // The first influence is enough: a point has either one influence or several that Share has made
  // to agree in the setup pose.
  Vec2 SetupPlace(const Attachment::Point& point) const {
    return setup[point.influences[0].bone].Flat(point.influences[0].offset);
  }

  // Binds a point to several bones instead of the slot's bone. In the setup pose, the point stays where it is.
  void Share(Attachment::Point& point, std::vector<Attachment::Influence> influences) const {
    float total = 0;
    for (const Attachment::Influence& influence : influences) total += influence.weight;
    // Without usable influences, the point keeps the binding it has.
    if (total <= 0) return;
    for (Attachment::Influence& influence : influences) {
      // The weights then add up to 1: 3 and 1 become 0.75 and 0.25.
      influence.weight /= total;
      influence.offset = setup[influence.bone].Inverse().Flat(SetupPlace(point));
    }
    // Replaced after the loop, because SetupPlace reads the old first influence for each new
    // offset.
    point.influences = std::move(influences);
  }

  void ReadFollow(const Json::Node& node) {
    if (!ExpectMembers(node, reading, {"bone", "target", "share"})) return;
    Skeleton::Follow follow{node.Key(), BoneNamed(node["bone"], node), BoneNamed(node["target"], node)};
    ReadMember(node, "share", follow.share, reading);
    // Both names have been looked up by now, so if both are wrong, both are reported.
    if (follow.bone >= 0 && follow.target >= 0) skeleton.follows.push_back(std::move(follow));
  }

  void ReadAnimation(const Json::Node& node) {
    SkeletonAnimation& animation = skeleton.animations.emplace_back(SkeletonAnimation{.name = node.Key()});
    if (!ExpectMembers(node, reading, {"length", "bones", "slots", "events"})) return;
    ForEachIn(node, "bones", reading, [&](const Json::Node& track) { ReadBoneKeys(track, animation); });
    ForEachIn(node, "slots", reading, [&](const Json::Node& track) { ReadSlotKeys(track, animation); });
    // Read before the events, because it limits their times. Without a stated length there is no
    // upper limit.
    const float latest = node.Float("length", INFINITY);
    ForEachItem(node, "events", reading, [&](const Json::Node& event) { ReadEvent(event, latest, animation); });
    // The moment of the last key or event is the default, and a valid "length" replaces it. With
    // the last key at 1.2, the length is 1.2, or 2 if the file says 2.
    animation.length = LastMoment(animation);
    if (reading.Expect(latest >= 0, node["length"], "a length of 0 or more")) {
      ReadMember(node, "length", animation.length, reading);
    }
  }

  void ReadBoneKeys(const Json::Node& node, SkeletonAnimation& animation) {
    const auto [boneName, trackName] = SplitTrackName(node.Key());
    const int bone = IndexOf(skeleton.bones, "bone", boneName, node);
    const int track = IndexOf(kBoneTracks, "track", trackName, node);
    const auto keys = Keyframes<float>::Read(node, reading, Ease::InOutSine);
    // Checked after all three reads, so that one pass reports a wrong bone, a wrong track and
    // faulty keys together.
    if (bone < 0 || track < 0 || keys.IsEmpty()) return;
    for (int i = 0; i < kBoneTracks[track].count; ++i) {
      // A "scale" track is stored twice with the same keys, once for ScaleX and once for ScaleY.
      animation.bones.push_back({bone, BonePose::Part(kBoneTracks[track].first + i), keys});
    }
  }

  void ReadSlotKeys(const Json::Node& node, SkeletonAnimation& animation) {
    const auto [slotName, trackName] = SplitTrackName(node.Key());
    SkeletonAnimation::SlotKeys keys{.slot = IndexOf(skeleton.slots, "slot", slotName, node)};
    if (keys.slot < 0) return;
    if (trackName == "image") {
      keys.image = Keyframes<std::string>::Read(node, reading, Ease::Linear);
      // A key may show a picture that no skin mentions, so its attachment is made now. Provide
      // skips empty names.
      for (const auto& key : keys.image.keys) Provide(keys.slot, key.value, node);
    } else if (trackName == "color") {
      keys.color = Keyframes<Color>::Read(node, reading, Ease::InOutSine);
    } else if (trackName == "alpha") {
      keys.alpha = Keyframes<float>::Read(node, reading, Ease::InOutSine);
    } else {
      // Returns before the push below, so a track of unknown kind is left out.
      return Authored::ComplainOfName(node, reading, "track", trackName, {"image", "color", "alpha"});
    }
    animation.slots.push_back(std::move(keys));
  }

  void ReadEvent(const Json::Node& node, float latest, SkeletonAnimation& animation) {
    const bool isEvent = node.IsList() && node.Size() <= 3 && node[0].IsNumber() && node[1].IsText();
    if (!reading.Expect(isEvent, node, "[time, \"name\"] and perhaps values in braces")) return;
    SkeletonEvent event{.time = node[0].Float(), .name = node[1].Text()};
    // If the animation has no stated length, `latest` is infinite and just the lower limit
    // matters.
    if (!reading.Expect(event.time >= 0 && event.time <= latest, node, "a time from 0 to the animation's length"))
      return;
    const Json::Node& values = node[2];
    if (!values.IsNull()) ExpectMembers(values, reading, {"int", "float", "text", "sound"});
    ReadMember(values, "int", event.intValue, reading);
    ReadMember(values, "float", event.floatValue, reading);
    ReadMember(values, "text", event.text, reading);
    ReadMember(values, "sound", event.sound, reading);
    if (!event.sound.empty() && !Assets::Exists<SoundClip>(event.sound)) {
      // The exchange hands the name to the report and clears it in the event. The event itself
      // stays and is raised without a sound.
      Authored::ComplainOfName(node, reading, "sound", std::exchange(event.sound, {}), Assets::Paths<SoundClip>());
    }
    // Keeps the events sorted by time, on which LastMoment and the playback in SkeletonView rely.
    // The upper bound puts an event after others of the same time, so they keep the file's order.
    animation.events.insert(std::ranges::upper_bound(animation.events, event.time, {}, &SkeletonEvent::time), event);
  }

  Reading& reading;
  Skeleton skeleton;
  // The transform of each bone in the setup pose, in the skeleton's space.
  std::vector<Transform> setup;
  // The node of each slot, so that Read can report a missing sprite at the slot that asked for it.
  std::vector<const Json::Node*> slotNodes;
};

}  // namespace

Skeleton ReadSkeleton(const Json::Node& node, std::string pictures, Reading& reading) {
  return Reader(reading).Read(node, std::move(pictures));
}
