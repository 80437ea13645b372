/*
 * Shows one state of a thing as objects spawned from templates, and plays clips to move between
 * states. Loading takes the saved index from the room's store and generates that state. Changes of
 * state go through Show, which finds or creates the visible object and hides the others. Enter and
 * PlayTrial then start a clip, and PlayOut waits for its end. EndClip clears up after a clip and
 * also runs before another look is brought in, so that clips don't overlap. The private helpers
 * that index the states need HasStates to be true.
 */
#include "game/meta/mansion/maptasks/MyMapTask.h"

#include <algorithm>

#include "engine/draw/Atlases.h"
#include "engine/draw/SpriteView.h"
#include "engine/files/Assets.h"
#include "engine/input/Input.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Clip.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/time/Clock.h"
#include "game/core/services/DebugClass.h"
#include "game/meta/makeover/choices/MakeOverChoiceScrollGenerator.h"
#include "game/meta/makeover/episodes/CollectionExtensions.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/meta/mansion/maptasks/MakeOverMapObjectsToolManager.h"
#include "game/meta/mansion/maptasks/MyTaskDataSaveForArea.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/widgets/AutoOffParticleContainer.h"

REGISTER(MyMapTask);

namespace {

// A thing at rest gets its idle look, or the animated one if the state has no idle template. A
// clip needs the animated look in any case.
const TemplatePtr& LookOf(const TaskObjects& state, bool forAnimation) {
  return !forAnimation && state.IdleItem ? state.IdleItem : state.AnimatedItem;
}

}  // namespace

void ToolsToPlayOnCutsceneTask::Describe(Description<ToolsToPlayOnCutsceneTask>& type) {
  type.Field("ElementId", &ToolsToPlayOnCutsceneTask::ElementId).Field("Tools", &ToolsToPlayOnCutsceneTask::Tools);
}

void MyMapTask::Describe(Description<MyMapTask>& type) {
  type.Base<MapGenerateBase>()
      .Field("MyTaskParent", &MyMapTask::MyTaskParent)
      .Field("TargetObjForAnimation", &MyMapTask::TargetObjForAnimation)
      .Field("DatabaseKey", &MyMapTask::DatabaseKey)
      .Field("IsToolsRequired", &MyMapTask::IsToolsRequired)
      .Field("ToolDetails", &MyMapTask::ToolDetails)
      .Field("IsContainParticlesToOff", &MyMapTask::IsContainParticlesToOff)
      .Field("TaskPlayEvent", &MyMapTask::TaskPlayEvent)
      .Field("IndexToPlayForTest", &MyMapTask::IndexToPlayForTest)
      .Call("PlayCompleteParticleSound", &MyMapTask::PlayCompleteParticleSound)
      .Call("PlayGiven", static_cast<void (MyMapTask::*)()>(&MyMapTask::PlayGiven))
      .Call("PlayToMax", &MyMapTask::PlayToMax)
      .Call("Validate", &MyMapTask::Validate);
}

Routine MyMapTask::LoadWhenReady() {
  co_await Until([this] { return AreTasksReady(); });
  // LoadObjectInMap may have been called from elsewhere during the wait. The flag is set only
  // after a state was really created, so a failed attempt doesn't block this one.
  if (!IsMyDataLoaded) LoadObjectInMap();
}

void MyMapTask::LoadObjectInMap(MyTaskDataSaveForArea* _dataSaveSystem) {
  // A null argument also drops the store used so far, and BindStore then searches above the object
  // again.
  DataSaveSystem = _dataSaveSystem;
  BindStore();
  // The store has to be filled before the state is generated, because GenerateCurrentState reads
  // the saved index from it.
  if (DataSaveSystem && DataSaveSystem->MyData.empty()) DataSaveSystem->LoadData();
  GenerateScriptable({this, [this](bool found) {
                        if (found) GenerateCurrentState();
                      }});
}

void MyMapTask::BindStore() {
  if (!DataSaveSystem) DataSaveSystem = Object().GetAbove<MyTaskDataSaveForArea>();
}

void MyMapTask::GenerateScriptable(const Callback<bool>& isScriptableAvailable) {
  // If the states can't be found now, a copy from an earlier call stays in use, and the callback
  // still gets true.
  if (const MapObjectTasks* const states = FindStates()) MyGeneratedTask = *states;
  isScriptableAvailable(HasStates());
}

int MyMapTask::IDBeforeAnimPlay() const { return DataSaveSystem ? DataSaveSystem->GetValueFor(DatabaseKey) : 0; }

// With 4 states, -1 becomes 0 and 9 becomes 3. There must be at least one state, because
// std::clamp is undefined if the upper bound is below the lower one.
int MyMapTask::Clamp(int stateIndex) const {
  return std::clamp(stateIndex, 0, int(MyGeneratedTask->AllTasks.size()) - 1);
}

float MyMapTask::ClipLengthOf(int stateIndex) const {
  const ClipSet* const clip = HasStates() ? State(stateIndex).Clip.get() : nullptr;
  // A clip of 2.5 seconds with a lead-in of 1 second gives 1.5.
  return clip && clip->Single() ? clip->Single()->length - State(stateIndex).LeadIn : 0;
}

void MyMapTask::GenerateCurrentState() {
  if (!DataSaveSystem) return Log::Info("Please Attach DataSaveInParent");
  if (GenerateStateOnDemand(IDBeforeAnimPlay(), false, false)) IsMyDataLoaded = true;
}

GameObject* MyMapTask::GenerateStateOnDemand(int stateIndex, bool ForAnimation, bool isDataSave) {
  if (!HasStates()) return nullptr;
  BindStore();
  // Stores the clamped index, so that a request beyond the last state doesn't leave a number in
  // the store that has no state.
  if (DataSaveSystem) DataSaveSystem->SetValueFor(DatabaseKey, Clamp(stateIndex), isDataSave);
  isOnTrial = false;
  if (ForAnimation) PreloadOptions(Clamp(stateIndex));
  // Looks for a clone only after PreloadOptions, which may just have created one with the same
  // template name. Show then reuses it.
  return Show(stateIndex, ForAnimation, !FindClone(LookOf(State(stateIndex), ForAnimation)));
}

GameObject* MyMapTask::GenerateTempStateOnDemand(int stateIndex, bool ForAnimation) {
  if (!HasStates()) return nullptr;
  BindStore();
  const TaskObjects& state = State(stateIndex);
  return Show(stateIndex, ForAnimation, !FindClone(ForAnimation ? state.AnimatedItem : state.IdleItem));
}

void MyMapTask::BeginChoice(int stateIndex) {
  if (!HasStates()) return;
  const int index = Clamp(stateIndex);
  ShowTrial(index);
  // ShowTrial leaves `settledIndex` alone, so it still tells what the thing looked like before the
  // choice.
  const ClipSetPtr& clip = State(index).Clip;
  // After a restart the thing may already show one of the options. Then there is no old look that could burst.
  if (settledIndex >= index || !clip || !clip->Single()) return;
  // Has to come after ShowTrial, because Show calls EndClip, which would destroy the leaving look
  // again.
  ShowLeavingLook();
  // With a lead-in of 1 second the clip starts at 0.84, so that the player sees the burst but not
  // the tools' part. A lead-in shorter than the burst starts at 0.
  PlayTrial(index, false, std::max(State(index).LeadIn - kBurstSeconds, 0.0f));
}

void MyMapTask::TryState(int stateIndex, bool isKept) {
  if (!HasStates()) return;
  // Must be asked before the option is shown, since afterwards the answer would be yes. An option
  // that is already visible, such as one tapped first and then confirmed, is only stored, and its
  // clip doesn't start again.
  const bool isNew = !IsOnShow(stateIndex);
  const int index = Clamp(stateIndex);
  if (isKept) {
    GenerateStateOnDemand(index, true, true);
  } else {
    ShowTrial(index);
  }
  if (isNew && State(index).ConfirmedClip) PlayTrial(index, true, State(index).LeadIn);
}

void MyMapTask::ShowTrial(int stateIndex) {
  PreloadOptions(stateIndex);
  GenerateTempStateOnDemand(stateIndex, true);
  // While this is set, MyMapTaskController::SaveAreaData doesn't redraw the thing. Otherwise the
  // saved look would replace the option that the player is trying out.
  isOnTrial = true;
}

void MyMapTask::PlayTrial(int stateIndex, bool isConfirmed, float from) {
  StartClip(stateIndex, isConfirmed, from);
  // Kept in `landing`, so that EndClip can stop the wait and Show can tell that a trial clip is
  // still going.
  landing = RunAlways(PlayOut(stateIndex, from, {this, &MyMapTask::EndClip}));
}

bool MyMapTask::IsOnShow(int stateIndex) const {
  const GameObject* const shown = FindClone(State(stateIndex).AnimatedItem);
  // The index alone isn't enough, because it is also set when the idle look of the state is shown,
  // and it is 0 before anything has been created.
  return GeneratedIndex == Clamp(stateIndex) && shown && shown->IsActive();
}

GameObject* MyMapTask::Show(int stateIndex, bool forAnimation, bool mustCreate) {
  // The panel calls TryState twice for each option. Let the clip go on.
  if (forAnimation && landing && IsOnShow(stateIndex)) return FindClone(State(stateIndex).AnimatedItem);
  EndClip();
  GeneratedIndex = Clamp(stateIndex);
  // Only a look at rest counts as settled here. For a clip the old index must survive, because
  // ShowLeavingLook still needs it; Enter moves it on afterwards.
  if (!forAnimation) settledIndex = GeneratedIndex;
  TurnOffAllStates();

  const TaskObjects& state = State(stateIndex);
  GameObject* shown = nullptr;
  if (mustCreate) {
    shown = Instantiate(LookOf(state, forAnimation));
    // Insert the new look at the front. Two looks can have the same name, and FindClone must return the visible one.
    if (shown) ChoicesItemsClones.insert(ChoicesItemsClones.begin(), shown);
  } else {
    // Callers pass false for `mustCreate` only if they have found a clone of one of these two
    // templates, so `shown` isn't null here.
    shown = FindClone(state.AnimatedItem) ? FindClone(state.AnimatedItem) : FindClone(state.IdleItem);
    shown->SetActive(true);
  }
  if (shown) shown->SetSibling(0);
  // Each change starts the wait anew, so that quick switching between looks doesn't destroy one
  // that is about to be used. With a single clone there is nothing hidden to drop.
  tidying.Stop();
  if (ChoicesItemsClones.size() > 1) tidying = RunAlways(DropHiddenStates());
  OnShown.Raise();
  return shown;
}

// Creates the other options too, but hidden, while the player tries one out. Their pictures are decoded in the
// background, so that the next tap needn't wait.
void MyMapTask::PreloadOptions(int shownIndex) {
  const std::vector<MapObjectTaskChoice>& choices = MyGeneratedTask->AllTaskChoices;
  // States before the first option aren't part of the choice. If the first option is state 3,
  // showing state 2 preloads nothing.
  if (choices.empty() || shownIndex < choices.front().ElementID) return;
  for (const MapObjectTaskChoice& choice : choices) {
    const TemplatePtr& look = State(choice.ElementID).AnimatedItem;
    // Leaves out the shown option, which Show creates itself, and looks that already have a clone.
    GameObject* const hidden = choice.ElementID == shownIndex || FindClone(look) ? nullptr : Instantiate(look);
    if (!hidden) continue;
    hidden->SetActive(false);
    ChoicesItemsClones.push_back(hidden);
    for (const SpriteView* const view : hidden->GetBelow<SpriteView>(true)) {
      if (view->GetSprite()) Atlases::Prepare(view->GetSprite()->name, [] {});
    }
  }
}

// Compares names, because Instantiate gives each copy the name of its template. Entries whose
// object has been destroyed are null and are skipped. A null template finds nothing.
GameObject* MyMapTask::FindClone(const TemplatePtr& source) const {
  for (const Ref<GameObject>& clone : ChoicesItemsClones) {
    if (source && clone && clone->Name() == source->Name()) return clone;
  }
  return nullptr;
}

GameObject* MyMapTask::Instantiate(const TemplatePtr& source) const {
  if (!source) return nullptr;
  GameObject& copy = source->Spawn(MyTaskParent);
  copy.SetName(source->Name());
  return &copy;
}

// The leaving look isn't in this list, so it stays visible while its clip fades it out.
void MyMapTask::TurnOffAllStates() {
  for (const Ref<GameObject>& clone : ChoicesItemsClones) {
    if (clone) clone->SetActive(false);
  }
}

// Destroys the hidden states to save memory. The picture of a wall alone takes several megabytes.
Routine MyMapTask::DropHiddenStates() {
  co_await Seconds(kKeepHiddenSeconds);
  // Wait first for the clip and then for the choice panel. While the panel is open, the hidden
  // options are still needed for the next tap.
  co_await While([this] { return IsLanding(); });
  co_await While(
      [] { return MakeOverChoiceScrollGenerator::Instance && MakeOverChoiceScrollGenerator::Instance->IsOpen(); });
  for (const Ref<GameObject>& clone : ChoicesItemsClones) {
    if (clone && !clone->IsActive()) clone->Destroy();
  }
  std::erase_if(ChoicesItemsClones, [](const Ref<GameObject>& clone) { return !clone; });
  co_await Frames(2);
  Assets::FreeUnused();
}

void MyMapTask::PlayAnimation(int stateIndex, Callback<bool> IsPlaySuccess, bool /*Save*/) {
  // The next state counts from the saved state, not from the visible one. With 2 saved, it is 3
  // even if the player has been trying out state 4.
  Enter(stateIndex == kNextState ? IDBeforeAnimPlay() + 1 : stateIndex, true, std::move(IsPlaySuccess));
}

void MyMapTask::PlayTempAnimation(int stateIndex, Callback<bool> IsPlaySuccess) {
  Enter(stateIndex, false, std::move(IsPlaySuccess));
}

void MyMapTask::Enter(int stateIndex, bool stores, Callback<bool> done) {
  if (!HasStates() || !MyTaskParent || !TargetObjForAnimation) {
    Log::Error("AnimationProblem: ", Object().Name(), " has no states to play");
    return done(false);
  }
  const int index = Clamp(stateIndex);
  if (index < stateIndex) DebugClass::DebugMessageWithColor("NoMoreStates Playing latest Last state... ", "red");
  // Must be worked out before the lines below change what is shown. If the player already sees the
  // option, the old look has gone, so the confirming clip plays and nothing has to leave.
  const bool isConfirmed = stores && State(index).ConfirmedClip && IsOnShow(index);
  // Ends a trial clip now. Otherwise Show would let it go on and return early.
  EndClip();
  if (stores) PlayTools(index);
  const Ref<GameObject> shown =
      stores ? GenerateStateOnDemand(index, true, true) : GenerateTempStateOnDemand(index, true);
  const ClipSetPtr& clip = isConfirmed ? State(index).ConfirmedClip : State(index).Clip;
  const bool hasClip = clip && clip->Single();
  // Without storing, no tools are played, so the clip skips the lead-in in which only they work.
  const float from = stores ? 0 : State(index).LeadIn;
  // Comes after the new look is shown, because Show destroys a leaving look, and before
  // `settledIndex` changes, because the copy is made from the old state.
  if (hasClip && !isConfirmed) ShowLeavingLook();
  if (hasClip) StartClip(index, isConfirmed, from);
  settledIndex = index;
  TaskPlayEvent.Raise();
  if (!hasClip) {
    SwitchParticlesOff(shown);
    return done(true);
  }
  // Captures this clip's own Animator, because the next clip replaces MyAnim. `done` is called
  // even if another state has taken over, so that the caller doesn't wait forever.
  const auto finish = [this, index, shown, done, animator = MyAnim] {
    // If another state has started its own clip meanwhile, leave that one alone.
    if (animator && animator->IsEnabled() && !animator->IsPlaying()) {
      EndClip();
      SetIdle(index);
      SwitchParticlesOff(shown);
    }
    done(true);
  };
  // Not kept in `landing`, unlike a trial clip. A later EndClip therefore doesn't stop this wait,
  // and `done` still gets its answer.
  RunAlways(PlayOut(index, from, {this, finish}));
}

// Waits until the clip is over, and lets the player shorten it. The first touch puts the tools away and skips to the
// moment when the old look bursts. The next one skips to the end.
Routine MyMapTask::PlayOut(int stateIndex, float from, Callback<> done) {
  const Ref<Animator> animator = MyAnim;
  const float length = animator->ClipLength(ClipName(stateIndex));
  // For a lead-in of 1 second this is 0.84. It is negative for a lead-in shorter than the burst,
  // and then the first touch skips straight to the end.
  const float burst = State(stateIndex).LeadIn - kBurstSeconds;
  const double begun = Clock::Now();
  // The moment at which the clip would have begun at its first frame. A clip of 2 seconds entered
  // at 0.84 has 1.16 seconds left, plus the margin.
  double start = begun - from;
  while (Clock::Now() < start + length + kMarginSeconds - Clock::kTolerance) {
    co_await NextFrame();
    if (!Input::TouchBegan() || Clock::Now() < begun + kIgnoreTapsSeconds) continue;
    const float next = Clock::Now() < start + burst ? burst : length;
    if (animator && animator->IsEnabled()) animator->PlayFrom(ClipName(stateIndex), next);
    if (const auto tools = MakeOverMapObjectsToolManager::Instace) tools->PutAway();
    // Moves the imagined beginning so that the loop agrees with the Animator's new position. After
    // a skip to the end, only the margin of 0.1 seconds remains.
    start = Clock::Now() - next;
  }
  done();
}

void MyMapTask::PlayTools(int stateIndex) const {
  const Ref<MakeOverMapObjectsToolManager> tools = MakeOverMapObjectsToolManager::Instace;
  const auto* const entry =
      CollectionExtensions::Find(ToolDetails, [&](const auto& details) { return details.ElementId == stateIndex; });
  if (IsToolsRequired && tools && entry) tools->PlayTools({}, entry->Tools);
}

void MyMapTask::ShowLeavingLook() {
  // Makes a separate copy, because the clip looks for the name "leaving" and the settled state's
  // own clone has been hidden by Show. EndClip destroys the copy.
  leaving = Instantiate(LookOf(State(settledIndex), false));
  if (!leaving) return;
  leaving->SetName("leaving");
  leaving->SetSibling(0);
}

// The chosen clip must exist, which the callers check. Both kinds of clip get the same name, so
// PlayOut needn't know which one is playing.
void MyMapTask::StartClip(int stateIndex, bool isConfirmed, float from) {
  AddAnimationComponent();
  if (isConfirmed) {
    MyAnim->AddState(ClipName(stateIndex), State(stateIndex).ConfirmedClip->Single());
  } else {
    AddClipToComponent(stateIndex);
  }
  MyAnim->PlayFrom(ClipName(stateIndex), from);
}

std::string MyMapTask::ClipName(int stateIndex) { return Concat("state-", stateIndex); }

void MyMapTask::AddClipToComponent(int ClipIndex) {
  if (const ClipSetPtr& clip = State(ClipIndex).Clip) MyAnim->AddState(ClipName(ClipIndex), clip->Single());
}

// EndClip disables the Animator, so an enabled one means that the clip hasn't been cleared up yet.
bool MyMapTask::IsLanding() const { return MyAnim && MyAnim->IsEnabled(); }

void MyMapTask::EnableAnimationComponent() { MyAnim->SetEnabled(true); }

void MyMapTask::DisableAnimationComponent() { MyAnim->SetEnabled(false); }

// Creates a new Animator for each clip. An Animator remembers the objects that it has found, but a thing's state
// objects are often replaced.
void MyMapTask::AddAnimationComponent() {
  if (MyAnim) MyAnim->Remove();
  MyAnim = &TargetObjForAnimation->Add<Animator>();
}

// May be called when nothing is playing. Stops the wait of a trial clip first, so that it can't
// report an end later, and then removes the old look even if its fade wasn't finished.
void MyMapTask::EndClip() {
  landing.Stop();
  if (MyAnim) {
    MyAnim->Stop();
    DisableAnimationComponent();
  }
  if (leaving) leaving->Destroy();
}

void MyMapTask::SwitchParticlesOff(GameObject* shown) const {
  auto* const particles = shown && IsContainParticlesToOff ? shown->Get<AutoOffParticleContainer>() : nullptr;
  if (particles) particles->TurnOffAllParticles();
}

void MyMapTask::SetIdle(int stateIndex) {
  if (!HasStates() || !State(stateIndex).IsFlushable) return;
  // Creates nothing: if the idle look has no clone yet, the animated one stays.
  GameObject* const idle = FindClone(State(stateIndex).IdleItem);
  if (!idle) return;
  TurnOffAllStates();
  idle->SetActive(true);
  GameObject* const animated = FindClone(State(stateIndex).AnimatedItem);
  // Both templates can have the same name, and then FindClone returns the same object twice.
  // Destroying it would leave the thing without a look.
  if (animated && animated != idle) animated->Destroy();
  std::erase_if(ChoicesItemsClones, [](const Ref<GameObject>& clone) { return !clone; });
}

void MyMapTask::ClearRunningAnimation() {
  // A play that was scheduled by PlayGiven would otherwise start on the emptied thing.
  pendingPlay.Kill();
  EndClip();
  for (GameObject* const child : MyTaskParent->Children()) child->Destroy();
  ClearChoicesList();
}

void MyMapTask::Rebuild() {
  ClearRunningAnimation();
  // Passes the present store on, because a call without it would search for one again.
  LoadObjectInMap(DataSaveSystem);
}

void MyMapTask::PlayGiven(int index) {
  Rebuild();
  pendingPlay = Tween::After(this, kMarginSeconds, [this, index] { PlayTempAnimation(index); });
}

void MyMapTask::PlayCompleteParticleSound() { AudioManager::Play(UIAudioClipEnum::PlaceTaskComplete, 1); }

void MyMapTask::PlayGiven() {
  Rebuild();
  pendingPlay = Tween::After(this, kMarginSeconds, &MyMapTask::PlayForTest);
}

void MyMapTask::PlayForTest() {
  if (HasStates() && !MyGeneratedTask->AllTaskChoices.empty()) {
    const bool isChoice = IndexToPlayForTest >= MyGeneratedTask->AllTaskChoices.front().ElementID;
    DebugClass::DebugNormalMessage(isChoice ? "Play First Choice" : "Playing Direct");
    if (isChoice)
      MakeOverChoiceScrollGenerator::Instance->PlayTask(MakeoverEpisodeController::Instance->EpisodeID, MainTaskID,
                                                        nullptr, {});
  }
  PlayAnimation(IndexToPlayForTest, {}, true);
}

void MyMapTask::PlayToMax() {
  // Enter clamps this to the last state, which works for things with up to 11 states.
  constexpr int kBeyondAllStates = 10;
  PlayAnimation(kBeyondAllStates, {}, true);
}

void MyMapTask::Validate() const {
  DebugClass::DebugErrorMessage(MainTaskID, " <----");
  DebugClass::DebugErrorMessage(FindStates() ? "Found...." : "NotFound");
}
