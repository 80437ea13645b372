#include <gmock/gmock.h>

#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/shell/localisation/BaseTimer.h"
#include "game/shell/localisation/MyLocalizationManager.h"
#include "game/shell/localisation/SimpleTimeUI.h"
#include "game/shell/localisation/UI_TimeDifference.h"
#include "tests/game/shell/widgets/Stage.h"

using testing::ElementsAre;

TEST(Durations, ShowTheirLargestUnits) {
  OnStage([](Game& game) {
    using enum TimeFormatEnum;
    const std::tuple<TimeFormatEnum, TimeSpan, const char*> cases[] = {{Default, {2, 5, 3, 0}, "2 days 5 hours"},
                                                                       {Default, {1, 0, 7, 0}, "1 day 7 minutes"},
                                                                       {Default, {24, 0, 0}, "24 hours"},
                                                                       {Default, {}, ""},
                                                                       {Short, {2, 0, 9}, "2h 9s"},
                                                                       {SingleChar, {1, 1, 0}, "1h 1m"},
                                                                       {SingleChar, {0, 0, 90}, "1m 30s"},
                                                                       {Stopwatch, {2, 5, 0}, "02:05"},
                                                                       {Stopwatch, {0, 0, 30}, "00:30"},
                                                                       {Stopwatch, {}, "00:00"}};
    GameObject& label = Put(R"({ "text": "", "components": { "UI_TimeSpan": { "_displayLabel": "#" } } })");
    game.Step();
    for (const auto& [format, duration, shown] : cases) {
      label.Get<UI_TimeSpan>()->DisplayFormat = format;
      label.Get<UI_TimeSpan>()->SetTimeSpan(duration);
      EXPECT_EQ(label.Get<Text>()->Shown(), shown);
    }
    label.Get<UI_TimeSpan>()->DisplayFormat = Default;
    label.Get<UI_TimeSpan>()->SetTimeSpan({2, 1, 0, 0});
    MyLocalizationManager::Instance->ChangeLanguage("de");
    EXPECT_EQ(label.Get<Text>()->Shown(), "2 Tage 1 Stunde");
  });
}

TEST(Durations, ACountdownRestsWhileInactiveAndCompletesOnce) {
  OnStage([](Game& game) {
    GameObject& label = Put(R"({ "components": { "UI_TimeDifference": {} } })");
    UI_TimeDifference& countdown = *label.Get<UI_TimeDifference>();
    std::vector<int> heard;
    countdown.SetTickCallback({&label, [&](int seconds) { heard.push_back(seconds); }});
    countdown.SetCompleteCallback({&label, [&] { heard.push_back(-1); }});
    countdown.SetCountdown(5);
    game.Step();
    label.SetActive(false);
    game.Advance(4);
    label.SetActive(true);
    game.Advance(4);
    EXPECT_THAT(heard, ElementsAre(5, 1, 0, -1));
  });
}

TEST(BaseTimer, CountsTheTimeInTheBackgroundAndEndsAStepAfterZero) {
  OnStage([](Game& game) {
    Rect* const host = Put("{}").Get<Rect>();
    auto timer = std::make_unique<BaseTimer>(host, TimeSpan(1, 0, 3));
    std::vector<std::string> heard;
    timer->RegisterTimerCall(host, [&](const std::string& text) { heard.push_back(text); });
    timer->RegisterTimerOverCall(host, [&] {
      heard.emplace_back("over");
      timer.reset();
    });
    game.Advance(1.1);
    game.Background(3600);
    game.Advance(4);
    EXPECT_THAT(heard, ElementsAre("01:00:02", "00:00:01", "00:00:00", "over"));

    using enum TimerTextStringType;
    const std::tuple<TimerTextStringType, TimeSpan, const char*> cases[] = {
        {DIGITAL_CLOCK_FORMAT, {1, 2, 3, 4}, "01:02:03:04"},
        {DIGITAL_CLOCK_FORMAT, {0, 0, -5}, "00:00:00"},
        {DIGITAL_TEXT_FORMAT, {3, 5, 0, 0}, "03d 05h"},
        {DIGITAL_TEXT_FORMAT, {1, 0, 0}, "01h 00m"},
        {DIGITAL_TEXT_FORMAT, {0, 4, 9}, "04m 09s"}};
    for (const auto& [style, left, shown] : cases)
      EXPECT_EQ(BaseTimer(host, left, style).GetRemainingTimeString(), shown);
  });
}

TEST(SimpleTimeUI, ShowsWhatIsLeftAndTurnsItsNeedleOnceASecond) {
  OnStage([](Game& game) {
    GameObject& label =
        Put(R"({ "text": "", "components": { "SimpleTimeUIWithClock": { "text": "#", "needleRoot": "#" } } })");
    for (const auto& [seconds, shown] :
         {std::pair(-1, "00h 00m 00s"), {183600, "2d"}, {3900, "01h 05m"}, {59, "00m 59s"}}) {
      label.Get<SimpleTimeUI>()->Set(seconds);
      EXPECT_EQ(label.Get<Text>()->Shown(), shown);
    }
    game.Advance(3.1);
    EXPECT_FLOAT_EQ(label.LocalAngle(), -135);
  });
}
