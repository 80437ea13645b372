/*
 * Shows an episode's guest card over a backdrop and holds the caller's callback until a dialogue
 * ends. A request goes through `ShowCharInfoInBetweenChat`, a short delay and `Show`, which turns
 * on the backdrop and then fills the card if the episode has one. `OnDialog` ends it: it cancels a
 * delay that is still running, hides the card and runs the callback. `SetBackdrop` decides
 * beforehand whether the backdrop outlasts that moment; if it does, the end of the cutscene
 * removes it.
 */
#include "game/meta/mansion/characters/StoryFlowInetweenChat.h"

#include <algorithm>

#include "engine/inject/Signals.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/meta/cutscenes/dialogue/MansionChatSignal.h"
#include "game/meta/cutscenes/engine/CutsceneSignal.h"
#include "game/meta/cutscenes/engine/CutsceneSkipController.h"

REGISTER(StoryFlowInetweenChat);

namespace {

// The content with all the guest cards. It is loaded where a card is looked up, and this component
// keeps no reference to it.
struct GuestCards {
  static constexpr char kPath[] = "collections/GuestCards";

  static void Describe(Description<GuestCards>& type) {
    type.Field("InBetweenChatData", &GuestCards::InBetweenChatData);
  }

  std::vector<InBetweenChatCharInfoClass> InBetweenChatData;
};
CHECK_CONTENT(GuestCards::kPath, GuestCards);

// Returns a copy, so the card stays valid after `cards` has gone out of scope. The result is empty
// if the collection can't be loaded or has no card for the episode; if it has several, the first
// counts.
std::optional<InBetweenChatCharInfoClass> GuestCardOf(int episode) {
  const auto cards = Assets::Load<GuestCards>(GuestCards::kPath);
  if (!cards) return {};
  const auto found = std::ranges::find(cards->InBetweenChatData, episode, &InBetweenChatCharInfoClass::EpisodeNumber);
  if (found == cards->InBetweenChatData.end()) return {};
  return *found;
}

}  // namespace

void InBetweenChatCharInfoClass::Describe(Description<InBetweenChatCharInfoClass>& type) {
  using Self = InBetweenChatCharInfoClass;
  type.Field("EpisodeNumber", &Self::EpisodeNumber)
      .Field("BigText1", &Self::BigText1)
      .Field("BigText2", &Self::BigText2)
      .Field("DescriptionText1", &Self::DescriptionText1)
      .Field("DescriptionText2", &Self::DescriptionText2)
      .Field("CharacterSprite", &Self::CharacterSprite);
}

void StoryFlowInetweenChat::Describe(Description<StoryFlowInetweenChat>& type) {
  using Self = StoryFlowInetweenChat;
  type.Inject(&Self::_signalBus)
      .Field("CharacterImage", &Self::CharacterImage)
      .Field("EpisodeNumber", &Self::EpisodeNumber)
      .Field("BigText1_Text", &Self::BigText1_Text)
      .Field("BigText2_Text", &Self::BigText2_Text)
      .Field("DescriptionText1_Text", &Self::DescriptionText1_Text)
      .Field("DescriptionText2_Text", &Self::DescriptionText2_Text)
      .Field("Character", &Self::Character)
      .Field("CharacterBackgorundImage", &Self::CharacterBackgorundImage);
}

SpritePtr StoryFlowInetweenChat::GetCharacterSprite(int EpisodeNumber) {
  const auto card = GuestCardOf(EpisodeNumber);
  return card ? Assets::Load<Sprite>(card->CharacterSprite) : nullptr;
}

void StoryFlowInetweenChat::OnCreated() {
  if (!Instance) Instance = this;
}

void StoryFlowInetweenChat::OnStart() {
  _signalBus->Subscribe(this, &StoryFlowInetweenChat::OnDialog);
  _signalBus->Subscribe<CutsceneSignal>(this, [this](const CutsceneSignal& signal) {
    // Takes away a backdrop that `stays` has kept after its dialogue. The signal for a cutscene's
    // start is ignored.
    if (!signal.IsStarted) TurnOffCharacterBackground();
  });
}

void StoryFlowInetweenChat::ShowCharInfoInBetweenChat(int episode, bool IsOnlyBackground, Callback<> complete) {
  // Stored right away and not after the delay, so that a dialogue that ends within the first 0.1
  // seconds still finds the callback and completes the command.
  CompleteCall = std::move(complete);
  // A request that is still waiting is dropped, so that its card can't appear over the new one.
  showing.Kill();
  showing = Tween::After(this, kSecondsBeforeShow, [=, this] { Show(episode, IsOnlyBackground); });
}

void StoryFlowInetweenChat::Show(int episode, bool isOnlyBackground) {
  TurnOnOnlyBackground();
  // An episode without a card is treated like a request for the background only: the backdrop
  // appears and the character part is hidden.
  const auto card = isOnlyBackground ? std::nullopt : GuestCardOf(episode);
  if (!card) return HideCharacter();
  ShowCharacter();
  SetCharacterInfoInUI(*card);
}

void StoryFlowInetweenChat::SetBackdrop(std::string_view picture, Color tint, bool staysUntilHidden) {
  // Only remembered here; `OnDialog` reads it when the dialogue ends. Each call overwrites the
  // former choice.
  stays = staysUntilHidden;
  auto* const image = CharacterBackgorundImage->Get<Image>();
  image->SetSprite(picture);
  image->SetColor(tint);
}

void StoryFlowInetweenChat::SetCharacterInfoInUI(const InBetweenChatCharInfoClass& card) {
  // Finds the card again by its episode number, so a card passed in here needs an entry in the
  // collection to get its picture.
  CharacterImage->SetSprite(GetCharacterSprite(card.EpisodeNumber));
  EpisodeNumber->SetText(Concat(card.EpisodeNumber));
  BigText1_Text->SetText(card.BigText1);
  BigText2_Text->SetText(card.BigText2);
  // The descriptions are plain text keys and go through `SetTerm`; the two big texts may contain
  // tags and go through `SetText`.
  DescriptionText1_Text->SetTerm(card.DescriptionText1);
  DescriptionText2_Text->SetTerm(card.DescriptionText2);
}

void StoryFlowInetweenChat::HideCharacter() { Character->SetActive(false); }

void StoryFlowInetweenChat::ShowCharacter() { Character->SetActive(true); }

void StoryFlowInetweenChat::TurnOnOnlyBackground() { CharacterBackgorundImage->SetActive(true); }

void StoryFlowInetweenChat::TurnOffCharacterBackground() { CharacterBackgorundImage->SetActive(false); }

bool StoryFlowInetweenChat::IsBackgroundShown() const { return CharacterBackgorundImage->IsActiveInTree(); }

// Hides the card when a dialogue ends. If the card hasn't appeared by then, it never does.
void StoryFlowInetweenChat::OnDialog(const MansionChatSignal& dialogSignal) {
  // `CompleteCall` also tells whether a request is open. Without one, the end of a dialogue
  // changes nothing, so a backdrop that was kept survives the dialogues that follow.
  if (dialogSignal.IsStarted || !CompleteCall) return;
  showing.Kill();
  // While the cutscene is being skipped, the backdrop goes even if it was meant to stay.
  if (!stays || CutsceneSkipController::IsSkipping()) TurnOffCharacterBackground();
  HideCharacter();
  // Empties `CompleteCall` before running the callback. The callback may lead to another request
  // that stores its own, and clearing the member afterwards would erase that one.
  std::exchange(CompleteCall, {})();
}
