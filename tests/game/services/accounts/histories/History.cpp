#include "tests/game/services/accounts/histories/History.h"

#include "engine/objects/Strings.h"
#include "engine/time/Random.h"

namespace {

struct Change {
  const char* name;
  Goods goods;
};
// What each Deal changes, in the order of the enum. There are few different amounts, so that balances often return to
// an earlier value.
constexpr Change kChanges[] = {{"wins a level", {.coins = 50, .stars = 1, .keys = 1}},
                               {"buys the pack of 1,000", {.coins = 1000}},
                               {"buys three crackers", {.coins = -1000, .crackers = 3}},
                               {"uses a cracker", {.crackers = -1}},
                               {"pays for more moves", {.coins = -1000}},
                               {"does a task", {.stars = -1}},
                               {"fills the piggy bank", {.savings = 50}},
                               {"buys a step back", {.coins = -50, .undos = 1}},
                               {"takes a step back", {.undos = -1}},
                               {"buys a bundle with endless lives", {.coins = 1000, .minutesOfLives = 60}}};

constexpr const char* kDevices[] = {"the phone", "the tablet", "the old phone"};

const char* TextOf(Act act) {
  switch (act) {
    case Act::Deal:
    case Act::DealAndSave: return "";
    case Act::TakeGift: return "takes gift ";
    case Act::BuyPass: return "buys the pass";
    case Act::SaveProgress: return "presses \"Save progress\"";
    case Act::SignOut: return "signs out";
    case Act::ComeHome: return "comes home";
    case Act::Wake: return "wakes up in the tile game";
    case Act::Wait: return "waits";
    case Act::LoseNetwork: return "loses the network";
    case Act::FindNetwork: return "finds the network";
    case Act::SlowDown: return "has a slow network";
    case Act::SpeedUp: return "has a fast network";
    case Act::NeverArrives: return "will lose its next save";
    case Act::AnswerIsLost: return "will lose the answer to its next save";
    case Act::ArrivesLater: return "will have its next save arrive late";
    case Act::ArrivesTwice: return "will have its next save arrive twice";
    case Act::Kill: return "is killed";
  }
  return "";
}

Step RandomStep(Random& chance, int devices, Weather weather) {
  using enum Act;
  constexpr int kPauses[] = {0, 1, 1, 2, 3, 5, 8, 22, 25, 40};
  const auto pick = [&](std::initializer_list<Act> acts) { return acts.begin()[chance.Next(0, int(acts.size()))]; };
  Step step{.device = chance.Next(0, devices), .frames = kPauses[chance.Next(0, int(std::size(kPauses)))]};
  if (chance.NextChance(0.55f)) {
    step.act = pick({Act::Deal, Act::Deal, DealAndSave});
    step.which = chance.Next(0, int(std::size(kChanges)));
  } else if (chance.NextChance(0.5f)) {
    step.act = pick({ComeHome, ComeHome, ComeHome, SaveProgress, Wake, SignOut});
  } else if (chance.NextChance(0.3f)) {
    step.act = TakeGift;
    step.which = chance.Next(0, 2);
  } else if (weather == Weather::Good) {
    // The pass is bought in good weather only. On a bad network, a device can't ask whether another one has bought it,
    // and the player may pay twice.
    step.act = pick({BuyPass, Wait});
  } else if (weather == Weather::Deadly && chance.NextChance(0.4f)) {
    step.act = Kill;
  } else {
    step.act =
        pick({LoseNetwork, FindNetwork, SlowDown, SpeedUp, NeverArrives, AnswerIsLost, ArrivesLater, ArrivesTwice});
  }
  return step;
}

}  // namespace

Goods& Goods::operator+=(const Goods& more) {
  coins += more.coins;
  stars += more.stars;
  crackers += more.crackers;
  savings += more.savings;
  undos += more.undos;
  minutesOfLives += more.minutesOfLives;
  keys += more.keys;
  return *this;
}

std::string Goods::ToText() const {
  return Concat(coins, " coins, ", stars, " stars, ", crackers, " crackers, ", savings, " saved, ", undos,
                " steps back, ", minutesOfLives, " min of lives, ", keys, " keys");
}

const Goods& ChangeBy(int deal) { return kChanges[deal].goods; }

const char* NameOf(int device) { return kDevices[device]; }

std::string Step::ToText() const {
  const bool isDeal = act == Act::Deal || act == Act::DealAndSave;
  return Concat(kDevices[device], " ", isDeal ? kChanges[which].name : TextOf(act),
                act == Act::TakeGift ? Concat(which) : "", act == Act::DealAndSave ? " and saves" : "",
                frames > 0 ? Concat(", ", frames, " frames") : "");
}

History RandomHistory(uint64_t seed, int devices, Weather weather) {
  Random chance(seed);
  History history;
  for (int left = chance.Next(4, 24); left > 0; --left) history.push_back(RandomStep(chance, devices, weather));
  return history;
}

std::string TextOf(const History& history) {
  std::string text;
  for (const Step& step : history) text += Concat("  ", step.ToText(), "\n");
  return text;
}
