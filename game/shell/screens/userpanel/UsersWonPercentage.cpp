/*
 * Turns a level into the share of players shown on the tag. At the start, the level goes through a
 * straight line between the two ends of the range, then through `curveForValue`, and the result is
 * put into a translated text. GetPercentage is a separate way to a share: it counts the loaded
 * players and keeps its result in the preferences, and the text shown at the start doesn't use it.
 */
#include "game/shell/screens/userpanel/UsersWonPercentage.h"

#include "engine/json/Format.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/ProfilePort.h"

REGISTER(UsersWonPercentage);

namespace {

constexpr char kStoredShare[] = "WonUsers_Percentage";
constexpr float kPercent = 100;
constexpr float kSwayAngles[] = {3, -3, 3, 0};
constexpr float kSwaySeconds = 1;

}  // namespace

void UsersWonPercentage::Describe(Description<UsersWonPercentage>& type) {
  type.Field("curveForValue", &UsersWonPercentage::curveForValue)
      .Field("IsChecked", &UsersWonPercentage::IsChecked)
      .Field("PercentageText", &UsersWonPercentage::PercentageText)
      .Field("TagParent", &UsersWonPercentage::TagParent)
      .Field("maxLevel", &UsersWonPercentage::maxLevel)
      .Field("minLevel", &UsersWonPercentage::minLevel)
      .Field("maxPercentage", &UsersWonPercentage::maxPercentage)
      .Field("minPercentage", &UsersWonPercentage::minPercentage)
      .Call("RotateTag", &UsersWonPercentage::RotateTag);
}

std::string UsersWonPercentage::PercentageDisplay(float amount) {
  return Terms::Get("Solve by", {FormatLocal("{0:0.00}", amount)});
}

// Prefers the level in the player's profile and falls back to the level stored on this device.
// Without a tag or a text there is nothing to fill, so it returns early.
void UsersWonPercentage::CheckUsersPercentage() {
  if (!TagParent || !PercentageText) return;
  const int level = ProfilePort::Get().OwnReachLevel().value_or(SPrefs::GetInt(DBKeys::Level));
  PercentageText->SetText(PercentageDisplay(GetFakePercentage(level)));
}

float UsersWonPercentage::GetFakePercentage(int levelNumber) const {
  DebugClass::DebugNormalMessage("|=>| Percentage for l: ", levelNumber);
  // `maxPercentage` belongs to `maxLevel` and is the smaller number by default, so the share falls
  // as levels rise: level 1 gives 99.99 and level 7550 gives 30. Levels outside the range aren't
  // clamped here.
  const float linear =
      minPercentage + (maxPercentage - minPercentage) * float(levelNumber - minLevel) / float(maxLevel - minLevel);
  DebugClass::DebugNormalMessage("|=>| linear val: ", linear);
  // The curve is read at a fraction, not at a percentage: 30 is looked up at 0.3.
  return curveForValue.At(linear / kPercent);
}

float UsersWonPercentage::GetPercentage(int reachlevel) {
  const std::vector<int> levels = ProfilePort::Get().ReachLevelsOfAllPlayers();
  // While no players are loaded, the stored share is returned and `IsChecked` stays as it is, so a
  // later call can still calculate.
  if (levels.empty() || IsChecked) return SPrefs::GetFloat(kStoredShare);
  // Players on exactly `reachlevel` don't count. If 5 of 8 players are below it, the share is
  // 62.5.
  const auto below = std::ranges::count_if(levels, [=](int level) { return level < reachlevel; });
  const float share = GameUtilities::RoundToDigits(float(below) / float(levels.size()) * kPercent, 2);
  SPrefs::SetFloat(kStoredShare, share);
  IsChecked = true;
  return share;
}

void UsersWonPercentage::UpdateGraph() {
  Curve rewritten;
  for (int index = 0; index < curveForValue.Count(); ++index) {
    Curve::Key key = curveForValue[index];
    key.time = float(index == 0 ? minLevel : maxLevel);
    key.value = index == 0 ? minPercentage : maxPercentage;
    rewritten.Add(key);
  }
  curveForValue = rewritten;
}

void UsersWonPercentage::RotateTag() {
  TagParent->SetActive(true);
  const Tween sway = Tween::Sequence(this).SetUnscaled().SetLoops(Tween::kEndless);
  for (const float angle : kSwayAngles) sway.Append(Tween::Turn(TagParent, angle, kSwaySeconds).SetEase(Ease::Linear));
}
