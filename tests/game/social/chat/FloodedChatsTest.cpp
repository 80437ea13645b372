#include <ctime>
#include <thread>

#include "game/social/chat/CurrentTeam_ChatManager.h"
#include "game/social/chat/screen/ChatTeamPanel.h"
#include "game/social/chat/screen/TeamChatMessageUIHandler.h"
#include "game/social/globalchat/GlobalChatManager.h"
#include "tests/game/social/chat/Chat.h"

// Chats that contain far more messages than the game lets anybody write.

namespace {

constexpr double kLongestFrame = 0.05;
// With sanitizers or without optimisation, each frame takes several times as long.
#ifdef NDEBUG
constexpr double kSlowness = 1;
#else
constexpr double kSlowness = __has_feature(address_sanitizer) ? 10 : 4;
#endif

double ProcessorTime() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

// Steps the game until `holds` returns true. Returns how long the longest frame took, in seconds. Only the main
// thread's processor time counts, because the machine may be busy.
template <class F>
double StepUntil(Game& game, F holds) {
  const auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(100);
  double longest = 0;
  while (!holds()) {
    if (std::chrono::steady_clock::now() > limit) throw DriverFailure("waited in vain");
    const double began = ProcessorTime();
    game.Step();
    longest = std::max(longest, ProcessorTime() - began);
    // Leaves time for the cloud, which works in other threads.
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  return longest / kSlowness;
}

PlayOptions WithWorkers() {
  return {.data = Social::Member(), .adjust = [](Setup& setup) { setup.workers = true; }};
}

TEST(FloodedChats, GlobalChatLoadsInOrderWithoutSlowFrames) {
  constexpr int kSenders = 30;
  constexpr int kLinesEach = 1750;
  Play(WithWorkers(), [](Game& game) {
    const int64_t now = Chat::Now();
    Chat::AddPlayer(game, "57", "Poppy");
    for (int sender = 100; sender < 100 + kSenders; ++sender) {
      Fields lines;
      for (int i = 1; i <= kLinesEach; ++i) {
        GlobalChatData line(Concat(sender), MessageType::ChatType, Concat("line ", i, " of a very long story"));
        line.chatTime = now - i * 60 - sender;
        lines.merge(line.ToField());
      }
      // The sender's oldest entry is a life for the player.
      GlobalChatData life(Concat(sender), MessageType::HelpType, "57");
      life.chatTime = 1000 + sender;
      lines.merge(life.ToField());
      Chat::AddPlayer(game, Concat(sender), Concat("Writer ", sender), "");
      Chat::Plant(game, Concat("GlobalChatDataBase/GlobalChatDocumentData/GlobalChatMessagesData/", sender), lines);
    }
    LevelRoad::GoHome(game);
    const auto isLoaded = [] { return GlobalChatManager::Instance && GlobalChatManager::Instance->isInitialized; };
    EXPECT_LT(StepUntil(game, isLoaded), kLongestFrame);
    const GlobalChatManager& chat = *GlobalChatManager::Instance;
    EXPECT_EQ(chat.heartHelpsChats.size(), size_t(kSenders));
    EXPECT_TRUE(std::ranges::is_sorted(chat.currentGlobalChatData, {}, &GlobalChatData::chatTime));
    EXPECT_EQ(chat.currentGlobalChatData.back().chatTime, now - 60 - 100);
  });
}

TEST(FloodedChats, TeamChatLoadsInOrderWithoutSlowFrames) {
  constexpr int kMembers = 48;
  constexpr int kLinesEach = 150;
  Play(WithWorkers(), [](Game& game) {
    const int64_t now = Chat::Now();
    Chat::Found(game);
    std::string ids = "57,61";
    for (int member = 100; member < 100 + kMembers; ++member) {
      Fields lines;
      for (int i = 1; i <= kLinesEach; ++i)
        lines[Concat(now - i * 60 - member)] = Concat("ChatType:line ", i, " of a very long story");
      Chat::AddPlayer(game, Concat(member), Concat("Writer ", member));
      Chat::Plant(game, Chat::PathOf(Concat(member)), lines);
      ids += Concat(",", member);
    }
    const Fields team = {{"TeamID", Chat::kTeam}, {"TeamName", "Jam Tarts"}, {"Leader", "61"}, {"TeamType", "Public"},
                         {"Member", 50},          {"TeamUserIDs", ids}};
    Chat::Plant(game, Chat::kTeamPath, TeamDetail(team, Chat::kTeam).ToDictionary());
    LevelRoad::GoHome(game);
    StepUntil(game, [] { return APIHandler::IsLoadedUsersAndTeams() && CurrentUser::User()->TeamID == Chat::kTeam; });
    TeamChatGenerator::instance->LeaderBoardCommonClick();
    StepUntil(game, [&] { return game.IsPopupOpen("CommunityPopupCotroller"); });
    StepUntil(game, [] { return CommunityTabController::instance != nullptr; });
    CommunityTabController::instance->SideTabClick(CommunityTabController::kChatTab);
    const auto isShown = [] {
      const Ref<TeamChatMessageUIHandler> view = TeamChatMessageUIHandler::Instance;
      return view && !view->chatMessageDatas.empty();
    };
    EXPECT_LT(StepUntil(game, isShown), kLongestFrame);
    EXPECT_LT(StepUntil(game, [frames = 100]() mutable { return frames-- == 0; }), kLongestFrame);
    const MessageList shown = TeamChatMessageUIHandler::Instance->chatMessageDatas;
    EXPECT_TRUE(std::ranges::is_sorted(shown, {}, [](const MessagePtr& line) { return line->Messagetime; }));
    EXPECT_EQ(shown.back()->Messagetime, now - 60 - 100);
  });
}

TEST(TeamChat, AFloodOfMessagesHoldsUpNobody) {
  Chat::Enter([](Game& game) {
    Fields flood;
    for (int i = 0; i < 7000; ++i) flood[Concat(Chat::Now() - 10'000 + i)] = "ChatType:a";
    Chat::Plant(game, Chat::PathOf("62"), flood);
    const std::clock_t began = std::clock();
    game.Advance(1);
    EXPECT_LT(double(std::clock() - began) / CLOCKS_PER_SEC, 2);
    ChatTeamPanel::THIS->SendMessageBtnClick("hello");
    game.UntilShows("hello");
  });
}

}  // namespace
