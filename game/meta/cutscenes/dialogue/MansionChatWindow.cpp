/*
 * Runs the one window in which a dialogue's lines appear. Init fills the speakers' places and
 * starts the entrance of the speech box; when that is over, AwaitTap switches the button on, and a
 * tap goes to the next line or to the end. The last tap and Skip both go through `_endCallback` to
 * StartExit, whose routine lets the speakers leave, then the box, and calls `end`. The window is
 * reused, so a new line can arrive while the old dialogue is still leaving. `isLeaving` tells late
 * callbacks which of the two is going on.
 */
#include "game/meta/cutscenes/dialogue/MansionChatWindow.h"

#include <algorithm>

#include "engine/audio/Audio.h"
#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "game/meta/cutscenes/dialogue/MansionChatArea.h"
#include "game/meta/cutscenes/dialogue/SpeakerImage.h"
#include "game/meta/cutscenes/engine/MakeoverStage.h"
#include "game/meta/mansion/characters/StoryFlowInetweenChat.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/widgets/TouchDetectors.h"

REGISTER(MansionChatWindow);

namespace {

constexpr float kLongestWaitForExits = 0.3f;
constexpr float kPauseBeforeBoxExit = 0.05f;
constexpr float kDimmingSeconds = 0.2f;
// The thing is destroyed after this time, so a longer "Leave" animation would be cut off.
constexpr float kThingLeaves = 0.2f;
// The width of the speech box's drawn rim, as a share of the box's height.
constexpr float kBoxRim = 0.08f;
constexpr char kBarsShown[] = "BlackImagesDialogueWindow";

}  // namespace

MansionChatWindow& MansionChatWindow::Factory::Create() {
  if (_activeWindow) return *_activeWindow;
  _activeWindow =
      Ref<GameObject>(GameObject::Spawn(TemplatePath(), Scenes::Find("DialogCanvas")))->Get<MansionChatWindow>();
  // The list is made once, at creation. Elements that are spawned later, such as thought bubbles,
  // are not in it.
  for (auto* const element : _activeWindow->Object().GetBelow<ChatBaseElement>()) {
    _activeWindow->Elements.emplace_back(element);
  }
  return *_activeWindow;
}

void MansionChatWindow::Describe(Description<MansionChatWindow>& type) {
  type.Field("Canvas", &MansionChatWindow::Canvas)
      .Field("Speech", &MansionChatWindow::Speech)
      .Field("Things", &MansionChatWindow::Things)
      .Field("DebugTitle", &MansionChatWindow::DebugTitle)
      .Field("NextButton", &MansionChatWindow::NextButton)
      .Field("speakers", &MansionChatWindow::speakers)
      .Field("DarkImg", &MansionChatWindow::DarkImg)
      .Field("HalfDarkImg", &MansionChatWindow::HalfDarkImg)
      .Field("DialogueBlackScreen", &MansionChatWindow::DialogueBlackScreen)
      .Call("Initiate", &MansionChatWindow::Initiate);
}

bool MansionChatWindow::SkipIfShown() {
  if (!Instance || !Instance->Object().IsActiveInTree()) return false;
  Instance->Skip();
  return true;
}

void MansionChatWindow::OnCreated() {
  Register();
  // If two slots had the same side, the later one would replace the earlier one here, and
  // FillSlots would not reach the earlier one.
  for (const Ref<SpeakerImage>& slot : speakers) speakerDic[slot->side] = slot;
}

void MansionChatWindow::OnEnabled() { Audio::Duck(this); }

void MansionChatWindow::OnDisabled() {
  Audio::Unduck(this);
  if (!IsAlive()) return;
  // If the name stayed, ShowThing would take the same thing in the next dialogue for one that is
  // still shown, and would not spawn it.
  thingName.clear();
  for (GameObject* const left : Things->Children()) left->Destroy();
}

void MansionChatWindow::Init(const ::Speech& speech, std::string_view dialogId, Callback<> next, Callback<> end) {
  Object().SetActive(true);
  // The last dialogue may still be leaving. Its routine would send the elements of the new line
  // away.
  waitAndExit.Stop();
  isLeaving = false;
  IsCompleted = false;
  Speech->Fill(speech.text, speech.side, speech.suspenseSpriteName);
  _dialogId = dialogId;
  Speech->KeepToSpeaker(speech.IsBesideNews);
  FillSlots(speech);
  // Must follow FillSlots, which may have dimmed the whole room. Beside the news, only the
  // speaker's half is dimmed.
  if (speech.IsBesideNews) SetDarkImage(false);
  DarkenHalf(speech.IsBesideNews ? speech.side : Side::None);
  ShowThing(speech.Thing);
  if (speech.CanHideInBetweenStoryCharacter) HideInBetweenCharacter();
  _mode = speech.side;
  _callback = std::move(next);
  _endCallback = {this, [this, end] { StartExit(end); }};
  NextButton->Object().SetActive(false);
  Show();
  if (!speech.IsBesideNews) ShowBlackScreen();
}

// Fills the speaker's place last, because the last call of SetDarkImage decides whether the room is dimmed. A
// narrator's line has no speakers, so the room stays bright.
void MansionChatWindow::FillSlots(const ::Speech& speech) {
  const Callback<bool> setDarkImage{this, &MansionChatWindow::SetDarkImage};
  if (speech.speakersList.empty()) SetDarkImage(false);
  for (const bool isActive : {false, true}) {
    for (const auto& [side, slot] : speakerDic) {
      // The first pass takes the listeners, the second the speaker. If Left speaks, the first pass
      // handles each side but Left, and the second only Left.
      if ((side == speech.side) != isActive) continue;
      const Speaker* const speaker = speech.SpeakerAt(side);
      speaker ? slot->Fill(*speaker, isActive, setDarkImage) : slot->Hide();
    }
  }
}

void MansionChatWindow::HideInBetweenCharacter() {
  if (StoryFlowInetweenChat::Instance) StoryFlowInetweenChat::Instance->HideCharacter();
}

void MansionChatWindow::Show() {
  for (const auto& title : DebugTitle->Components()) title->Call("SetText", _dialogId);
  Speech->Enter({this, &MansionChatWindow::AwaitTap});
  // Must come before SortLayers, because these calls set the depths by which it sorts.
  for (const auto& [side, slot] : speakerDic) side == _mode ? slot->Activate() : slot->Deactivate();
  SortLayers();
}

// Moves the speaker in front of the listeners.
void MansionChatWindow::SortLayers() {
  std::vector<GameObject*> layers = Canvas->Children();
  // Listeners have z = -0.1 and the speaker has 0.1, so the speaker comes last. The sort isn't
  // stable, so equal depths are ordered by name, with "b" before "a". Otherwise their order could
  // change from line to line.
  std::ranges::sort(layers, [](const GameObject* a, const GameObject* b) {
    const float depthA = a->LocalPosition().z;
    const float depthB = b->LocalPosition().z;
    return depthA != depthB ? depthA < depthB : a->Name() > b->Name();
  });
  for (GameObject* const layer : layers) layer->SetSibling(-1);
}

void MansionChatWindow::AwaitTap() {
  // The dialogue can be skipped while the box is still entering. The button must not come back
  // then.
  if (isLeaving) return;
  KeepGuestBehindBox();
  NextButton->ClearCallBack();
  NextButton->Object().SetActive(true);
  NextButton->SetCallBack({this, &MansionChatWindow::OnTap});
}

// Cuts off the guest on the stage at the upper edge of the speech box. Otherwise the guest's hands would be seen beside
// the box.
void MansionChatWindow::KeepGuestBehindBox() {
  const bool isHere = std::ranges::any_of(speakers, [](const Ref<SpeakerImage>& slot) { return slot->ShowsClient(); });
  if (!isHere) return MakeoverStage::KeepGuestBehind({});
  // With a box 300 high, the rim is 0.08 * 300 = 24. Growing the box by -24 puts the cut behind
  // the drawn rim instead of at its outer edge.
  const Box box = Speech->Object().Get<Rect>()->ScreenBox();
  const float rim = kBoxRim * box.Height();
  MakeoverStage::KeepGuestBehind(box.Grown(-rim));
}

void MansionChatWindow::OnTap() {
  // If EndLoading returns true, the tap is used up and the line stays. It is asked first, so such
  // a tap doesn't begin the time in which a second tap is ignored.
  if (Speech->EndLoading() || doubleTap.IsOn()) return;
  doubleTap.Begin();
  AudioManager::Play(UIAudioClipEnum::DialogueNextButton);
  Close(_callback ? _callback : _endCallback);
}

// Takes a copy, because the callback may call Init, which overwrites `_callback` and
// `_endCallback` while the call still runs. The button is switched off before the call, so that
// this can't undo what the callback sets up.
void MansionChatWindow::Close(Callback<> callback) {
  NextButton->ClearCallBack();
  NextButton->Object().SetActive(false);
  callback();
}

void MansionChatWindow::StartExit(const Callback<>& end) {
  // A second skip during the exit does nothing, so `end` isn't called twice.
  if (std::exchange(isLeaving, true)) return;
  // Reset before the loop, because an empty slot reports its exit at once, inside the call of
  // Exit.
  _speakerActionPerformedCount = 0;
  for (const Ref<SpeakerImage>& slot : speakers) slot->Exit({this, [this] { ++_speakerActionPerformedCount; }});
  SetDarkImage(false);
  DarkenHalf(Side::None);
  ShowThing("");
  MakeoverStage::KeepGuestBehind({});
  MakeoverStage::LetGuestRest();
  waitAndExit = RunAlways(WaitAndExit(end));
}

// Takes `end` by value, because the routine outlives the reference that StartExit was given. At
// least one frame passes. After that, the routine goes on when each slot has reported, or after
// about 0.3 seconds if one of them hasn't.
Routine MansionChatWindow::WaitAndExit(Callback<> end) {
  const double deadline = Clock::Now() + kLongestWaitForExits - Clock::kTolerance;
  do {
    co_await NextFrame();
  } while (_speakerActionPerformedCount < speakers.size() && Clock::Now() < deadline);
  IsCompleted = true;
  HideBlackScreen();
  for (const Ref<ChatBaseElement>& element : Elements) element->Exit({});
  co_await UnscaledSeconds(kPauseBeforeBoxExit);
  // Hide the window before the call of `end`, which may start the next dialogue in this same window.
  Speech->Exit({this, [this, end] {
                  // Init may have shown a new line while the box was leaving. `isLeaving` is false
                  // then, and the window must stay.
                  if (isLeaving) Object().SetActive(false);
                  end();
                }});
}

void MansionChatWindow::SetDarkImage(bool shown) {
  // FillSlots can ask for dark and bright within one frame. Without Kill, the older fade would go
  // on working against the newer one.
  darkFade.Kill();
  darkFade = Tween::Fade(DarkImg, shown ? 1 : 0, kDimmingSeconds);
}

void MansionChatWindow::ShowThing(const std::string& name) {
  if (std::exchange(thingName, name) == name) return;
  if (const Ref<GameObject> last = std::exchange(thing, nullptr)) {
    last->Get<Animator>()->Play("Leave");
    // The lambda refers to the object itself, because the local `last` is gone when it runs.
    Tween::After(*last, kThingLeaves, [&object = *last] { object.Destroy(); });
  }
  if (!name.empty()) thing = GameObject::Spawn(Concat("Dialog/Things/", name), Things);
}

void MansionChatWindow::DarkenHalf(Side half) {
  if (!HalfDarkImg) return;
  // Side::None leaves the scale alone, so the shade fades out on the half where it was.
  if (half != Side::None) HalfDarkImg->Object().SetLocalScale({IsRightHand(half) ? 1.0f : -1.0f, 1, 1});
  halfFade.Kill();
  halfFade = Tween::Fade(HalfDarkImg, half == Side::None ? 0 : 1, kDimmingSeconds);
}

void MansionChatWindow::ShowBlackScreen() {
  // Each line calls this, so the bars' animation is only started if it isn't the current state.
  if (DialogueBlackScreen->State() != kBarsShown) DialogueBlackScreen->Play(kBarsShown);
}

void MansionChatWindow::HideBlackScreen() {
  if (DialogueBlackScreen->State() == kBarsShown) DialogueBlackScreen->Play("BlackImagesDialogueWindowClose");
}
