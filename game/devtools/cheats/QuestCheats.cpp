// Cheats that jump to a quest of the story.

#include "engine/ui/Terms.h"
#include "game/core/services/MansionDDOLObjectDestroyer.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/devtools/cheats/PanelCheat.h"
#include "game/devtools/story/GameAutoPlayer.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/meta/makeover/episodes/EpisodeSpineAllTaskDataController.h"
#include "game/meta/mansion/episodes/GiftRecord.h"
#include "game/meta/mansion/episodes/MansionEpisodeData.h"
#include "game/meta/mansion/episodes/TasksUIManager.h"
#include "game/meta/quests/engine/MyQuestManager.h"
#include "game/meta/quests/story/OwedCompletions.h"
#include "game/meta/quests/story/OwedScenes.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/meta/quests/story/StoryQuestCollection.h"
#include "game/shell/payouts/Payouts.h"
#include "game/startup/delivery/bundles/CacheAssetBundlesController.h"
#include "game/startup/loading/QuitHelper.h"

using namespace MansionTestArgumentHelper;

namespace {

constexpr char kQuestKey[] = "CheatQuestKey";
constexpr int kStartQuest = 29;
constexpr int kLevelAtFirstQuest = 2;

// What the local store must contain after a jump to a quest. Call Store() after the running scene has ended. That scene
// writes its own position and room when it ends, and would otherwise overwrite these.
struct StoryPosition {
  void Store() const {
    SPrefs::SetInt(DBKeys::ActiveAreaNo, place.AreaNo);
    SPrefs::SetInt(DBKeys::ActiveEpisodeNo, place.EpisodeNo);
    SPrefs::SetInt(DBKeys::StoryEpisodeNo, place.EpisodeNo);
    for (const std::string& key : staleKeys) SPrefs::DeleteKey(key);
    GiftRecord::Clear();
    SPrefs::Save();
  }

  StoryQuest place;
  // The keys to delete. At first these are the scenes and episode ends that are still due, and the notes of paid gifts,
  // so that the player gets those gifts again. PositionAt adds the rooms and guests from the new episode on. The game
  // then creates them again from the completed quests.
  std::vector<std::string> staleKeys{OwedCompletions::kKey, OwedScenes::kKey, Payouts::Key, Payouts::OlderKey};
};

Routine RestartAt(StoryPosition position) {
  QuitHelper::RestartGame("CheatQuest");
  co_await NextFrame();
  position.Store();
}

Routine RestartAfreshAt(StoryPosition position) {
  co_await UnscaledSeconds(1);
  MansionDDOLObjectDestroyer::DestroyAll();
  co_await UnscaledSeconds(1);
  SPrefs::DeleteKey(DBKeys::GameStartFirstTime);
  co_await RestartAt(std::move(position));
}

}  // namespace

class QuestJumpCheat : public PanelCheat {
 public:
  static void Describe(Description<QuestJumpCheat>& type) {
    type.Base<PanelCheat>()
        .Inject(&QuestJumpCheat::_questManager)
        .Inject(&QuestJumpCheat::_extendedQuestManager)
        .Inject(&QuestJumpCheat::_scoreManager);
  }

  void Prepare() override {
    SetIntArgument(*this, "QuestIdSet", SPrefs::GetInt(kQuestKey));
    SetBoolArgument(*this, "IncludeQuest", false);
    SetBoolArgument(*this, "AutoPlay", false);
    SetButtonArgument(*this, "Start", [this] { JumpToQuest(kStartQuest); });
    int area = 0;
    for (const auto& [episodeNo, lastQuest] : _extendedQuestManager->StoryQuests->EpisodeLastQuest) {
      const MansionEpisodeData* const episode = _extendedQuestManager->GetEpisodeByNo(episodeNo);
      if (!episode) continue;
      if (std::exchange(area, episode->areaNo) != episode->areaNo) SetInfo(*this, Concat("Area ", area), "");
      SetButtonArgument(*this, Concat("End Of ", Terms::Get(episode->name), " Id:", lastQuest),
                        [this, id = lastQuest] { JumpToQuest(id); });
    }
  }

  void ApplyCheat() override {
    const std::optional<int> questId = GetIntArgument(*this, "QuestIdSet");
    if (!questId) return;
    SPrefs::SetInt(kQuestKey, *questId);
    SPrefs::Save();
    JumpToQuest(*questId);
  }

  void JumpToQuest(int questId) {
    if (!_questManager->questCollection->FindQuestById(questId)) return;
    _extendedQuestManager->QuestCheatActive = true;
    BeforeJump();
    GameAutoPlayer::RunAfterSceneLoad = GetBoolArgument(*this, "AutoPlay").value_or(false);
    ForgetStory();
    PlayUpTo(questId);
    if (GetBoolArgument(*this, "IncludeQuest").value_or(false)) AcceptOpenQuests();
    if (_scoreManager->GetLevel() > kLevelAtFirstQuest) TasksUIManager::SkipFirstTaskHint();
    _questManager->SaveDataImmidiate();
    HidePanel();
    _extendedQuestManager->QuestCheatActive = false;
    RunFor(Forever(), Restart(PositionAt(questId)));
  }

 protected:
  virtual void BeforeJump() {}
  virtual Routine Restart(StoryPosition position) { return RestartAt(std::move(position)); }

 private:
  void ForgetStory() {
    const std::vector<ActiveQuestPtr> inPlay = _questManager->activeQuestCollection->GetActiveQuests();
    for (auto quest = inPlay.rbegin(); quest != inPlay.rend(); ++quest) {
      _questManager->DeactivateQuest((*quest)->Id, false);
    }
    _scoreManager->SetLevelCheat(kLevelAtFirstQuest);
    // The player keeps one star for the one level that is won so far. All further stars are spent on the quests before
    // the chosen one.
    SPrefs::SetInt(DBKeys::StarStorage, kLevelAtFirstQuest - 1);
  }

  void PlayUpTo(int questId) {
    const size_t most = 2 * _questManager->questCollection->QuestList.size() + 1;
    for (size_t pass = 0; pass < most && !_questManager->activeQuestCollection->FindQuestById(questId); ++pass) {
      // The first quest of an episode doesn't start by itself, so start it here.
      if (!AcceptOpenQuests()) _questManager->ActivateNextQuest();
    }
  }

  // Returns false if there was no open quest.
  bool AcceptOpenQuests() {
    _questManager->CheckForNewAvailableQuests();
    const std::vector<ActiveQuestPtr> open =
        _questManager->activeQuestCollection->GetActiveQuests(&ActiveQuestData::IsRunning);
    for (const ActiveQuestPtr& quest : open) {
      int stars = 0;
      for (const ActiveTaskPtr& task : quest->ActiveTaskList) stars += task->TaskInfo->TaskPrice().Value;
      _scoreManager->SetLevelCheat(_scoreManager->GetLevel() + stars);
      _questManager->AcceptQuest(quest);
    }
    return !open.empty();
  }

  StoryPosition PositionAt(int questId) const {
    const StoryQuestCollection& story = *_extendedQuestManager->StoryQuests;
    StoryPosition position{*story.GetStoryQuestByQuestId(questId)};
    for (const StoryQuest& later : story.StoryQuests) {
      const int episode = later.EpisodeNo;
      if (episode < position.place.EpisodeNo) continue;
      std::vector<std::string>& keys = position.staleKeys;
      for (const MyTaskPtr& task : _questManager->questCollection->FindQuestById(later.QuestId)->Tasks) {
        keys.push_back(EpisodeSpineAllTaskDataController::GetSaveKey(episode, task->Id));
      }
      if (!later.IsLastQuest) continue;
      keys.insert(keys.end(), {Concat("Map1_Area_", later.AreaNo), Concat("E_", episode, "_MainTaskUnlocks"),
                               Concat("Episode_", episode, "_Spine_1")});
    }
    return position;
  }

  Ref<MyQuestManager> _questManager;
  Ref<QuestTaskController> _extendedQuestManager;
  Ref<MyMockScoreManager> _scoreManager;
};

class MansionQuestTest final : public QuestJumpCheat {};
REGISTER_CHEAT(MansionQuestTest);

// Does the same as MansionQuestTest, but also clears the cached episodes, and destroys the objects that would outlive
// the scene.
class CheatQuest final : public QuestJumpCheat {
  void BeforeJump() override {
    QuestTaskController::canSyncData = false;
    if (CacheAssetBundlesController::Instance) CacheAssetBundlesController::Instance->ResetData();
  }
  Routine Restart(StoryPosition position) override { return RestartAfreshAt(std::move(position)); }
};
REGISTER_CHEAT(CheatQuest);
