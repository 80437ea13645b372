#pragma once

#include <optional>

#include "game/meta/cutscenes/dialogue/ChatBaseElement.h"

class Image;
class MansionAnimationControl;
class NameBanner;
class PortraitDoll;
class SpeakerEmotion;
class SpeakerImageClientCharacter;

// The place of one speaker in the dialogue window. It shows a portrait; the episode's guest appears as he is dressed
// now, on his stage if he stands there, else as a copy in the slot.
// Fields: animator, EmotionLocater, image, Name, phoneBlock, phoneImage, ClientCharacter, SpineCharacterHolder,
// imageParent, isPhoneActive, and light, which its clips dim while it listens.
class SpeakerImage final : public ChatBaseElement {
 public:
  static void Describe(Description<SpeakerImage>& type);
  static bool IsClient(const Speaker& speaker) { return speaker.spriteName.starts_with('C'); }
  static bool IsFlowInBetweenEnable();
  static bool IsMainCharcterNotShowing();

  // Whoever else stands here leaves first.
  void Fill(const Speaker& speaker, bool isActive, Callback<bool> setDarkImage);
  void Hide();
  void Enter(Callback<> callback) override;
  void Exit(Callback<> callback) override;
  void Activate() override;
  void Deactivate() override;
  void DestroyEmotion(Callback<> callback = {});

  PortraitDoll& ActiveImage() const;
  bool IsEntered() const;
  // Until somebody else waits for his place.
  bool ShowsClient() const { return isFilled && showsClient && !nextSpeaker; }
  // "L1" to "R3": the end of the names of its states.
  std::string_view GetAnimationName() const;
  // None while no episode is shown.
  GameObject* GenerateAndGetCloneOfMainScreenSpine() const;

  void OnLateUpdate() override;

  Ref<GameObject> EmotionLocater;
  Ref<PortraitDoll> image;
  Ref<NameBanner> Name;
  Ref<SpeakerEmotion> emotion;
  Ref<GameObject> MainSpineObject;
  std::string activeSpeakerId;
  Side SideOfClientCharacter = Side::None;
  bool isFilled = false;
  bool IsActiveCharacter = false;
  // The speakers of this side call from elsewhere, and are seen in a frame.
  bool isPhoneActive = false;

 private:
  void FillImage(const Speaker& speaker);
  void ShowClient(const Speaker& speaker);
  void ShowPortrait(const Speaker& speaker);
  // From his stage, if it is he who stands here.
  void SendGuestAside();
  void Leave(Callback<> callback);
  void LetNextSpeakerIn();
  void TakeRole(bool speaks);
  void OnEntered();
  void ShowEmotion();
  bool IsInState(std::string_view stem) const;
  bool IsInFront() const;

  Ref<MansionAnimationControl> animator;
  Ref<GameObject> phoneBlock;
  Ref<Image> phoneImage;
  Ref<SpeakerImageClientCharacter> ClientCharacter;
  Ref<GameObject> SpineCharacterHolder;
  Ref<GameObject> imageParent;
  // The speaker who waits for the last one to leave.
  std::optional<Speaker> nextSpeaker;
  std::string emotionprefabName;
  std::string lastEmotionName;
  bool DeleteEmotionTemplate = false;
  bool showsClient = false;
  float light = 1;
  // What the pictures were last tinted with.
  std::optional<float> shownLight;
};
