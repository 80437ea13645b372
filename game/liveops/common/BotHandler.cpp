#include "game/liveops/common/BotHandler.h"

#include "engine/objects/Strings.h"
#include "engine/time/Random.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"
#include "game/shell/screens/StoredProfile.h"

namespace {

constexpr int kMinPace = 60;
constexpr int kFirstBotId = 100000000;
constexpr int kEndOfBotIds = 999999999;

std::vector<int> LevelTimesAround(int centre, int count) {
  std::vector<int> offsets = {-30, -20, -10, 0, 20, 40, 50, 60, 80, 100, 130, 140, 160};
  std::vector<int> times;
  for (int i = 0; i < count; ++i) {
    if (i % offsets.size() == 0) Random::Shuffle(offsets);
    times.push_back(centre + offsets[i % offsets.size()]);
  }
  return times;
}

std::vector<int> FastAndSlowAround(int centre, int count) {
  std::vector<int> fast = {-30, -20, -10};
  std::vector<int> slow = {20, 40, 50, 60, 80, 100};
  std::vector<int> times;
  for (int i = 0; i < count; ++i) {
    std::vector<int>& offsets = i % 2 == 0 ? fast : slow;
    Random::Shuffle(offsets);
    times.push_back(centre + offsets[i % offsets.size()]);
  }
  return times;
}

// Returns the faces that suit this name, but not the player's own: two equal faces would look like a mistake.
std::vector<int> FacesOfBot(std::string_view name) {
  std::vector<int> faces = APIHandler::THIS->teamModuleScriptable->FacesFor(name);
  std::erase(faces, StoredProfile::Avatar());
  return faces;
}

}  // namespace

std::vector<int> BotHandler::GetBotTimers(int TotalTimers, int minRange, int maxRange) {
  const int base = std::max(GlobalVariable::BotScoreIncreaseBaseTimer(), kMinPace);
  return LevelTimesAround(base + Random::Range(minRange, maxRange), TotalTimers);
}

std::vector<int> BotHandler::GetBotTimersNew(int TotalTimers, int Range, int baseTime, int MinSecond) {
  if (baseTime == 0) baseTime = GlobalVariable::BotScoreIncreaseBaseTimer();
  if (baseTime < MinSecond) return FastAndSlowAround(Range + MinSecond, TotalTimers);
  return LevelTimesAround(Range + baseTime, TotalTimers);
}

int BotHandler::GetBotScore(double TotalSpendTime, int LevelTime, int maxSpendTime) {
  return LevelTime > 0 ? int(std::min<double>(TotalSpendTime, maxSpendTime) / LevelTime) : 0;
}

IBotData& BotHandler::GenerateBotData(IBotData& botData, int botTimer, int startScore, int reachScore) {
  TeamModuleScriptable& looks = *APIHandler::THIS->teamModuleScriptable;
  looks.GenerateNameList();
  botData.UserID = Concat(Random::Range(kFirstBotId, kEndOfBotIds));
  botData.DisplayName = looks.GetRandomName();
  std::vector<int> faces = FacesOfBot(botData.DisplayName);
  botData.Avtar = Random::Pick(faces);
  botData.Frame = Random::Range(0, int(looks.AvtarFrameList.size()));
  botData.startScore = startScore;
  botData.ReachScore = reachScore;
  botData.LevelTime = botTimer;
  return botData;
}

void BotHandler::ChooseFace(IBotData& botData, const std::vector<int>& facesOfOthers) {
  const auto worn = [&](int face) { return std::ranges::count(facesOfOthers, face); };
  for (const int face : FacesOfBot(botData.DisplayName)) {
    if (worn(face) < worn(botData.Avtar)) botData.Avtar = face;
  }
}
