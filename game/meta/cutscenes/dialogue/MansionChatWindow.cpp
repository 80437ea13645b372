#include "game/meta/cutscenes/dialogue/MansionChatWindow.h"

#include <algorithm>

#include "engine/audio/Audio.h"
#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "game/meta/cutscenes/dialogue/MansionChatArea.h"
#include "game/meta/cutscenes/dialogue/SpeakerImage.h"
#include "game/meta/mansion/characters/StoryFlowInetweenChat.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/widgets/TouchDetectors.h"

// Dialog/DialogWindow, from back to front:
//   dimming, suspense picture, upper bar, six slots (sorted anew for each speech), lower bar, speech box,
//   six name banners, the guest's two banners, the touch area
REGISTER(MansionChatWindow);

namespace {

constexpr float kLongestWaitForExits = 0.3f;
constexpr float kPauseBeforeBoxExit = 0.05f;
constexpr float kDimmingSeconds = 0.2f;
constexpr char kBarsShown[] = "BlackImagesDialogueWindow";

}  // namespace

MansionChatWindow& MansionChatWindow::Factory::Create() {
  if (_activeWindow) return *_activeWindow;
  _activeWindow =
      Ref<GameObject>(GameObject::Spawn(TemplatePath(), Scenes::Find("DialogCanvas")))->Get<MansionChatWindow>();
  for (auto* const element : _activeWindow->Object().GetBelow<ChatBaseElement>()) {
    _activeWindow->Elements.emplace_back(element);
  }
  return *_activeWindow;
}

void MansionChatWindow::Describe(Description<MansionChatWindow>& type) {
  type.Field("Canvas", &MansionChatWindow::Canvas)
      .Field("Speech", &MansionChatWindow::Speech)
      .Field("DebugTitle", &MansionChatWindow::DebugTitle)
      .Field("NextButton", &MansionChatWindow::NextButton)
      .Field("speakers", &MansionChatWindow::speakers)
      .Field("DarkImg", &MansionChatWindow::DarkImg)
      .Field("DialogueBlackScreen", &MansionChatWindow::DialogueBlackScreen)
      .Call("Initiate", &MansionChatWindow::Initiate);
}

bool MansionChatWindow::SkipIfShown() {
  if (!Instance || !Instance->Object().IsActiveHere()) return false;
  Instance->Skip();
  return true;
}

void MansionChatWindow::OnCreated() {
  Register();
  for (const Ref<SpeakerImage>& slot : speakers) speakerDic[slot->side] = slot;
}

void MansionChatWindow::OnEnabled() { Audio::Duck(this); }

void MansionChatWindow::OnDisabled() { Audio::Unduck(this); }

void MansionChatWindow::Init(const ::Speech& speech, std::string_view dialogId, Callback<> next, Callback<> end) {
  Object().SetActive(true);
  waitAndExit.Stop();
  isLeaving = false;
  IsCompleted = false;
  Speech->Fill(speech.text, speech.side, speech.suspenseSpriteName);
  _dialogId = dialogId;
  FillSlots(speech);
  if (speech.CanHideInBetweenStoryCharacter) HideInBetweenCharacter();
  _mode = speech.side;
  _callback = std::move(next);
  _endCallback = {this, [this, end] { StartExit(end); }};
  NextButton->Object().SetActive(false);
  Show();
  ShowBlackScreen();
}

// Who speaks comes last, as he has the last word on the dimming. Nothing is dimmed for the narrator.
void MansionChatWindow::FillSlots(const ::Speech& speech) {
  const Callback<bool> setDarkImage{this, &MansionChatWindow::SetDarkImage};
  if (speech.speakersList.empty()) SetDarkImage(false);
  for (const bool isActive : {false, true}) {
    for (const auto& [side, slot] : speakerDic) {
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
  for (const auto& [side, slot] : speakerDic) side == _mode ? slot->Activate() : slot->Deactivate();
  SortLayers();
}

void MansionChatWindow::SortLayers() {
  std::vector<GameObject*> layers = Canvas->Children();
  std::ranges::sort(layers, [](const GameObject* a, const GameObject* b) {
    const float depthA = a->LocalPosition().z;
    const float depthB = b->LocalPosition().z;
    return depthA != depthB ? depthA < depthB : a->Name() > b->Name();
  });
  for (GameObject* const layer : layers) layer->SetSibling(-1);
}

void MansionChatWindow::AwaitTap() {
  if (isLeaving) return;
  NextButton->ClearCallBack();
  NextButton->Object().SetActive(true);
  NextButton->SetCallBack({this, &MansionChatWindow::OnTap});
}

void MansionChatWindow::OnTap() {
  if (Speech->EndLoading()) return;
  AudioManager::Play(UIAudioClipEnum::DialogueNextButton);
  Close(_callback ? _callback : _endCallback);
}

void MansionChatWindow::Close(Callback<> callback) {
  NextButton->ClearCallBack();
  NextButton->Object().SetActive(false);
  callback();
}

void MansionChatWindow::StartExit(const Callback<>& end) {
  if (std::exchange(isLeaving, true)) return;
  _speakerActionPerformedCount = 0;
  for (const Ref<SpeakerImage>& slot : speakers) slot->Exit({this, [this] { ++_speakerActionPerformedCount; }});
  SetDarkImage(false);
  waitAndExit = RunAlways(WaitAndExit(end));
}

Routine MansionChatWindow::WaitAndExit(Callback<> end) {
  const double deadline = Clock::Now() + kLongestWaitForExits - Clock::kTolerance;
  do {
    co_await NextFrame();
  } while (_speakerActionPerformedCount < speakers.size() && Clock::Now() < deadline);
  IsCompleted = true;
  HideBlackScreen();
  for (const Ref<ChatBaseElement>& element : Elements) element->Exit({});
  co_await RealSeconds(kPauseBeforeBoxExit);
  // The window goes first: whoever hears of the end may start the next dialogue in it.
  Speech->Exit({this, [this, end] {
                  if (isLeaving) Object().SetActive(false);
                  end();
                }});
}

void MansionChatWindow::SetDarkImage(bool shown) {
  darkFade.Kill();
  darkFade = Tween::Fade(DarkImg, shown ? 1 : 0, kDimmingSeconds);
}

void MansionChatWindow::ShowBlackScreen() {
  if (DialogueBlackScreen->State() != kBarsShown) DialogueBlackScreen->Play(kBarsShown);
}

void MansionChatWindow::HideBlackScreen() { DialogueBlackScreen->Play("BlackImagesDialogueWindowClose"); }
