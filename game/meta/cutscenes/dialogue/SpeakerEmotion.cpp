/*
 * Creates a thought beside a speaker's head and plays its opening and closing. Create looks the
 * name up in the collection, spawns the template for its kind under the owner's locater and lets
 * Show put the content in. The owner then calls Enter, and later Exit, after which the thought
 * destroys itself.
 */
#include "game/meta/cutscenes/dialogue/SpeakerEmotion.h"

#include <stdexcept>

#include "engine/objects/Log.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "game/core/services/DebugClass.h"
#include "game/meta/cutscenes/dialogue/MansionAnimationControl.h"
#include "game/meta/cutscenes/dialogue/SpeakerImage.h"

REGISTER(SpeakerEmotion);

namespace {

constexpr Vec3 kTurnedRound{0, 180, 0};
constexpr float kOutermostMarkX = -80;
constexpr float kOutermostBubbleX = -250;

std::string EmotionTemplateOf(ChatEmotionType kind) {
  // Indexed by the value of ChatEmotionType, so the order must match: Mark is 1 and gives
  // "thinkMark". A new kind needs a name here, or Create fails for it.
  constexpr std::string_view kNames[] = {"thinkBubble", "thinkMark", "thinkBubbleLong"};
  if (size_t(kind) < std::size(kNames)) return Concat(ChatBaseElement::EmotionsFolderName, kNames[size_t(kind)]);
  Log::Error("Speaker Emotion :: ", EnumName(kind));
  throw std::invalid_argument("Undefined EmotionType");
}

}  // namespace

void SpeakerEmotion::Describe(Description<SpeakerEmotion>& type) {
  type.Base<ChatBaseElement>().Field("animator", &SpeakerEmotion::animator).Field("Item", &SpeakerEmotion::Item);
}

SpeakerEmotion* SpeakerEmotion::Create(std::string_view emotionName, const SpeakerImage& owner) {
  try {
    const auto collection = Assets::Load<SpeakerEmotionCollection>(EmotionCollectionPath);
    const ChatEmotionData* const data = collection ? collection->GetByName(emotionName) : nullptr;
    if (!data) throw std::invalid_argument(Concat("no emotion is called ", emotionName));
    const Ref<GameObject> made = GameObject::Spawn(EmotionTemplateOf(data->Type), owner.EmotionLocater);
    const Ref<SpeakerEmotion> emotion = made->Get<SpeakerEmotion>();
    // Must be set before Show, which turns and places the thought by its side.
    emotion->side = owner.side;
    emotion->Show(*data);
    return emotion;
  } catch (const std::exception& error) {
    // An unknown name, a missing collection and an unknown kind all end here. The dialogue goes on
    // without the thought.
    Log::Error("Speaker Emotion :: Create 1:: 84 ", error.what());
    return nullptr;
  }
}

void SpeakerEmotion::Show(const ChatEmotionData& data) {
  _emotionParent = data.Type;
  // Depends on the order of Side: RightLast and all values after it count as outermost.
  const bool isOutermost = side >= Side::RightLast;
  if (isOutermost) Object().SetLocalAngles(kTurnedRound);
  // A template without Item has no place for content. It also keeps the position it was spawned
  // with.
  if (!Item) return;
  DebugClass::DebugMessageWithColor(data.Name, "yellow");
  if (data.ItemPrefab) data.ItemPrefab->Spawn(Item);
  if (data.Icon) Ref<GameObject>(GameObject::Spawn("Dialog/Emotions/icon", Item))->Get<Image>()->SetSprite(data.Icon);
  if (isOutermost) Object().Get<Rect>()->SetAnchoredPosition({IsMark() ? kOutermostMarkX : kOutermostBubbleX, 0});
  // Thoughts of speakers on the right are mirrored. Turn their content back, so that it looks as it was drawn.
  if (IsRightHand(side)) Item->SetLocalAngles(kTurnedRound);
}

void SpeakerEmotion::Enter(Callback<> callback) {
  animator->Play(IsMark() ? "ThinkMark_Open" : "ThinkBubble_Open_Left", std::move(callback));
}

void SpeakerEmotion::Exit(Callback<> callback) {
  // The owner can drop its pointer right after this call. The object lives on until the animation
  // has ended.
  animator->Play(IsMark() ? "ThinkMark_Close" : "ThinkBubble_Close", {this, [this, callback] {
                                                                        Object().Destroy();
                                                                        callback();
                                                                      }});
}
