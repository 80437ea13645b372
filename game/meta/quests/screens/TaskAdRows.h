#pragma once

#include "engine/objects/Component.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/meta/quests/screens/StarAdButtons.h"
#include "game/ports/IAdRewardProvider.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Button;
class EpisodeGiftBoxDetail;
class Group;
class PopupManager;

struct RewardDetails {
  static void Describe(Description<RewardDetails>& type);

  std::vector<ItemAmountPair> Reward;
};

// A row of the to-do list that pays for a watched ad.
class TaskAdRow : public Component, public IAdRewardProvider {
 public:
  static void Describe(Description<TaskAdRow>& type);

  // Shows the row, at the end of the list, if there is an ad for it; else hides it and has one loaded.
  void StartCheck();
  void SetInteraction(bool value);
  void WatchAds() override;
  void GiveAdWatchReward() override;

 protected:
  virtual bool IsAllowed() const { return true; }
  virtual void SetShown(bool shown) = 0;

  Ref<EpisodeGiftBoxDetail> CheckGiftBoxesProgress;
  Ref<Button> TaskButton;

 private:
  void OnStarted(bool started);

  RewardDetails _RewardDetails;
  WatchAdTypes WatchAdType = WatchAdTypes::Todo;
};

// Coins.
class TaskWatchAds final : public TaskAdRow {
 public:
  static void Describe(Description<TaskWatchAds>& type);

  void TurnOnOffObjectCoinAd() { SetShown(false); }

 private:
  void SetShown(bool shown) override;

  Ref<Group> WatchAdParent;
};

// A star, but only so often.
class TaskWatchAdStar final : public TaskAdRow {
 public:
  static void Describe(Description<TaskWatchAdStar>& type);

  void GiveAdWatchReward() override;
  void OnEnabled() override;
  void OnDisabled() override { buttons.Release(); }

 private:
  bool IsAllowed() const override;
  void SetShown(bool shown) override;

  Ref<Button> RemainnigButton;
  Ref<Text> RemainnigButtonText;
  Ref<Text> RemainnigButtonText_UI;
  StarAdButtons buttons;
};

// A button of the list that only leaves it.
class TaskWatchAndWin final : public Component {
 public:
  static void Describe(Description<TaskWatchAndWin>& type);

  void Click();
  void OnStart() override;

 private:
  Ref<PopupManager> popups;
  Ref<::Button> Button;
};
