#pragma once

#include <string>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

class EventTargetView;
class Image;
class SingleQuestViewUIAnimations;
class TeamQuestProgressView;
class Text;
struct TeamSingleQuestData;

struct SingleTeamQuestUIShowData {
  // True if the player has finished the quest, or if other members have taken all its places.
  bool isQuestCompleted = false;
  int questProgress = 0;
  bool isQuestActive = false;
};

// A quest on the board, drawn as a paper note. Tapping it claims the quest if it is finished. Otherwise the tap opens a
// popup with the details.
class SingleTeamQuestInfoUI final : public Component {
 public:
  static void Describe(Description<SingleTeamQuestInfoUI>& type);

  void InitializeSingleTeamQuestData(const TeamSingleQuestData& quest);
  const TeamSingleQuestData& GetAssignedData() const { return *teamSingleQuestData; }
  void SetUI();
  SingleTeamQuestUIShowData GetDefaultSingleTeamQuestUIShowData() const;
  void SetUIData(const SingleTeamQuestUIShowData& shown);
  void OnButtonClick_ShowQuest();

  Ref<GameObject> starSceneObject;
  Ref<TeamQuestProgressView> progressFillBar;
  Ref<SingleQuestViewUIAnimations> singleQuestViewUIAnimations;

 private:
  bool IsClaimable() const;
  void Claim();

  Ref<EventTargetView> eventTargetView;
  Ref<Text> rewardCoinsText;
  Ref<Text> starsText;
  // Shows how many places are taken. Its parent also holds the icon beside the number, so both are shown and hidden
  // together.
  Ref<Text> taskTakenText;
  // Says why the player can't take the quest: it is done, or all places are taken.
  Ref<Text> claimedText;
  Ref<GameObject> rewardInfoSceneObject;
  Ref<GameObject> claimButtonSceneObject;
  Ref<GameObject> claimedButtonSceneObject;
  Ref<Image> questBGImage;
  SpritePtr taskUnCompletedBG;
  SpritePtr taskActiveBG;
  SpritePtr taskCompletedBG;
  std::string TaskTakenFormat = "{0} {1} is taken";

  const TeamSingleQuestData* teamSingleQuestData = nullptr;
  bool isCollected = false;
};
