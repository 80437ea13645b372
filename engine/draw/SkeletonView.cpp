/*
 * Plays a skeleton's animations as tracks and draws the resulting pose. `lanes` maps an index to a
 * queue of tracks, of which the front one plays and the others wait. In a frame, Advance first
 * moves the running tracks on, then poses the bones once, and raises events last, so that handlers
 * see the new pose. Handlers may replace tracks or destroy the view, so lanes are brought up to
 * date before tracks are retired, and the code checks what is alive after raising an event.
 */
#include "engine/draw/SkeletonView.h"

#include "engine/audio/Audio.h"
#include "engine/draw/Units.h"
#include "engine/files/Authored.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/time/Clock.h"

REGISTER(SkeletonView);

void SkeletonView::Describe(Description<SkeletonView>& type) {
  type.Base<Drawable>()
      .Field("skeleton", &SkeletonView::skeleton)
      .Field("skin", &SkeletonView::skin)
      .Field("animation", &SkeletonView::animation)
      .Field("loop", &SkeletonView::loop)
      .Field("flipX", &SkeletonView::flipX)
      .Field("sounds", &SkeletonView::sounds)
      .Field("speed", &SkeletonView::speed)
      .Field("unscaled", &SkeletonView::unscaled)
      .AfterChange(&SkeletonView::OnFieldsChanged)
      .Call("PlayAnimation", &SkeletonView::PlayByName)
      .Call("SetSkin", &SkeletonView::SetSkin);
}

SkeletonView::SkeletonView() : Animated(static_cast<Component&>(*this)) {}

void SkeletonView::SetSkeleton(SkeletonPtr other) {
  // Compared before the move. Setting the same skeleton again keeps the pose object and just
  // restarts it.
  const bool isSame = other == skeleton;
  skeleton = std::move(other);
  if (isSame) return Restart();
  // A skin name that the new skeleton doesn't have is cleared before OnFieldsChanged looks it up.
  if (skeleton && Skeleton::IndexIn(skeleton->skins, Skin()) < 0) skin.clear();
  OnFieldsChanged();
}

void SkeletonView::SetSkeleton(std::string_view path) { SetSkeleton(Authored::Require<Skeleton>(path)); }

void SkeletonView::OnFieldsChanged() {
  // The pose is rebuilt just for another skeleton. Other changes, such as the skin or flipX, keep
  // the pose and the running tracks.
  const bool isOther = skeleton != (pose ? pose->Data() : nullptr);
  if (isOther) pose = skeleton ? std::make_unique<SkeletonPose>(skeleton) : nullptr;
  // An unknown skin falls back to index 0, the default skin, and is then reported.
  if (pose) pose->SetSkin(std::max(Skeleton::IndexIn(skeleton->skins, Skin()), 0));
  if (pose && Skeleton::IndexIn(skeleton->skins, Skin()) < 0) {
    Fault::Report(Concat(skeleton->pictures, ": no such skin \"", skin, "\""));
  }
  FindUnits();
  // Before creation, with no tracks yet, OnCreated starts the animation instead.
  if (isOther && (created || !lanes.empty())) Restart();
}

void SkeletonView::FindUnits() {
  if (!pose) return;
  // Among widgets, a pixel is one unit; elsewhere the skeleton's scale applies. With a scale of
  // 0.01 and flipX, the units are (-0.01, 0.01).
  const float unit = created && IsAmongWidgets(Object()) ? 1 : skeleton->scale;
  pose->SetUnits({flipX ? -unit : unit, unit});
}

void SkeletonView::OnCreated() {
  created = true;
  FindUnits();
  // If code has already started a track in lane 0, that one goes on.
  if (!animation.empty() && !Current(0)) Play(0, animation, loop);
}

void SkeletonView::OnEnabled() {
  FindUnits();
  StartAdvancing();
}

void SkeletonView::OnCopied(const Component& original) {
  // Creates the copy's own pose, which must exist before it can take over the original's state.
  OnFieldsChanged();
  const auto& other = static_cast<const SkeletonView&>(original);
  if (pose && other.pose) pose->TakeStateOf(*other.pose);
}

// Empties the lanes first and retires the old tracks last. Whatever reacts to their end then finds
// the pose reset and the new animation in place.
void SkeletonView::Restart() {
  Lane ended;
  for (const auto& [index, lane] : std::exchange(lanes, {})) ended.insert(ended.end(), lane.begin(), lane.end());
  if (pose) pose->Reset();
  if (!animation.empty()) Play(0, animation, loop);
  Retire(ended);
}

bool SkeletonView::SetSkin(std::string_view name) {
  if (!skeleton || Skeleton::IndexIn(skeleton->skins, name) < 0) return false;
  skin = name;
  OnFieldsChanged();
  return true;
}

void SkeletonView::SetFlipX(bool on) {
  flipX = on;
  FindUnits();
}

const SkeletonAnimation* SkeletonView::Find(std::string_view name) const {
  return skeleton ? skeleton->FindAnimation(name) : nullptr;
}

std::shared_ptr<Track> SkeletonView::MakeTrack(int index, std::string_view name, bool loops) {
  auto track = std::make_shared<Track>();
  track->name = name;
  track->index = index;
  track->loop = loops;
  // Later tracks have higher serials. Pose uses that to find the newest one, and the bones to tell
  // their drivers apart.
  track->serial = ++lastSerial;
  if (const SkeletonAnimation* const found = Find(name)) {
    // Points to the animation but shares ownership of the skeleton, so the animation outlives a
    // change of the view's skeleton for as long as the track exists.
    track->animation = {skeleton, found};
    track->mix = skeleton->mix;
  } else {
    Log::Warning(NameOf(this), " has no animation \"", name, "\"");
  }
  return track;
}

Track* SkeletonView::Play(int index, std::string_view name, bool loops) {
  const std::shared_ptr<Track> track = MakeTrack(index, name, loops);
  // Replaces the whole lane, including the tracks that were waiting in it.
  const Lane replaced = std::exchange(lanes[index], {track});
  Begin(*track);
  Retire(replaced);
  return track.get();
}

Track* SkeletonView::Queue(int index, std::string_view name, bool loops) {
  const Track* const current = Current(index);
  // A finished track no longer runs, so nothing would start a track queued behind it; that's why
  // the new one plays at once. If others wait behind a finished track, Complete is just handling
  // its end and will move the lane on.
  if (!current || (current->finished && lanes[index].size() == 1)) return Play(index, name, loops);
  return lanes[index].emplace_back(MakeTrack(index, name, loops)).get();
}

void SkeletonView::Begin(Track& track) {
  // MoveOn compares this with the current frame, so that the track's time stands still in its
  // first frame.
  track.startFrame = Clock::Frame();
  StartAdvancing();
  Pose();
}

Track* SkeletonView::Current(int index) const {
  const auto lane = lanes.find(index);
  // A lane in the map has at least one track, so front() is valid: Play fills it, and Complete
  // removes a track just when another follows.
  return lane == lanes.end() ? nullptr : lane->second.front().get();
}

void SkeletonView::Clear(int index) {
  // The lane leaves the map before its track's end is announced, so a track started in response
  // goes into a new lane.
  if (const auto lane = lanes.extract(index)) Retire(lane.mapped());
}

void SkeletonView::ClearAll() {
  for (const auto& [index, lane] : std::exchange(lanes, {})) Retire(lane);
}

void SkeletonView::Retire(const Lane& ended) {
  // Tracks retired in this frame are kept, so that plain pointers from Play or Current stay valid
  // for the rest of it. The first call in a later frame lets them go.
  if (std::exchange(retiredFrame, Clock::Frame()) != Clock::Frame()) retired.clear();
  retired.insert(retired.end(), ended.begin(), ended.end());
  // All of the tracks end before the first waiter is released, so no waiter finds a sibling that
  // still seems alive.
  for (const auto& track : ended) track->EndLife();
  for (const auto& track : ended) track->waiters.Release();
}

float SkeletonView::Length(std::string_view name) const {
  const SkeletonAnimation* const found = Find(name);
  return found ? found->length : 0;
}

std::span<const SkeletonEvent> SkeletonView::EventsOf(std::string_view name) const {
  const SkeletonAnimation* const found = Find(name);
  return found ? found->events : std::span<const SkeletonEvent>();
}

void SkeletonView::Apply(std::string_view name, float from, float to, StartPose start) {
  const SkeletonAnimation* const found = Find(name);
  if (!found) return;
  // Starting from the setup pose, the bones are cleared and slot keys count from time 0.
  // Otherwise, slots whose last key lies before `from` keep their look. A `to` of 5 in an
  // animation of length 2 becomes 2.
  if (start == StartPose::Setup) pose->ClearBones();
  pose->Apply(*found, start == StartPose::Setup ? 0 : from, std::clamp(to, 0.0f, found->length));
}

SkeletonSlot* SkeletonView::Slot(std::string_view name) {
  const int index = pose ? Skeleton::IndexIn(skeleton->slots, name) : -1;
  // Points into the pose's own list, so it is valid until another skeleton replaces the pose.
  return index < 0 ? nullptr : &pose->slots[index];
}

SkeletonBone* SkeletonView::Bone(std::string_view name) {
  const int index = pose ? Skeleton::IndexIn(skeleton->bones, name) : -1;
  return index < 0 ? nullptr : &pose->bones[index];
}

std::span<SkeletonSlot> SkeletonView::Slots() { return pose ? pose->slots : std::span<SkeletonSlot>(); }

Box SkeletonView::LocalBounds() const { return pose ? pose->Bounds() : Box(); }

void SkeletonView::Draw(Painter& painter) {
  if (pose) pose->Draw(painter, GetBlend());
}

// Settled means that no lane has a change ahead: its one track loops or has finished. Without
// lanes, the result is true.
bool SkeletonView::IsSettled() const {
  return std::ranges::all_of(lanes, [](const auto& entry) {
    const Lane& lane = entry.second;
    return lane.size() == 1 && (lane.front()->loop || lane.front()->finished);
  });
}

void SkeletonView::Advance(float seconds) {
  // Shared by all skeletons, so that no frame allocates memory for it.
  static Lane running;
  running.clear();
  // Copies the shared pointers, so that the tracks survive and the loops below stay valid when
  // handlers change the lanes.
  for (const auto& [index, lane] : lanes) {
    // An unknown animation ends even if the object is inactive, so that routines that wait for its end can continue.
    if (!lane.front()->finished && (IsRunning() || !lane.front()->animation)) running.push_back(lane.front());
  }
  // Bones may still be gliding to their new drivers after the last track has finished, so the view
  // goes on until that is over.
  const bool mixes = IsRunning() && pose && pose->IsMixing();
  if (running.empty() && !mixes) return StopAdvancing();

  for (const auto& track : running) MoveOn(*track, seconds);
  if (IsRunning()) Pose(seconds);
  for (const auto& track : running) {
    // A handler of an earlier track may have ended this one or the view.
    if (track->IsAlive() && IsAlive()) Report(*track);
  }
  // Empties the shared list, so that it doesn't keep tracks alive until the next call.
  running.clear();
}

void SkeletonView::MoveOn(Track& track, float seconds) {
  if (!track.animation) return;
  // The two differ if code has set the time since the last step. The next event is then searched
  // anew: with events at 0.5 and 1, a jump to 0.7 makes the one at 1 the next, and the one at 0.5
  // isn't raised.
  if (track.time != track.knownTime) {
    const std::vector<SkeletonEvent>& events = track.animation->events;
    track.nextEvent = size_t(std::ranges::lower_bound(events, track.time, {}, &SkeletonEvent::time) - events.begin());
  }
  // Time doesn't pass in the frame in which the track began. Otherwise the first pose would never be shown, and the
  // track would end one frame too early.
  if (track.startFrame != Clock::Frame()) track.time += seconds * std::max(track.speed, 0.0f);
  // A looping track may run past its length here. Report takes off the laps.
  if (!track.Loops()) track.time = std::min(track.time, track.Length());
  track.knownTime = track.time;
}

// Raises the events that the track has passed, and OnComplete at its end. Handlers may change or destroy anything, so
// this function checks after each one what still exists.
void SkeletonView::Report(Track& track) {
  // Handles one lap per round, so a long step loses none. With a length of 1 and a time of 2.3,
  // the track completes at 2.3 and 1.3, and then the events up to 0.3 are raised.
  while (track.knownTime >= track.Length() - kTimeSlack) {
    if (!RaiseEventsUpTo(track, track.Length())) return;
    if (track.Loops()) {
      track.time = track.knownTime = std::max(track.knownTime - track.Length(), 0.0f);
      track.nextEvent = 0;
    } else {
      track.finished = true;
    }
    Complete(track);
    if (track.HasEnded() || !IsAlive()) return;
  }
  RaiseEventsUpTo(track, track.knownTime);
}

bool SkeletonView::RaiseEventsUpTo(Track& track, float moment) {
  // True, because a track without an animation must still reach Complete.
  if (!track.animation) return true;
  const std::vector<SkeletonEvent>& events = track.animation->events;
  while (track.nextEvent < events.size() && events[track.nextEvent].time <= moment + kTimeSlack) {
    // Counts the event as raised before its handlers run.
    const SkeletonEvent& event = events[track.nextEvent++];
    if (sounds) Audio::Play(event.sound, {.owner = this, .minGap = Audio::kUsualGap});
    OnEvent.Raise(event);
    // False tells Report to stop without touching the track or the view any further.
    if (!track.IsAlive() || !IsAlive()) return false;
  }
  return true;
}

void SkeletonView::Complete(Track& track) {
  track.completed.Raise();
  if (IsAlive()) OnComplete.Raise(track);
  if (track.finished) track.waiters.Release();
  // With a single track in the lane there is nothing to move on to, and the track stays in front,
  // finished or looping. With others waiting, a looping track gives way at the end of its lap.
  if (!track.IsAlive() || !IsAlive() || lanes[track.index].size() == 1) return;

  Lane& lane = lanes[track.index];
  // The copy keeps the track alive after it is erased. As in Play, the next track begins before
  // the old one is retired.
  const Lane ended{lane.front()};
  lane.erase(lane.begin());
  Begin(*lane.front());
  Retire(ended);
}

void SkeletonView::Pose(float seconds) {
  if (!pose) return;
  const Track* newest = nullptr;
  for (const auto& [index, lane] : lanes) {
    const Track& track = *lane.front();
    // A finished track goes on driving its bones just if it holds its last pose.
    if (!track.animation || (track.finished && !track.hold)) continue;
    // The slack is the same as in Report, so a time a hair below the length shows the start of the
    // next lap, not the end of this one.
    const float time = track.Loops() ? std::fmod(track.time + kTimeSlack, track.Length()) : track.time;
    pose->Drive(*track.animation, time, track.serial, track.mix);
    if (!newest || track.serial > newest->serial) newest = &track;
  }
  // Bones that lose their driver because a new track began return with that track's mix time, in
  // its first frame and the one after. Later, the skeleton's own mix applies. If no track drives
  // anything, there is nothing to commit.
  if (newest) pose->Commit(newest->startFrame + 1 >= Clock::Frame() ? newest->mix : skeleton->mix);
  pose->AdvanceMixing(seconds);
}
