/*
 * Turns the words of the command line into options, or into one sentence about the first thing
 * that is wrong. A single pass reads the words and stops at the first problem. What depends on
 * several options waits until the pass is over: the server on --insecure, the size and the zone on
 * --device, and the shortcut on the task.
 */
#include "tools/desktop/Arguments.h"

#include <cctz/time_zone.h>

#include <cstdio>

#include "engine/files/Picture.h"
#include "engine/json/Node.h"
#include "engine/objects/Strings.h"
#include "engine/web/Address.h"

namespace {

constexpr int kSmallestSide = 240;

// Expects two sides such as 1920x1080. All checks come before the first change, so the device
// stays as it was when this returns false.
bool SetSize(Device& device, const std::string& text) {
  const std::vector<std::string> sides = Strings::Split(text, 'x');
  if (sides.size() != 2) return false;
  const int width = Json::Node(sides[0]).Int();
  const int height = Json::Node(sides[1]).Int();
  if (std::min(width, height) < kSmallestSide || std::max(width, height) > Picture::kLongestSide) return false;
  // The screen keeps its size in millimetres, and only gets more or fewer pixels.
  const float ratio = float(height) / float(device.height);
  // The ratio comes from the old height, so the height may be replaced only after it was taken. If
  // a device 1000 pixels high with 400 dots per inch gets a height of 2000, it ends with 800 dots
  // per inch, and an unsafe edge of 50 pixels grows to 100.
  device.dotsPerInch *= ratio;
  device.unsafe = {device.unsafe.left * ratio, device.unsafe.top * ratio, device.unsafe.right * ratio,
                   device.unsafe.bottom * ratio};
  device.width = width;
  device.height = height;
  return true;
}

}  // namespace

std::optional<Arguments> Arguments::Parse(std::span<char*> words, std::string& problem) {
  Arguments arguments;
  Game::Options& game = arguments.game;
  std::string size;
  std::string zone;
  bool isInsecure = false;
  // `problem` has to be empty at the call, or no word is read and nothing is returned.
  for (size_t i = 0; i < words.size() && problem.empty(); ++i) {
    const std::string word = words[i];
    // A following word with two dashes is the next option and no value, so "--data --window" ends
    // in the last branch as a lacking value. A single dash is allowed, which lets "--seed -1"
    // through.
    const bool hasValue = i + 1 < words.size() && !std::string_view(words[i + 1]).starts_with("--");
    if (word == "--first-frame") {
      arguments.task = Task::FirstFrame;
    } else if (word == "--window") {
      game.window = true;
    } else if (word == "--drive") {
      arguments.task = Task::Drive;
    } else if (word == "--monkey" && hasValue) {
      arguments.task = Task::Monkey;
      arguments.monkeyActions = Json::Node(words[++i]).Int();
      if (arguments.monkeyActions <= 0) problem = "--monkey takes a number of actions";
    } else if (!word.starts_with("--") && (arguments.task == Task::Drive || arguments.task == Task::Monkey) &&
               arguments.script.empty()) {
      // A bare word counts as the script only after --drive or --monkey, and only once. A second
      // one, or one that comes too early, ends in the last branch.
      arguments.script = word;
    } else if (word == "--data" && hasValue) {
      game.data = words[++i];
    } else if (word == "--documents" && hasValue) {
      game.documents = words[++i];
    } else if (word == "--server" && hasValue) {
      game.server = words[++i];
      // With the slash added, both spellings of an address give the same server.
      if (!game.server.ends_with('/')) game.server += '/';
    } else if (word == "--insecure") {
      isInsecure = true;
    } else if (word == "--language" && hasValue) {
      game.language = words[++i];
    } else if (word == "--zone" && hasValue) {
      zone = words[++i];
      if (cctz::time_zone known; !cctz::load_time_zone(zone, &known))
        problem = "--zone takes a time zone such as Europe/Berlin";
    } else if (word == "--shortcut" && hasValue) {
      arguments.shortcut = words[++i];
      if (Json::Node(arguments.shortcut).Int() <= 0) problem = "--shortcut takes a place in the menu, such as 1";
    } else if (word == "--open" && hasValue) {
      game.open = words[++i];
    } else if (word == "--size" && hasValue) {
      size = words[++i];
    } else if (word == "--seed" && hasValue) {
      const std::optional<int64_t> seed = Json::Node(words[++i]).AsInteger();
      if (!seed) problem = "--seed takes a whole number";
      // A negative seed wraps around: -1 becomes 18446744073709551615. `seedGiven` is needed
      // because 0 is a valid seed too and can't stand for a missing one.
      game.seed = uint64_t(seed.value_or(0));
      arguments.seedGiven = true;
    } else if (word == "--device" && hasValue) {
      const std::optional<Device> device = Device::Named(words[++i]);
      if (!device) problem = "--device takes phone, long or tablet";
      // Replaces the whole device, including its size and time zone. That is why those two are set
      // only after the loop, and --size may stand before --device.
      game.device = device.value_or(Device());
    } else {
      problem = Concat("\"", word, "\" is no option, or lacks its value");
    }
  }
  // The game sends this device's secret and the player's password to the server, so the connection must be encrypted.
  if (problem.empty() && !game.server.empty() && !Address::IsAllowed(game.server) &&
      !(isInsecure && game.server.starts_with("http://"))) {
    problem = "--server takes an https address, or one of this machine such as http://127.0.0.1:8750/";
  }
  if (problem.empty() && !size.empty() && !SetSize(game.device, size))
    problem = "--size takes a size such as 1920x1080";
  if (problem.empty() && !arguments.shortcut.empty() && arguments.task != Task::Play)
    problem = "--shortcut is for a window; a driven game has the command \"restart shortcut N\"";
  // The name was already checked when it was read.
  if (!zone.empty()) game.device.timeZone = zone;
  return problem.empty() ? std::optional(std::move(arguments)) : std::nullopt;
}
