#pragma once

#include <optional>

#include "game/meta/cutscenes/dialogue/ChatBaseElement.h"

class Image;
class MansionAnimationControl;
class NameBanner;
class PortraitDoll;
class SpeakerEmotion;
class SpeakerImageClientCharacter;

// The place of one character in the dialogue window, with the portrait and the name. The episode's guest (called
// "client" in names) has no portrait. If the guest is on the stage, that is, visible in the room, the guest moves to
// this side of the screen. Otherwise this place shows a copy in the same clothes.
class SpeakerImage final : public ChatBaseElement {
 public:
  static void Describe(Description<SpeakerImage>& type);
  static bool IsClient(const Speaker& speaker) { return speaker.spriteName.starts_with('C'); }
  static bool IsFlowInBetweenEnable();
  static bool IsMainCharcterNotShowing();

  // Shows a character here. If this place shows somebody else, they leave first. `isActive` means that the character
  // speaks.
  void Fill(const Speaker& speaker, bool isActive, Callback<bool> setDarkImage);
  void Hide();
  void Enter(Callback<> callback) override;
  void Exit(Callback<> callback) override;
  void Activate() override;
  void Deactivate() override;
  void DestroyEmotion(Callback<> callback = {});

  PortraitDoll& ActiveImage() const;
  bool IsEntered() const;
  // Whether the episode's guest is shown here, and nobody is waiting for the place.
  bool ShowsClient() const { return isFilled && showsClient && !nextSpeaker; }
  // Returns the ending of the names of this place's animation states, from "L1" to "R3".
  std::string_view GetAnimationName() const;
  // Returns a copy of the episode's guest, or null while no episode is shown.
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
  // True if the characters in this place speak by phone. They are then shown in a frame.
  bool isPhoneActive = false;

 private:
  void FillImage(const Speaker& speaker);
  void ShowClient(const Speaker& speaker);
  void ShowPortrait(const Speaker& speaker);
  // If this place belongs to a guest on the stage, moves the guest out of the picture.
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
  // The character who comes when the present one has left.
  std::optional<Speaker> nextSpeaker;
  std::string emotionprefabName;
  std::string lastEmotionName;
  bool DeleteEmotionTemplate = false;
  bool showsClient = false;
  // Changed by the clips of this place, which darken listeners.
  float light = 1;
  // The value of `light` with which the pictures were drawn last. Empty if they are new.
  std::optional<float> shownLight;
};
