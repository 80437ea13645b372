/*
 * Reads a win that was left in the store and removes it in the same call, so a second call finds
 * nothing. The win's own key decides whether there is anything to take; the sweets and the show
 * are read only after that check.
 */
#include "game/liveops/framework/bridge/OlderWin.h"

#include "engine/objects/Description.h"
#include "game/board/core/kinds/DropItemType.h"
#include "game/core/store/StoredRecord.h"

namespace {

constexpr char kWin[] = "UncountedWin";
constexpr char kSweets[] = "UncountedMissionSweets";
constexpr char kShow[] = "UncountedShow";
constexpr int kCounted = 3;

// Adds no data to ShowTally::Kind, only the field names under which it is stored.
struct StoredKind : ShowTally::Kind {
  static void Describe(Description<StoredKind>& type) {
    type.Field("kind", &StoredKind::kind).Field("cleared", &StoredKind::cleared).Field("fired", &StoredKind::fired);
  }
};

struct StoredShow {
  static void Describe(Description<StoredShow>& type) { type.Field("kinds", &StoredShow::kinds); }

  std::vector<StoredKind> kinds;
};

}  // namespace

std::optional<OlderWin> OlderWin::Take() {
  if (!SPrefs::HasKey(kWin)) return {};
  OlderWin win{.isCounted = SPrefs::GetInt(kWin) == kCounted, .missionSweets = SPrefs::GetInt(kSweets)};
  // Without a stored show the loop runs over an empty list, and the win is still returned with an
  // empty tally.
  for (StoredKind& kind : StoredRecord::Load<StoredShow>(kShow).value_or(StoredShow()).kinds) {
    // The contest that counts these has them too.
    if (kind.kind == DropItemType::Bomb) kind.cleared = 0;
    win.show.kinds.push_back(kind);
  }
  // Runs after all reading is done. The last two keys are not read here, only cleared along with
  // the rest.
  for (const char* const key : {kWin, kSweets, kShow, "UncountedBlastScore", "UncountedSpringScore"})
    SPrefs::DeleteKey(key);
  return win;
}
