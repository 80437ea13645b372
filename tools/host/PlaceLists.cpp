#include "tools/host/PlaceLists.h"

#include <algorithm>

#include "engine/cloud/DocumentWire.h"
#include "engine/files/Crypto.h"
#include "tools/host/Exchange.h"

namespace {

// The maximum size of all lists together, enough for 10,000 players with 200 friends each. If there are more, all lists
// are forgotten, and each game sends its own once more.
constexpr size_t kMaxBytes = 100 << 20;
constexpr size_t kNameLength = 20;

}  // namespace

PlaceLists::Question PlaceLists::Read(const Json::Node& question, const std::string& device) {
  return question.Has("list") ? Complete(question, device) : Remember(question, device);
}

PlaceLists::Question PlaceLists::Remember(const Json::Node& question, const std::string& device) {
  Question read{DocumentWire::ReadPlaces(question)};
  std::string places = question["places"].ToText();
  read.list = Crypto::Hex(Crypto::Sha256(places)).substr(0, kNameLength);
  const std::scoped_lock lock(mutex);
  if (bytes + places.size() > kMaxBytes) {
    lists.clear();
    bytes = 0;
  }
  List& list = lists[device];
  bytes += places.size() - list.places.size();
  list = {read.list, std::move(places)};
  return read;
}

PlaceLists::Question PlaceLists::Complete(const Json::Node& question, const std::string& device) {
  Question read{DocumentWire::ReadPlaces(question, "differing"), question["list"].Text()};
  std::unique_lock lock(mutex);
  const auto known = lists.find(device);
  if (known == lists.end() || known->second.name != read.list)
    throw Refusal{400, "This server does not remember that list."};
  const std::string text = known->second.places;
  lock.unlock();
  Json::Node remembered;
  remembered.Set("places", Json::Parse(text));
  std::vector<std::string> places;
  std::ranges::set_symmetric_difference(DocumentWire::ReadPlaces(remembered).places, read.asked.places,
                                        std::back_inserter(places));
  read.asked.places = std::move(places);
  return read;
}
