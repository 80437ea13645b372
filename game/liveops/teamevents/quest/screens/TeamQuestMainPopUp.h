#pragma once

#include <memory>
#include <vector>

#include "engine/time/Routine.h"
#include "game/liveops/common/EventPopup.h"

class Image;
class Scroll;
class SingleTeamQuestInfoUI;
class TeamQuestMainPopUpUIAnimation;
class TeamQuestMemberList;
class TeamQuestRewardChestUI;
class Template;
class ToggleGroup;

// The team quest's screen: the star bar with its chests, the board of quests, and the members.
// TeamQuestController::OpenMainPopUp opens it.
class TeamQuestMainPopUp final : public EventPopup {
 public:
  static constexpr char StarMessage[] =
      "Collect {0} {1} to collect rewards Rewards will be divided among Team Members !";
  static inline Ref<TeamQuestMainPopUp> Instance;
  static void Describe(Description<TeamQuestMainPopUp>& type);

  void ShowPanel();
  void HidePanel();
  void UpdateView();
  // Note by note, once the standings have caught up.
  void OnEachSingleQuestUIRefresh();
  // None beyond the board.
  SingleTeamQuestInfoUI* GetSingleQuestUIOfIndex(int index) const;
  SingleTeamQuestInfoUI* GetSingleQuestUIOfIndex(std::string_view taskId) const;
  void ShowChestRewardClaimAnimationAtIndex(int index);
  void ShowChestRewardDataOfIndex(int index);
  // Of the star bar: straight from chest to chest.
  float FillOf(int stars) const;

  void OnCreated() override;
  void OnEnabled() override;
  void OnPopupOpen() override;
  void OnEventEnded() override { ShowPanel(); }
  void OnCloseButtonClick() override;

  Ref<TeamQuestMainPopUpUIAnimation> teamQuestMainPopUpUIAnimation;

 private:
  void SetUI();
  void SetChestStates(int totalScore);
  void OnTab(int index);
  void EnableTasksScrollView();
  void EnableTeamMembersScrollView();
  Routine RefreshNotes();

  Ref<ToggleGroup> tabs;
  Ref<Scroll> tasksScrollView;
  Ref<TeamQuestMemberList> teamMembersScrollView;
  std::shared_ptr<const Template> teamQuestInfoTemplate;
  Ref<Image> progressFillImage;
  Ref<Text> totalScoreText;
  std::vector<Ref<TeamQuestRewardChestUI>> teamQuestRewardChestUIs;
  Ref<Text> mainPlayerTeamName;
  Ref<Image> mainPlayerTeamIcon;
  // For prizes that wait after the end.
  Ref<GameObject> fanfare;
  // Made inside the editor only.
  std::string teamQuestTestView;

  std::vector<Ref<SingleTeamQuestInfoUI>> generatedTeamQuestInfoObjects;
};
