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

// What SkeletonView::Apply starts from: the setup pose of the bones, or their current pose.
enum class StartPose { Setup, Current };

// Shows and animates a skeleton; content/README.md describes how skeletons are written. Animations play on numbered
// tracks, several at the same time. In the world, `scale` in the skeleton's file sets its size. Among widgets, a pixel
// of the skeleton is one unit. While the component is disabled or its object inactive, the tracks pause.
// Fields: skeleton, skin, animation (plays on track 0 from the start), loop, flipX, sounds, speed, unscaled.
// Operations: PlayAnimation, SetSkin.
//
//   view->Play(0, "wave", false)->OnComplete(this, &Cook::OnWaved);
//   view->Queue(0, "idle", true);
class SkeletonView final : public Drawable, public Animated {
 public:
  static void Describe(Description<SkeletonView>& type);
  SkeletonView();

  // Shows another skeleton and calls Restart. Pointers to the bones and slots of the old skeleton are invalid
  // afterwards.
  void SetSkeleton(SkeletonPtr skeleton);
  void SetSkeleton(std::string_view path);
  const SkeletonPtr& GetSkeleton() const { return skeleton; }
  // Clears all tracks, returns bones and slots to the setup pose, and plays the animation that the field "animation"
  // names.
  void Restart();
  // Changes nothing and returns false if the skeleton has no such skin. What a skin lacks is taken from the default
  // skin.
  bool SetSkin(std::string_view name);
  std::string_view Skin() const { return skin.empty() ? Skeleton::kDefaultSkin : skin; }
  void SetFlipX(bool on);

  // Plays an animation on a track, in place of the one that plays there and of all that are queued. If two tracks move
  // the same bone, the one with the higher number wins. Never returns null. An unknown animation ends at once, in this
  // frame or the next.
  Track* Play(int track, std::string_view name, bool loop = false);
  // Plays an animation when the one before it on this track ends or completes a loop. If nothing plays there, starts at
  // once.
  Track* Queue(int track, std::string_view name, bool loop = false);
  // Returns what plays on the track, or has played there last. Null if the track was cleared or never used.
  Track* Current(int track) const;
  // Stops the track. Bones that no other track moves return to the setup pose. If no other track is running, the pose
  // stays as it is.
  void Clear(int track);
  void ClearAll();

  bool Has(std::string_view name) const { return Find(name) != nullptr; }
  // Returns 0 if the skeleton has no such animation.
  float Length(std::string_view name) const;
  std::span<const SkeletonEvent> EventsOf(std::string_view name) const;
  // Shows the pose that the animation has at `to`, without playing it. The pose stays until a track runs. No events are
  // raised. With StartPose::Current, a slot stays as it is if its last key comes before `from`.
  void Apply(std::string_view name, float from, float to, StartPose start = StartPose::Setup);

  // These two return null if the name is unknown.
  SkeletonSlot* Slot(std::string_view name);
  SkeletonBone* Bone(std::string_view name);
  // Sorted from back to front.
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

  // Raised each time an animation passes one of its events.
  Event<const SkeletonEvent&> OnEvent;
  // Raised when an animation ends or completes a loop, on any track. The handlers of the Track itself run first.
  Event<Track&> OnComplete;
  // Whether the sounds that events name are played. If false, a handler of OnEvent can play them instead.
  bool sounds = true;

 private:
  // The animations of one track number. The first one plays, the others are queued.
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
  // Tracks that have ended. They are kept until a later frame, because callers may still have pointers to them.
  Lane retired;
  int64_t retiredFrame = 0;
  uint32_t lastSerial = 0;
  bool created = false;
};
