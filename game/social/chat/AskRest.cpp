#include "game/social/chat/AskRest.h"

#include "engine/objects/Strings.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/SPrefs.h"

CloudResult AskRest::ResultOf(const DeedAnswer& answer, const char* key) {
  if (answer.result != CloudResult::Cancelled) return answer.result;
  const std::optional<int64_t> ago = answer.told["askedAgo"].AsInteger();
  if (answer.Why() != "often" || !ago) return CloudResult::Refused;
  SPrefs::SetString(key, Concat(GameUtilities::Now().AddSeconds(-double(*ago)).Ticks()));
  return CloudResult::Cancelled;
}
