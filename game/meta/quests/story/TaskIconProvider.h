#pragma once

#include <map>

#include "game/core/services/InjectedBaseManager.h"
#include "game/meta/quests/engine/QuestSubscribers.h"
#include "game/startup/delivery/bundles/IBundleRefreshable.h"

class MyQuestManager;
class QuestTaskController;
struct Sprite;

// Finds a quest's picture: in the episode on the screen, in the active area's bundle, or among the built-in ones.
class TaskIconProvider final : public InjectedBaseManager<TaskIconProvider>,
                               public I_QuestSub,
                               public IBundleRefreshable {
 public:
  using Picture = std::shared_ptr<const Sprite>;

  static void Describe(Description<TaskIconProvider>& type);

  // Answers inside the call. For a picture that is nowhere, a downloaded area answers with the last one that it gave,
  // or none; a built-in area does not answer.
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
  // Keeps the pictures of the visible quests loaded.
  std::map<std::string, Picture> _questSpriteCache;
  Picture LastSpriteReference;
};
