#include "game/liveops/contests/duel/DavazuzevIveza_PlayerAreaPopup.h"

#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/DurationText.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/home/SceneButtonsUI.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/level/progress/LevelCatalogue.h"
#include "game/liveops/common/BotHandler.h"
#include "game/liveops/common/EventClaim.h"
#include "game/liveops/contests/duel/DuelSide.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/passes/screens/SeasonPassUIPanel.h"
#include "game/services/analytics/playdata/GameEventsDataCollect.h"
#include "game/services/analytics/playdata/RewardsDataCollect.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(DavazuzevIveza_PlayerAreaPopup);
REGISTER(DavazuzevIvezaHintPopup);

namespace {

struct DuelWords {
  const char* button;
  const char* quote;
};

// The text keys of the button and of the sentence above it, for each EventState.
constexpr DuelWords kDuelWords[] = {{"Start", "Find An Opponent And Double Your Coins!"},
                                    {"Play", "Use More Level Than your Oponent To win!"},
                                    {"Claim", "You Won the Duel!"},
                                    {"Continue", "You Loss the Duel!"}};
constexpr char kTie[] = "duel.tie";
constexpr char kNoMoreDuels[] = "Lightning Clash has been ended, Please wait for next week";
constexpr int kFacesOfSearch = 12;
constexpr float kSecondsOfAFace = 0.1f;
constexpr float kSecondsOfBalance = 1.2f;

DavazuzevIvezaController& Duel() { return *DavazuzevIvezaController::instance; }

bool CanStartDuel(std::string_view event) {
  return LevelCatalogue::HasLevelsLeft() && CheckEventActivateDeActivate::IsEventUnlockedAndActive(event);
}

const char* WhyNoDuel() { return LevelCatalogue::HasLevelsLeft() ? kNoMoreDuels : SeasonPassUIPanel::kNoLevelsLeft; }

bool WasDuelFree() { return SPrefs::GetBool(DavazuzevIvezaController::IsEventStartTypeFree, true); }

// Presses the main screen's play button once `popup` is gone, because that button does nothing while a popup is open.
// It also checks whether the player has lives and a level left.
Routine PressPlayAfter(Ref<GamePopup> popup, Ref<SceneButtonsUI> buttons) {
  co_await While([&] { return bool(popup); });
  buttons->PlayButtonClick();
}

}  // namespace

void DavazuzevIveza_PlayerAreaPopup::Describe(Description<DavazuzevIveza_PlayerAreaPopup>& type) {
  using Self = DavazuzevIveza_PlayerAreaPopup;
  type.Base<EventPopup>()
      .Field("profiles", &Self::profiles)
      .Field("CurrentProfile", &Self::CurrentProfile)
      .Field("OpponentProfile", &Self::OpponentProfile)
      .Field("StartBtnText", &Self::StartBtnText)
      .Field("slider", &Self::slider)
      .Field("_priceGO", &Self::_priceGO)
      .Field("_priceText", &Self::_priceText)
      .Field("RewardTag", &Self::RewardTag)
      .Field("_RewardText", &Self::_RewardText)
      .Field("rewardIcon", &Self::rewardIcon)
      .Field("WinnerProfile", &Self::WinnerProfile)
      .Field("WinProfile", &Self::WinProfile)
      .Field("WinLossText", &Self::WinLossText)
      .Field("Crown", &Self::Crown)
      .Field("QuoteText", &Self::QuoteText)
      .Field("duelClock", &Self::duelClock)
      .Field("_30MinTimerText", &Self::_30MinTimerText)
      .Call("PlayBtnClick", &Self::PlayBtnClick);
}

void DavazuzevIveza_PlayerAreaPopup::OnPopupOpen() {
  EventPopup::OnPopupOpen();
  CheckEventActivateDeActivate::SetIsOpenOnce(EventName);
  _OepnPanel();
  Tween::Every(this, 1, &DavazuzevIveza_PlayerAreaPopup::Tick);
}

void DavazuzevIveza_PlayerAreaPopup::OnEventEnded() {
  if (shown == EventState::NotActivate) return SetEventState();
  // A running duel is played to its end, but the window's timer now says "Finished". Let it count down again, to the
  // end of the duel.
  if (shown == EventState::Running) AddTimerText();
}

void DavazuzevIveza_PlayerAreaPopup::SetEventState() {
  shown = Duel().UpdateScore();
  Duel().SaveDataKey();
  const bool isOver = shown == EventState::Win || shown == EventState::Loss;
  StartBtnText->SetTerm(kDuelWords[int(shown)].button);
  QuoteText->SetTerm(kDuelWords[int(shown)].quote);
  profiles->SetActive(!isOver);
  WinnerProfile->SetActive(isOver);
  RewardTag->SetActive(shown != EventState::Loss);
  _priceGO->SetActive(shown == EventState::NotActivate);
  duelClock->SetActive(!isOver);
  SetSlider(Duel().CurrentScore, Duel().OppponentScore);
  if (shown == EventState::NotActivate) return ShowOffer();
  ShowPrize(WasDuelFree());
  if (isOver) return ShowResult();
  DuelSide::ShowDuel(*CurrentProfile, *OpponentProfile);
  _30MinTimerText->SetText(DurationText::Left(Duel().TimeLeft()));
}

// Shows the next duel that the player can start, with its price, prize and length. Players must see the length before
// they pay, because they need that time to win.
void DavazuzevIveza_PlayerAreaPopup::ShowOffer() {
  _30MinTimerText->SetText(DurationText::Left(Duel().Length()));
  if (!CanStartDuel(EventName)) {
    duelClock->SetActive(false);
    StartBtnText->SetTerm("Finished");
    QuoteText->SetTerm(WhyNoDuel());
    _priceGO->SetActive(false);
    RewardTag->SetActive(false);
  }
  const bool isFree = DavazuzevIvezaController::IsNextDuelFree();
  isFree ? _priceText->SetTerm("Free!")
         : _priceText->SetText(KovrinExtensionsMethods::ToFormat(DavazuzevIvezaController::kPrice));
  ShowPrize(isFree);
  IBotData player;
  player.TakePlayersLook();
  CurrentProfile->Show(player);
  OpponentProfile->ShowNobody();
}

void DavazuzevIveza_PlayerAreaPopup::ShowResult() {
  const bool hasWon = shown == EventState::Win;
  WinProfile->Show(Duel().davazuzevIvezaUsersClass->CurrentUser, true);
  WinLossText->SetTerm(hasWon ? "WIN" : "LOSS");
  if (Duel().CurrentScore == Duel().OppponentScore) QuoteText->SetTerm(kTie);
  Crown->SetActive(hasWon);
  WinnerProfile->Get<Animator>()->Play(hasWon ? "Win" : "Loss");
}

void DavazuzevIveza_PlayerAreaPopup::ShowPrize(bool isFree) {
  const ItemAmountPair& prize = Duel().RewardsOf(isFree).front();
  _RewardText->SetText(prize.AmountDisplayString());
  // The picture behind the prize already shows coins, so only other items need an icon.
  rewardIcon->Object().SetActive(prize.itemType != RewardableItemEnum::Coin);
  rewardIcon->SetSprite(RewardableItemCollection::Standard()->GetItemImage(prize.itemType));
}

void DavazuzevIveza_PlayerAreaPopup::SetSlider(int current, int opponent) {
  balance.Kill();
  balance =
      Tween::Slide(slider, DuelSide::ShareOf(current, opponent), kSecondsOfBalance).SetEase(Ease::Linear).SetUnscaled();
}

void DavazuzevIveza_PlayerAreaPopup::Tick() {
  if (shown == EventState::NotActivate || isPaying || IsClosing()) return;
  const int rivalsPoints = Duel().OppponentScore;
  const bool isSame = Duel().UpdateScore() == shown && Duel().OppponentScore == rivalsPoints;
  // Show the duel again, because its state or the bot's points have changed. A lost duel can even go on: a wrong clock
  // had ended it, and was corrected.
  if (!isSame) return SetEventState();
  if (shown != EventState::Running) return;
  _30MinTimerText->SetText(DurationText::Left(Duel().TimeLeft()));
}

void DavazuzevIveza_PlayerAreaPopup::PlayBtnClick() {
  if (isSearching || isPaying || IsClosing()) return;
  if (InternetChecker::IsInternetOff()) return ToastMessageController::Show("Please Check Your Internet Connection!");
  if (shown == EventState::NotActivate) return StartDuel();
  shown == EventState::Running ? GoToLevel() : ClosePlayerAreaPopup();
}

void DavazuzevIveza_PlayerAreaPopup::StartDuel() {
  constexpr int kPrice = DavazuzevIvezaController::kPrice;
  // A duel may have come from another device since this window was opened. Show that one, so that the player doesn't
  // pay for a second duel.
  if (Duel().UpdateScore() != EventState::NotActivate) return SetEventState();
  // The event may have ended since this window was opened, or there is no level left to win. Don't let the player pay
  // for a duel then.
  if (!CanStartDuel(EventName)) {
    ToastMessageController::Show(WhyNoDuel());
    return Close();
  }
  const bool isFree = DavazuzevIvezaController::IsNextDuelFree();
  if (!isFree) {
    if (DataStoreManager::GetAmount(ScoreTypeEnum::Coin) < kPrice) {
      return ToastMessageController::Show("You don't have enough coins!");
    }
    DataStoreManager::SetAmount(ScoreTypeEnum::Coin, -kPrice);
    GameDelegates::Raise_OnCoinsUsed(kPrice);
  }
  Duel().ActivateDavazuzevIveza();
  if (!isFree) Duel().NotePrice();
  SetEventState();
  Run(FindOpponent());
}

Routine DavazuzevIveza_PlayerAreaPopup::FindOpponent() {
  isSearching = true;
  for (int face = 0; face < kFacesOfSearch; ++face) {
    IBotData passerBy;
    OpponentProfile->Show(BotHandler::GenerateBotData(passerBy, 0, 0, 0));
    profiles->Get<Animator>()->Play("Search");
    co_await UnscaledSeconds(kSecondsOfAFace);
  }
  isSearching = false;
  DuelSide::ShowDuel(*CurrentProfile, *OpponentProfile);
  profiles->Get<Animator>()->Play("Found");
}

void DavazuzevIveza_PlayerAreaPopup::GoToLevel() {
  // Drop the callback for the window's closing. It could open another window, but the player wants to play.
  Data.Callback = {};
  if (const Ref<SceneButtonsUI> buttons = Scenes::FindOne<SceneButtonsUI>(true)) {
    RunFor(buttons.Get(), PressPlayAfter(this, buttons));
  }
  Close();
}

void DavazuzevIveza_PlayerAreaPopup::ClosePlayerAreaPopup() {
  if (isPaying || IsClosing()) return;
  if (shown == EventState::Win) return EventClaim::ClaimOnClose(*this, {this, &DavazuzevIveza_PlayerAreaPopup::Claim});
  if (shown == EventState::Loss && Duel().UpdateScore() == shown) {
    DavazuzevIvezaController::EventComplete(false, {});
    Duel().EndDuel();
  }
  BridgeSignals::OnClaimChanged.Raise(AllEvents::Lightning_Clash);
  Close();
}

void DavazuzevIveza_PlayerAreaPopup::Claim() {
  // The prize may be gone since the window has shown it, for example because the player has claimed it on another
  // device.
  if (!Duel().HasNewsFeedClaim()) return Close();
  const EventClaim claim{AllEvents::Lightning_Clash, Duel().RewardsOf(WasDuelFree()), "DavazuzevIveza Rewards"};
  DavazuzevIvezaController::EventComplete(true, claim.rewards);
  GameEventsDataCollect::AddEventRewardData(RewardsDataCollect::EventNameMultiplayerEvent, claim.rewards,
                                            Concat("MultiplayerEvent : ", GameUtilities::GetDataEntryDateString()));
  isPaying = true;
  claim.Pay([] { Duel().EndDuel(); }, {this, [this] { Close(); }});
}
