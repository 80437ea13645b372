/*
 * Stages a reveal in timed steps: the room returns to its first state and is rebuilt, then the
 * guest appears in the arrival look and changes to the current one. SetFinalPos, RevealBackground
 * and RevealCharacter each take a callback to pass control on, and call it at once if there is no
 * episode. Within RevealCharacter, the later steps start one another through tween completions.
 * The running tweens are kept in fields, so that IsShowing can ask them and SkipReveal can kill
 * them and put the final state in place.
 */
#include "game/meta/makeover/characters/RevealController.h"

#include <array>

#include "engine/draw/SkeletonView.h"
#include "engine/inject/Signals.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "game/core/services/DebugClass.h"
#include "game/meta/cutscenes/engine/CutsceneSignal.h"
#include "game/meta/makeover/characters/CameraController.h"
#include "game/meta/makeover/characters/FadeEffectProvider.h"
#include "game/meta/makeover/characters/MakeoverEpisodesSpinesController.h"
#include "game/meta/makeover/characters/MakeoverSpineSlotsLoader.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"
#include "game/meta/makeover/characters/SpinesViewHandler.h"
#include "game/meta/makeover/episodes/MainTaskParticles.h"
#include "game/meta/makeover/episodes/MakeOverRoomManager.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/meta/mansion/maptasks/MyAreaTaskGroup.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(RevealController);

namespace {

// How long each phase of the reveal takes, in seconds. The phases come in this order.
constexpr float kOpeningPause = 1.5f;
constexpr float kWhiteFade = 1.5f;
constexpr float kDustPause = 1;
constexpr float kMaskPause = 0.7f;
constexpr float kRoomAlone = 2.5f;
constexpr float kGuestEntrance = 0.5f;
constexpr float kBackdropFill = 1;
constexpr float kBackdropPause = 1;
constexpr float kStageSlide = 1.25f;
constexpr float kFanfareDelay = 1;
constexpr float kOldLookPause = 2;
constexpr float kOldLookFade = 0.25f;
constexpr float kNewLookFade = 0.3f;
constexpr float kNewLookPause = 2.5f;
constexpr float kGlideToRoom = 1;
constexpr float kClosingPause = 2.5f;

// After this share of a thing's clip, the next thing of the room begins to appear. All of them together take
// `kRoomEntrances` seconds at most. Otherwise the stage would cover the last ones.
constexpr float kRoomOverlap = 0.35f;
constexpr float kRoomEntrances = 2.1f;
// The old look fades only this far. The new look then replaces it and starts from 0.
constexpr float kOldLookAlpha = 0.35f;
constexpr float kRevealCameraSize = 5;
constexpr float kStageTravel = 700;
constexpr Vec2 kStagePutAway{0, -900};

// Needs a live episode. SetFinalPos, RevealBackground, RevealCharacter and SkipReveal test the
// instance before they use this.
MakeoverEpisodeController& ShownEpisode() { return *MakeoverEpisodeController::Instance; }

int GuestId() { return ShownEpisode().spinesViewHandler->defaultSpineId; }

void SwitchIfThere(GameObject* object, bool on) {
  if (object) object->SetActive(on);
}

// Returns the map tasks of an entry in `Area_Tasks`: one task, or the members of a group. All members of a group are in
// the same state, so callers ask only the first.
std::vector<MyMapTask*> SpotsOf(const GameObject* playable) {
  std::vector<MyMapTask*> spots;
  if (!playable) return spots;
  if (const auto* const group = playable->Get<MyAreaTaskGroup>()) {
    for (MyMapTask* const member : group->GetAllTask()) spots.push_back(member);
  } else if (auto* const single = playable->Get<MyMapTask>()) {
    spots.push_back(single);
  }
  return spots;
}

int LoggedSavedState(MyMapTask& spot) {
  const int state = spot.IDBeforeAnimPlay();
  DebugClass::DebugErrorMessage(" ", spot.Object().Name(), " : ", state);
  return state;
}

// Plays the clip that brings in the saved state of an entry. Returns the clip's length, or 0 if the entry is still in
// its first state.
float BringInSavedState(const std::vector<MyMapTask*>& spots) {
  // An entry in state 0 needs no clip, because RevealBackground has already put it there. The
  // length 0 also means that RebuildRoom doesn't wait for it.
  if (spots.empty() || spots.front()->IDBeforeAnimPlay() == 0) return 0;
  const int state = LoggedSavedState(*spots.front());
  for (MyMapTask* const spot : spots) spot->PlayTempAnimation(state, {});
  return spots.front()->ClipLengthOf(state);
}

}  // namespace

void RevealController::Describe(Description<RevealController>& type) {
  using Self = RevealController;
  type.Inject(&Self::_bus)
      .Field("RevealParticles", &Self::RevealParticles)
      .Field("CharacterBackgroundImage", &Self::CharacterBackgroundImage)
      .Field("CharacterDressUpBackgroundImage", &Self::CharacterDressUpBackgroundImage)
      .Field("CharacterBackgroundStage", &Self::CharacterBackgroundStage)
      .Field("CharacterBackgroundLight", &Self::CharacterBackgroundLight)
      .Field("RevealAnimSceneObjectOn", &Self::RevealAnimSceneObjectOn)
      .Field("RevealAnimSceneObjectOff", &Self::RevealAnimSceneObjectOff)
      .Field("ExtraObjectOffBeforeGoingOut", &Self::ExtraObjectOffBeforeGoingOut)
      .Field("skipButton", &Self::skipButton)
      .Field("RevealAnimationName", &Self::RevealAnimationName)
      .Call("SkipReveal", &Self::SkipReveal)
      .Call("RevealSound", &Self::RevealSound);
}

void RevealController::OnCreated() {
  // The first controller stays the shared instance, and a later one destroys its own object.
  if (Instance) return Object().Destroy();
  Instance = this;
  // Must be read before anything moves the stage, because ShowStage slides it back to this
  // position.
  stageRest = CharacterBackgroundStage->GetRect().AnchoredPosition();
}

SpineTextureChange* RevealController::Guest() { return ShownEpisode().spinesViewHandler->GetTargetSpine(GuestId()); }

void RevealController::WaitAndCompleteCommand(float seconds, Callback<> step) {
  // The field has room for one wait, so the steps have to wait one after another. SkipReveal could
  // not stop an earlier wait whose handle was replaced.
  waitAndComplete = Tween::After(MakeoverEpisodeController::Instance, seconds, std::move(step));
}

void RevealController::FadeToWhite(Callback<> covered) {
  if (!FadeEffectProvider::Instance) return covered();
  const Callback<> letGo(this, [this, covered] {
    // Clears the handle before going on. Doing it afterwards would wipe the handle of a new fade
    // that `covered` may start. From here on, SkipReveal no longer kills this fade.
    FadeSequance = {};
    covered();
  });
  FadeSequance =
      FadeEffectProvider::Instance->DoCustomSpeedFadeInOutWithColor(Color::White(), kWhiteFade, 0, letGo, {});
}

void RevealController::SetFinalPos(Callback<> CompleteAction) {
  if (!MakeoverEpisodeController::Instance) return CompleteAction();
  ShownEpisode().spinesViewHandler->SetStartRevealPos();
  WaitAndCompleteCommand(kOpeningPause, {this, [this, CompleteAction] { FadeToWhite(CompleteAction); }});
}

void RevealController::RevealBackground(Callback<> CompleteAction) {
  if (!MakeoverEpisodeController::Instance) return CompleteAction();
  ShownEpisode().spinesViewHandler->SetRoomView(false);
  MakeOverRoomManager& room = *ShownEpisode().makeoverRoomManager();
  for (const auto& entry : room.Area_Tasks) {
    // Puts the entries into their first state, so that RebuildRoom can bring in the saved ones one
    // by one.
    for (MyMapTask* const spot : SpotsOf(entry.Playable)) spot->PlayGiven(0);
  }
  room.SetDusty();
  mapRevealRoutine = Run(RebuildRoom(&room));
  // The callback has its own timer and doesn't wait for the rebuilding, which takes up to 1 + 0.7
  // + 2.1 = 3.8 seconds. If the callback starts RevealCharacter after 2.5 seconds, the stage comes
  // 2 seconds later, at 4.5, when the last thing has begun to appear.
  WaitAndCompleteCommand(kRoomAlone, std::move(CompleteAction));
}

Routine RevealController::RebuildRoom(Ref<MakeOverRoomManager> room) {
  co_await Seconds(kDustPause);
  // The room is tested again after each wait, because it may be gone by the time the routine
  // continues.
  if (room) room->MoveMasks();
  co_await Seconds(kMaskPause);
  for (size_t i = 0; room && i < room->Area_Tasks.size(); ++i) {
    const float length = BringInSavedState(SpotsOf(room->Area_Tasks[i].Playable));
    // With 7 entries the wait is at most 2.1 / 7 = 0.3 seconds. A clip of 2 seconds would ask for
    // 0.7 and is cut to 0.3, while one of 0.5 seconds waits 0.175.
    co_await Seconds(std::min(kRoomOverlap * length, kRoomEntrances / float(room->Area_Tasks.size())));
  }
}

void RevealController::RevealCharacter(Callback<> CompleteAction, bool canShowBackground, bool) {
  if (!MakeoverEpisodeController::Instance || !Guest()) return CompleteAction();
  MakeoverEpisodeController& episode = ShownEpisode();
  if (CameraController::instance) CameraController::instance->SetOrthoSize(kRevealCameraSize, 0);
  // Slots and idle animation go back to the arrival look on the skeleton only. The remembered
  // states are untouched, so ShowCurrentLook can bring them back later.
  if (const auto* const slots = episode.episodesSpinesController->GetSpine(GuestId())) slots->SetDefaultData();
  episode.episodesSpinesController->PlayDefualtIdleAnimation(GuestId());
  episode.spinesViewHandler->SetReveal();
  // The guest must be invisible before the fade begins, or they would flash up for a moment.
  Guest()->FadeCharacterInstant(0);
  guestEntrance = Guest()->FadeInCharacter(1, kGuestEntrance);

  CharacterDressUpBackgroundImage->Object().SetActive(true);
  CharacterDressUpBackgroundImage->SetFill(0);
  CharacterRevealSequance = Tween::Sequence(episode)
                                .Append(Tween::Fill(CharacterDressUpBackgroundImage, 1, kBackdropFill))
                                .Interval(kBackdropPause)
                                .OnComplete(this, [this, CompleteAction, canShowBackground] {
                                  // Without the background only the stage is left out. Particles,
                                  // fanfare and the change of looks still follow.
                                  if (canShowBackground) ShowStage();
                                  Celebrate();
                                  SwapLooks(CompleteAction);
                                });
}

void RevealController::ShowStage() {
  // Ends a slide that ResetBackground may have left running. Otherwise its PutStageAway would
  // later switch off the stage that is being shown here.
  stageMove.Complete();
  // Without a backdrop of its own, the episode uses the sprite that the image already has.
  if (const SpritePtr& backdrop = ShownEpisode().spinesViewHandler->RevealBackdrop) {
    CharacterBackgroundImage->SetSprite(backdrop);
  }
  CharacterBackgroundImage->Object().SetActive(true);
  CharacterBackgroundImage->SetFill(0);
  SwitchIfThere(RevealAnimSceneObjectOn, true);
  CharacterBackgroundLight->SetActive(false);
  Rect& stage = CharacterBackgroundStage->GetRect();
  stage.Object().SetActive(true);
  // The stage starts 700 below its resting place and slides up for 1.25 seconds while the
  // background fills in 1. The light goes on when both are done.
  stage.SetAnchoredPosition(stageRest - Vec2(0, kStageTravel));
  stageMove = Tween::Sequence(this)
                  .Append(Tween::Fill(CharacterBackgroundImage, 1, kBackdropFill))
                  .Join(Tween::MoveAnchored(stage, stageRest, kStageSlide))
                  .OnComplete([this] {
                    CharacterBackgroundLight->SetActive(true);
                    SwitchIfThere(RevealAnimSceneObjectOn, false);
                  });
}

void RevealController::Celebrate() {
  for (const auto& effect : RevealParticles) {
    effect->Object().SetActive(true);
    effect->PlayAfterComplete();
  }
  // The handle is kept so that SkipReveal can cancel the sound before it plays.
  fanfare = Tween::After(this, kFanfareDelay, &RevealController::RevealSound).SetScaled();
}

void RevealController::RevealSound() { AudioManager::Play(UIAudioClipEnum::CharacterReveal); }

void RevealController::SwapLooks(Callback<> CompleteAction) {
  // The steps are defined last to first, since each one needs the next as its callback. The old
  // look stays for 2 seconds and fades for 0.25, the new one fades in for 0.3 and stays for 2.5,
  // so LeaveStage runs after about 5.05 seconds.
  const auto leaveLater = [this, CompleteAction] {
    WaitAndCompleteCommand(kNewLookPause, {this, [this, CompleteAction] { LeaveStage(CompleteAction); }});
  };
  const auto showNewLook = [this, leaveLater] {
    ShowCurrentLook();
    Present();
    // The guest still has the old look's alpha of 0.35 here, and the new look should fade in from
    // nothing.
    Guest()->FadeCharacterInstant(0);
    CharacterRevealSequance = Guest()->FadeInCharacter(1, kNewLookFade).OnComplete(this, leaveLater);
  };
  CharacterRevealSequance = Tween::Sequence(Guest())
                                .Interval(kOldLookPause)
                                .Append(Guest()->FadeOutCharacter(kOldLookAlpha, kOldLookFade))
                                .OnComplete(this, showNewLook);
}

void RevealController::ShowCurrentLook() {
  MakeoverEpisodesSpinesController& looks = *ShownEpisode().episodesSpinesController;
  // Init applies the remembered slot states, which replaces the arrival look set by
  // RevealCharacter.
  if (const auto* const slots = looks.GetSpine(GuestId())) slots->Init();
  looks.PlayIdleAnimation(GuestId());
}

void RevealController::Present() {
  // A guest whose skeleton lacks this animation goes on with the idle animation.
  if (Guest()->GetSpineSkeletonAnimtion()->Has(RevealAnimationName)) {
    Guest()->PlayChoiceSpineAnimation(RevealAnimationName);
  }
}

void RevealController::LeaveStage(Callback<> CompleteAction) {
  // The stage needs 1.25 seconds to leave and the glide to the room takes 1. Both fit into the
  // closing pause of 2.5, so they are over before the white fade starts.
  ResetBackground();
  ShownEpisode().spinesViewHandler->SetStartRevealPos(kGlideToRoom);
  const Callback<> end(this, [CompleteAction] {
    if (CameraController::instance) CameraController::instance->ResetData(0);
    CompleteAction();
  });
  WaitAndCompleteCommand(kClosingPause, {this, [this, end] {
                                           // The button goes before the last fade begins, so the
                                           // player can't use it to skip while the reveal is
                                           // already ending.
                                           SwitchIfThere(skipButton, false);
                                           FadeToWhite(end);
                                         }});
}

void RevealController::SkipReveal() {
  // The routine and the tweens are stopped first. A step that ran later would change the room or
  // the guest again after they have been restored.
  mapRevealRoutine.Stop();
  for (const Tween& running : {waitAndComplete, CharacterRevealSequance, FadeSequance, guestEntrance, fanfare}) {
    running.Kill();
  }
  for (const auto& effect : RevealParticles) effect->Object().SetActive(false);
  if (CameraController::instance) CameraController::instance->ResetData(0);
  // This kills the stage's own tween, which is why stageMove is missing from the list above.
  ResetBackground();
  if (MakeoverEpisodeController::Instance) RestoreEpisode();
  SwitchIfThere(skipButton, false);
  // The field is emptied before the action runs, so a new SkipAction set by that action is not
  // lost.
  std::exchange(SkipAction, {})();
}

// Asks only the handles that carry the sequence forward. The guest's entrance, the fanfare, the
// stage's slide and the room's routine don't count.
bool RevealController::IsShowing() const {
  return std::ranges::any_of(std::array{&waitAndComplete, &CharacterRevealSequance, &FadeSequance},
                             [](const Tween* step) { return step->IsRunning(); });
}

void RevealController::RestoreEpisode() {
  ShowCurrentLook();
  // A skip can come in the middle of a fade, so the guest is made fully visible again.
  if (SpineTextureChange* const guest = Guest()) guest->FadeCharacterInstant(1);
  MakeOverRoomManager& room = *ShownEpisode().makeoverRoomManager();
  room.ResetRoom();
  for (const auto& entry : room.Area_Tasks) {
    const std::vector<MyMapTask*> spots = SpotsOf(entry.Playable);
    if (spots.empty()) continue;
    const int state = LoggedSavedState(*spots.front());
    for (MyMapTask* const spot : spots) {
      // Stopping the routine doesn't end clips that it has already started. They are cleared
      // before the saved state is set, which happens here for state 0 as well.
      spot->ClearRunningAnimation();
      spot->GenerateTempStateOnDemand(state, false);
    }
  }
  ShownEpisode().spinesViewHandler->SetDefault();
}

void RevealController::SubscriEvent() {
  // Dropping earlier subscriptions first means that repeated calls still leave one handler.
  _bus->UnsubscribeAll(this);
  _bus->Subscribe(this, &RevealController::OnCutscene);
}

void RevealController::OnCutscene(const CutsceneSignal& signal) {
  // Start signals are ignored and the subscription stays. The first end signal removes it, so the
  // background is reset once per SubscriEvent.
  if (signal.IsStarted) return;
  _bus->UnsubscribeAll(this);
  ResetBackground();
}

void RevealController::ResetBackground() {
  // Stops a slide that is still bringing the stage in. It would work against the one below and
  // switch the light on at its end.
  stageMove.Kill();
  CharacterDressUpBackgroundImage->Object().SetActive(false);
  SwitchIfThere(RevealAnimSceneObjectOn, false);
  SwitchIfThere(RevealAnimSceneObjectOff, true);
  for (const auto& extra : ExtraObjectOffBeforeGoingOut) extra->SetActive(false);
  // The background empties from full, even if it was only partly filled.
  CharacterBackgroundImage->SetFill(1);
  CharacterBackgroundLight->SetActive(false);
  Rect& stage = CharacterBackgroundStage->GetRect();
  stageMove = Tween::Sequence(this)
                  .Append(Tween::Fill(CharacterBackgroundImage, 0, kBackdropFill))
                  .Join(Tween::MoveAnchoredY(stage, stage.AnchoredPosition().y - kStageTravel, kStageSlide))
                  .OnComplete(this, &RevealController::PutStageAway);
}

void RevealController::PutStageAway() {
  CharacterBackgroundImage->Object().SetActive(false);
  CharacterBackgroundStage->Object().SetActive(false);
  // The next ShowStage sets the position from stageRest, so it doesn't depend on this parking
  // place.
  CharacterBackgroundStage->GetRect().SetAnchoredPosition(kStagePutAway);
  SwitchIfThere(RevealAnimSceneObjectOff, false);
  // The extras were hidden for the slide and come back only now that the stage is gone.
  for (const auto& extra : ExtraObjectOffBeforeGoingOut) extra->SetActive(true);
}
