#include <gmock/gmock.h>

#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/ports/TutorialPort.h"
#include "game/shell/helpers/BalanceExchangeExtension.h"
#include "game/shell/helpers/BalanceMover.h"
#include "game/shell/helpers/InfoBalloonManager.h"
#include "tests/game/shell/widgets/Stage.h"

using enum ExchangeTypeEnum;

TEST(Balance, ABoosterIsOfferedAfterItsTutorial) {
  struct NoneDone : Tracked, TutorialPort {
    bool IsTutorialComplete(std::string_view name) const override { return name != "BoosterHammerClaim"; }
  } tutorials;
  TutorialPort::StandIn(&tutorials);
  for (int subType = 0; subType <= 6; ++subType)
    EXPECT_EQ(BalanceExchangeExtension::IsUnlocked({Booster, subType, 1}), subType != 4);
  EXPECT_TRUE(BalanceExchangeExtension::IsUnlocked({Unlimited, 4, 1}));
}

TEST(Balance, AnIconFliesThroughTheBendToWhereItsTerminalWas) {
  OnStage([](Game& game) {
    GameObject& start = Put("{}");
    GameObject& counter = Put(R"({ "components": { "BalanceTerminal": { "Type": "Star" } } })");
    game.Step();
    start.SetPosition({});
    counter.SetPosition({4, 8, 0});
    Ref<GameObject> arrived;
    BalanceMover::Play(start, BalanceTerminalType::Star, BalanceExchangeExtension::GetSprite({Score, 2, 1}), 2,
                       {&start, [&](GameObject& icon) { arrived = &icon; }});
    counter.SetPosition({});
    const GameObject& icon = *Scenes::Find("FloatSprite(Clone)");
    game.Until("it passes the bend", [&] { return Distance(icon.Position(), Vec3(1, 6, 0)) < 0.15f; });
    game.Until("it arrives", [&] { return arrived != nullptr; });
    EXPECT_LT(Distance(icon.Position(), Vec3(4, 8, 0)), 0.01f);
  });
}

TEST(InfoBalloon, ShowsRewardsUntilALaterTapOrItsCallerLeaves) {
  OnStage([](Game& game) {
    GameObject& chest = Put(R"({ "size": [100, 100] })");
    const Ref<InfoBalloonManager> balloons = game.Get<InfoBalloonManager>();
    const std::function<void()> closers[] = {[&] { game.TapAt({5, 5}); }, [&] { game.Back(); },
                                             [&] { chest.Get<Rect>()->SetAnchoredPosition({30, 0}); },
                                             [&] { chest.SetActive(false); }};
    for (const auto& close : closers) {
      balloons->Show(chest, {{Score, 1, 250}, {Score, 2, 5}, {Booster, 4, 3}, {Unlimited, 1, 5400}}, chest.Position());
      game.TapAt({5, 5});
      game.Advance(0.5);
      EXPECT_THAT(game.Texts(), testing::UnorderedElementsAre("250", "x5", "x3", "1h 30m"));
      close();
      game.Advance(0.2);
      EXPECT_THAT(game.Texts(), testing::IsEmpty());
    }
    chest.SetActive(true);
    balloons->Show(chest, ExchangeDataBase(), {{Score, 1, 7}}, chest.Position());
    game.Advance(0.2);
    EXPECT_THAT(game.Texts(), testing::ElementsAre("7"));
  });
}
