/*
 * Makes up a test player's next action as text commands and doesn't carry them out itself.
 * NextAction first compares the screen with the last one, because the count of unchanged actions
 * steers both the mischief and the pauses. It then tries mischief, the added tricks and at last a
 * plain gesture. The tricks lie in a list of the process and not in the Monkey, which holds plain
 * data.
 */
#include "tools/driver/Monkey.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/input/Input.h"
#include "engine/objects/Strings.h"
#include "engine/time/Random.h"
#include "tools/driver/Game.h"
#include "tools/driver/Sight.h"

namespace {

constexpr int kDeadEndAfter = 250;
// After this many actions without a change, the monkey suspects a dead end. It then waits longer after each action. It
// also stops restarting the game and changing the clock, which could hide the dead end.
constexpr int kSuspiciousAfter = 40;

struct KnownTrick {
  float chance;
  Monkey::Trick trick;
};

// AddTrick runs in static initialisers of other files, whose order isn't fixed. A static inside
// the function exists as soon as the first of them asks for it.
std::vector<KnownTrick>& Tricks() {
  static std::vector<KnownTrick> tricks;
  return tricks;
}

// `choices` must not be empty.
template <class Choices>
const auto& OneOf(const Choices& choices, Random& dice) {
  return choices[dice.Next(0, int(std::size(choices)))];
}

// Returns the point as commands write it, in pixels from the upper left corner.
std::string PointText(Vec2 point) {
  // The game counts y from the bottom and commands count it from the top. On a screen 800 high, y
  // 0 becomes 800 and is clamped to 799, which is still on the screen.
  const Device& device = Device::Current();
  return Concat(std::clamp(int(point.x), 1, device.width - 1), ",",
                std::clamp(device.height - int(point.y), 1, device.height - 1));
}

Vec2 AnyPoint(Random& dice) {
  return {dice.Next(0.f, float(Device::Current().width)), dice.Next(0.f, float(Device::Current().height))};
}

std::optional<std::string> PressSomething(Random& dice) {
  std::vector<Sight::Widget> widgets = Sight::Widgets();
  std::erase_if(widgets, [](const Sight::Widget& widget) { return !widget.pressable; });
  if (widgets.empty()) return std::nullopt;
  const auto tap = [&] {
    GameObject& object = *OneOf(widgets, dice).object;
    // If no point of the widget can be reached, the tap goes to the middle of its box and may hit
    // whatever covers it.
    const Vec2 point = Sight::ReachOf(object).point.value_or(Sight::BoxOf(object).value_or(Box()).Center());
    return Concat("# ", Sight::ShortPath(object), "\ntap ", PointText(point));
  };
  const std::string first = tap();
  // Both double forms have no sleep between the taps, so the second can land during an animation.
  // The first form repeats the same tap, and the second draws a widget again.
  if (dice.NextChance(0.15f)) return Concat(first, "\n", first);
  return dice.NextChance(0.1f) ? Concat(first, "\n", tap()) : first;
}

std::string Gesture(Random& dice) {
  static constexpr const char* kTexts[] = {"Mia",          "",           "   ",
                                           "<b>\\\"%s{0}", "ねこちゃん", "A name that is far too long for any field"};
  if (Input::Selected() && dice.NextChance(0.5f)) return Concat("type \"", OneOf(kTexts, dice), "\"");
  // 5% go back and 65% press a widget. The other 30% tap or drag at random points, as do presses
  // that find no widget.
  const float choice = dice.Next(0.f, 1.f);
  if (choice < 0.05f) return "back";
  if (choice < 0.7f) {
    if (const auto press = PressSomething(dice)) return *press;
  }
  const Vec2 from = AnyPoint(dice);
  if (dice.NextChance(0.5f)) return "tap " + PointText(from);
  // The drag covers between a tenth and all of the way to a second random point.
  const Vec2 to = Lerp(from, AnyPoint(dice), dice.Next(0.1f, 1.f));
  return Concat("drag ", PointText(from), " ", PointText(to), " 0.", dice.Next(1, 6));
}

}  // namespace

bool Monkey::AddTrick(float chance, Trick trick) {
  Tricks().push_back({chance, std::move(trick)});
  return true;
}

std::optional<std::string> Monkey::TapOn(const std::string& nameOrPath) {
  for (GameObject* const object : Sight::Named(nameOrPath)) {
    if (const auto point = Sight::ReachOf(*object).point) return Concat("# ", nameOrPath, "\ntap ", PointText(*point));
  }
  return std::nullopt;
}

bool Monkey::IsAtDeadEnd() const { return actionsWithoutChange >= kDeadEndAfter; }

std::optional<std::string> Monkey::NextAction(Game& game) {
  if (done == actions) return std::nullopt;
  game.Begin();
  LookForChange();
  // Each action gets its own dice from the seed and its number, so it doesn't depend on how many
  // draws earlier actions made. The third action of seed 7 uses 7,000,021 + 3.
  Random dice(seed * 1'000'003 + uint64_t(++done));
  if (const auto mischief = Mischief(dice)) return mischief;

  std::optional<std::string> action;
  for (const KnownTrick& known : Tricks()) {
    // A trick that returns nothing leaves the turn to the next one. After the first success no
    // more dice are thrown.
    if (!action && dice.NextChance(known.chance)) action = known.trick(dice);
  }
  static constexpr const char* kPauses[] = {"0", "0", "0.05", "0.1", "0.3", "0.3", "0.6", "1", "2"};
  const char* const pause = actionsWithoutChange > kSuspiciousAfter ? "1" : OneOf(kPauses, dice);
  return Concat(action ? *action : Gesture(dice), "\nsleep ", pause);
}

std::optional<std::string> Monkey::Mischief(Random& dice) const {
  const bool isSuspicious = actionsWithoutChange > kSuspiciousAfter;
  // Being offline can itself cause the standstill, so the chance to reconnect rises from 4% to 50%
  // once the monkey is suspicious.
  if (!Device::Current().IsOnline() && dice.NextChance(isSuspicious ? 0.5f : 0.04f)) return "net on";
  if (isSuspicious || !dice.NextChance(0.03f)) return std::nullopt;
  // Entries that stand here twice are twice as likely: "net off" has 2 chances in 11.
  static constexpr const char* kMischief[] = {"focus off\nfocus on",
                                              "focus off\nfocus on",
                                              "focus off\nclock +45m\nfocus on",
                                              "focus off\nclock +1d\nfocus on",
                                              "clock +3h",
                                              "clock +10m",
                                              "clock -20m",
                                              "net off",
                                              "net off",
                                              "kill",
                                              "restart"};
  return OneOf(kMischief, dice);
}

// Sees only the scene's name and the paths of pressable widgets. Changed texts, or widgets that
// merely move, count as no change.
void Monkey::LookForChange() {
  std::string seen = Scenes::Active().Name();
  for (const Sight::Widget& widget : Sight::Widgets()) {
    if (widget.pressable) seen += Sight::ShortPath(*widget.object);
  }
  const size_t now = std::hash<std::string>()(seen);
  actionsWithoutChange = std::exchange(sight, now) == now ? actionsWithoutChange + 1 : 0;
}
