/*
 * Builds a portrait from nested joints and moves them by sine waves. SetSprite creates the joint
 * `breathing`, which is stretched, and in it a figure, which is scaled and raised once. The figure
 * holds either one picture or the parts of the drawing, each on a joint of its own. OnUpdate
 * computes one turn for the head, and each limb follows by its share of it. Speak only notes the
 * time, from which OnUpdate derives a nod that dies away.
 */
#include "game/meta/cutscenes/dialogue/PortraitDoll.h"

#include <cmath>
#include <numbers>

#include "engine/files/Assets.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"

REGISTER(PortraitDoll);

namespace {

struct DollPart {
  std::string_view name;
  // How far the part turns when the head turns, as a share of the head's angle. Parts on the head turn about the neck,
  // all others about their own pivot.
  float share;
  bool isOnHead;
};

// All parts that a drawing may have, from back to front.
constexpr DollPart kDollParts[] = {{"tail", -4, false},   {"hair-back", 0.7f, true}, {"arms", 0, false},
                                   {"arm", 2, false},     {"body", 0, false},        {"dog", -0.6f, false},
                                   {"dog-arm", 0, false}, {"head", 1, true},         {"rest", 0, false},
                                   {"bow", 0, false},     {"hat", 1.2f, true}};

// The height of people's drawings, in pixels. A smaller character, such as the cat, is enlarged and raised, so that it
// looks over the speech box.
constexpr float kDollHeight = 1000;
constexpr float kSmallDollScale = 1.45f;
constexpr float kSmallDollLift = 110;
// The boy is raised too. Otherwise the speech box would hide his dog.
constexpr float kChildLift = 70;

constexpr float kBreathSeconds = 3.6f;
constexpr float kBreathDepth = 0.008f;
constexpr float kSwaySeconds = 5.3f;
constexpr float kSwayDegrees = 1.2f;
constexpr float kSpeakingSeconds = 1.4f;
constexpr float kNodSeconds = 0.56f;
constexpr float kNodDegrees = 2.6f;
constexpr float kNodStretch = 0.014f;
constexpr float kBlinkEverySeconds = 3.4f;
constexpr float kBlinkSeconds = 0.11f;

// Returns a value from -1 to 1, and 0 at the start of each period.
float Wave(double seconds, float period) { return float(std::sin(2 * std::numbers::pi * seconds / period)); }

GameObject& AddJoint(std::string_view name, GameObject& parent, Vec2 place) {
  GameObject& joint = GameObject::Create(name, &parent);
  joint.Add<Rect>().SetAnchoredPosition(place);
  return joint;
}

}  // namespace

void PortraitDoll::Describe(Description<PortraitDoll>& type) { type.Field("picture", &PortraitDoll::picture); }

void PortraitDoll::OnCreated() {
  if (picture) SetSprite(picture);
}

void PortraitDoll::SetSprite(const SpritePtr& portrait) {
  // The same portrait keeps its joints, so that its movement isn't rebuilt with each line.
  if (portrait == whole) return;
  whole = portrait;
  limbs.clear();
  if (breathing) breathing->Destroy();
  if (!whole) return;
  // An object with id 9 is shifted by 2 seconds. Two portraits still move in step if their ids
  // leave the same remainder.
  phase = float(Object().Id() % 7);
  breathing = &AddJoint("breathing", Object(), {});
  const bool isSmall = whole->size.y < kDollHeight;
  const bool isChild = Assets::Exists<Sprite>(whole->name + "/dog");
  GameObject& figure = AddJoint("figure", *breathing, {0, isSmall ? kSmallDollLift : isChild ? kChildLift : 0});
  figure.SetLocalScale(isSmall ? kSmallDollScale : 1);
  const Vec2 origin{0, whole->pivot.y * whole->size.y};
  if (Assets::Exists<Sprite>(whole->name + "/head")) return AddParts(figure, origin);
  AddPiece(whole, figure, origin);
}

void PortraitDoll::AddParts(GameObject& figure, Vec2 origin) {
  // Needs the part "head". SetSprite checks that it exists before it calls AddParts.
  const Vec2 neck = Sprite::Named(whole->name + "/head")->offsetInDrawing;
  for (const DollPart& part : kDollParts) {
    const SpritePtr piece = Assets::Load<Sprite>(Concat(whole->name, "/", part.name));
    if (!piece) continue;
    // The picture's offset makes up for the joint's place, so the part lies where it was drawn.
    // With the neck at (0, 300) and a hat at (10, 420), the joint is at (0, 300) and the picture
    // at (10, 120) from there, so the hat turns about the neck.
    const Vec2 pivot = part.isOnHead ? neck : piece->offsetInDrawing;
    GameObject& joint = AddJoint(part.name, figure, origin + pivot);
    AddPiece(piece, joint, piece->offsetInDrawing - pivot);
    limbs.push_back({&joint, part.share});
    if (part.name == "head") AddLids(joint);
  }
}

void PortraitDoll::AddLids(GameObject& head) {
  // "people/anna-cheer" gives "anna" and "cheer". A name without a hyphen is both character and
  // mood. The moods "surprised" and "cheer" get no lids, so these portraits don't blink.
  const std::vector<std::string> whoAndMood = Strings::Split(Strings::Split(whole->name, '/').back(), '-');
  const SpritePtr picture = Assets::Load<Sprite>("lids/" + whoAndMood.front());
  if (!picture || whoAndMood.back() == "surprised" || whoAndMood.back() == "cheer") return;
  // The lids' pivot lies on the neck. They hang on the head's joint and so turn with it.
  lids = &AddPiece(picture, head, {}).Object();
  lids->SetActive(false);
}

Image& PortraitDoll::AddPiece(const SpritePtr& piece, GameObject& parent, Vec2 place) {
  GameObject& object = AddJoint("picture", parent, place);
  object.Get<Rect>()->SetPivot(piece->pivot);
  Image& image = object.Add<Image>();
  image.SetSprite(piece);
  return image;
}

void PortraitDoll::Speak() { spokeAt = Clock::Now(); }

void PortraitDoll::OnUpdate() {
  if (!breathing) return;
  const double now = Clock::Now() + phase;
  const double spoken = Clock::Now() - spokeAt;
  // Falls from 1 to 0 within 1.4 seconds of Speak, and is 0.5 after 0.7 seconds. Clamping keeps it
  // at 0 from then on.
  const float eagerness = Clamp01(1 - float(spoken) / kSpeakingSeconds);
  // The nod's stretch has half the period of its turn, so the body stretches twice per nod. A
  // stretch of 0.008 makes the figure 1.008 high and 0.996 wide.
  const float stretch =
      kBreathDepth * Wave(now, kBreathSeconds) + kNodStretch * eagerness * Wave(spoken, kNodSeconds / 2);
  breathing->SetLocalScale(Vec3(1 - stretch / 2, 1 + stretch, 1));
  const float turn = kSwayDegrees * Wave(now, kSwaySeconds) + kNodDegrees * eagerness * Wave(spoken, kNodSeconds);
  for (const Limb& limb : limbs) limb.joint->SetLocalAngle(turn * limb.share);
  // The lids are closed for the first 0.11 seconds of each 3.4.
  if (lids) lids->SetActive(std::fmod(now, kBlinkEverySeconds) < kBlinkSeconds);
}
