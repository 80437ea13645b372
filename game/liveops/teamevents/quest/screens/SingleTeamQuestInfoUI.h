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
  // Finished by the player, or without a place for him.
  bool isQuestCompleted = false;
  int questProgress = 0;
  bool isQuestActive = false;
};

// A quest's note on the board. A tap claims it when it is finished, and else tells more.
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
  // The text's parent holds its icon too.
  Ref<Text> taskTakenText;
  // Why it is shut.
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
