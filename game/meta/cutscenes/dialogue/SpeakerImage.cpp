/*
 * Controls one speaker's place in the dialogue window: who stands there, whether they speak, and
 * how they come and go. Fill puts a speaker in at once, or keeps them in `nextSpeaker` while the
 * previous one leaves. Activate or Deactivate then gives the role, which starts the entrance, and
 * OnEntered adds the thought, the nod and the step to the front or back. The animator's state
 * tells what is still running. Callbacks can therefore arrive late, and they check `isFilled` and
 * `nextSpeaker` first. The client is shown by the guest on the stage, or by a copy if there is
 * none.
 */
#include "game/meta/cutscenes/dialogue/SpeakerImage.h"

#include "engine/draw/SkeletonView.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "game/meta/cutscenes/dialogue/MansionAnimationControl.h"
#include "game/meta/cutscenes/dialogue/NameBanner.h"
#include "game/meta/cutscenes/dialogue/PortraitDoll.h"
#include "game/meta/cutscenes/dialogue/SpeakerEmotion.h"
#include "game/meta/cutscenes/dialogue/SpeakerImageClientCharacter.h"
#include "game/meta/cutscenes/engine/MakeoverStage.h"
#include "game/meta/makeover/characters/SpinesViewHandler.h"
#include "game/meta/mansion/characters/CharacterNameCollection.h"
#include "game/meta/mansion/characters/MansionCharacterAboutManager.h"
#include "game/meta/mansion/characters/StoryFlowInetweenChat.h"

REGISTER(SpeakerImage);

namespace {

constexpr float kSpeakerDepth = 0.1f;

std::string BannerTextOf(const Speaker& speaker) {
  if (speaker.speakerName == "character_19_name") return "[CatName]";
  // Only the first character of the sprite's name is the code: "b-cheer" gives 'b'.
  return CharacterNameCollection::Instance->GetMultiLanguagedCharacterNameFromCode(speaker.spriteName[0]);
}

}  // namespace

void SpeakerImage::Describe(Description<SpeakerImage>& type) {
  type.Base<ChatBaseElement>()
      .Field("animator", &SpeakerImage::animator)
      .Field("EmotionLocater", &SpeakerImage::EmotionLocater)
      .Field("image", &SpeakerImage::image)
      .Field("Name", &SpeakerImage::Name)
      .Field("phoneBlock", &SpeakerImage::phoneBlock)
      .Field("phoneImage", &SpeakerImage::phoneImage)
      .Field("ClientCharacter", &SpeakerImage::ClientCharacter)
      .Field("SpineCharacterHolder", &SpeakerImage::SpineCharacterHolder)
      .Field("imageParent", &SpeakerImage::imageParent)
      .Field("isPhoneActive", &SpeakerImage::isPhoneActive)
      .Field("light", &SpeakerImage::light);
}

bool SpeakerImage::IsFlowInBetweenEnable() {
  return StoryFlowInetweenChat::Instance && StoryFlowInetweenChat::Instance->IsBackgroundShown();
}

bool SpeakerImage::IsMainCharcterNotShowing() { return !MakeoverStage::IsGuestShown(); }

void SpeakerImage::Fill(const Speaker& speaker, bool isActive, Callback<bool> setDarkImage) {
  IsActiveCharacter = isActive;
  emotionprefabName = speaker.emotionTemplateName;
  DeleteEmotionTemplate = speaker.DeleteEmotionTemplate;
  const bool clientSpeaks = isActive && IsClient(speaker) && !IsFlowInBetweenEnable();
  // Each filled slot calls this, and the window's last call wins. The room stays bright only if
  // the client speaks.
  setDarkImage(!clientSpeaks);
  if (clientSpeaks && !IsMainCharcterNotShowing()) {
    ClientCharacter->ShowClientCharacter(IsRightHand(side));
  } else if (isActive) {
    ClientCharacter->HideClientCharacter();
  }
  // The place is taken if somebody waits for it already, if an exit is running, or if another
  // speaker stands there. The same speaker is filled in again without leaving.
  const bool isTaken = nextSpeaker || IsInState("Exit_Character") || (isFilled && activeSpeakerId != speaker.speakerId);
  if (!isTaken) return FillImage(speaker);
  if (!IsClient(speaker)) SendGuestAside();
  // Set before Leave, which may call back at once. If a speaker was waiting already, the new one
  // takes their turn.
  nextSpeaker = speaker;
  Leave({this, &SpeakerImage::LetNextSpeakerIn});
}

void SpeakerImage::LetNextSpeakerIn() {
  // Two calls of Fill during one exit both wait for its end, so this can run twice. The second
  // time, nobody is waiting any more.
  if (!nextSpeaker) return;
  // `nextSpeaker` must be empty before TakeRole, which would otherwise treat the place as taken.
  // The old value lives until FillImage returns.
  FillImage(*std::exchange(nextSpeaker, std::nullopt));
  // The window gave the role while the previous speaker was still leaving, when TakeRole couldn't
  // start the entrance.
  TakeRole(IsActiveCharacter);
}

void SpeakerImage::FillImage(const Speaker& speaker) {
  Name->SetText(BannerTextOf(speaker));
  if (phoneBlock) phoneBlock->SetActive(isPhoneActive);
  showsClient = IsClient(speaker) && !IsFlowInBetweenEnable();
  imageParent->SetActive(!showsClient);
  image->SetEnabled(!showsClient);
  showsClient ? ShowClient(speaker) : ShowPortrait(speaker);
  isFilled = true;
  activeSpeakerId = speaker.speakerId;
  // Makes OnLateUpdate colour the new pictures, even if the light itself hasn't changed.
  shownLight.reset();
}

void SpeakerImage::ShowClient(const Speaker& speaker) {
  SideOfClientCharacter = side;
  if (!IsMainCharcterNotShowing()) {
    MakeoverStage::View()->SetAnimatedDialogueSpineView(IsRightHand(side));
  } else if (!MainSpineObject) {
    // A copy that exists already is used again for the next line.
    MainSpineObject = GenerateAndGetCloneOfMainScreenSpine();
  }
  // "anna-cheer" gives "cheer". Without a hyphen, find returns npos, npos + 1 is 0, and the whole
  // name is the mood.
  const std::string_view mood = std::string_view(speaker.spriteName).substr(speaker.spriteName.find('-') + 1);
  IsActiveCharacter ? MakeoverStage::LetGuestSpeak(MainSpineObject, mood)
                    : MakeoverStage::LetGuestListen(MainSpineObject, mood);
}

GameObject* SpeakerImage::GenerateAndGetCloneOfMainScreenSpine() const {
  return MakeoverStage::CopyGuest(*SpineCharacterHolder, IsRightHand(side));
}

void SpeakerImage::ShowPortrait(const Speaker& speaker) {
  if (isPhoneActive) {
    MansionCharacterAboutManager::Instance->SetCharacterDialogBGSprite(phoneImage, speaker.customBg);
    phoneImage->SetNativeSize();
  }
  ActiveImage().SetSprite(MansionCharacterAboutManager::Portrait(speaker.spriteName));
  image->Object().SetLocalAngles({0, IsRightHand(side) && !isPhoneActive ? 180.0f : 0.0f, 0});
}

PortraitDoll& SpeakerImage::ActiveImage() const {
  image->Object().SetActive(true);
  return *image;
}

void SpeakerImage::Hide() {
  SendGuestAside();
  Exit({});
}

void SpeakerImage::SendGuestAside() {
  if (ShowsClient() && MakeoverStage::IsGuestShown()) MakeoverStage::View()->StepAside();
}

void SpeakerImage::Enter(Callback<> callback) {
  if (IsEntered()) return callback();
  // The entrance is running already. Wait for its end instead of starting it again.
  if (IsInState("Enter_Character")) return animator->Join(std::move(callback));
  animator->Play(Concat("Enter_Character", GetAnimationName()), std::move(callback));
}

void SpeakerImage::Exit(Callback<> callback) {
  // Must come before `isFilled` is cleared. A second Exit then leaves the client character alone.
  if (showsClient && isFilled && IsActiveCharacter) ClientCharacter->HideClientCharacter();
  isFilled = false;
  activeSpeakerId.clear();
  // Without this, a waiting speaker would still come in after the place was emptied.
  nextSpeaker.reset();
  Leave(std::move(callback));
}

void SpeakerImage::Leave(Callback<> callback) {
  DestroyEmotion();
  Name->Hide();
  const Callback<> left{this, [this, callback] {
                          // Two callers can wait for one exit. The first callback may already have
                          // let the next speaker in with a new copy of the guest. `nextSpeaker` is
                          // empty and `isFilled` is true then, so the second one spares that copy.
                          if (MainSpineObject && (nextSpeaker || !isFilled)) MainSpineObject->Destroy();
                          callback();
                        }};
  // Nobody is on the screen, so there is no animation to wait for.
  if (animator->IsIn("Disabled") || IsInState("Disabled_Character")) return left();
  if (IsInState("Exit_Character")) return animator->Join(left);
  animator->Play(Concat("Exit_Character", GetAnimationName()), left);
}

void SpeakerImage::Activate() { TakeRole(true); }

void SpeakerImage::Deactivate() { TakeRole(false); }

void SpeakerImage::TakeRole(bool speaks) {
  IsActiveCharacter = speaks;
  Vec3 position = Object().LocalPosition();
  position.z = speaks ? kSpeakerDepth : -kSpeakerDepth;
  Object().SetLocalPosition(position);
  if (!speaks) DestroyEmotion();
  const bool isHere = isFilled && !nextSpeaker;
  // If the guest is on the stage, SpeakerImageClientCharacter shows the name instead.
  const bool isNamed = isHere && speaks && (!showsClient || IsMainCharcterNotShowing());
  isNamed ? Name->Show() : Name->Hide();
  // Listeners enter too. A place that waits for its next speaker enters later, from
  // LetNextSpeakerIn.
  if (isHere) Enter({this, &SpeakerImage::OnEntered});
}

void SpeakerImage::OnEntered() {
  // The place may have been emptied or promised to another speaker during the entrance.
  if (!isFilled || nextSpeaker) return;
  if (IsActiveCharacter) {
    ShowEmotion();
    image->Speak();
  }
  // Moves only if role and position differ. A speaker who is in front already, or on the way
  // there, stays as they are.
  if (IsActiveCharacter != IsInFront()) animator->Play(IsActiveCharacter ? "GetFront_Character" : "GetBack_Character");
}

void SpeakerImage::ShowEmotion() {
  if (DeleteEmotionTemplate) DestroyEmotion();
  // A line without a thought leaves the last one in place while the same speaker goes on. The same
  // name isn't opened twice, unless DestroyEmotion has cleared `lastEmotionName`.
  if (emotionprefabName.empty() || emotionprefabName == lastEmotionName) return;
  DestroyEmotion();
  emotion = SpeakerEmotion::Create(emotionprefabName, *this);
  if (emotion) emotion->Enter({});
  // Must follow DestroyEmotion, which clears the name. It is kept even if Create failed, so the
  // next line doesn't try the same name again.
  lastEmotionName = emotionprefabName;
}

void SpeakerImage::DestroyEmotion(Callback<> callback) {
  lastEmotionName.clear();
  emotion ? std::exchange(emotion, nullptr)->Exit(std::move(callback)) : callback();
}

// At Rightin, "Exit_Character" becomes "Exit_CharacterR2".
bool SpeakerImage::IsInState(std::string_view stem) const { return animator->IsIn(Concat(stem, GetAnimationName())); }

bool SpeakerImage::IsInFront() const {
  return animator->IsIn("IdleFront_Character") || animator->IsIn("GetFront_Character");
}

bool SpeakerImage::IsEntered() const {
  return IsInFront() || animator->IsIn("IdleBack_Character") || animator->IsIn("GetBack_Character");
}

std::string_view SpeakerImage::GetAnimationName() const {
  using enum Side;
  constexpr std::pair<Side, std::string_view> kSuffixes[] = {{Left, "L1"},  {Leftin, "L2"},  {LeftLast, "L3"},
                                                             {Right, "R1"}, {Rightin, "R2"}, {RightLast, "R3"}};
  for (const auto& [where, suffix] : kSuffixes) {
    if (where == side) return suffix;
  }
  return "";
}

void SpeakerImage::OnLateUpdate() {
  // Colours the pictures only when the light has changed since the last frame, or after FillImage.
  if (std::exchange(shownLight, light) == light) return;
  // Listeners are darkened, with a touch of purple.
  const Color shade{light, light * light * 0.25f + light * 0.75f, light * 0.8f + 0.2f, 1};
  // A light of 0.5 gives red 0.5, green 0.4375 and blue 0.6, and a light of 1 leaves the colours
  // unchanged. Both holders are coloured, as the place may show a portrait or a copy of the guest.
  for (const Ref<GameObject>& holder : {imageParent, SpineCharacterHolder}) {
    for (Drawable* const picture : holder->GetBelow<Drawable>(true)) picture->SetColor(shade);
  }
}
