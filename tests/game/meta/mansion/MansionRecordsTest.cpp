#include <gtest/gtest.h>

#include "engine/inject/Container.h"
#include "engine/json/Json.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "game/core/store/DBKeys.h"
#include "game/devtools/maptools/MansionCurveGeneratorScript.h"
#include "game/hud/events/EventUnlockIconPositionManager.h"
#include "game/meta/mansion/episodes/GiftRecord.h"
#include "game/meta/mansion/episodes/MansionAreaDataManager.h"
#include "game/meta/mansion/episodes/MansionEpisodeData.h"
#include "game/meta/mansion/items/ItemDataManager.h"
#include "game/meta/mansion/wildlife/ShiftList.h"
#include "tests/driver/Play.h"

TEST(MansionRecords, TheLastEpisodeOfEachAreaEndsIt) {
  MansionEpisodeDataCollection episodes;
  ASSERT_TRUE(Json::ReadInto(episodes, R"({"episodeList":[{"episodeNo":5,"areaNo":2},{"episodeNo":6,"areaNo":2},
      {"episodeNo":4,"areaNo":2,"IsEndOfArea":true},{"episodeNo":5,"areaNo":2,"name":"later"}]})"));
  EXPECT_EQ(episodes.GetEpisodeByNo(5)->name, "later");
  EXPECT_FALSE(episodes.GetEpisodeByNo(5)->IsEndOfArea);
  EXPECT_TRUE(episodes.GetEpisodeByNo(6)->IsEndOfArea);
  EXPECT_TRUE(episodes.GetEpisodeByNo(4)->IsEndOfArea);
  EXPECT_EQ(episodes.GetEpisodeByNo(7), nullptr);
}

TEST(MansionRecords, OfTwoItemsWithOneKeyTheFirstIsFound) {
  ItemDataManager items;
  items.Serve({{{.id = 1, .areaNo = 1, .templateName = "Lamp"},
                {.id = 2, .areaNo = 2, .templateName = "Lamp"},
                {.id = 1, .areaNo = 2, .templateName = "Lamp"}}});
  EXPECT_EQ(items.GetItemById(1)->areaNo, 1);
  EXPECT_EQ(items.GetItemByTemplateName("Lamp", 2)->id, 2);
  EXPECT_EQ(items.GetItemByTemplateName("lamp", 2), nullptr);
  EXPECT_EQ(items.GetItemByTemplateName("Lamp", 3), nullptr);
}

TEST(MansionRecords, TheMainSceneHasACopyOfTheItemsOfItsOwn) {
  Play({}, [](Game& game) {
    GameSteps::GoHome(game);
    ItemDataManager* const own = Container::Of(&Scenes::Active()).Get<ItemDataManager>();
    EXPECT_TRUE(own->IsReady());
    EXPECT_NE(own, Container::Process().Get<ItemDataManager>());
  });
}

TEST(MansionRecords, AnAreaThatIsNotOnTheDeviceFallsBackAndABadGiftRecordIsEmpty) {
  Play({}, [](Game& game) {
    GameSteps::GoHome(game);
    const Ref<MansionAreaDataManager> areas = game.Get<MansionAreaDataManager>();
    for (const auto [asked, given] : {std::pair(2, 2), {4, 3}, {5, 3}, {99, 3}}) {
      EXPECT_EQ(areas->GetAreaByNo(asked)->areaNo, given) << asked;
    }
    EXPECT_EQ(areas->GetAreaByNo(-3), nullptr);

    for (const char* const stored : {"", "{", "[1]", R"({"Item2":[1]})"}) {
      game.Prefs().Set(DBKeys::EpisodeCompletedRewardInfos, stored);
      EXPECT_EQ(Json::Write(GiftRecord::Load()), R"({"Item1":"1","Item2":[]})") << stored;
    }
    game.Prefs().Set(DBKeys::EpisodeCompletedRewardInfos, R"({"Item1":"2"})");
    EXPECT_FALSE(GiftRecord::Load().granted);
  });
}

TEST(MansionRecords, ListsShift) {
  const std::vector list{1, 2, 3, 4};
  EXPECT_EQ(ShiftList::ShiftLeft(list, 1), (std::vector{2, 3, 4, 1}));
  EXPECT_EQ(ShiftList::ShiftRight(list, 1), (std::vector{4, 1, 2, 3}));
  EXPECT_EQ(ShiftList::ShiftLeft(list, 5), list);
}

TEST(MapAuthoring, TheFallCurveEndsWhereTheFallDoes) {
  MansionCurveGeneratorScript generator;
  generator.Generate();
  EXPECT_EQ(generator.altitudeCurve.Count(), 20);
  ASSERT_EQ(generator.output.Count(), 11);
  EXPECT_NEAR(generator.GetValue(generator.output[10].time), 2.5, 0.001);

  generator.scale_factor = 0.01f;
  generator.Generate();
  EXPECT_EQ(generator.output.Count(), 1);
}

namespace {

struct StagedEventButton final : SideEventTimer {
  bool IsEventActiveAndUnlocked() const override { return Object().Name().starts_with("on"); }
};

}  // namespace

TEST(SideEventButtons, ThoseThatDoNotRunGoToTheEnd) {
  Play({.open = "PopupStage"}, [](Game& game) {
    game.Step();
    GameObject& column = GameObject::Create("column");
    auto& order = column.Add<EventUnlockIconPositionManager>();
    order.frozenQuestEventTimerHolder = &GameObject::Create("frozen", &column).Add<StagedEventButton>();
    for (const char* const name : {"off1", "on1", "off2", "on2"})
      GameObject::Create(name, &column).Add<StagedEventButton>();
    order.column = &column;
    order.SortEventBasedOnUnlock();
    std::string names;
    for (const GameObject* const button : column.Children()) names += button->Name() + " ";
    EXPECT_EQ(names, "on1 on2 off1 off2 frozen ");
  });
}
