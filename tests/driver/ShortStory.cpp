#include "tests/driver/ShortStory.h"

#include "engine/motion/Tween.h"
#include "engine/time/Clock.h"
#include "game/core/json/JsonSupport.h"
#include "game/core/store/DBKeys.h"
#include "game/meta/cutscenes/engine/CutsceneCommand.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"

namespace {

std::vector<ShortStory::Scene> scenesBegun;

}  // namespace

class OneSecondScene final : public CutsceneCommand {
 public:
  void Execute() override {
    scenesBegun.push_back({cutsceneName, Clock::Unscaled()});
    Tween::After(this, 1, [this] { Complete(); });
  }
};
REGISTER(OneSecondScene);

Player ShortStory::At(int task, int stars) {
  Player player = Player().Level(8).Stars(stars).With("FirstTaskHint", 2);
  player.Prepare([task] { Story::StartAt(task); });
  return player;
}

void ShortStory::Use(Setup& setup) {
  setup.content.insert(setup.content.begin(), Setup::ProjectFolder() / "tests/data/story");
}

void ShortStory::Play(PlayOptions options, const std::function<void(Game&)>& body) {
  options.adjust = [also = options.adjust](Setup& setup) {
    Use(setup);
    if (also) also(setup);
  };
  ::Play(options, [&](Game& game) {
    GameSteps::GoHome(game);
    body(game);
  });
}

const std::vector<ShortStory::Scene>& ShortStory::Scenes() { return scenesBegun; }

std::vector<std::string> ShortStory::SceneNames() {
  std::vector<std::string> names;
  for (const Scene& scene : scenesBegun) names.push_back(scene.name);
  return names;
}

void ShortStory::SitThrough(Game& game, const std::string& scene) {
  game.Until(scene + " has been played", [&] {
    return std::ranges::count(SceneNames(), scene) > 0 && !CutsceneManager::Instance->IsAnyCutsceneRunning();
  });
}

MySaveSystemDataModel ShortStory::Saved() {
  auto save =
      JsonSupport::LoadFromString<MySaveSystemDataModel>(Preferences::GetText(DBKeys::GameDataModelKey)).value();
  save.OnAfterDeserialize();
  return save;
}

int ShortStory::SavedStars() { return Preferences::GetInt(DBKeys::StarStorage); }

int ShortStory::SavedState(int quest) {
  const auto record = Saved().Quests;
  if (const int* const state = record->CompletedQuests.Find(Concat(quest))) return *state;
  const KovrinQuestItemData* const item = record->Quests.Find(Concat(quest));
  return item ? item->QuestState : -1;
}
