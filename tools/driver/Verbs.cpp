/*
 * Adds the general commands of the driver's scripts: looking, touching, waiting, reading and
 * changing the store, and steering the clock, the network and the device. Each handler takes its
 * arguments from Words in the order in which they are written, acts on the game, and returns an
 * Answer with a short text and sometimes details. Wrong usage throws Script::Misused, while a
 * request that is well formed but can't be met throws DriverFailure. Points and boxes in scripts
 * count from the upper left corner, and the helpers at the top convert them from and to the game's
 * lower left one.
 */
#include "engine/app/Report.h"
#include "engine/audio/Audio.h"
#include "engine/cloud/FakeCloud.h"
#include "engine/device/StandIns.h"
#include "engine/json/Node.h"
#include "engine/objects/Strings.h"
#include "engine/run/App.h"
#include "engine/time/Clock.h"
#include "tools/driver/Game.h"
#include "tools/driver/LocalStoreKeys.h"
#include "tools/driver/Script.h"
#include "tools/driver/Sight.h"

namespace {

using Script::Answer;

constexpr double kLongestWait = 24 * 60 * 60;
constexpr int kFramesBetweenTaps = 4;

// Reads a point. Commands count from the upper left corner as pictures do, but the result counts from the lower left.
Vec2 ScreenPoint(Words& words) {
  const Vec2 point = words.Pair();
  return {point.x, float(Device::Current().height) - point.y};
}

std::string BoxText(const Box& box) {
  // The upper edge of the box is max.y, because the game counts upwards. On a screen 1000 high, a
  // box from 10,800 to 110,900 is written as "10,100 100x100", in the form that ScreenPoint reads.
  return Concat(std::lround(box.min.x), ",", std::lround(float(Device::Current().height) - box.max.y), " ",
                std::lround(box.Width()), "x", std::lround(box.Height()));
}

double LastSeconds(Words& words) {
  const double seconds = words.Number();
  words.End();
  // A negative time is wrong usage, but one above a day is a failure with its own message. Zero is
  // allowed.
  if (seconds < 0) throw Script::Misused();
  if (seconds > kLongestWait) throw DriverFailure(Concat("one command takes at most ", kLongestWait, " s"));
  return seconds;
}

std::string LastWord(Words& words) {
  std::string word = words.Word();
  words.End();
  return word;
}

bool OnOrOff(Words& words) {
  const std::string word = LastWord(words);
  if (word != "on" && word != "off") throw Script::Misused();
  return word == "on";
}

Answer Look(Game& game, Words& words) {
  words.End();
  game.Begin();
  Answer answer;
  const std::vector<Sight::Widget> widgets = Sight::Widgets();
  for (const Sight::Widget& widget : widgets) {
    // Writing the text as JSON puts it in quotes and escapes line breaks, so each widget stays on
    // one line.
    answer.details += Concat("  ", Sight::ShortPath(*widget.object), "  ", widget.kind, "  ",
                             widget.text.empty() ? "" : Json::Node(widget.text).ToText() + "  ", BoxText(widget.box),
                             widget.pressable ? "  can be pressed" : "", "\n");
  }
  answer.details += game.Describe();
  answer.text = Concat(widgets.size(), " widgets");
  return answer;
}

Vec2 Target(Game& game, Words& words) {
  if (words.NextIsPair()) return ScreenPoint(words);
  if (words.NextIsQuoted()) return game.ReachText(words.Word());
  const std::string name = words.Word();
  // Names may be written with the '#' that "wait" needs, or without it.
  return game.Reach(name.starts_with('#') ? name.substr(1) : name);
}

Answer Tap(Game& game, Words& words) {
  const Vec2 point = Target(game, words);
  words.End();
  game.TapAt(point);
  return {};
}

Answer TapTwice(Game& game, Words& words) {
  // The point is found only once. Both taps hit the same spot, even if the first one moves or
  // removes the target.
  const Vec2 point = Target(game, words);
  words.End();
  for (int i = 0; i < 2; ++i) {
    game.TapAt(point);
    game.Step(kFramesBetweenTaps);
  }
  return {};
}

int LastFinger(Words& words) {
  const int finger = words.IsEmpty() ? 0 : int(words.Number());
  words.End();
  return finger;
}

Answer FingerDown(Game& game, Words& words) {
  const Vec2 point = Target(game, words);
  game.FingerDown(point, LastFinger(words));
  return {};
}

Answer FingerTo(Game& game, Words& words) {
  const Vec2 point = ScreenPoint(words);
  // A finger can be named only after the seconds: "slide 10,20 1" takes one second with finger 0,
  // and "slide 10,20 0 1" moves finger 1 at once. LastSeconds doesn't fit here, because it expects
  // no further word.
  const auto seconds = float(words.IsEmpty() ? 0 : words.Number());
  game.FingerTo(point, seconds, LastFinger(words));
  return {};
}

Answer FingerUp(Game& game, Words& words) {
  game.FingerUp(LastFinger(words));
  return {};
}

Answer Drag(Game& game, Words& words) {
  // The points are read in statements of their own, because C++ doesn't fix the order in which the
  // arguments of a call are evaluated.
  const Vec2 from = ScreenPoint(words);
  const Vec2 to = ScreenPoint(words);
  game.Drag(from, to, words.IsEmpty() ? 0.3f : float(LastSeconds(words)));
  return {};
}

Answer Type(Game& game, Words& words) {
  game.Type(LastWord(words));
  return {};
}

Answer Listen(Game& game, Words& words) {
  words.End();
  game.Begin();
  Answer answer;
  const auto list = [&](std::string_view verb, const std::vector<Audio::Heard>& sounds) {
    for (const Audio::Heard& sound : sounds) {
      answer.details += Concat("  ", verb, " ", sound.name, " at ", std::round(sound.volume * 100) / 100, "\n");
    }
  };
  list("played", Audio::Played());
  list("plays", Audio::Playing());
  answer.text = Concat(Audio::Playing().size(), " playing");
  // Comes after the list is written, so that the next "listen" reports only what was played since
  // this one.
  Audio::ForgetPlayed();
  return answer;
}

Answer Back(Game& game, Words& words) {
  words.End();
  game.Back();
  return {};
}

// What "wait" waits for, with its name for the message. The test runs many times after ReadAwaited
// has returned, so its lambdas hold their own copies of the texts.
struct Awaited {
  std::string what;
  std::function<bool()> test;
};

Awaited ReadAwaited(Game& game, Words& words) {
  if (words.NextIsQuoted()) {
    const std::string text = words.Word();
    return {Concat("'", text, "'"), [&game, text] { return game.Shows(text); }};
  }
  const std::string word = words.Word();
  if (word.starts_with('#')) return {word, [&game, word] { return game.Find(word.substr(1)) != nullptr; }};
  // Added conditions are asked before another word is taken, because they read their own arguments
  // from `words`. Only "scene" and "popup" use the name that is read below.
  if (const Script::Condition* const condition = Script::FindCondition(word)) return {word, (*condition)(game, words)};
  const std::string name = words.Word();
  if (word == "scene") return {"scene " + name, [name] { return Scenes::Get(name) != nullptr; }};
  if (word == "popup") return {"popup " + name, [&game, name] { return game.IsPopupOpen(name); }};
  throw Script::Misused();
}

Answer Wait(Game& game, Words& words) {
  // Reads the limit only when it is called, since it is the last word of the command and what is
  // awaited must be read first.
  const auto limit = [&] { return words.IsEmpty() ? Game::kUsualLimit : LastSeconds(words); };
  const double began = Clock::SinceStart();
  if (words.Take("quiet")) {
    game.UntilQuiet(limit());
  } else {
    const bool gone = words.Take("gone");
    const Awaited awaited = ReadAwaited(game, words);
    // The comparison turns the test round for "gone": while the thing is still there, true != true
    // is false, and the wait goes on.
    game.Until((gone ? "gone " : "") + awaited.what, [&] { return awaited.test() != gone; }, limit());
  }
  return {"after " + Report::Seconds(Clock::SinceStart() - began)};
}

Answer Sleep(Game& game, Words& words) {
  game.Advance(LastSeconds(words));
  return {};
}

Answer Get(Game&, Words& words) {
  const std::string key = LastWord(words);
  const std::optional<Preferences::Value> value = Preferences::Get(key);
  // A similar key is suggested only if this one is unknown. A known key may simply have no value
  // yet.
  if (!value)
    throw DriverFailure(Concat("nothing is stored under \"", key, "\"",
                               LocalStoreKeys::IsKnown(key) ? "" : LocalStoreKeys::Nearest(key)));
  // Written as JSON, the text "12" keeps its quotes and can be told from the integer 12.
  return {std::visit([](const auto& plain) { return Json::Node(plain).ToText(); }, *value)};
}

// Stores 12 as an integer, 1.5 as a float, and everything else as a text. A value in quotes is always a text.
Answer Set(Game&, Words& words) {
  const bool isMeantAsNew = words.Take("new");
  const std::string key = words.Word();
  // Has to be asked before LastWord takes the value, because the quotes decide its type.
  const bool quoted = words.NextIsQuoted();
  const std::string text = LastWord(words);
  GameSteps::PrepareStore();
  const bool isNew = !LocalStoreKeys::IsKnown(key);
  // An unknown key is refused only if Nearest has something to suggest, since it is then probably
  // a slip. Otherwise it is stored even without "new", and the answer says that it is a new key.
  const std::string meant = isNew && !isMeantAsNew ? LocalStoreKeys::Nearest(key) : "";
  if (!meant.empty())
    throw DriverFailure(Concat("there is no key \"", key, "\"", meant, " \"set new ", key, " ..\" makes a new one"));
  // A quoted value gets an empty node, which is no number, and so ends up as text. A whole number
  // that doesn't fit an int, such as 5000000000, fails the comparison below and is stored as text
  // too.
  const Json::Node number = quoted ? Json::Node() : Json::Parse(text);
  if (number.GetKind() == Json::Node::Kind::Real) {
    Preferences::SetFloat(key, number.Float());
  } else if (number.IsNumber() && number.AsInteger() == number.Int()) {
    Preferences::SetInt(key, number.Int());
  } else {
    Preferences::SetText(key, text);
  }
  Preferences::Save();
  return {isNew ? "a new key" : ""};
}

// Reads a moment such as 2027-01-01T12:00:00, or a time from now such as +3h.
DateTime MomentOf(const std::string& word) {
  static const std::map<char, double> kUnits = {{'s', 1}, {'m', 60}, {'h', 3600}, {'d', 86400}};
  if (const std::optional<DateTime> moment = DateTime::Parse(word)) return moment->As(DateTime::Kind::Utc);
  // The sign is tested first, so back() isn't reached for an empty word.
  if ((!word.starts_with('+') && !word.starts_with('-')) || !kUnits.contains(word.back())) throw Script::Misused();
  // "+3h" becomes 3 times 3600, so 10800 seconds are added to the game's present time. "-10m"
  // takes 600 away.
  return Clock::Utc().AddSeconds(Words(word.substr(0, word.size() - 1)).Number() * kUnits.at(word.back()));
}

Answer MoveClock(Game& game, Words& words) {
  if (!words.IsEmpty()) game.SetUtc(MomentOf(LastWord(words)));
  return {Clock::Utc().ToText() + " UTC"};
}

// Sets the device's clock alone, as a player can. The server's clock stays as it is.
Answer SetDeviceClock(Game& game, Words& words) {
  const DateTime set = MomentOf(LastWord(words));
  // The server's lead shrinks by as much as the device's clock gains. If the lead is 0 and the
  // clock is set three hours ahead, it becomes -10800. This must happen before SetUtc, because the
  // difference is taken from the old time.
  game.Cloud().SetServerAhead(game.Cloud().ServerAhead() - (set - Clock::Utc()).TotalSeconds());
  Clock::SetUtc(set);
  return {Clock::Utc().ToText() + " UTC"};
}

Answer Net(Game& game, Words& words) {
  game.SetOnline(OnOrOff(words));
  return {};
}

Answer Focus(Game& game, Words& words) {
  game.SetInBackground(!OnOrOff(words));
  return {};
}

Answer ChangeScreen(Game& game, Words& words) {
  const std::optional<Device> other = Device::Named(LastWord(words));
  if (!other) throw Script::Misused();
  game.Begin();
  Device device = Device::Current();
  // Takes over only the measures of the screen. All other properties of the current device stay as
  // they are.
  std::tie(device.width, device.height, device.unsafe, device.dotsPerInch) =
      std::tie(other->width, other->height, other->unsafe, other->dotsPerInch);
  Device::Change(device);
  return {};
}

Answer Shot(Game& game, Words& words) { return {game.SavePicture(LastWord(words))}; }

Answer LowMemory(Game& game, Words& words) {
  words.End();
  game.Begin();
  App::Current()->ReportLowMemory();
  return {};
}

Answer Open(Game& game, Words& words) {
  game.Open(LastWord(words));
  return {};
}

Answer DeviceCalls(Game& game, Words&) {
  std::vector<std::string> calls;
  for (const DeviceCall& call : game.Recorded()) calls.push_back(call.ToText());
  // Each call is reported once, and the next "calls" starts from an empty record.
  StandIns::ClearRecorded();
  return {Strings::Join(calls, "; ")};
}

Answer AnswerDevice(Game&, Words& words) {
  const std::string call = words.Word();
  const std::string answer = LastWord(words);
  if (!StandIns::IsAnswer(call, answer)) throw DriverFailure(Concat(call, " has no answer \"", answer, "\""));
  StandIns::AnswerNext(call, answer);
  return {};
}

// The verbs are added while this array is initialised at program start. Each text begins with the
// verb and goes on with its arguments. Every entry is evaluated, even if an earlier one returned
// false.
const bool kAdded[] = {
    Script::AddVerb("look", Look),
    Script::AddVerb("listen", Listen),
    Script::AddVerb("tap NAME | \"text\" | X,Y", Tap),
    Script::AddVerb("twice NAME | \"text\" | X,Y", TapTwice),
    Script::AddVerb("down NAME | \"text\" | X,Y [FINGER]", FingerDown),
    Script::AddVerb("slide X,Y [SECONDS [FINGER]]", FingerTo),
    Script::AddVerb("up [FINGER]", FingerUp),
    Script::AddVerb("drag X,Y X,Y [SECONDS]", Drag),
    Script::AddVerb("type \"text\"", Type),
    Script::AddVerb("back", Back),
    Script::AddVerb("wait [gone] \"text\" | #name | scene NAME | popup NAME | quiet [SECONDS]", Wait),
    Script::AddVerb("sleep SECONDS", Sleep),
    Script::AddVerb("get KEY", Get),
    Script::AddVerb("set [new] KEY VALUE", Set),
    Script::AddVerb("clock [+3h | -10m | +2d | +30s | 2027-01-01T12:00:00]", MoveClock),
    Script::AddVerb("device-clock +3h | 2020-01-01T12:00:00", SetDeviceClock),
    Script::AddVerb("net on | off", Net),
    Script::AddVerb("focus on | off", Focus),
    Script::AddVerb("screen phone | long | tablet", ChangeScreen),
    Script::AddVerb("calls", DeviceCalls),
    Script::AddVerb("answer CALL ANSWER", AnswerDevice),
    Script::AddVerb("shot FILE.png", Shot),
    Script::AddVerb("low-memory", LowMemory),
    Script::AddVerb("open SCENE | POPUP", Open),
};

}  // namespace
