/*
 * Sets up the container for the services that outlast a scene. Install first puts the stored data
 * in order, then runs the nested installers, and then binds the remaining services itself, with
 * the account services in between. A line's position matters, because services are created from
 * top to bottom and disposed of from bottom to top. Signals are declared among the services that
 * they belong with.
 */
#include "engine/files/Preferences.h"
#include "game/app/Installers.h"
#include "game/app/Match3ServiceProvider.h"
#include "game/board/core/areas/MultiBoardBaseModel.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/services/IOS_Transparency.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/MyDB.h"
#include "game/devtools/DevToolsProvider.h"
#include "game/devtools/cheats/MyCheatManager.h"
#include "game/devtools/leveltools/Match3LevelAnalysisManager.h"
#include "game/hud/panels/HudProvider.h"
#include "game/hud/panels/SceneButtonsUI_DisplaySignal.h"
#include "game/hud/rewards/RewardProvider.h"
#include "game/hud/unlocks/MyTipManager.h"
#include "game/hud/unlocks/RewardPackManager.h"
#include "game/hud/unlocks/TutorialManager.h"
#include "game/hud/unlocks/UnlimitedTypeManager.h"
#include "game/hud/unlocks/UnlockManager.h"
#include "game/hud/unlocks/UnlockProvider.h"
#include "game/level/course/LevelPlayProvider.h"
#include "game/level/events/EventProgressFetcher.h"
#include "game/level/events/Event_Collectable_Data.h"
#include "game/level/lives/LifeManager.h"
#include "game/level/offers/CandyLevelOutOfMovesOfferMaster.h"
#include "game/level/progress/LevelGetter.h"
#include "game/level/progress/LevelMovesHandler.h"
#include "game/level/progress/LevelProgressProvider.h"
#include "game/level/progress/MyMatch3LevelResultTracker.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/level/record/PendingPayouts.h"
#include "game/liveops/achievements/AchievementListner.h"
#include "game/liveops/achievements/AchievementsProvider.h"
#include "game/liveops/eventdata/EventDataProvider.h"
#include "game/liveops/framework/clock/ServerTimeCheckController.h"
#include "game/meta/cutscenes/CutsceneProvider.h"
#include "game/meta/cutscenes/dialogue/MansionChatDataManager.h"
#include "game/meta/cutscenes/dialogue/SpeechManager.h"
#include "game/meta/cutscenes/engine/CutsceneDataManager.h"
#include "game/meta/cutscenes/engine/CutsceneSignal.h"
#include "game/meta/cutscenes/names/NameSignals.h"
#include "game/meta/cutscenes/pages/NewspaperManager.h"
#include "game/meta/mansion/MansionProvider.h"
#include "game/meta/mansion/characters/CharacterAreaLocatorHandler.h"
#include "game/meta/mansion/characters/CharacterNameCollection.h"
#include "game/meta/mansion/characters/MansionCharacterAboutManager.h"
#include "game/minigames/entry/MiniGamesProvider.h"
#include "game/ports/PortWatch.h"
#include "game/services/accounts/profile/ProfileProvider.h"
#include "game/services/accounts/remote/FirebaseRemoteConfigManager.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/monetisation/ads/AdsPortProvider.h"
#include "game/services/monetisation/shop/ShopProvider.h"
#include "game/services/monetisation/shows/RewardPopController.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/guards/SaveTroubleNotice.h"
#include "game/shell/helpers/GameBoosterExchangeHandler.h"
#include "game/shell/helpers/InfoBalloonManager.h"
#include "game/shell/helpers/ProcessingObject.h"
#include "game/shell/helpers/RoutineHandler.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/PopupTemplateManager.h"
#include "game/shell/screens/device/DeviceQualityHandler.h"
#include "game/social/community/CommunityProvider.h"
#include "game/social/community/TeamsProvider.h"
#include "game/social/friends/FriendsProvider.h"
#include "game/social/friends/data/GameFriendsManager.h"
#include "game/social/inbox/InboxHandler.h"
#include "game/startup/boot/ProgressTracker.h"
#include "game/startup/delivery/DeliveryProvider.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"
#include "game/startup/loading/LoadingHintManager.h"
#include "game/startup/loading/LoadingManager.h"
#include "game/startup/screen/SafeAreaManager.h"

// Launch::GameSetup names this installer by the string "ProjectInstaller", so a new class name
// must be entered there too.
REGISTER(ProjectInstaller);

void ProjectInstaller::Install(Container& container) {
  // These three must come before all services, also when the game restarts. If the store has no first-run marker,
  // CheckFirstRun resets it and deletes what was written before.
  Preferences::Reload();
  // Runs before any service is bound, because it may delete written data. A service created
  // earlier could still hold the old records and save them again.
  MyDB::CheckFirstRun();
  // A static call, since MyLoginManager itself is only bound further down, by FirebaseInstaller.
  MyLoginManager::PrepareClearedDevice();

  // As disposal runs in reverse, the first installer's services also go last. The others can still
  // report something while they are disposed of.
  container.Install<AnalyticsInstaller>();
  // Comes ahead of everything but the analytics, so that later services can read their records
  // when they are created and write them when they are disposed of.
  container.Install<DataInstaller>();
  container.Install<KovrinMamInstaller>();
  container.Install<KovrinGameInstaller>();
  container.Install<MansionAreaInstaller>();

  // The string names a template and not a class. If the template is renamed, this still compiles
  // but no longer finds it.
  container.Bind<AudioManager>().FromTemplate("AudioManager").AtStart();
  container.Bind<RoutineHandler>().OnNewObject().AtStart();
  container.Bind<ProcessingObject>().OnNewObject().AtStart();
  // Of the templates bound in this method, only this one and InfoBalloonManager lack AtStart.
  container.Bind<SafeAreaManager>().FromTemplate("guards/black-bars");
  container.Bind<InternetChecker>().OnNewObject().AtStart();
  container.Bind<IOS_Transparency>().OnNewObject().AtStart();

  // Declared as a signal in spite of its name, so it is something to send and listen to, not a
  // service.
  container.Signal<ProgressTracker>();
  container.Bind<UnlimitedTypeExchangeHandler>();
  container.Bind<GameBoosterExchangeHandler>();
  container.Bind<MyMockScoreManager>().AsInterfaces().OnNewObject().AtStart();
  // Users ask for I_LevelGetter, so another source of levels can be bound here without changing
  // them.
  container.Bind<I_LevelGetter>().To<LevelGetter>();
  container.Signal<UnlockSignal>();
  container.Bind<UnlockManager>().AsInterfaces().OnNewObject().AtStart();
  container.Bind<PopupManager>().AsInterfaces().OnNewObject().AtStart();
  container.Bind<PopupTemplateManager>().AsInterfaces().OnNewObject().AtStart();
  container.Bind<RewardPackManager>().AsInterfaces().OnNewObject().AtStart();
  container.Bind<Match3ServiceProvider>().OnNewObject().AtStart();
  container.Bind<LifeManager>().AsInterfaces().OnNewObject().AtStart();
  container.Signal<UnlimitedTypeActivatedSignal>();
  container.Signal<UnlimitedTypeExtendedSignal>();
  container.Signal<UnlimitedTypeFinishedSignal>();
  container.Bind<UnlimitedTypeManager>().AsInterfaces().OnNewObject().AtStart();
  // The constructor needs the signals, so a function builds this one. It takes them from the
  // container that it is given and captures nothing, so it doesn't matter if it runs after Install
  // has returned.
  container.Bind<LoadingManager>()
      .From([](Container& own) { return std::make_unique<LoadingManager>(own.GetSignals()); })
      .AtStart();
  container.Bind<LoadingHintManager>().AsInterfaces().OnNewObject().AtStart();
  // Declared here and not in MainSceneInstaller, these signals outlast a change of scene.
  // MansionChatSignal, by contrast, belongs to the main scene.
  container.Signal<SceneReadySignal>();
  container.Signal<OnActiveBoardChangeSignal>();
  container.Signal<LoadingSceneAnimationFinishedSignal>();
  container.Signal<MainSceneLoaderCompleteSignal>();
  container.Signal<SceneButtonsUI_DisplaySignal>();
  // AsInterfaces doesn't hide the class itself: Match3ServiceProvider has this service injected as
  // MyCandyLevelMaster.
  container.Bind<MyCandyLevelMaster>().AsInterfaces().OnNewObject().AtStart();
  container.Bind<Match3LevelAnalysisManager>().AsInterfaces().OnNewObject().AtStart();
  container.Bind<TutorialManager>().AsInterfaces().OnNewObject().AtStart();
  container.Bind<MyMatch3LevelResultTracker>().AsInterfaces().OnNewObject().AtStart();
  container.Bind<CandyLevelOutOfMovesOfferMaster>().AsInterfaces().OnNewObject().AtStart();
  container.Bind<MyCheatManager>().AsInterfaces().OnNewObject().AtStart();
  container.Bind<MyTipManager>().AsInterfaces().OnNewObject().AtStart();
  container.Signal<TipLevelActivationSignal>();
  container.Bind<DeviceQualityHandler>().AsInterfaces().OnNewObject().AtStart();
  container.Bind<NewspaperManager>().AsInterfaces().OnNewObject().AtStart();
  container.Bind<MansionCharacterAboutManager>().AsInterfaces().OnNewObject().AtStart();
  container.Bind<CharacterNameCollection>().FromTemplate("story/names").AtStart();
  container.Bind<CharacterAreaLocatorHandler>().OnNewObject().AtStart();
  container.Bind<InfoBalloonManager>().FromTemplate("InfoBalloonCanvas");

  container.Signal<CutsceneSignal>();
  // This signal and the next are separate types, so a listener for one doesn't hear the other.
  container.Signal<NameEnterSignal>();
  container.Signal<PetNameEnterSignal>();
  container.Bind<CutsceneProvider>().AtStart();
  // The data of cutscenes and dialogues is bound here and stays. CutsceneManager and
  // MansionChatManager, which belong to the main scene, are created again with each load and find
  // it ready.
  container.Bind<CutsceneDataManager>().AsInterfaces().OnNewObject().AtStart();
  container.Bind<MansionChatDataManager>().AsInterfaces().OnNewObject().AtStart();
  container.Bind<SpeechManager>().AsInterfaces().OnNewObject().AtStart();
  container.Bind<SaveTroubleNotice>().OnNewObject().AtStart();
  // Except for Match3ServiceProvider, the providers in this method need neither an object nor a
  // template. A new one takes a single line with AtStart, below the services that it uses.
  container.Bind<UnlockProvider>().AtStart();
  container.Bind<HudProvider>().AtStart();
  container.Bind<DeliveryProvider>().AtStart();
  container.Bind<EventProgressFetcher>().OnNewObject().AtStart();
  container.Bind<Event_Collectable_Data>().OnNewObject().AtStart();
  container.Bind<LevelMovesHandler>().OnNewObject().AtStart();
  container.Bind<LevelProgressProvider>().AtStart();
  container.Bind<LevelPlayProvider>().AtStart();
  // Stands above RewardProvider, so it already exists when that one is created.
  container.Bind<PendingPayouts>().OnNewObject().AtStart();
  container.Bind<RewardProvider>().AtStart();
  container.Bind<MansionProvider>().AtStart();
  // Runs here and not with the installers at the top. The account services thus come after the
  // level and reward services, but before those for profiles, teams, friends and the shop.
  container.Install<FirebaseInstaller>();
  container.Bind<AdsPortProvider>().AtStart();
  container.Bind<MiniGamesProvider>().AtStart();
  container.Bind<DevToolsProvider>().AtStart();
  container.Bind<MyAssetBundleManager>().FromTemplate("Delivery/Services").AtStart();

  container.Bind<APIHandler>().FromTemplate("APIHandler").AtStart();
  container.Bind<ProfileProvider>().AtStart();
  container.Bind<CommunityProvider>().AtStart();
  container.Bind<TeamsProvider>().AtStart();
  container.Bind<InboxHandler>().OnNewObject().AtStart();
  // The manager from the template comes before FriendsProvider, just as AchievementListner comes
  // before AchievementsProvider. Keep these pairs in order, so that each provider finds its
  // counterpart.
  container.Bind<GameFriendsManager>().FromTemplate("friends/manager").AtStart();
  container.Bind<FriendsProvider>().AtStart();
  container.Bind<AchievementListner>().FromTemplate("achievements/listener").AtStart();
  container.Bind<AchievementsProvider>().AtStart();
  // The services further up shouldn't count on the remote configuration while they are being
  // created, because it only follows here.
  container.Bind<FirebaseRemoteConfigManager>().FromTemplate("RemoteConfig").AtStart();

  container.Bind<ShopProvider>().AtStart();
  container.Bind<RewardPopController>().FromTemplate("shop/services").AtStart();
  // Bound ahead of EventDataProvider, so the check of the server's time is in place before the
  // event data.
  container.Bind<ServerTimeCheckController>().FromTemplate("events/services").AtStart();

  container.Bind<EventDataProvider>().AtStart();
  // As the last entry, it is created after the services above and disposed of before them. A
  // service bound below it would change that.
  container.Bind<PortWatch>().AtStart();
}
