#pragma once

#include <map>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Drawable.h"
#include "engine/draw/SkeletonPose.h"
#include "engine/draw/Track.h"
#include "engine/time/Animated.h"

// What SkeletonView::Apply starts from: the bones' setup pose, or the pose as it stands.
enum class StartPose { Setup, Current };

// Shows and animates a skeleton; content/README.md tells how they are written. In the world it is as large as its
// file's `scale` says, among widgets one of its pixels is one unit. While it is disabled or inactive its tracks stand.
// Fields: skeleton, skin, animation (plays on track 0 from the start), loop, flipX, sounds, speed, unscaled.
// Operations: PlayAnimation, SetSkin.
//
//   view->Play(0, "wave", false)->OnComplete(this, &Cook::OnWaved);
//   view->Queue(0, "idle", true);
class SkeletonView final : public Drawable, public Animated {
 public:
  static void Describe(Description<SkeletonView>& type);
  SkeletonView();

  // Begins anew, as Restart does. Pointers to bones and slots of the old one are bad from here on.
  void SetSkeleton(SkeletonPtr skeleton);
  void SetSkeleton(std::string_view path);
  const SkeletonPtr& GetSkeleton() const { return skeleton; }
  // Clears all tracks, brings bones and slots to the setup pose and plays the animation of the field.
  void Restart();
  // False, with nothing changed, for an unknown one. What a skin lacks comes from the default skin.
  bool SetSkin(std::string_view name);
  std::string_view Skin() const { return skin.empty() ? Skeleton::kDefaultSkin : skin; }
  void SetFlipX(bool on);

  // Never none. It replaces what that track plays and has queued; higher tracks win. An unknown animation completes
  // once, when skeletons next move.
  Track* Play(int track, std::string_view name, bool loop = false);
  // Begins when the one before it next completes; at once when the track is idle.
  Track* Queue(int track, std::string_view name, bool loop = false);
  // The track's animation, also one that has finished; none after Clear.
  Track* Current(int track) const;
  // Bones that no running track drives return to the setup pose; with no track running the pose stays.
  void Clear(int track);
  void ClearAll();

  bool Has(std::string_view name) const { return Find(name) != nullptr; }
  // 0 for an unknown one.
  float Length(std::string_view name) const;
  std::span<const SkeletonEvent> EventsOf(std::string_view name) const;
  // The pose at `to`, without events, kept until a track runs. With Blend::Current, slots whose keys were over at
  // `from` keep what they have.
  void Apply(std::string_view name, float from, float to, StartPose start = StartPose::Setup);

  // None for an unknown name.
  SkeletonSlot* Slot(std::string_view name);
  SkeletonBone* Bone(std::string_view name);
  // From back to front.
  std::span<SkeletonSlot> Slots();

  Box LocalBounds() const override;
  void Draw(Painter& painter) override;
  bool MayBeOpaque() const override { return true; }
  void OnCreated() override;
  void OnEnabled() override;
  void OnDestroyed() override { ClearAll(); }
  void OnParentChanged() override { FindUnits(); }
  void OnCopied(const Component& original) override;
  void OnUseEnded() override { Restart(); }

  // Once each time its moment is passed.
  Event<const SkeletonEvent&> OnEvent;
  // For all tracks, after their own handlers.
  Event<Track&> OnComplete;
  // Off: the sounds of events are left to who hears OnEvent.
  bool sounds = true;

 private:
  // The first plays, the others are queued.
  using Lane = std::vector<std::shared_ptr<Track>>;

  void Advance(float seconds) override;
  bool IsSettled() const override;

  void OnFieldsChanged();
  void FindUnits();
  void PlayByName(const std::string& name) { Play(0, name, loop); }
  const SkeletonAnimation* Find(std::string_view name) const;
  std::shared_ptr<Track> MakeTrack(int index, std::string_view name, bool loops);
  void Begin(Track& track);
  void Retire(const Lane& ended);
  static void MoveOn(Track& track, float seconds);
  void Report(Track& track);
  bool RaiseEventsUpTo(Track& track, float moment);
  void Complete(Track& track);
  void Pose(float seconds = 0);

  SkeletonPtr skeleton;
  std::string skin;
  std::string animation;
  bool loop = true;
  bool flipX = false;

  std::unique_ptr<SkeletonPose> pose;
  std::map<int, Lane> lanes;
  // Kept to a later frame, for whoever still has a pointer.
  Lane retired;
  int64_t retiredFrame = 0;
  uint32_t lastSerial = 0;
  bool created = false;
};
