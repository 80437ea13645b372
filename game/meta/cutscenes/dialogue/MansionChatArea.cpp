/*
 * Shows one line at a time in the speech box. Fill stores the line and its side, so it must come
 * before KeepToSpeaker, which places the box by that side, and before Enter, which shows the text.
 * Enter opens the box if needed and then starts TypeText, which reveals the characters frame by
 * frame. EndLoading finishes the line, whether the typing has reached its end or is cut short.
 * Exit closes the box and stops typing and sound.
 */
#include "game/meta/cutscenes/dialogue/MansionChatArea.h"

#include <algorithm>

#include "engine/audio/AudioSource.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/meta/cutscenes/dialogue/MansionAnimationControl.h"
#include "game/meta/cutscenes/engine/MakeoverStage.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/settings/GameConfigManager.h"

REGISTER(MansionChatArea);

namespace {

constexpr float kSuspenseFadeSeconds = 0.5f;
constexpr float kNarrowWidth = 1150;
constexpr float kWideningSeconds = 0.12f;

int CountCharacters(std::string_view utf8) {
  // Counts the bytes that begin a character; in UTF-8 the following bytes have the form 10xxxxxx.
  // For example, "é" is C3 A9: A9 & C0 is 80, so it is left out and the count is 1.
  return int(std::ranges::count_if(utf8, [](unsigned char byte) { return (byte & 0xC0) != 0x80; }));
}

}  // namespace

void MansionChatArea::Describe(Description<MansionChatArea>& type) {
  type.Base<ChatBaseElement>()
      .Inject(&MansionChatArea::_configManager)
      .Field("text", &MansionChatArea::text)
      .Field("source", &MansionChatArea::source)
      .Field("animator", &MansionChatArea::animator)
      .Field("nextMark", &MansionChatArea::nextMark)
      .Field("frame", &MansionChatArea::frame)
      .Field("_suspenseImage", &MansionChatArea::_suspenseImage)
      .Field("_suspenseImageObject", &MansionChatArea::_suspenseImageObject);
}

void MansionChatArea::OnCreated() {
  DialogSpeed = _configManager->GetFloatConfiguration(DialogSpeedName, DialogSpeed);
  // At least 1, because with 0 or less TypeText would never reach the end of the line.
  DialogSpeedPerFrame = std::max(_configManager->GetIntConfiguration(DialogSpeedPerFrameName, DialogSpeedPerFrame), 1);
}

void MansionChatArea::Fill(std::string_view line, Side speakerSide, std::string_view suspenseSpriteName) {
  message = line;
  side = speakerSide;
  _suspenseSpriteName = suspenseSpriteName;
}

void MansionChatArea::KeepToSpeaker(bool isNarrow) {
  Rect& box = *Object().Get<Rect>();
  // The full width is taken once, before the box is first narrowed. Later calls could find the
  // narrow width here.
  if (wideWidth == 0) wideWidth = box.Width();
  const float width = isNarrow ? std::min(kNarrowWidth, wideWidth) : wideWidth;
  // Moves the box by half of the lost width, so that its outer edge stays in place. From 1500 to
  // 1150 this is 175 to the right or -175 to the left; at full width it is 0. The narrator's side
  // counts as left.
  const float x = (IsRightHand(side) ? 0.5f : -0.5f) * (wideWidth - width);
  if (width == box.Width() && x == box.AnchoredPosition().x) return;
  // Measured before the box changes, since the animation needs the difference from the old
  // outline.
  const float grown = width - box.Width(), moved = x - box.AnchoredPosition().x;
  box.SetWidth(width);
  box.SetAnchoredPosition({x, box.AnchoredPosition().y});
  widening.Kill();
  if (!frame || animator->IsIn("Disabled_DialogBox")) return;
  widening = Tween::Value(this, 1.0f, 0.0f, kWideningSeconds, [this, grown, moved](float left) {
    // Begins with margins that draw the old outline around the new box, then brings them to 0.
    // From 1500 to 1150 on the right, grown is -350 and moved is 175: the left margin starts at
    // -350 and the right one at 0.
    frame->SetMargins({left * (grown / 2 - moved), 0, left * (grown / 2 + moved), 0});
  });
}

std::string MansionChatArea::TermOf(const std::string& line) const {
  // In episode 3 the line "Intro_1" becomes "Story3/Intro_1".
  return Concat("Story", MakeoverStage::Episode(), "/", line);
}

void MansionChatArea::Enter(Callback<> callback) {
  _suspenseSpriteName.empty() ? HideSuspense() : ShowSuspense();
  // The old line's typing must stop before the text changes, or it would go on to reveal the new
  // line.
  activeTextCr.Stop();
  text->SetTerm(TermOf(message));
  text->SetVisible(0);
  nextMark->SetActive(false);
  source->SetLoop(true);
  if (AudioManager::SFXOn()) source->Play();
  const Callback<> entered{this, [this, callback] {
                             StartTyping();
                             callback();
                           }};
  // A box that is already open goes straight on to typing, without the opening animation.
  animator->IsIn("Idle_DialogBox") ? entered() : animator->Play("Enter_DialogBox", entered);
}

void MansionChatArea::Exit(Callback<> callback) {
  HideSuspense();
  if (animator->IsIn("Disabled_DialogBox")) return callback();
  animator->Play("Exit_DialogBox", std::move(callback));
  // Must follow Play. If the box is still opening, Play first runs the callback of that state,
  // which starts the typing, and this call stops it again.
  StopTyping();
}

bool MansionChatArea::EndLoading() {
  if (!isLoading) return false;
  StopTyping();
  // The whole text appears now, so the drawn box must have its final size too.
  widening.Complete();
  text->SetVisible(Text::kAll);
  nextMark->SetActive(true);
  return true;
}

void MansionChatArea::StartTyping() {
  activeTextCr.Stop();
  if (Object().IsActiveInTree()) activeTextCr = Run(TypeText());
}

Routine MansionChatArea::TypeText() {
  const int length = CountCharacters(text->GetText());
  // Set before the wait, so that EndLoading can also complete the line while the box is still
  // changing its width.
  isLoading = true;
  // Wait until the box has its new width. Otherwise words would appear beside it.
  co_await Until([this] { return !widening.IsRunning(); });
  // With 10 characters and 4 per frame, 4, 8 and 12 are made visible over three frames. Going past
  // the end is fine, as EndLoading shows all of the text anyway. An empty line skips the loop.
  for (int visible = 0; visible < length;) {
    visible += DialogSpeedPerFrame;
    text->SetVisible(visible);
    co_await NextFrame();
  }
  EndLoading();
}

void MansionChatArea::StopTyping() {
  activeTextCr.Stop();
  source->Stop();
  isLoading = false;
}

void MansionChatArea::ShowSuspense() {
  _isAlreadyEntered = true;
  _suspenseImageObject->SetActive(true);
  // Also drops a fade-out that is still running. Its completion would otherwise switch off the
  // picture that has just been shown.
  suspenseFade.Kill();
  suspenseFade = Tween::Fade(_suspenseImage, 1, kSuspenseFadeSeconds);
}

void MansionChatArea::HideSuspense() {
  // Does nothing unless the picture is shown, so repeated calls don't restart the fade. The object
  // stays active until the fade has ended, or the picture would vanish at once.
  if (!std::exchange(_isAlreadyEntered, false)) return;
  suspenseFade.Kill();
  suspenseFade = Tween::Fade(_suspenseImage, 0, kSuspenseFadeSeconds).OnComplete(this, [this] {
    _suspenseImageObject->SetActive(false);
  });
}
