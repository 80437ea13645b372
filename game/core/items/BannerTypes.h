/*
 * Keeps apart what the ad provider accepts, where the game places a banner, and which screen shows
 * it. The numbers of the two position types don't match, since BannerAdPoss begins with
 * CenterLeft: Top is 1 there but 0 in AdPosition, so convert by name and not with a cast. The
 * screens count up from None at -1, and a name inserted in the middle shifts the numbers of those
 * after it.
 */
#pragma once

#include "engine/objects/Enum.h"

// The positions and sizes of banners that the ad provider knows.
enum class AdPosition { Top, Bottom, TopLeft, TopRight, BottomLeft, BottomRight, Center };
// These are labels without dimensions, so code that lays out its screen around a banner has to get
// the width and height elsewhere.
enum class AdSize { Banner, LargeBanner, MediumRectangle, FullBanner, Leaderboard };

// The places on the screen where the game shows a banner.
NAMED_ENUM(BannerAdPoss, CenterLeft, Top, Bottom, TopLeft, TopRight, BottomLeft, BottomRight, Center, CenterRight);

// The screens that show a banner. Analytics report these names.
NAMED_ENUM(BannedAdPopupTypes, None = -1, LevelOutOfMovesPopup, UserPanelSetting, AllBundleDownloadPopup,
           BlastFeverInfoPopUp, BoosterBagpackPopUp, BoosterHarvestFirstTimePopUp, CarRaceInfoPopup, DailyHuntPopUp,
           DailyTaskMaster, DataDeletePopup, GameQuit, LanguageSelectPopup, LeaderBoardPopup, LevelBundleDownloadPopup,
           LevelEnterPopup, LevelQuitPopup, DavazuzevIveza_PlayerAreaPopup, MinigameDownloadPanel, MinigamePlayPanel,
           MinigameTryAgainPanel, NewAboutProfilePopup, SecretHatFreePlayPopup, SettingsPopup, SocialPopup,
           SpringSeasonInfoPopUp, StarLeagueInfoPopup, SupportPopup, TeamTournamentInfoPopUp, TeamTreasureInfoPopUp,
           WatchAdPopUp, AchievementPopup, GameQuitPopup, BannerAdClose, UpdatePopup, WelcomeBack, MiniLogin, RateUs,
           PiggyBank, AllowNotification, AboutLeave, AboutUser, Boosterpurchase, BoosterRush, ChangeTeam, ChooseSticker,
           ClearChat, InviteFriends, FriendInviteTeamPopup, FriendRequestPopup, FrozenQuest, FullLives, GameFriendChat,
           GrannyMission, HenryFortuneStart, LBInfoPopup, LeaveTeam, FreeLives, MyTeamInfo, NoAdsPopup, GetMoreStar,
           Alert, SearchTeam, CafePass, SecretHatExitAndClaim, TeamBadge, TeamQuest, TeamTreasureMain, EditTeamPopup,
           LoadingScene, StaringFlow);
