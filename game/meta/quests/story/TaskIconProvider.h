#pragma once

#include <map>

#include "game/core/services/InjectedBaseManager.h"
#include "game/meta/quests/engine/QuestSubscribers.h"
#include "game/startup/delivery/bundles/IBundleRefreshable.h"

class MyQuestManager;
class QuestTaskController;
struct Sprite;

// Finds the picture of a quest. Looks in the episode on the screen, in the download of the active area, and among the
// pictures that come with the game.
class TaskIconProvider final : public InjectedBaseManager<TaskIconProvider>,
                               public I_QuestSub,
                               public IBundleRefreshable {
 public:
  using Picture = std::shared_ptr<const Sprite>;

  static void Describe(Description<TaskIconProvider>& type);

  // Calls `callback` before it returns. If the picture is missing and the active area was downloaded, `callback` gets
  // the last picture that was found there, or null. If the area comes with the game, `callback` isn't called.
  void GetSprite(const Quest& quest, const Callback<Picture>& callback = {});
  static Picture TryGetCurrentEpisodeSprite(std::string_view SpriteName);

  void Dispose() override { CancelSubscription(); }
  Routine InitializeManager() override;
  bool CanInitialize() override;
  void QuestRefreshed(const ActiveQuestPtr& quest) override;
  void Subscribe() override;
  void CancelSubscription() override;
  void RefreshAndReloadAssetBundleDatas() override {}

 private:
  Picture BuiltIn(const std::string& name);

  Ref<QuestTaskController> _extendedQuestManager;
  Ref<MyQuestManager> _questManager;
  // Keeps the pictures of visible quests in memory.
  std::map<std::string, Picture> _questSpriteCache;
  Picture LastSpriteReference;
};
