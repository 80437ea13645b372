#pragma once

#include "game/meta/cutscenes/dialogue/ChatBaseElement.h"
#include "game/meta/cutscenes/dialogue/SpeakerEmotionCollection.h"

class MansionAnimationControl;
class SpeakerImage;

// A thought bubble beside a speaker's head, or a mark such as a question mark.
class SpeakerEmotion final : public ChatBaseElement {
 public:
  static constexpr char EmotionCollectionPath[] = "Dialog/Emotions/SpeakerEmotionCollection";

  static void Describe(Description<SpeakerEmotion>& type);
  // Shows the emotion beside the head of `owner`. If there is no emotion with this name, logs an error and returns
  // null.
  static SpeakerEmotion* Create(std::string_view emotionName, const SpeakerImage& owner);

  void Enter(Callback<> callback) override;
  // Plays an animation, then destroys the emotion.
  void Exit(Callback<> callback) override;
  void Activate() override {}
  void Deactivate() override {}

 private:
  void Show(const ChatEmotionData& data);
  bool IsMark() const { return _emotionParent == ChatEmotionType::Mark; }

  Ref<MansionAnimationControl> animator;
  Ref<GameObject> Item;
  ChatEmotionType _emotionParent = ChatEmotionType::Bubble;
};
