#pragma once

#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"
#include "engine/objects/Enum.h"
#include "game/services/accounts/records/TeamDetail.h"
#include "game/social/teams/TeamMembership.h"

class Button;
class Image;
class InputField;
class Text;

NAMED_ENUM(SelectTeamType, Public, Private);

// The form in which a player founds a team, and in which its leader changes it.
class CreateTeamPanel final : public Component {
 public:
  // The level that a player needs to found a team. It is also the lowest level that a team can require of new members.
  static constexpr int LevelRequireToCreateTeam = 10;
  // The price for founding a team, in coins.
  static constexpr int BalanceRequireToCreateTeam = 500;
  static constexpr int MinimumCharRequiredForTeamName = 3;
  static constexpr int MaximumCharRequiredForTeamName = 12;
  static constexpr int MinimumCharRequiredForTeamDescription = 5;
  static constexpr int MaximumCharRequiredForTeamDescription = 30;
  static constexpr char TeamType_Public[] = "Public";
  static constexpr char TeamType_Private[] = "Private";

  // The form that was shown last. The create tab and the edit popup have one each.
  static inline Ref<CreateTeamPanel> THIS;

  static void Describe(Description<CreateTeamPanel>& type);
  // Takes the price for teams that were founded although the answer never came, for example because the game was
  // killed.
  static void PayForUnpaidTeams();

  void Initilized();
  // Fills the form with the player's team if `isModifiedTeam` is set, otherwise for a new team. Resets
  // `isModifiedTeam`.
  void Show();
  void ClearFillData();
  void SetTeamType(std::string_view teamType);
  void ChangeTeamType();
  void SetRequiredLevel(int level);
  void DicreaseRequiredLevel();
  void IncreaseRequiredLevel();
  void SetChangeTeamIcon(int index);
  void TeamBadgeViewClick();
  void CreateBtnClick();
  void ModifyBtnClick();

  void OnEnabled() override;

  Calls<> OnTeamModify;
  Calls<> OnNewTeamCreated;
  // 0 if no badge is chosen.
  int ChangeTeamIconIndex = 0;
  Ref<InputField> TeamName;
  Ref<InputField> TeamDescription;
  bool isModifiedTeam = false;

 private:
  // What is wrong with the form, in the order of the checks.
  enum class Flaw { Symbols, BothBlank, NameBlank, TextBlank, NameShort, TextShort, NameLong, TextLong, NoBadge, None };

  Flaw FindFlaw();
  std::string CreateRefusal();
  std::string ModifyRefusal();
  void ShowData(const TeamDetail& team);
  void FillIn(TeamDetail& team) const;
  TeamPtr NewTeam() const;
  void Fail(Button& button, TeamMembership::Outcome why);

  Ref<Image> TeamBadgeImg;
  Ref<Text> TeamTypeText;
  Ref<Text> typeHint;
  Ref<Text> RequiredLevelText;
  Ref<Button> IncreaseRequiredLvl;
  Ref<Button> DecreaseRequiredLvl;
  Ref<Button> CreateTeamBtn;
  Ref<Text> priceText;
  Ref<Button> ChangeBtn;
  Ref<GameObject> ModifiedBackblock;
  Ref<GameObject> TopBar;
  bool isInitilized = false;
  SelectTeamType modifyteamType = SelectTeamType::Public;
  int modifyRequiredLevel = LevelRequireToCreateTeam;
  int UserReachLevel = 20;
};
