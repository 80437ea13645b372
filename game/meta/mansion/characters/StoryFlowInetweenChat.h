#pragma once

#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Image;
class Signals;
class Text;
struct MansionChatSignal;

struct InBetweenChatCharInfoClass {
  static void Describe(Description<InBetweenChatCharInfoClass>& type);

  int EpisodeNumber = 0;
  // These two may contain tags, or text keys such as "@Lives".
  std::string BigText1;
  std::string BigText2;
  // These two are text keys.
  std::string DescriptionText1;
  std::string DescriptionText2;
  // The picture's path. Only the picture of the guest who is shown is loaded.
  std::string CharacterSprite;
};

// The card that introduces an episode's guest. It hides the room until the next dialogue ends.
class StoryFlowInetweenChat final : public Component {
 public:
  static inline Ref<StoryFlowInetweenChat> Instance;

  static void Describe(Description<StoryFlowInetweenChat>& type);
  // Returns null if the episode has no card.
  static SpritePtr GetCharacterSprite(int EpisodeNumber);

  void ShowCharInfoInBetweenChat(int EpisodeNumber, bool IsOnlyBackground, Callback<> CompleteCall);
  // Sets the picture that hides the room. If `stays` is true, the picture remains after the dialogue, until a
  // transition has covered the screen or the cutscene ends.
  void SetBackdrop(std::string_view picture, Color tint, bool stays);
  void SetCharacterInfoInUI(const InBetweenChatCharInfoClass& InBetweenChatDataElement);
  void HideCharacter();
  void ShowCharacter();
  void TurnOnOnlyBackground();
  void TurnOffCharacterBackground();
  bool IsBackgroundShown() const;
  void OnDialog(const MansionChatSignal& dialogSignal);

  void OnCreated() override;
  void OnStart() override;

 private:
  static constexpr float kSecondsBeforeShow = 0.1f;

  void Show(int episode, bool isOnlyBackground);

  Ref<Image> CharacterImage;
  Ref<Text> EpisodeNumber;
  Ref<Text> BigText1_Text;
  Ref<Text> BigText2_Text;
  Ref<Text> DescriptionText1_Text;
  Ref<Text> DescriptionText2_Text;
  Ref<GameObject> Character;
  Ref<GameObject> CharacterBackgorundImage;
  Ref<Signals> _signalBus;
  Callback<> CompleteCall;
  bool stays = false;
  Tween showing;
};
