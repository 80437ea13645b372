#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "game/shell/popups/GamePopup.h"

class EventTargetView;
class Image;
class TeamQuestProgressView;
class Text;
struct TeamQuestSinglQuestCalculationData;
struct TeamSingleQuestData;

// The details of one quest: the members who have taken it, the player's progress, and the buttons to take or leave it.
class TeamQuestEventQuestInfoPopUp final : public GamePopup {
 public:
  static void Describe(Description<TeamQuestEventQuestInfoPopUp>& type);

  void ShowPanel(const TeamSingleQuestData& quest);
  void OnButtonClick_SelectTask();
  void OnButtonClick_LevelTask();

  void OnEnabled() override;

 private:
  // One of the quest's places for members. While it is free, the parent of `name` is hidden.
  struct Place {
    static void Describe(Description<Place>& type);

    Ref<Image> background;
    Ref<Text> name;
  };

  void SetProgressView(const TeamQuestSinglQuestCalculationData& places);
  void SetCompletedQuestUsersInformation(const TeamQuestSinglQuestCalculationData& places);
  void ShowHolder(const Place& place, const std::string* name, bool isFinished) const;
  void OnChooseSelectedTask();
  void OnChooseToLeaveTask();
  void HideAndRefreshNotes();

  Ref<GameObject> selectTaskButton;
  Ref<GameObject> leaveTaskButton;
  Ref<Text> selectButtonText;
  Place myPlace;
  std::vector<Place> otherPlaces;
  std::vector<Ref<TeamQuestProgressView>> questProgressViews;
  SpritePtr questCompletedBgSprite;
  SpritePtr questRunningBgSprite;
  Ref<EventTargetView> eventTargetView;
  Ref<Text> eventQuestInfoText;
  Ref<GameObject> starParent;
  Ref<Text> starsText;
  Ref<GameObject> rewardInfoParent;
  Ref<Text> rewardCountText;
  Ref<GameObject> tickParent;

  const TeamSingleQuestData* teamSingleQuestData = nullptr;
};
