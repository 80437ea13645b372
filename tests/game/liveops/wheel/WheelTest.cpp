/*
 * Drives the spin wheel of a simulated game by taps, clock changes and direct calls to its
 * handlers, and checks what is paid, shown and still owed. Each test passes player data to Play
 * and acts in a lambda. Where a test calls Play twice with the same data folder, the second
 * session starts from what the first one stored, and so kills and restarts are covered. Prizes
 * whose amounts differ by slot link the coins paid to the slot at which the wheel rests. Such
 * prizes are served once a game is running, since they are written into its live handler.
 */
#include <gmock/gmock.h>

#include <numeric>

#include "engine/ui/Button.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/liveops/badges/RewardClaimManger.h"
#include "game/liveops/panel/SessionStartList.h"
#include "game/liveops/wheel/SpinWheelControllerScript.h"
#include "game/liveops/wheel/SpinnerEventHandler.h"
#include "game/liveops/wheel/SpinnerJacpotUserHandler.h"
#include "game/ports/EventOffersPort.h"
#include "game/services/accounts/cloudsave/DataDeletion.h"
#include "game/startup/home/PopUpAutoOpenManager.h"
#include "tests/driver/Developer.h"
#include "tests/driver/EventPlay.h"
#include "tests/game/liveops/Calendar.h"
#include "tests/game/social/Social.h"

namespace {

// Looks the instance up at each call, so no reference is carried from one Play session into the
// next. A game must be running.
SpinnerEventHandler& Wheels() { return *SpinnerEventHandler::instance; }

int WheelCoins(Game& game) { return game.Prefs().GetInt(DBKeys::CoinStorage); }

void OpenWheel(Game& game, DateTime utc) {
  EventPlay::Arrive(game, "Spinner", utc);
  // Goes through the main screen's button, as a player would, so the tests also cover the way in.
  // The extra half second lets the popup settle before the first tap.
  game.Tap("wheelButton/face");
  game.UntilPopup("JackpotSpinerPopUp");
  game.Advance(0.5);
}

// Returns a wheel's prizes as the content server would send them. The first slot pays `first` coins, and each further
// slot one coin more.
SpinWeelTypeClass CoinRow(ZUR_Spinner wheel, int first, int slots = 10, int percentage = 10) {
  SpinWeelTypeClass row{wheel, {}};
  // With `first` at 100 and ten slots, the prizes run from 100 to 109. No two are alike, so the
  // amount paid tells which slot won. The default ten slots of 10 percent add up to 100.
  for (int slot = 0; slot < slots; ++slot) row.list.push_back({{RewardableItemEnum::Coin, first + slot}, percentage});
  return row;
}

// Replaces the whole list, so a wheel that has no row in `rows` loses any row served before. A
// test that needs two wheels must pass both in one call.
void ServeWheels(std::vector<SpinWeelTypeClass> rows) {
  Wheels()._ABTestingdata.list = std::move(rows);
  Wheels().IsABTestingDataLoaded = true;
}

void ExpectPaidWhereItRests(Game& game, int first) {
  // The balance is read at the moment of the call. Call this after the spin has started but before
  // its prize is credited, otherwise the difference is 0 and the check fails.
  const int before = WheelCoins(game);
  game.Until("the prize shows", [&] { return game.IsPopupOpen("RibbonRewardScreen"); }, 15);
  // For example, with `first` at 100 and the pointer on slot 3, exactly 103 coins must have been
  // added.
  EXPECT_EQ(WheelCoins(game) - before, first + game.Get<SpinWheelControllerScript>()->SlotUnderPointer());
}

TEST(SpinWheel, TheLastWinnerIsTheSameAtTheNextLook) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    OpenWheel(game, InMarch(2));
    const std::string winner = game.Text("winnerName");
    const std::string ago = game.Text("JackpotSpinerPopUp/ago");
    // Each look moves the clock by only two seconds, six in all, so the age of the win is expected
    // to read the same at the end.
    for (int look = 0; look < 3; ++look) {
      game.Back();
      game.Advance(1);
      game.Tap("wheelButton/face");
      game.Advance(1);
      EXPECT_EQ(game.Text("winnerName"), winner);
    }
    EXPECT_EQ(game.Text("JackpotSpinerPopUp/ago"), ago);
  });
}

TEST(SpinWheel, ADayGoesFromFreeOverTheAdToPremiumAndPaysOnce) {
  const DataFolder data = Player().Level(12).Coins(0).WithAds().With(DBKeys::SpinWatchAd, 1);
  Play({.data = data}, [](Game& game) {
    OpenWheel(game, InMarch(2));
    EXPECT_TRUE(EventOffersPort::Get().CanOpenEvent("JackpotSpinerPopUp"));
    // The wheel uses the prizes from the content server, which are the same as the built-in ones.
    const JackpotSpinerRewardsSO& lucky = Wheels().RewardData();
    // The two lists must be different objects. Otherwise the loop below would compare the built-in
    // list with itself and prove nothing about the served one.
    ASSERT_NE(&lucky._rewardData(), &lucky.m_rewards);
    for (int slot = 0; slot < lucky.RewardCount(); ++slot) {
      EXPECT_EQ(lucky.GetReward(slot), lucky.m_rewards[slot].reward);
      EXPECT_EQ(lucky.GetPercentage(slot), lucky.m_rewards[slot].rewardPercentage);
    }
    // A press without a network must only bring up the message. The free spin has to survive it,
    // because the same day's spin is used further down.
    game.SetOnline(false);
    game.Advance(1);
    game.TapText("Free spin");
    game.UntilShows("internet");
    game.SetOnline(true);
    game.Advance(3);

    ServeWheels({CoinRow(ZUR_Spinner::Free, 100)});
    // The point is taken before the first tap, so the second one hits the same place even if the
    // button has changed by then. Neither that tap nor the Back during the turn may start another
    // spin or lose this one.
    const Vec2 spin = game.PointOf("free/spin");
    game.TapAt(spin);
    game.TapAt(spin);
    game.Advance(1);
    game.Back();
    ExpectPaidWhereItRests(game, 100);
    // Ends the session with the reward still on screen, so the next one can tell whether the prize
    // was stored already and whether it is paid again.
    EventPlay::KillOnRewardScreen(game);
  });
  Play({.data = data}, [](Game& game) {
    StandIns::AnswerAlways("Ads.Show", "earn");
    OpenWheel(game, InMarch(2, 13));
    // The player began with 0 coins and one spin pays at most 109. A second payment would bring
    // the balance to 200 or more.
    EXPECT_THAT(WheelCoins(game), testing::AllOf(testing::Gt(100), testing::Lt(110)));
    EXPECT_FALSE(RewardClaimManger::IsClaimAvailable(AllEvents::Spinner));
    // The wait runs to midnight. From 13:00 that is 11 hours, less the few seconds spent opening
    // the wheel, hence 10h 59m.
    EXPECT_EQ(game.Text("wait/clock"), "10h 59m");
    // The video's spin draws from the free wheel's row too. Starting at 200 keeps its prizes apart
    // from those of the first session.
    ServeWheels({CoinRow(ZUR_Spinner::Free, 200)});
    game.Tap("ad/watch");
    ExpectPaidWhereItRests(game, 200);
    // Reported targets count from 1 while slots count from 0, so a rest on slot 4 is reported as
    // WatchAd_Target_5.
    EXPECT_THAT(
        EventPlay::Reported(game, "Spinner", "Target"),
        testing::Contains(Concat("WatchAd_Target_", game.Get<SpinWheelControllerScript>()->SlotUnderPointer() + 1)));
    EXPECT_TRUE(SpinnerEventHandler::IsStartEntryAlreadyAdded() && SpinnerEventHandler::IsCompleteEntryAlreadyAdded());
    EventPlay::CollectReward(game);
    game.UntilShows("Premium Spin");

    // The clock jumps to 65 seconds before midnight of the next day. The free spin and its reward
    // use up part of that, so the following free spin must appear within the 60 seconds allowed
    // below, on a wheel that stays open throughout.
    game.SetUtc(InMarch(3, 23, 58, 55));
    game.Advance(2);
    game.TapText("Free spin");
    ExpectPaidWhereItRests(game, 200);
    EventPlay::CollectReward(game);
    EXPECT_TRUE(game.Find("ad/watch"));
    game.UntilShows("Free spin", 60);
  });
}

TEST(SpinWheel, AVideosSpinThatIsOwedFromYesterdayLeavesTodaysVideo) {
  const DataFolder data = Player().Level(12).WithAds();
  Play({.data = data}, [](Game& game) {
    OpenWheel(game, InMarch(2, 23, 50));
    game.Tap("free/spin");
    game.UntilPopup("RibbonRewardScreen", 15);
    EventPlay::CollectReward(game);
    game.Tap("ad/watch");
    // Midnight passes between the tap on the video and its reward. The spin was therefore earned
    // with the video of 2 March but is still unpaid on 3 March.
    game.SetUtc(InMarch(3));
    game.UntilShows("Reward earned!");
    game.Kill();
  });
  Play({.data = data}, [](Game& game) {
    OpenWheel(game, InMarch(3));
    // Collects the owed spin's prize first. Neither it nor the free spin after it may use up the
    // video of 3 March.
    EventPlay::CollectReward(game);
    game.Tap("free/spin");
    game.UntilPopup("RibbonRewardScreen", 15);
    EventPlay::CollectReward(game);
    EXPECT_TRUE(game.Find("ad/watch"));
  });
}

TEST(SpinWheel, BoughtSpinsWaitForTheirTurnOnTheirOwnWheelAndOutlastAKill) {
  const DataFolder data = Player().Level(12).Coins(0);
  Play({.data = data}, [](Game& game) {
    OpenWheel(game, InMarch(2));
    // Coins from the Diamond row start at 1000, so they can't be mistaken for the free wheel's.
    // Booster has no row here, which lets the final balance show that its spins didn't draw from
    // the Diamond wheel.
    ServeWheels({CoinRow(ZUR_Spinner::Free, 100), CoinRow(ZUR_Spinner::Diamond, 1000)});
    StandIns::AnswerNext("Purchases.Buy", "buy 2");
    game.Tap("coinTab");
    game.Tap("buyCoin");
    game.Advance(2);
    // While the wheel turns, a further press must not buy another spin.
    game.TapAt(game.PointOf("buyCoin"));
    game.Advance(0.5);
    EXPECT_EQ(StandIns::Count("Purchases.Buy"), 1);
    // While the wheel turns, the app store delivers two spins that were ordered earlier.
    for (int order = 0; order < 2; ++order) SpinWheelDataHandler::Owe(SpinnerType::Booster);
    // Both spins of the purchase are paid before either Booster spin gets its turn, although the
    // Booster spins arrived while the first was still turning.
    for (int spin = 0; spin < 2; ++spin) {
      ExpectPaidWhereItRests(game, 1000);
      EventPlay::CollectReward(game);
    }
    EXPECT_TRUE(game.Shows("Booster Spin"));
    game.Kill();
  });
  Play({.data = data}, [](Game& game) {
    // The first of the two spins was turning when the game was killed, so its prize is paid now.
    EventPlay::Arrive(game, "Spinner", InMarch(2));
    EventPlay::CollectReward(game);
    game.Advance(3);
    game.Open("JackpotSpinerPopUp");
    game.Advance(1);
    EXPECT_TRUE(game.Shows("Booster Spin"));
    EventPlay::CollectReward(game);
    EXPECT_FALSE(SpinWheelDataHandler::FirstOwed());
    // Two Diamond spins pay at most 1009 each, 2018 together. Had a Booster spin paid from the
    // same row, the balance would be at least 3000.
    EXPECT_LT(WheelCoins(game), 2020);
    // None of the four spins may count as the day's free one.
    EXPECT_TRUE(SpinnerEventHandler::IsFreePlayAvalible());
  });
}

TEST(SpinWheel, AnOpenWheelLearnsThatTheFreeSpinWasTakenOnAnotherDevice) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    OpenWheel(game, InMarch(2));
    EXPECT_TRUE(game.Find("free/spin"));
    // The timer is written before the sync event is raised, so that whatever the event refreshes
    // already finds the new time. The popup stays open and has to change by itself.
    GlobalTimerScript::SetTimer(SpinWheelDataHandler::timerKey, InMarch(3));
    GameDelegates::RaiseOnDataSync();
    game.Advance(1);
    EXPECT_FALSE(game.Find("free/spin"));
    EXPECT_TRUE(game.Shows("Premium Spin"));
  });
}

TEST(SpinWheel, TheDaysVideoIsThereThoughItsFreeSpinWasTakenOnAnotherDevice) {
  Play({.data = Player().Level(12).WithAds()}, [](Game& game) {
    StandIns::AnswerAlways("Ads.Show", "earn");
    OpenWheel(game, InMarch(2));
    game.Tap("free/spin");
    game.UntilPopup("RibbonRewardScreen", 15);
    EventPlay::CollectReward(game);
    game.Tap("ad/watch");
    game.UntilPopup("RibbonRewardScreen", 15);
    EventPlay::CollectReward(game);
    game.UntilShows("Premium Spin");
    game.Back();
    // Moves the free spin's wait to the start of 4 March, as if the spin of 3 March had been taken
    // elsewhere. This device used its last video on 2 March, so the one for 3 March must still be
    // offered.
    GlobalTimerScript::SetTimer(SpinWheelDataHandler::timerKey, InMarch(4, 0));
    OpenWheel(game, InMarch(3));
    EXPECT_TRUE(game.Find("ad/watch"));
  });
}

TEST(SpinWheel, ATurnThatIsCutOffPaysWhatItHadDrawnOnce) {
  for (const bool isBought : {false, true}) {
    SCOPED_TRACE(isBought ? "bought" : "free");
    const DataFolder data = Player().Level(12).Coins(0);
    Play({.data = data}, [&](Game& game) {
      OpenWheel(game, InMarch(2));
      // Both rows start at 100, so the same coin range holds for the free and the bought case.
      ServeWheels({CoinRow(ZUR_Spinner::Free, 100), CoinRow(ZUR_Spinner::Diamond, 100)});
      // A free spin needs a tap, while an owed one starts by itself on the open wheel.
      isBought ? SpinWheelDataHandler::Owe(SpinnerType::Diamond) : game.Tap("free/spin");
      // After three seconds the wheel is still turning: it can't be closed and nothing has been
      // paid. The prize is drawn by now, so the kill must not lose it.
      game.Advance(3);
      EXPECT_FALSE(game.Find("JackpotSpinerPopUp/close")->Get<Button>()->IsInteractable());
      EXPECT_EQ(WheelCoins(game), 0);
      game.Kill();
    });
    // The first return pays the interrupted spin and the second must find nothing left to pay. One
    // prize lies between 100 and 109, so a repeat would show as 200 or more.
    for (const int hour : {13, 14}) {
      Play({.data = data}, [&](Game& game) {
        EventPlay::Arrive(game, "Spinner", InMarch(2, hour));
        EXPECT_THAT(WheelCoins(game), testing::AllOf(testing::Ge(100), testing::Lt(110)));
        // The free spin is used up only in the free case. A bought turn leaves it available.
        EXPECT_EQ(SpinnerEventHandler::IsFreePlayAvalible(), isBought);
        EXPECT_FALSE(SpinWheelDataHandler::FirstOwed());
        if (hour == 13) game.UntilShows("Kept for you!");
      });
    }
  }
}

TEST(SpinWheel, ATurnThatAnEarlierGameHasLeftPaysOnce) {
  // An earlier version of the game stored owed spins without names, and removed a spin only when it paid the prize. So
  // the spin that was turning is still owed here.
  const std::string turn = Concat(R"({"kind":)", int(SpinnerType::Diamond), R"(,"slot":3,"prize":{"itemType":)",
                                  int(RewardableItemEnum::Coin), R"(,"amount":40},"began":"2026-03-02 12:00:06"})");
  Player player = Player().Level(12).Coins(0);
  player.With(SpinWheelDataHandler::kTurnKey, turn).With(SpinWheelDataHandler::kOwedKey, "33");
  Play({.data = player}, [](Game& game) {
    EventPlay::Arrive(game, "Spinner", InMarch(2));
    // The prize comes from the stored turn and isn't drawn again, hence exactly 40 coins.
    EXPECT_EQ(WheelCoins(game), 40);
    // Each character of the text stands for one owed spin. Paying the stored turn must also strike
    // off its own entry, so "33" becomes "3" and the other spin stays owed.
    EXPECT_EQ(game.Prefs().GetText(SpinWheelDataHandler::kOwedKey), "3");
  });
}

TEST(SpinWheel, OpensByItselfAfterALevel) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    EventPlay::Arrive(game, "Spinner", InMarch(2));
    GlobalVariable::IsFirstTimeDailyRewardPopupOpen = true;
    GlobalVariable::IsFirstTimeSpinWheelPopupOpen = false;
    EventPlay::WinLevel(game);
    // Another popup comes first after the win. The wheel must follow once that one is closed.
    game.UntilPopup("BoosterClaimMainPopup");
    game.Advance(1);
    game.Back();
    game.UntilPopup("JackpotSpinerPopUp");
  });
}

TEST(SpinWheel, ShownOddsAreTheRealOnesAndUnsoundRowsAreRefused) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    OpenWheel(game, InMarch(2));
    for (const SpinnerType kind :
         {SpinnerType::Lucky, SpinnerType::Premium, SpinnerType::Diamond, SpinnerType::Booster}) {
      constexpr int kDraws = 50000;
      const JackpotSpinerRewardsSO& wheel = Wheels().RewardData(kind);
      std::vector<int> hits(10);
      for (int draw = 0; draw < kDraws; ++draw) ++hits[wheel.DrawSlot()];
      // With 50000 draws the standard deviation of a share is at most about 0.0022, so a margin of
      // 0.007 is more than three of them and rarely fails by chance.
      for (int slot = 0; slot < 10; ++slot) EXPECT_NEAR(double(hits[slot]) / kDraws, wheel.Odds()[slot], 0.007);
      EXPECT_EQ(hits[0] > 0, kind == SpinnerType::Premium);
      const std::vector<int> shown = wheel.ShownOdds();
      // The shown odds are whole percentages, yet they must add up to exactly 100. A single slot
      // may therefore be up to one point away from its real value.
      EXPECT_EQ(std::accumulate(shown.begin(), shown.end(), 0), 100);
      for (int slot = 0; slot < 10; ++slot) EXPECT_NEAR(shown[slot], wheel.Odds()[slot] * 100, 1);
    }
    // One row has nine slots instead of ten, the other has negative percentages. If either were
    // accepted, slot 1 would pay 2 coins. The expected 20 shows that the wheel kept other prizes.
    for (const SpinWeelTypeClass& row : {CoinRow(ZUR_Spinner::Free, 1, 9), CoinRow(ZUR_Spinner::Free, 1, 10, -1)}) {
      ServeWheels({row});
      EXPECT_EQ(Wheels().RewardData().GetReward(1).amount, 20);
    }
    ServeWheels({CoinRow(ZUR_Spinner::Free, 1, 10, 49)});
    EXPECT_EQ(Wheels().RewardProbabilityArray(), std::vector(10, 49));
    // Ten shares of 49 add up to 490. Counted in order they reach 49, 98 and 147, so 100 is passed
    // at the third one and no index above 2 may come back.
    EXPECT_LE(Wheels().RewardData().GetRewardIndexBasedOnPercentage(), 2);
    game.Tap("JackpotSpinerPopUp/help");
    game.Advance(1);
    EXPECT_EQ(game.Text("odds0"), "0%");
    EXPECT_EQ(game.Text("odds9"), "50%");
    game.Back();

    game.Get<SpinnerJacpotUserHandler>()->UserWonJackpot(SpinnerType::Premium);
    game.UntilShows("0 mins ago");
  });
}

TEST(SpinWheel, IsOfferedOnceAfterALostLevelFromItsOwnLevelOn) {
  // Level 9 is below the wheel's own level and must never see the offer. Level 12 must see it once
  // for each player.
  for (const int level : {9, 12}) {
    Play({.data = Player().Level(level)}, [level](Game& game) {
      EventPlay::Arrive(game, "Spinner", InMarch(2));
      PopUpAutoOpenManager::IsLevelFailed = true;
      for (const bool isFirst : {true, false, true}) {
        // Another player takes over the device.
        if (isFirst) DataDeletion::OnWipe.Raise();
        PopUpAutoOpenManager::Instance->CheckForAutoOpenPopups();
        bool wasShown = false;
        // Other popups may come before the wheel, so each look closes whatever is open, and
        // `wasShown` remembers whether the wheel was among them.
        for (int look = 0; look < 5; ++look) {
          game.Advance(1);
          wasShown |= game.IsPopupOpen("JackpotSpinerPopUp");
          PopupManager::Instance->HideActivePopup();
        }
        EXPECT_EQ(wasShown, isFirst && level == 12);
      }
    });
  }
}

// Without a network the wheel can't turn. With `wasCutOff`, it should have been offered at the previous return to the
// main screen, but something else interrupted that.
TEST(SpinWheel, IsNotOfferedAfterALostLevelWithoutANetwork) {
  for (const bool wasCutOff : {false, true}) {
    Play({.data = Player().Level(12)}, [wasCutOff](Game& game) {
      EventPlay::Arrive(game, "Spinner", InMarch(2));
      SessionStartList::HasOfferedComfort = false;
      PopUpAutoOpenManager::IsLevelFailed = true;
      if (wasCutOff) {
        game.Open("SettingsPopup");
        PopUpAutoOpenManager::Instance->CheckForAutoOpenPopups();
        PopUpAutoOpenManager::Instance->StopAutoOpen();
        PopupManager::Instance->HideActivePopup();
        game.Advance(1);
      }
      // The network is cut only after the interrupted offer, so an offer that is still pending
      // from the online time must be held back too.
      game.SetOnline(false);
      PopUpAutoOpenManager::Instance->CheckForAutoOpenPopups();
      game.Advance(3);
      EXPECT_FALSE(game.IsPopupOpen("JackpotSpinerPopUp")) << "cut off: " << wasCutOff;
    });
  }
}

TEST(SpinWheel, AJackpotIsPaidAndItsWinnerNamedOnHisDeviceAlone) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    game.Open("JackpotSpinerPopUp");
    SpinWeelTypeClass row = CoinRow(ZUR_Spinner::Purchase, 5000, 10, 0);
    // The other nine slots take about 9 draws in 100 together, so missing the jackpot in all five
    // spins has a chance of roughly 6 in a million.
    row.list[0].rewardPercentage = 100;
    ServeWheels({row});
    // Each other slot still wins one draw in a hundred, so the jackpot may need several spins.
    for (int spin = 0; spin < 5 && !game.Shows("Poppy"); ++spin) {
      SpinnerEventHandler::PremiumSpinTheWheel();
      ExpectPaidWhereItRests(game, 5000);
      EventPlay::CollectReward(game);
    }
    EXPECT_EQ(game.Text("winner/ago"), "0 mins ago");
    EXPECT_EQ(game.Cloud().Peek("FBLeaderBoardNew/SpinRootData")["UserId"].Text(), "");
    // Switches to another wheel of the same popup, which must not show the name of the winner from
    // this one.
    game.Tap("coinTab");
    game.Advance(1);
    EXPECT_FALSE(game.Shows("Poppy"));
  });
}

TEST(SmallEvents, OnlyDevelopersHaveTheTestButtons) {
  for (const bool isDeveloper : {false, true}) {
    // Starts the progress at 2, so that the 0 expected at the end can only come from the reset
    // button.
    const DataFolder data = Player().Level(25).With("HenryFortuneCurrentLevelProgress", 2);
    Play({.data = data}, [isDeveloper](Game& game) {
      System::SetDevelopmentBuild(isDeveloper);
      EventPlay::Arrive(game, "none", InMarch(3));
      // On 3 March this puts the next free spin a day ahead. The free play found at the end
      // therefore proves that the button removed the wait.
      game.Prefs().Set("SpinnerTimer", Concat(InMarch(4).Ticks()));
      for (const auto& [popup, button] : {std::pair("JackpotSpinerPopUp", "removeWait"),
                                          {"GranyMissionPopUp", "addPieces"},
                                          {"GranyMissionPopUp", "lastStep"},
                                          {"HenryFortuneMainPopUp", "resetFortune"}}) {
        // Each popup is opened on a cleared screen, because a button left over from the one before
        // could be found instead. The order of the entries matters as well, since the two for the
        // same popup act on the same stored progress.
        Developer::ClearScreen(game);
        game.Open(popup);
        game.Advance(1);
        ASSERT_EQ(bool(game.Find(button)), isDeveloper) << button;
        if (isDeveloper) game.Tap(button);
      }
      if (!isDeveloper) return;
      EXPECT_TRUE(SpinnerEventHandler::IsFreePlayAvalible());
      EXPECT_EQ(game.Prefs().GetInt(DBKeys::GranyMissionCurrentProgress), 10);
      EXPECT_EQ(game.Prefs().GetInt(DBKeys::GranyMissionCurrentLevel), 23);
      EXPECT_EQ(game.Prefs().GetInt("HenryFortuneCurrentLevelProgress"), 0);
    });
  }
}

}  // namespace
