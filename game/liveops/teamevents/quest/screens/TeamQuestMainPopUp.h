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

// The team quest's board: all quests, the members, and the star bar with its chests. Open it with
// TeamQuestController::OpenMainPopUp.
class TeamQuestMainPopUp final : public EventPopup {
 public:
  static constexpr char StarMessage[] =
      "Collect {0} {1} to collect rewards Rewards will be divided among Team Members !";
  static inline Ref<TeamQuestMainPopUp> Instance;
  static void Describe(Description<TeamQuestMainPopUp>& type);

  void ShowPanel();
  void HidePanel();
  void UpdateView();
  // Updates all quests on the board, one after the other. Begins half a second later, when the standings have been
  // computed again.
  void OnEachSingleQuestUIRefresh();
  // These two return a quest on the board, by its index or by its id. They return null if there is no such quest.
  SingleTeamQuestInfoUI* GetSingleQuestUIOfIndex(int index) const;
  SingleTeamQuestInfoUI* GetSingleQuestUIOfIndex(std::string_view taskId) const;
  void ShowChestRewardClaimAnimationAtIndex(int index);
  void ShowChestRewardDataOfIndex(int index);
  // Returns how full the star bar is, from 0 to 1. Between two chests it grows evenly.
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
  // Shown if rewards wait after the event's end.
  Ref<GameObject> fanfare;
  // The template of the developers' buttons, which exist only in development builds.
  std::string teamQuestTestView;

  std::vector<Ref<SingleTeamQuestInfoUI>> generatedTeamQuestInfoObjects;
};
