#include "engine/json/Json.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/DataManager.h"
#include "game/meta/quests/engine/MyQuestManager.h"
#include "game/meta/quests/engine/TaskStarHandler.h"
#include "tests/driver/ShortStory.h"

namespace {

using testing::ElementsAre;
using State = QuestStateTypeEnum;

// Returns a quest with one task in JSON. The task's id is that of the quest.
std::string QuestText(int id, const std::string& fields = R"("TypeId":1)", const std::string& task = R"("Type":1)") {
  return Concat(R"({"Id":)", id, R"(,"Name":"q)", id, R"(","Tasks":[{"Id":)", id, ",", task, "}],", fields, "}");
}

// The game's quest engine, but with these quests. At most two quests of type 1 can be active at the same time, and nine
// of type 2.
struct Engine {
  Engine(Game& game, const std::vector<std::string>& quests, const std::string& series = "") : game(game) {
    manager = game.Get<MyQuestManager>();
    game.Until("the engine is ready", [&] { return manager->IsReady(); });
    Json::ReadInto(*manager->typeCollection, R"({"ObjectiveTypes":[{"Id":1,"Limit":2},{"Id":2,"Limit":9}]})");
    Json::ReadInto(*manager->serialQuestCollection, Concat(R"({"SerialQuestList":[)", series, "]}"));
    Author(quests);
    manager->ResetData();
  }

  void Author(const std::vector<std::string>& quests) {
    manager->questCollection = std::make_shared<QuestCollection>();
    EXPECT_TRUE(
        Json::ReadInto(*manager->questCollection, Concat(R"({"QuestList":[)", Strings::Join(quests, ","), "]}")));
    manager->questCollection->AfterLoad();
  }
  MyQuestManager* operator->() const { return manager; }
  ActiveQuestPtr operator[](int id) const { return manager->activeQuestCollection->FindQuestById(id); }
  ActiveTaskPtr Task(int id) const { return manager->activeQuestCollection->FindTaskById(id); }
  int SavedState(int id) const {
    game.Step(2);
    return ShortStory::SavedState(id);
  }

  Game& game;
  Ref<MyQuestManager> manager;
};

void PlayEngine(const std::function<void(Game&)>& body) {
  Play({.data = Player().Level(10), .open = "PopupStage"}, body);
}

std::string Requiring(const char* type, int value) {
  return Concat(R"("TypeId":2,"Requirements":[{"Type":")", type, R"(","Value":)", value, "}]");
}

TEST(QuestEngine, StartsWhatHasRoomAndWhoseRequirementsHold) {
  PlayEngine([](Game& game) {
    Engine engine(game,
                  {QuestText(101), QuestText(102), QuestText(103), QuestText(104, R"("TypeId":7)"),
                   QuestText(105, Requiring("Level", 10)), QuestText(106, Requiring("Level", 11)),
                   QuestText(107, Requiring("AlwaysTrue", 0)), QuestText(108, Requiring("Quest", 101)),
                   QuestText(109, R"("TypeId":2)", R"("Type":9)"),
                   QuestText(110, R"("TypeId":2)", R"("Type":1,"TaskParameters":[{"Key":"Target","Value":"0"}])")});
    EXPECT_THAT(engine->GetNewQuestIds(), ElementsAre(101, 102, 105));
    EXPECT_EQ(engine[109]->QuestState, State::Finished) << "its task has no object";
    EXPECT_EQ(engine[110]->QuestState, State::Finished);

    int started = 0;
    engine->NewQuestGenerate.Add(Forever(), [&] { ++started; });
    engine->ActivateQuest(engine->questCollection->FindQuestById(110));
    EXPECT_FALSE(engine->CheckForNewAvailableQuests());
    engine->FinishTask(engine.Task(101));
    EXPECT_TRUE(engine->CheckForNewAvailableQuests());
    EXPECT_THAT(engine->GetNewQuestIds(), ElementsAre(102, 105, 103, 108));
    EXPECT_EQ(started, 2);

    game.Prefs().Set(DBKeys::Level, 11);
    EXPECT_EQ(engine->ActivateRandomQuest(2), 106);
    EXPECT_EQ(engine->ActivateRandomQuest(2), -1);
    engine->ActivateNextQuest();
    EXPECT_TRUE(engine[104]);
    engine->ActivateNextQuest(106, 2);
    EXPECT_EQ(engine[107]->QuestState, State::New);
    engine->ReActivateQuest(engine->questCollection->FindQuestById(101));
    EXPECT_EQ(engine.Task(101)->State, TaskStateEnum::InProgress);
  });
}

TEST(QuestEngine, InputCountsForTheTasksWhoseParametersItMatchesAndSurvivesAReload) {
  PlayEngine([](Game& game) {
    Engine engine(game, {QuestText(101, R"("TypeId":1)", R"("Type":1,"TaskParameters":[{"Key":"Target","Value":"5"},
        {"Key":"Colour","Value":"red"},{"Key":"Shape","Value":"Any"}])")});
    const std::pair<std::vector<std::string>, const char*> inputs[] = {{{"Colour", "blue"}, "0 / 5"},
                                                                       {{"Shape", "round"}, "0 / 5"},
                                                                       {{"Colour", "red", "Target"}, "1 / 5"},
                                                                       {{"Colour", "red", "Target", "abc"}, "2 / 5"}};
    for (const auto& [input, text] : inputs) {
      game.Get<TaskTraceServiceBase>()->DataInputForActiveTask(TaskTypesEnum::PayXStar, input);
      EXPECT_EQ(engine[101]->TaskObject(101)->GetTargetText(), text);
    }
    engine->Save();
    engine->Reinit();
    EXPECT_FLOAT_EQ(engine->GetTaskPercentageFromTaskId(101), 0.4f);

    engine->DataInputForActiveTask(TaskTypesEnum::PayXStarWaitYMinute, {{"Colour", "red"}, {"Target", "9"}});
    EXPECT_EQ(engine[101]->QuestState, State::New);
    engine->DataInputForActiveTask(TaskTypesEnum::PayXStar, {{"Colour", "red"}, {"Target", "9"}});
    EXPECT_EQ(engine[101]->TaskObject(101)->GetTargetText(), "5 / 5");
    EXPECT_EQ(engine.SavedState(101), int(State::Finished));
  });
}

TEST(QuestEngine, WhatIsNoLongerAuthoredLeavesTheRecord) {
  PlayEngine([](Game& game) {
    const std::string twoTasks =
        R"({"Id":104,"Name":"two","TypeId":2,"Tasks":[{"Id":104,"Type":1},{"Id":105,"Type":1}]})";
    const std::string type = R"("TypeId":2)";
    Engine engine(game, {QuestText(101, type), QuestText(102, type), QuestText(103, type), twoTasks});
    for (const int id : {101, 102}) engine->AcceptQuest(engine[id]);
    engine.Author({QuestText(101, type), QuestText(104, type)});
    engine->Reinit();
    EXPECT_EQ(engine.SavedState(101), int(State::Accepted));
    EXPECT_EQ(engine.SavedState(102), -1);
    EXPECT_EQ(engine.SavedState(103), -1);
    EXPECT_EQ(engine[104]->ActiveTaskList.size(), 1u);
    EXPECT_TRUE(engine->IsTaskDone(101));
    EXPECT_FALSE(engine->IsTaskDone(104));
  });
}

TEST(QuestEngine, ASeriesGoesOnByAcceptingUntilItExpires) {
  PlayEngine([](Game& game) {
    const auto part = [](int index) {
      return QuestText(100 + index, Concat(R"("TypeId":2,"SerialQuestInfo":{"Id":7,"Index":)", index, "}"));
    };
    Engine engine(game, {part(1), part(2), part(3)}, R"({"Id":7,"Duration":2,"TimedOutDuration":30})");
    const SerialQuestData& series = *engine->serialQuestCollection->FindSerialQuestById(7);
    EXPECT_THAT(engine->GetNewQuestIds(), ElementsAre(101));
    engine->AcceptQuest(engine[101]);
    EXPECT_THAT(engine->GetNewQuestIds(), ElementsAre(102));

    game.Background(24 * 3600);
    engine->Reinit();
    EXPECT_NEAR(engine->TimeLeftAfterActivation(series).TotalSeconds(), 24 * 3600, 2);
    for (const auto& [seconds, state] :
         {std::pair(86000, State::New), {600, State::Expired}, {1700, State::Expired}, {200, State::RewardExpired}}) {
      game.Background(seconds);
      engine->CheckSerialQuestTimeOut();
      EXPECT_EQ(engine.SavedState(102), int(state)) << seconds;
    }
    EXPECT_FALSE(engine->FindNextQuestInSerialQuestList(*engine[102]->questInfo()));
  });
}

TEST(QuestEngine, ARemoteTableOfStarsCountsOnlyWhenItIsWhole) {
  PlayEngine([](Game& game) {
    game.Begin();
    const std::pair<const char*, int> tables[] = {{"", 3},
                                                  {R"({"data":[{"TID":8,"Star":9}]})", 3},
                                                  {R"({"data":[{"TID":7,"Star":1}]})", 1},
                                                  {R"({"data":[{"TID":7,"Star":5},{"TID":7,"Star":6}]})", 1},
                                                  {R"({"data":[{"TID":7,"Star":5},{"TID":)", 1},
                                                  {R"({"data":[{"TID":7,"Star":-2}]})", 1},
                                                  {R"({"data":[{"TID":7,"Star":0}]})", 0}};
    for (const auto& [text, price] : tables) {
      TaskStarHandler::instance->ReadDataFromString(text);
      MyTask task{.Id = 7, .Price = {ExchangeTypeEnum::Score, 2, 3}};
      EXPECT_EQ(task.TaskPrice().Value, price) << text;
    }
  });
}

}  // namespace
