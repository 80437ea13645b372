#include "engine/cloud/RemoteConfig.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/cloud/CloudServices.h"
#include "engine/cloud/FakeCloud.h"
#include "engine/files/ContentFiles.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/Strings.h"

namespace {

constexpr std::string_view kActiveFile = "cloud/remote-config.json";
constexpr std::string_view kValuesFile = "settings/remote-config.json";
constexpr std::string_view kTrueWords[] = {"1", "true", "t", "yes", "y", "on"};
constexpr std::string_view kFalseWords[] = {"0", "false", "f", "no", "n", "off", ""};

RemoteConfig::Values ValuesOf(const Json::Node& object) {
  RemoteConfig::Values values;
  for (const Json::Node& member : object) values[member.Key()] = member.IsText() ? member.Text() : member.ToText();
  return values;
}

}  // namespace

std::optional<bool> RemoteValue::AsBool() const {
  if (!text) return std::nullopt;
  const std::string word = Strings::Lower(Strings::Trim(*text));
  if (std::ranges::count(kTrueWords, word) > 0) return true;
  if (std::ranges::count(kFalseWords, word) > 0) return false;
  return std::nullopt;
}

std::optional<double> RemoteValue::AsNumber() const {
  if (!text) return std::nullopt;
  const std::string_view digits = Strings::Trim(*text);
  const char* const last = digits.data() + digits.size();
  double number = 0;
  const auto [end, error] = std::from_chars(digits.data(), last, number);
  return error == std::errc() && end == last && std::isfinite(number) ? std::optional(number) : std::nullopt;
}

Promise<CloudResult> RemoteConfig::Fetch() {
  if (const auto failure = CloudServices::Current().FailureFor("Fetch")) return AnswerLater(*failure);
  Promise<CloudResult> promise;
  Download()
      .Then(this,
            [this, promise](const std::optional<Values>& values) {
              CloudServices::Current().AfterDelay([this, promise, values]() {
                if (values) fetched = values;
                promise.Resolve(values ? CloudResult::Done : CloudResult::Failed);
              });
            })
      .Catch(this, [promise] { promise.Resolve(CloudResult::Failed); });
  return promise;
}

bool RemoteConfig::Activate() {
  if (!fetched || *fetched == Active()) return false;
  active = std::exchange(fetched, std::nullopt);
  Json::Node object = Json::Node::Object();
  for (const auto& [key, text] : *active) object.Append(key, text);
  UserFiles::Write(kActiveFile, object.ToText());
  return true;
}

RemoteValue RemoteConfig::Value(std::string_view key) {
  if (const auto value = Active().find(key); value != Active().end()) return {value->second, true};
  if (const auto value = defaults.find(key); value != defaults.end()) return {value->second};
  return {};
}

RemoteConfig::Values& RemoteConfig::Active() {
  if (!active) active = ValuesOf(Json::Parse(UserFiles::Read(kActiveFile).value_or("{}")));
  return *active;
}

Promise<std::optional<RemoteConfig::Values>> LocalRemoteConfig::Download() {
  Values values = ValuesOf(ContentFiles::ReadJson(kValuesFile));
  for (const auto& [key, text] : FakeCloud::Current().RemoteValues()) values[key] = text;
  return AnswerLater(std::optional(std::move(values)));
}
