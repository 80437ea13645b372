#include "game/social/teams/CreateTeamPanel.h"

#include "engine/draw/text/SanitizePlayerText.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Terms.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/services/accounts/players/AllUsersListener.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/chat/screen/ChatChecks.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/community/OwnTeam.h"
#include "game/social/inbox/UnsettledClaims.h"
#include "game/social/teams/TeamActions.h"
#include "game/social/teams/TeamManager.h"
#include "game/social/teams/TeamMembership.h"
#include "game/social/teams/TeamViews.h"

REGISTER(CreateTeamPanel);

namespace {

constexpr float kPauseAfterCreate = 0.5f;
constexpr float kPauseAfterModify = 1;
constexpr char kFoundingClaim[] = "founding";
constexpr int kPrice = CreateTeamPanel::BalanceRequireToCreateTeam;

struct FormRefusal {
  const char* whenCreating;
  const char* whenModifying;
  int least = 0;
  int most = 0;
};

// One row for each CreateTeamPanel::Flaw, in the same order.
constexpr FormRefusal kFormRefusals[] = {
    {"Invalid Characters!", "Invalid Characters!"},
    {"Contains invalid symbols!", "Invalid Characters!"},
    {"Team name contains invalid symbols!", "Invalid Characters in TeamName!"},
    {"Team description contains invalid symbols!", "Invalid Characters in TeamDescription!"},
    {"Team name must be at least {0} symbols long.", "Please Enter TeamName atleast 3 Characters!",
     CreateTeamPanel::MinimumCharRequiredForTeamName},
    {"Team description must be at least {0} symbols long.", "Please Enter TeamDescription atleast 5 Characters!",
     CreateTeamPanel::MinimumCharRequiredForTeamDescription},
    {"Team name must be between {0} and {1} symbols long.", "Please maintain TeamName in 3 to 12 Characters!",
     CreateTeamPanel::MinimumCharRequiredForTeamName, CreateTeamPanel::MaximumCharRequiredForTeamName},
    {"Team description must be between {0} and {1} symbols long.",
     "Please maintain TeamDescription in 5 to 30 Characters!", CreateTeamPanel::MinimumCharRequiredForTeamDescription,
     CreateTeamPanel::MaximumCharRequiredForTeamDescription},
    {"Please select a team badge!", "Please Select TeamBadge!"},
};

bool IsOnlyWhiteSpace(std::string_view text) { return !text.empty() && PlayerTexts::IsBlank(text); }

void LeadToOwnTeam() {
  if (!OwnTeam::Find()) {
    TeamManager::GetTeamFromServerByTeamID(CurrentUser::User()->TeamID).Then(Forever(), [](const TeamPtr& team) {
      DebugClass::DebugNormalMessage(team ? "TeamFoundOnServer" : "TeamNot in server");
    });
  }
  TeamActions::OpenChatTab();
}

// Takes the price for founding this team. UnsettledClaims has a note for each team that is not paid yet, so nobody pays
// twice.
void PayOnce(const std::string& teamId) {
  if (!UnsettledClaims::Settle(kFoundingClaim, teamId)) return;
  // If the game was killed before it took the price, the player may have spent the coins since. Then take what is left.
  const int price = std::min(kPrice, DataStoreManager::GetAmount(ScoreTypeEnum::Coin));
  DataStoreManager::SetAmount(ScoreTypeEnum::Coin, -price);
  GameDelegates::Raise_OnCoinsUsed(price);
}

// Takes the price and adds the new team to the lists. This must happen even if the player has closed the form.
void PayAndTell(const TeamPtr& team) {
  PayOnce(team->TeamID);
  if (APIHandler::THIS) APIHandler::THIS->IsUserLeaveTeam = false;
  AllUsersListener::RaiseOnUpdateTeam(team);
}

// The server has said no, or its answer was lost. In both cases a team may have been founded, now or by an earlier
// press of the button. So look up all teams that are not paid yet.
void PayIfItStands(const std::string& teamId) {
  UnsettledClaims::Settle(kFoundingClaim, teamId, CloudResult::Failed);
  CreateTeamPanel::PayForUnpaidTeams();
}

void waitForChatPopupAfterCreate(const CreateTeamPanel& form) {
  AudioManager::Play(UIAudioClipEnum::TaskComplete);
  ToastMessageController::Show("Congratulations, You have created a New team");
  TeamActions::ShowLoader(false);
  form.OnNewTeamCreated.Raise();
}

void waitForChatPopupAfterModify() {
  ToastMessageController::Show("Team has been Modified Sucessfully");
  TeamActions::OpenChatTab();
  TeamActions::ShowLoader(false);
}

}  // namespace

void CreateTeamPanel::Describe(Description<CreateTeamPanel>& type) {
  using Self = CreateTeamPanel;
  type.Field("OnTeamModify", &Self::OnTeamModify)
      .Field("OnNewTeamCreated", &Self::OnNewTeamCreated)
      .Field("TeamBadgeImg", &Self::TeamBadgeImg)
      .Field("TeamName", &Self::TeamName)
      .Field("TeamDescription", &Self::TeamDescription)
      .Field("TeamTypeText", &Self::TeamTypeText)
      .Field("typeHint", &Self::typeHint)
      .Field("RequiredLevelText", &Self::RequiredLevelText)
      .Field("IncreaseRequiredLvl", &Self::IncreaseRequiredLvl)
      .Field("DecreaseRequiredLvl", &Self::DecreaseRequiredLvl)
      .Field("CreateTeamBtn", &Self::CreateTeamBtn)
      .Field("priceText", &Self::priceText)
      .Field("ChangeBtn", &Self::ChangeBtn)
      .Field("ModifiedBackblock", &Self::ModifiedBackblock)
      .Field("TopBar", &Self::TopBar)
      .Call("ChangeTeamType", &Self::ChangeTeamType)
      .Call("DicreaseRequiredLevel", &Self::DicreaseRequiredLevel)
      .Call("IncreaseRequiredLevel", &Self::IncreaseRequiredLevel)
      .Call("TeamBadgeViewClick", &Self::TeamBadgeViewClick)
      .Call("CreateBtnClick", &Self::CreateBtnClick)
      .Call("ModifyBtnClick", &Self::ModifyBtnClick);
}

void CreateTeamPanel::OnEnabled() {
  THIS = this;
  if (!isInitilized) Initilized();
  Show();
}

void CreateTeamPanel::Initilized() {
  isInitilized = true;
  priceText->SetPlain(KovrinExtensionsMethods::ToFormat(kPrice));
  ClearFillData();
}

void CreateTeamPanel::Show() {
  if (!isInitilized) return;
  const bool modifying = std::exchange(isModifiedTeam, false);
  const TeamPtr team = modifying ? TeamManager::GetTeamDetails(CurrentUser::User()->TeamID) : nullptr;
  team ? ShowData(*team) : ClearFillData();
  TeamViews::SetShown(CreateTeamBtn, !team);
  TeamViews::SetShown(ChangeBtn, team != nullptr);
  TeamViews::SetShown(ModifiedBackblock, modifying);
  TeamViews::SetShown(TopBar, !modifying);
  CreateTeamBtn->SetInteractable(true);
  ChangeBtn->SetInteractable(true);
}

void CreateTeamPanel::ShowData(const TeamDetail& team) {
  TeamName->SetText(team.TeamName);
  TeamDescription->SetText(team.TeamDESC);
  SetTeamType(team.TeamType);
  SetRequiredLevel(team.RequiredLevel);
  SetChangeTeamIcon(team.TeamIcon);
}

void CreateTeamPanel::ClearFillData() {
  TeamName->SetText("");
  TeamDescription->SetText("");
  SetTeamType(TeamType_Public);
  SetRequiredLevel(LevelRequireToCreateTeam);
  SetChangeTeamIcon(0);
}

void CreateTeamPanel::SetTeamType(std::string_view teamType) {
  modifyteamType = teamType == TeamType_Private ? SelectTeamType::Private : SelectTeamType::Public;
  TeamViews::ShowType(TeamTypeText, teamType);
  typeHint->SetTerm(modifyteamType == SelectTeamType::Private ? "teams.privateHint" : "teams.publicHint");
}

void CreateTeamPanel::ChangeTeamType() {
  SetTeamType(modifyteamType == SelectTeamType::Private ? TeamType_Public : TeamType_Private);
}

void CreateTeamPanel::SetRequiredLevel(int level) {
  modifyRequiredLevel = level;
  TeamViews::ShowNumber(RequiredLevelText, level);
  UserReachLevel = SPrefs::GetInt(DBKeys::Level);
  // If the team requires the player's own level, this button stays active, but IncreaseRequiredLevel does nothing.
  IncreaseRequiredLvl->SetInteractable(level >= LevelRequireToCreateTeam);
  // A team can require a higher level than its new leader has. The leader can only lower it after reaching that level.
  DecreaseRequiredLvl->SetInteractable(level > LevelRequireToCreateTeam && level <= UserReachLevel);
}

void CreateTeamPanel::DicreaseRequiredLevel() {
  if (modifyRequiredLevel > LevelRequireToCreateTeam) SetRequiredLevel(modifyRequiredLevel - 1);
}

void CreateTeamPanel::IncreaseRequiredLevel() {
  if (modifyRequiredLevel < UserReachLevel) SetRequiredLevel(modifyRequiredLevel + 1);
}

void CreateTeamPanel::SetChangeTeamIcon(int index) {
  ChangeTeamIconIndex = index;
  TeamViews::ShowBadge(TeamBadgeImg, index);
}

void CreateTeamPanel::TeamBadgeViewClick() {
  if (LBPopupManager::THIS) LBPopupManager::THIS->WhichPopupOn(SelectPopup::TeamBadgePopup, false);
}

CreateTeamPanel::Flaw CreateTeamPanel::FindFlaw() {
  const std::string name = TeamName->GetText();
  const std::string text = TeamDescription->GetText();
  if (TeamViews::HasSurrogates(text)) {
    TeamDescription->SetText(TeamViews::WithoutSurrogates(text));
    return Flaw::Symbols;
  }
  if (!name.empty() && !ServesAsName(name)) return IsOnlyWhiteSpace(text) ? Flaw::BothBlank : Flaw::NameBlank;
  if (IsOnlyWhiteSpace(text)) return Flaw::TextBlank;
  const int nameLength = Utf16Length(Strings::Trim(name));
  const int textLength = Utf16Length(Strings::Trim(text));
  if (nameLength < MinimumCharRequiredForTeamName) return Flaw::NameShort;
  if (textLength < MinimumCharRequiredForTeamDescription) return Flaw::TextShort;
  if (nameLength > MaximumCharRequiredForTeamName) return Flaw::NameLong;
  if (textLength > MaximumCharRequiredForTeamDescription) return Flaw::TextLong;
  return ChangeTeamIconIndex == 0 ? Flaw::NoBadge : Flaw::None;
}

std::string CreateTeamPanel::CreateRefusal() {
  if (!PlayerTexts::IsBlank(CurrentUser::User()->TeamID)) {
    LeadToOwnTeam();
    return "You Already joined in Other Team!";
  }
  if (DataStoreManager::GetAmount(ScoreTypeEnum::Coin) < BalanceRequireToCreateTeam)
    return "You don't have enough Coins to create Team!";
  if (CurrentUser::User()->ReachLevel < LevelRequireToCreateTeam)
    return Terms::Get("Please complete at least {0} level!", {LevelRequireToCreateTeam});
  const Flaw flaw = FindFlaw();
  if (flaw == Flaw::None) return {};
  const FormRefusal& refusal = kFormRefusals[size_t(flaw)];
  return Terms::Get(refusal.whenCreating, {refusal.least, refusal.most});
}

std::string CreateTeamPanel::ModifyRefusal() {
  if (const Flaw flaw = FindFlaw(); flaw != Flaw::None) return kFormRefusals[size_t(flaw)].whenModifying;
  const TeamPtr team = OwnTeam::Find();
  if (!team) return {};
  TeamDetail edited = *team;
  FillIn(edited);
  return edited.ToDictionary() == team->ToDictionary() ? "Please Modify TeamDetails!" : "";
}

void CreateTeamPanel::FillIn(TeamDetail& team) const {
  team.TeamName = Strings::Trim(TeamName->GetText());
  team.TeamDESC = Strings::Trim(TeamDescription->GetText());
  team.TeamType = EnumName(modifyteamType);
  team.RequiredLevel = modifyRequiredLevel;
  team.TeamIcon = ChangeTeamIconIndex;
}

TeamPtr CreateTeamPanel::NewTeam() const {
  const auto team = std::make_shared<TeamDetail>();
  FillIn(*team);
  team->TeamID = APIHandler::THIS->teamModuleScriptable->GetUniqueId();
  team->Leader = team->TeamUserIDs = CurrentUser::User()->ID;
  team->Member = 1;
  team->TeamScore = CurrentUser::User()->ReachLevel;
  team->Country = GameUtilities::GetCurrentCountry();
  return team;
}

void CreateTeamPanel::CreateBtnClick() {
  if (!isInitilized || !CreateTeamBtn->IsInteractable() || !TeamActions::IsOnlineElseSay() ||
      !ChatChecks::IsSignedInElseSay() || !OwnTeam::IsKnownElseSay())
    return;
  if (const std::string refusal = CreateRefusal(); !refusal.empty()) return ToastMessageController::Show(refusal);
  CreateTeamBtn->SetInteractable(false);
  TeamActions::ShowLoader(true);
  OwnTeam::Refresh();
  const TeamPtr team = NewTeam();
  UnsettledClaims::Note(kFoundingClaim, team->TeamID);
  TeamMembership::Create(team).Then(
      Forever(), [team, form = Ref<CreateTeamPanel>(this)](TeamMembership::Outcome outcome) {
        const bool founded = outcome == TeamMembership::Outcome::Done;
        founded ? PayAndTell(team) : PayIfItStands(team->TeamID);
        if (!form) return TeamActions::ShowLoader(false);
        if (!founded) return form->Fail(*form->CreateTeamBtn, outcome);
        Tween::After(form, kPauseAfterCreate, [form] { waitForChatPopupAfterCreate(*form); });
      });
}

void CreateTeamPanel::PayForUnpaidTeams() {
  for (const std::string& teamId : UnsettledClaims::Left(kFoundingClaim)) {
    FirebaseDocumentPaths::GetLBTeamData(teamId).Get().Then(Forever(), [teamId](const Document& team) {
      const bool isOwn = team[TeamDetail::Leader_Path].Text() == SPrefs::GetString(DBKeys::Login_UserID);
      if (team.IsFound() && isOwn) return PayOnce(teamId);
      if (team.IsFound() || team.result == CloudResult::Missing) UnsettledClaims::Settle(kFoundingClaim, teamId);
    });
  }
}

void CreateTeamPanel::ModifyBtnClick() {
  isModifiedTeam = false;
  if (!isInitilized || !ChangeBtn->IsInteractable() || !TeamActions::IsOnlineElseSay()) return;
  if (const std::string refusal = ModifyRefusal(); !refusal.empty()) return ToastMessageController::Show(refusal);
  if (!CurrentTeam::I_Am_TeamLeader()) return ToastMessageController::Show("teams.onlyLeader");
  DebugClass::DebugNormalMessage("ModifyBtnClick");
  ChangeBtn->SetInteractable(false);
  TeamActions::ShowLoader(true);
  TeamDetail wanted;
  FillIn(wanted);
  const Promise<DeedAnswer> write = TeamManager::UpdateTeamToServer(CurrentUser::User()->TeamID, wanted);
  write.Then(Forever(), [form = Ref<CreateTeamPanel>(this)](const DeedAnswer& answer) {
    if (!answer.IsDone() && !form) return TeamActions::ShowLoader(false);
    if (!answer.IsDone()) return form->Fail(*form->ChangeBtn, TeamMembership::OutcomeOf(answer));
    // Don't run this timer on the form, which may be gone with its popup.
    Tween::After(APIHandler::THIS, kPauseAfterModify, waitForChatPopupAfterModify);
    if (form) form->OnTeamModify.Raise();
  });
}

void CreateTeamPanel::Fail(Button& button, TeamMembership::Outcome why) {
  button.SetInteractable(true);
  TeamActions::ShowLoader(false);
  TeamMembership::Explain(why);
}
