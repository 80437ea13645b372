#include <gtest/gtest.h>

#include <set>

#include "engine/draw/SkeletonView.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Log.h"
#include "engine/time/Clock.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/store/DBKeys.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"
#include "game/meta/makeover/characters/SpinesViewHandler.h"
#include "game/meta/makeover/episodes/EpisodeAllMainTaskHolder.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/meta/mansion/episodes/MansionEpisodeData.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"
#include "game/meta/mansion/maptasks/MyMapTaskController.h"
#include "game/meta/quests/engine/Lookup.h"
#include "game/meta/quests/engine/MyQuestManager.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/shell/payouts/Payouts.h"
#include "tests/driver/EventPlay.h"
#include "tests/driver/Player.h"
#include "tools/driver/Rooms.h"
#include "tools/driver/Story.h"

namespace {

constexpr int kEpisodes = 5;
constexpr int kStars = 300;
constexpr int kCoins = 10'000;
constexpr int kFinishNowCoins = 2000;

// The option that the player picks. Every option is picked for some task, and a haircut never has the same number as
// its colour.
int Taste(int task, int column) { return (task + column + 1) % 3; }

void ForbidErrorLines() {
  Log::OnLine.Add(Forever(), [](LogKind kind, const std::string& line) { EXPECT_LT(kind, LogKind::Error) << line; });
}

int Stars() { return DataStoreManager::GetAmount(ScoreTypeEnum::Star); }

bool IsDone(int task) { return Container::Process().Get<MyQuestManager>()->IsTaskDone(task); }

// Returns the stars that were paid for all finished tasks from `firstTask` on.
int PriceOfDoneTasks(int firstTask) {
  int stars = 0;
  for (const QuestPtr& quest : Lookup::Collection<QuestCollection>("Quests")->QuestList) {
    for (const MyTaskPtr& task : quest->Tasks) {
      if (task->Id >= firstTask && IsDone(task->Id)) stars += task->TaskPrice().Value;
    }
  }
  return stars;
}

SpineTextureChange& ShownGuest() { return *MakeoverEpisodeController::Instance->spinesViewHandler->GetTargetSpine(1); }

// Returns which looks of `thing` the guest wears: "old" for the first look, or the letter of an option, such as "a".
std::string WornLooks(const std::string& thing) {
  std::set<std::string> looks;
  for (SkeletonSlot& slot : ShownGuest().GetSpineSkeletonAnimtion()->Slots()) {
    const std::vector<std::string> words = Strings::Split(slot.Name(), '-');
    if (words.size() > 1 && words[0] == thing && slot.color.a > 0) looks.insert(words[1]);
  }
  std::string all;
  for (const std::string& look : looks) all += look;
  return all;
}

int ShownState(const MainTask& task) {
  for (MyMapTask* const thing : MyMapTaskController::instance->GetTaskOfCurrentArea()) {
    if (thing->GetTaskID() == task.MainTaskID) return thing->GeneratedIndex;
  }
  return -1;
}

void ExpectColour(const MainTask& hair) {
  const auto& cut = hair.SpineTaskChoices.SpineChoicesData.at(Taste(hair.MainTaskID, 0));
  for (const SpineSlotDetails& slot : cut.MyTaskChoices.at(Taste(hair.MainTaskID, 1)).SpineSlotDetails) {
    if (!slot.IsColorChange) continue;
    const Color worn = ShownGuest().GetColorValue(slot.SlotName);
    EXPECT_NEAR(worn.r, slot.SlotColor.r, 0.01) << slot.SlotName;
    EXPECT_NEAR(worn.b, slot.SlotColor.b, 0.01) << slot.SlotName;
  }
}

// Expects one new look for each finished task, and the old look for the others. If `toTaste` returns true for a task,
// the new look must be the one that `Taste` picks.
void ExpectLooks(const std::function<bool(int task)>& toTaste) {
  for (const MainTask& task : MakeoverEpisodeController::Instance->AllMainTasksHolder->AllMainTasks) {
    SCOPED_TRACE(task.TaskSprite->name);
    const int id = task.MainTaskID;
    const std::string thing = Strings::Split(task.TaskSprite->name, '-').back();
    if (task.IsMapObjectTask) {
      EXPECT_EQ(ShownState(task) > 0, IsDone(id));
      if (toTaste(id) && !task.MapObjectTask.AllTaskChoices.empty()) EXPECT_EQ(ShownState(task), 1 + Taste(id, 0));
    } else if (thing == "wash") {
      EXPECT_EQ(WornLooks("dirt").empty(), IsDone(id));
    } else if (thing != "comfort") {
      const std::string worn = WornLooks(thing);
      EXPECT_TRUE(IsDone(id) ? worn.size() == 1 : worn.empty() || worn == "old") << worn;
      if (toTaste(id)) EXPECT_EQ(worn, std::string(1, char('a' + Taste(id, 0))));
      if (toTaste(id) && thing == "hair") ExpectColour(task);
    }
  }
}

void ExpectAllAsChosen() {
  ExpectLooks([](int) { return true; });
}

int GiftedCoins() {
  int coins = 0;
  for (int number = 1; number <= kEpisodes; ++number) {
    for (const auto& gift : QuestTaskController::Instance->GetEpisodeByNo(number)->MyEpisodeRewardsData) {
      for (const auto& reward : gift.rewards) coins += reward.itemType == RewardableItemEnum::Coin ? reward.amount : 0;
    }
  }
  return coins;
}

std::string SavedLooks() {
  std::string looks;
  for (const std::string& key : Preferences::Keys()) {
    if (key.find("_T_") != key.npos || key.starts_with("Map1_Area_"))
      looks += Concat(key, " ", Preferences::GetText(key), "\n");
  }
  return looks;
}

// Plays the whole story and returns the looks that it has stored. A player who reads the dialogues takes the tasks from
// the top of the list. One who skips them takes the last one first.
std::string PlayTheStory(bool skips) {
  const DataFolder data = Player().Level(8).Stars(kStars).Coins(kCoins);
  Play({.data = data}, [&](Game& game) {
    ForbidErrorLines();
    GameSteps::GoHome(game);
    const Cutscenes::Manner manner{.skips = skips, .pick = Taste};
    int boughtOff = 0;
    int episodesEnded = 0;
    while (!QuestTaskController::Instance->IsStoryOver() && !testing::Test::HasFailure()) {
      Story::WatchScenes(game, manner);
      const std::vector<int> open = Story::OpenTasks();
      ASSERT_FALSE(open.empty()) << game.Describe();
      const int task = skips ? open.back() : open.front();
      SCOPED_TRACE(Concat("task ", task));
      const ActiveTaskPtr active = game.Get<MyQuestManager>()->activeQuestCollection->FindTaskById(task);
      boughtOff += skips && active->TaskInfo->IsTimed();
      Story::PlayTask(game, task, manner);
      EXPECT_EQ(Stars(), kStars - PriceOfDoneTasks(1));
      EXPECT_EQ(Clock::Scale(), 1);
      if (!QuestTaskController::Instance->CheckIsLastQuest(*active->activeObjective.lock())) {
        ExpectLooks(IsDone);
        continue;
      }
      Rooms::Open(game, ++episodesEnded);
      ExpectAllAsChosen();
    }
    EXPECT_EQ(episodesEnded, kEpisodes);
    EXPECT_EQ(DataStoreManager::GetAmount(ScoreTypeEnum::Coin), kCoins + GiftedCoins() - boughtOff * kFinishNowCoins);
    game.Kill();
  });

  if (testing::Test::HasFailure()) return "";

  const TempFolder notes;
  Play({.data = data}, [&](Game& game) {
    ForbidErrorLines();
    GameSteps::GoHome(game);
    EXPECT_EQ(Stars(), kStars - PriceOfDoneTasks(1));
    for (int episode = kEpisodes; episode >= 1; --episode) {
      Rooms::Open(game, episode);
      game.Step();
      ExpectAllAsChosen();
    }
    notes.Write("looks", SavedLooks());
  });
  return notes.Read("looks");
}

TEST(WholeStory, SkippingAndPlayingEndWithTheSameChoices) {
  const std::string read = PlayTheStory(false);
  EXPECT_NE(read, "");
  EXPECT_EQ(PlayTheStory(true), read);
}

TEST(WholeStory, TheGameCanEndWhileAPageIsOpen) {
  Play({.data = Player().Level(8).Stars(kStars).Prepare([] { Story::StartAt(13); })}, [](Game& game) {
    GameSteps::GoHome(game);
    Story::Pay(game, 13);
    const auto readUpToThePage = [&] {
      if (game.IsPopupOpen("NewspaperPopup")) return true;
      Cutscenes::Answer(game);
      return false;
    };
    game.Until("the newspaper", readUpToThePage, 120);
    game.Advance(1);
  });
}

TEST(WholeStory, WhoHasLeftADialogueDoesNotFlashUpInTheNext) {
  Play({.data = Player().Level(8).Stars(1)}, [](Game& game) {
    GameSteps::GoHome(game);
    Story::Pay(game, 1);
    int framesOfGrannyAlone = 0;
    const Tween watch = Tween::Every(Forever(), 0, [&] {
      if (!game.Shows("Welcome to the family")) return;
      ++framesOfGrannyAlone;
      EXPECT_FALSE(Scenes::Find("L1/figure") && Scenes::Find("L1/figure")->IsActiveInTree());
    });
    Story::WatchScenes(game);
    watch.Kill();
    EXPECT_GT(framesOfGrannyAlone, 0);
  });
}

// Tests what happens if the game is killed during a scene. A killed game leaves what it has stored up to its last
// frame. So one run copies the data whenever a frame has stored something new, and a game is then started on every
// copy.
class StoredMoments {
 public:
  void Record(const std::filesystem::path& data) const {
    Tween::Every(Forever(), 0, [this, data, last = std::string(), count = 0]() mutable {
      const std::string now = WhatMatters();
      if (std::exchange(last, now) == now) return;
      Preferences::Save();
      std::filesystem::copy(data, copies.Path() / Concat(count++), std::filesystem::copy_options::recursive);
    }).SetUnscaled();
  }

  int ForEach(const std::function<void(Game&)>& restarted) const {
    int count = 0;
    for (; std::filesystem::exists(copies.Path() / Concat(count)); ++count) {
      SCOPED_TRACE(Concat("moment ", count));
      const DataFolder data;
      std::filesystem::copy(copies.Path() / Concat(count), data.Path(), std::filesystem::copy_options::recursive);
      Play({.data = data}, restarted);
    }
    return count;
  }

 private:
  static std::string WhatMatters() {
    std::string all = Concat(Stars());
    for (const std::string& key : Preferences::Keys()) {
      const auto holds = [&](const char* word) { return key.find(word) != key.npos; };
      if (key.starts_with("E_") || holds("Episode") || holds("Area") || key == DBKeys::GameDataModelKey) {
        all += Concat(key, Preferences::GetText(key), Preferences::GetInt(key));
      }
    }
    return all;
  }

  TempFolder copies;
};

struct Killing {
  const char* name;
  int task;
};

using KilledInTheStory = testing::TestWithParam<Killing>;

TEST_P(KilledInTheStory, EveryStoredStateResumesCorrectly) {
  const int task = GetParam().task;
  const Cutscenes::Manner manner{.pick = Taste};
  const DataFolder data = Player().Level(8).Stars(kStars).Prepare([task] { Story::StartAt(task); });
  const StoredMoments moments;
  Play({.data = data}, [&](Game& game) {
    GameSteps::GoHome(game);
    Story::WatchScenes(game);
    moments.Record(data.Path());
    Story::PlayTask(game, task, manner);
  });

  const int count = moments.ForEach([&](Game& game) {
    ForbidErrorLines();
    const bool isChestUntold = !Payouts::GetUntold().items.empty();
    GameSteps::GoHome(game);
    Story::WatchScenes(game);
    if (isChestUntold) EventPlay::CollectReward(game);
    EXPECT_EQ(Stars(), kStars - PriceOfDoneTasks(task));
    ExpectLooks([](int) { return false; });

    if (!IsDone(task)) return Story::Pay(game, task);
    if (!game.IsPopupOpen("MansionEpisodeCompletePopup")) Story::OpenList(game);
    Story::ClaimGifts(game);
    if (game.IsPopupOpen("MansionEpisodeCompletePopup") || Story::OpenTasks().empty()) Story::ClaimChest(game);
    Story::WatchScenes(game);
    Story::PlayTask(game, Story::OpenTasks().front(), {.skips = true});
    EXPECT_EQ(Stars(), kStars - PriceOfDoneTasks(task));
    EXPECT_EQ(MakeoverEpisodeController::Instance->EpisodeID, game.Prefs().GetInt(DBKeys::ActiveEpisodeNo));
    ExpectLooks([](int) { return false; });
  });
  EXPECT_GE(count, 3);
}

constexpr Killing kKillings[] = {{"Wash", 4}, {"Hair", 6}, {"Sofa", 9}, {"Reveal", 13}, {"Welcome", 14}};

INSTANTIATE_TEST_SUITE_P(, KilledInTheStory, testing::ValuesIn(kKillings),
                         [](const auto& info) { return info.param.name; });

}  // namespace
