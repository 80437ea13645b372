#pragma once

#include "engine/objects/Enum.h"

// The ad network's own places and sizes.
enum class AdPosition { Top, Bottom, TopLeft, TopRight, BottomLeft, BottomRight, Center };
enum class AdSize { Banner, LargeBanner, MediumRectangle, FullBanner, Leaderboard };

// Where the game wants a banner.
NAMED_ENUM(BannerAdPoss, CenterLeft, Top, Bottom, TopLeft, TopRight, BottomLeft, BottomRight, Center, CenterRight);

// The screen that asks for a banner. Analytics report the names.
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
