/*
 * Runs a ContentServer from the command line until a signal ends the process. ReadOptions turns
 * the words into a folder, a port and a list of troubles; main then checks the folder, starts the
 * server, adds the troubles and prints the address. Wrong usage and a failed start end with
 * different exit statuses.
 */
#include <unistd.h>

#include <algorithm>
#include <charconv>
#include <iostream>

#include "tools/server/ContentServer.h"

namespace {

constexpr int kUsageError = 2;
constexpr std::string_view kUsage = R"(content-server [FOLDER] [--port N] [SWITCH]...
Serves FOLDER (build/server) to this machine and prints its address. In a PATTERN, * stands for any text.
  --slow PATTERN[=SECONDS]     the answer trickles in (5 seconds)
  --broken PATTERN             the right length, the wrong bytes
  --cut-off PATTERN            the connection ends half way
  --refused PATTERN[=STATUS]   an error in place of the file (503)
  --no-length PATTERN          the size is not told beforehand
)";

constexpr std::pair<std::string_view, Trouble> kSwitches[] = {
    {"--slow", {.slow = 5}},         {"--broken", {.broken = true}},      {"--cut-off", {.cutOff = true}},
    {"--refused", {.refused = 503}}, {"--no-length", {.noLength = true}},
};

struct Options {
  std::filesystem::path folder = ContentServer::GameFolder();
  int port = 0;
  std::vector<std::pair<std::string, Trouble>> troubles;
};

// Takes the whole text or fails: "80x", "-1" and an empty text are refused. `number` may have
// changed by then, so don't use it after a failure.
template <class T>
bool ReadNumber(std::string_view text, T& number) {
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size() && number >= 0;
}

bool ReadSwitch(std::string_view name, std::string_view value, Options& options) {
  if (name == "--port") return ReadNumber(value, options.port);
  const auto* const known = std::ranges::find(kSwitches, name, &std::pair<std::string_view, Trouble>::first);
  if (known == std::end(kSwitches)) return false;

  // "*.json=2" has its = at 6, so the pattern is "*.json" and the amount is "2". A pattern can't
  // contain = itself.
  const size_t equals = value.find('=');
  Trouble& trouble = options.troubles.emplace_back(value.substr(0, equals), known->second).second;
  if (equals == std::string_view::npos) return true;
  const std::string_view amount = value.substr(equals + 1);
  // Only a slow or a refused answer takes an amount, so "--broken *=3" is a usage error.
  return trouble.slow > 0 ? ReadNumber(amount, trouble.slow) : trouble.refused && ReadNumber(amount, trouble.refused);
}

std::optional<Options> ReadOptions(const std::vector<std::string_view>& words) {
  Options options;
  for (size_t i = 0; i < words.size(); ++i) {
    const std::string_view word = words[i];
    // A word without a dash is the folder, and the last such word counts. A switch uses up the
    // next word as its value, so a switch at the very end is refused.
    if (!word.starts_with("-")) {
      options.folder = word;
    } else if (++i; i == words.size() || !ReadSwitch(word, words[i], options)) {
      return std::nullopt;
    }
  }
  return options;
}

int Refuse(std::string_view why) {
  std::cerr << why << '\n';
  return EXIT_FAILURE;
}

}  // namespace

int main(int count, char** words) {
  const std::optional<Options> options = ReadOptions({words + 1, words + count});
  if (!options) {
    std::cerr << kUsage;
    return kUsageError;
  }
  std::error_code ignored;
  if (!is_directory(options->folder, ignored)) return Refuse("There is no folder " + options->folder.string() + ".");

  ContentServer server(options->folder, options->port);
  if (!server.IsRunning()) return Refuse("That port cannot be had.");
  // Comes before the address is printed, so a client that waits for the address meets the troubles
  // from its first request.
  for (const auto& [pattern, trouble] : options->troubles) server.Disturb(pattern, trouble);
  std::cout << server.Address() << '\n' << std::flush;
  pause();
}
