/*
 * Fetches a level's JSON in the background and serves it from memory afterwards. GetLevel never
 * waits: on a miss it starts the routine through FatchLevel and returns null. The routine keeps
 * the text and its level number only after the text has been read as a valid level, so the two
 * belong together.
 */
#include "game/board/core/source/LevelLoadFromJsonHandler.h"

#include "engine/json/Format.h"
#include "engine/objects/GameObject.h"
#include "engine/web/Web.h"
#include "game/board/core/data/CandyLevelData.h"
#include "game/board/core/data/LevelFile.h"
#include "game/board/core/source/UserFirebaseGroupHandler.h"
#include "game/core/services/DebugClass.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"

REGISTER(LevelLoadFromJsonHandler);

namespace {

// A downloaded level is called "DemolevelData_12". The server's table of moves finds the level by the number after "_",
// as it does for built-in levels.
constexpr char kAssetName[] = "DemolevelData";

std::shared_ptr<CandyLevelData> ReadLevel(std::string_view json, int number) {
  auto level = std::make_shared<CandyLevelData>();
  level->name = Concat(kAssetName, "_", number);
  return LevelFile::Read(*level, json) ? level : nullptr;
}

}  // namespace

void LevelLoadFromJsonHandler::Describe(Description<LevelLoadFromJsonHandler>& type) {
  type.Field("useServerMove", &LevelLoadFromJsonHandler::useServerMove);
}

std::string LevelLoadFromJsonHandler::AndroidUrl() {
  return MyAssetBundleManager::GetAndroidBundleLink() + "LevelData/{0}/Level{1}.json";
}

void LevelLoadFromJsonHandler::OnCreated() {
  // The first handler stays in charge, and a later one destroys its own object.
  if (instance) return Object().Destroy();
  instance = this;
}

void LevelLoadFromJsonHandler::FatchLevel(int level) {
  if (!useServerMove || level == lastFatchedLevel || routine) return;
  routine = Run(FetchJsonFromLink(level));
}

std::shared_ptr<CandyLevelData> LevelLoadFromJsonHandler::GetLevel(int level) {
  if (!useServerMove || level != lastFatchedLevel) {
    FatchLevel(level);
    return nullptr;
  }
  // The text is read again for each call, so a caller that changes its record doesn't alter the
  // one returned next.
  SetJsonData();
  return DemolevelData;
}

void LevelLoadFromJsonHandler::SetJsonData() { DemolevelData = ReadLevel(_fetchedJson, lastFatchedLevel.value_or(0)); }

Routine LevelLoadFromJsonHandler::FetchJsonFromLink(int level) {
  // For level 12 and a group "a", the address ends in "LevelData/A/Level12.json".
  const std::string address = Format(ServerUrl(), Strings::Upper(UserFirebaseGroupHandler::MyLevelUserGroup()), level);
  const Request request = Web::Get(address);
  co_await request;
  constexpr int kNotFound = 404;
  if (request.Status() == kNotFound) {
    // This is no error. Most levels are not on the server, and the built-in ones are played.
    DebugClass::DebugNormalMessage("Not served: ", address);
    co_return;
  }
  // The record read here is thrown away; it only proves that the text is valid. On failure the
  // earlier text and number stay, and a later request for this level tries the download again.
  if (!request.Succeeded() || !ReadLevel(request.Text(), level)) {
    DebugClass::DebugErrorMessage(request.Succeeded() ? "It is no level. " : request.Error(), "Error: ===>", address);
    co_return;
  }
  _fetchedJson = request.Text();
  lastFatchedLevel = level;
}
