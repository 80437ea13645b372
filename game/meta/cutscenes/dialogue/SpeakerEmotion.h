#pragma once

#include "game/meta/cutscenes/dialogue/ChatBaseElement.h"
#include "game/meta/cutscenes/dialogue/SpeakerEmotionCollection.h"

class MansionAnimationControl;
class SpeakerImage;

// A thought bubble or a mark beside a speaker's head. Fields: animator, Item.
class SpeakerEmotion final : public ChatBaseElement {
 public:
  static constexpr char EmotionCollectionPath[] = "Dialog/Emotions/SpeakerEmotionCollection";

  static void Describe(Description<SpeakerEmotion>& type);
  // None, with a line in the log, for an unknown one.
  static SpeakerEmotion* Create(std::string_view emotionName, const SpeakerImage& owner);

  void Enter(Callback<> callback) override;
  // The emotion destroys itself.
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
