#include <set>

#include "engine/device/Permissions.h"
#include "engine/device/System.h"
#include "engine/inject/Signals.h"
#include "engine/time/Clock.h"
#include "engine/ui/Terms.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/globals/Links.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/GameTimeRecord.h"
#include "game/ports/CutscenePort.h"
#include "game/ports/StoryPort.h"
#include "game/shell/localisation/MyLocalizationManager.h"
#include "game/shell/screens/rating/RateUs.h"
#include "game/shell/screens/rating/RateUsSupport.h"
#include "game/shell/screens/reminders/LocalNotificationManager.h"
#include "game/shell/screens/shortcuts/AndroidShortcutsManager.h"
#include "tests/driver/Prizes.h"
#include "tests/game/shell/screens/Stage.h"

namespace {

constexpr char kNotificationPopup[] = "templates/Popups/NotificationAllowPopup.json";

struct RunningCutscene final : Tracked, CutscenePort {
  bool IsAnyCutsceneRunning() const override { return true; }
  void ListenToCutscenes(Callback<bool> handler) override { listener = handler; }

  Callback<bool> listener;
};

TEST(Reminders, AreScheduledOnceAndAnewWhenOneHasOpenedTheGame) {
  PlayOptions options{.data = Player(), .device = {.systemText = "Android OS 12 / API-31"}};
  const auto expectFreshSchedule = [](Game& game, PopupManager&) {
    StartServices(game);
    const std::vector<Notification> schedule = Notifications::Current().Scheduled();
    ASSERT_EQ(schedule.size(), 10u);
    std::set<DateTime> times;
    for (const Notification& reminder : schedule) times.insert(reminder.time);
    EXPECT_EQ(times.size(), schedule.size()) << "two would ring at once";
    EXPECT_NEAR((*times.begin() - Clock::Utc()).TotalHours(), 24, 0.1);
    EXPECT_EQ(std::ranges::find(schedule, 8, &Notification::id)->repeat, TimeSpan::FromDays(15));
    for (const Notification& reminder : schedule)
      EXPECT_FALSE(reminder.title.starts_with("reminder.") || reminder.text.starts_with("reminder."));
  };
  OnStage(options, expectFreshSchedule);
  options.after = 3600;
  OnStage(options, [](Game& game, PopupManager&) {
    StartServices(game);
    EXPECT_EQ(StandIns::Count("Notifications.Schedule"), 0);
    game.Background(7200);
    const std::vector<Notification> kept = Notifications::Current().Scheduled();
    EXPECT_NEAR((std::ranges::min(kept, {}, &Notification::time).time - Clock::Utc()).TotalHours(), 22, 0.1);
  });
  options.adjust = [](::Setup& setup) { setup.services.openedByNotification = 4; };
  OnStage(options, [&](Game& game, PopupManager& popups) {
    expectFreshSchedule(game, popups);
    LocalNotificationManager::Instance->localNotificationDatas[8].DaysAfterTrigger = 0;
    LocalNotificationManager::Instance->CreateAndAssignNotificationForFuture();
    EXPECT_EQ(Notifications::Current().Scheduled().size(), 9u);
  });
}

struct Story final : Tracked, StoryPort {
  explicit Story(bool isOver) : isOver(isOver) { StandIn(this); }
  bool IsStoryOver() const override { return isOver; }

  const bool isOver;
};

TEST(Reminders, PromiseNothingThatIsLockedOrOver) {
  const struct {
    const char* text;
    int level;
    bool isInTeam, isStoryOver, isPromised;
  } cases[] = {{"Come and open it before the cat does.", 2, false, false, false},
               {"Come and open it before the cat does.", 3, false, false, true},
               {"Your daily rewards are ready to collect.", 5, false, false, false},
               {"Your daily rewards are ready to collect.", 6, false, false, true},
               {"Where will the wheel stop today?", 9, false, false, false},
               {"Where will the wheel stop today?", 10, false, false, true},
               {"Ask your team for lives, and send some back.", 60, false, false, false},
               {"Ask your team for lives, and send some back.", 60, true, false, true},
               {"It's full of furniture. Where should it all go?", 60, false, true, false},
               {"It's full of furniture. Where should it all go?", 60, false, false, true},
               {"All your lives are back. Time for a sweet level!", 1, false, false, true},
               {"All your lives are back. Time for a sweet level!", 100, false, false, true},
               // These two players have won all levels.
               {"All your lives are back. Time for a sweet level!", 101, false, false, false},
               {"Ask your team for lives, and send some back.", 101, true, false, false}};
  for (const auto& each : cases) {
    SCOPED_TRACE(Concat(each.text, " at level ", each.level));
    Player player = Player().Level(each.level);
    if (each.isInTeam) player.With("CurrentUser_TeamID", "7");
    OnStage({.data = player, .device = {.systemText = "Android OS 12 / API-31"}}, [&](Game& game, PopupManager&) {
      const Story story(each.isStoryOver);
      StartServices(game);
      const std::vector<Notification> schedule = Notifications::Current().Scheduled();
      ASSERT_EQ(schedule.size(), 10u);
      EXPECT_EQ(std::ranges::count(schedule, each.text, &Notification::text) > 0, each.isPromised);
    });
  }
}

TEST(Reminders, SpeakTheLanguageThatIsChosenLater) {
  OnStage({.data = Player(), .device = {.systemText = "Android OS 12 / API-31"}}, [](Game& game, PopupManager&) {
    StartServices(game);
    const std::vector<Notification> before = Notifications::Current().Scheduled();
    MyLocalizationManager::Instance->ChangeLanguage("de");
    game.Step(2);
    const std::vector<Notification> after = Notifications::Current().Scheduled();
    ASSERT_EQ(after.size(), before.size());
    for (size_t i = 0; i < after.size(); ++i) {
      EXPECT_NE(after[i].text, before[i].text);
      EXPECT_EQ(after[i].time, before[i].time);
      EXPECT_EQ(after[i].repeat, before[i].repeat);
    }
    // Simulates a restart after the player's data was deleted. First the game's language is that of the device again,
    // and only then its texts are loaded.
    Terms::SetLookup(nullptr);
    Terms::SetLanguage("en");
    EXPECT_EQ(Notifications::Current().Scheduled().front().title, after.front().title);
    Terms::SetLookup([](std::string_view) { return Terms::Found("Hello"); });
    EXPECT_EQ(Notifications::Current().Scheduled().front().title, "Hello");
  });
}

TEST(Reminders, ThePermissionIsAskedAboveLevel20AndPaidOnceEvenAfterAKill) {
  // The player has switched reminders off in the settings.
  const DataFolder data = Player().Level(20).Coins(0).With("Notification", 0);
  OnStage({.data = data}, [](Game& game, PopupManager&) {
    SlowRewards rewards;
    StartServices(game);
    EXPECT_TRUE(Notifications::Current().Scheduled().empty());
    EXPECT_FALSE(LocalNotificationManager::Instance->OpenNotificationAllowance());
    game.Prefs().Set("Level", 37);
    EXPECT_TRUE(LocalNotificationManager::Instance->OpenNotificationAllowance());
    game.Open("NotificationAllowPopup");
    for (const bool allows : {false, true}) {
      StandIns::AnswerNext("Permissions.Request", allows ? "allow" : "deny");
      game.Tap("allow");
      game.Advance(0.5);
      EXPECT_EQ(Coins(), allows ? Prizes::CoinsIn(kNotificationPopup) : 0);
    }
    EXPECT_EQ(Notifications::Current().Scheduled().size(), 10u);
    EXPECT_EQ(game.Text("reward"), Concat("Get ", Prizes::CoinsIn(kNotificationPopup)));
    EXPECT_EQ(game.Prefs().GetInt("NotificationAllowedLevel"), 57);
    game.Kill();
  });
  OnStage({.data = data}, [](Game& game, PopupManager&) {
    game.Open("NotificationAllowPopup");
    game.Tap("allow");
    EXPECT_FALSE(game.Find("reward"));
    UntilNoPopup(game);
    EXPECT_EQ(Coins(), Prizes::CoinsIn(kNotificationPopup));
  });
}

TEST(Reminders, WhoAllowsThemInTheSettingsIsNotPaid) {
  const DataFolder data = Player().Level(37).Coins(0);
  Play({.data = data}, [](Game& game) {
    GameSteps::GoHome(game);
    game.Open("NotificationAllowPopup");
    game.Tap("NotificationAllowPopup/close");
    StandIns::AnswerNext("Permissions.Request", "allow");
    LocalNotificationManager::SetNotificationsWanted(true);
    game.Until("the system has its answer", [] { return Permissions::Current().Has(Permission::Notifications); });
  });
  Play({.data = data}, [](Game& game) {
    GameSteps::GoHome(game);
    EXPECT_EQ(Coins(), 0);
  });
}

TEST(Shortcuts, AColdStartOpensItsPopupOnceWhenTheScreenIsFree) {
  enum Situation { Free, Cutscene, PopupOpen, BackFromBackground };
  for (const Situation situation : {Free, Cutscene, PopupOpen, BackFromBackground}) {
    // The device names a shortcut by its id, such as "bugs", or by its place in the menu.
    const char* const shortcut = situation == Free ? "3" : "bugs";
    OnStage({.adjust = [=](::Setup& setup) { setup.services.openedByShortcut = shortcut; }},
            [&](Game& game, PopupManager& popups) {
              RunningCutscene story;
              if (situation == Cutscene) CutscenePort::StandIn(&story);
              StartServices(game);
              if (situation == PopupOpen) game.Open("RateUs");
              if (situation == BackFromBackground) game.Background(5);
              Container::Of(&Scenes::Active()).Get<Signals>()->Fire(MainSceneLoaderCompleteSignal{});
              EXPECT_EQ(popups.IsOpen("SupportPopup"), situation == Free);
              story.listener(false);
              EXPECT_EQ(popups.IsOpen("SupportPopup"), situation == Free || situation == Cutscene);
              EXPECT_EQ(AndroidShortcutsManager::Instance->UseShortcutOpenCommand(false), ShortcutOpenCommand::NONE);
            });
  }
}

TEST(Shortcuts, TheWelcomeRewardRemovesItsShortcut) {
  OnStage({}, [](Game& game, PopupManager&) {
    StartServices(game);
    AndroidShortcutsManager::Instance->AddDynamicShortcut(ShortcutOpenCommand::MINI_GAME);
    AndroidShortcutsManager::Instance->AddDynamicShortcut(ShortcutOpenCommand::COLLECT_REWARDS);
    EXPECT_EQ(System::Current().Shortcuts().size(), 4u);
    GameDelegates::RaiseOnWelcomRewardCollected();
    EXPECT_EQ(System::Current().Shortcuts().size(), 3u);
  });
}

TEST(Shortcuts, SpeakTheLanguageThatThePlayerChooses) {
  OnStage({}, [](Game& game, PopupManager&) {
    StartServices(game);
    AndroidShortcutsManager::Instance->AddDynamicShortcut(ShortcutOpenCommand::MINI_GAME);
    const std::vector<Shortcut> english = System::Current().Shortcuts();
    MyLocalizationManager::Instance->ChangeLanguage("ja");
    const std::vector<Shortcut> japanese = System::Current().Shortcuts();
    ASSERT_EQ(japanese.size(), english.size());
    for (size_t i = 0; i < english.size(); ++i) EXPECT_NE(japanese[i].longLabel, english[i].longLabel);
  });
}

TEST(Rating, IsOfferedByLevelAndPlayTimeAndThenPauses) {
  const struct {
    int level, seconds;
    bool offered, winKept;
  } cases[] = {
      {7, 600, false, true}, {8, 30, false, false}, {8, 60, true, false}, {9, 0, true, true}, {10, 60, true, false}};
  OnStage({}, [&](Game& game, PopupManager& popups) {
    for (const auto& [level, seconds, offered, winKept] : cases) {
      game.Prefs().Set("Level", level);
      GameTimeRecord::TimeSinceStart = seconds;
      RateUs::IsLevelCompleted = true;
      EXPECT_EQ(RateUsSupport::CheckRateUsPopupOn(), offered) << level;
      EXPECT_EQ(RateUs::IsLevelCompleted, winKept) << level;
    }
    RateUs::IsLevelCompleted = true;
    RateUs::SaveTimeToPref();
    for (const int minutes : {89, 2}) {
      game.Background(minutes * 60);
      EXPECT_FALSE(RateUsSupport::CheckRateUsPopupOn());
      popups.Show<RateUs>()->ClosePanel();
      UntilNoPopup(game);
    }
    EXPECT_TRUE(RateUsSupport::CheckRateUsPopupOn());
  });
}

TEST(Rating, APreparedReviewEndsEveryOfferAndConfirmingOpensTheStore) {
  OnStage({.data = Player().Level(9)}, [](Game& game, PopupManager&) {
    RateUs::IsLevelCompleted = true;
    EXPECT_TRUE(RateUsSupport::CheckRateUsPopupOn());
    StartServices(game);
    game.Advance(5);
    EXPECT_EQ(StandIns::Count("Reviews.Prepare"), 1);
    EXPECT_FALSE(RateUsSupport::CheckRateUsPopupOn());
    game.Prefs().Set("Level", 11);
    EXPECT_FALSE(GameObject::Spawn("screens/rate-us-task", Scenes::Find("MainCanvas"))->IsActive());
    game.Open("RateUs");
    game.Tap("star4");
    game.Tap("confirm");
    EXPECT_EQ(TimesOpened(Links::PlayStore()), 1);
    EXPECT_EQ(StandIns::Count("Reviews.Request"), 0);
  });
}

TEST(Rating, FewStarsAskForFeedbackAndManyForAReview) {
  OnStage({}, [](Game& game, PopupManager&) {
    StartServices(game);
    const auto rate = [&](const std::string& star) {
      game.Open("RateUs");
      game.Tap(star);
      game.Tap("confirm");
      game.Advance(0.5);
    };
    game.Open("RateUs");
    game.Tap("confirm");
    game.Tap("later");
    UntilNoPopup(game);
    rate("star2");
    EXPECT_EQ(game.Prefs().GetInt("UserRatedStar"), 2);
    game.Tap("write");
    EXPECT_EQ(TimesOpened(Links::DiscordLink()), 1);
    game.Tap("later");
    UntilNoPopup(game);

    game.Open("RateUs");
    game.UntilQuiet();
    game.TapAt(game.PointOf("star0"));
    game.Tap("confirm");
    EXPECT_EQ(game.Prefs().GetInt("UserRatedStar"), 2);
    game.Back();
    UntilNoPopup(game);

    game.SetOnline(false);
    rate("star3");
    EXPECT_EQ(TimesOpened(Links::PlayStore()), 1);
    game.SetOnline(true);
    StandIns::AnswerNext("Reviews.Request", "rate");
    rate("star4");
    EXPECT_EQ(StandIns::Count("Reviews.Request"), 1);
    EXPECT_TRUE(SPrefs::GetBool("InAppRatingIsDone"));
  });
}

TEST(Rating, TheTaskEntryShowsAboveItsLevel) {
  OnStage({}, [](Game& game, PopupManager&) {
    for (const int level : {10, 11}) {
      game.Prefs().Set("Level", level);
      EXPECT_EQ(GameObject::Spawn("screens/rate-us-task", Scenes::Find("MainCanvas"))->IsActive(), level == 11);
    }
    StartServices(game);
    game.Tap("rate");
    game.UntilPopup("RateUs");
  });
}

}  // namespace
