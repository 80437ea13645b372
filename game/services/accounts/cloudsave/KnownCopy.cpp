#include "game/services/accounts/cloudsave/KnownCopy.h"

#include <algorithm>

#include "engine/cloud/FieldJson.h"
#include "engine/files/Digest.h"
#include "engine/json/Json.h"
#include "engine/objects/Description.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/cloudsave/GivenOnce.h"
#include "game/services/accounts/cloudsave/ProgressDocuments.h"
#include "game/services/accounts/cloudsave/SavedValues.h"

namespace {

constexpr char kKnownCopyKey[] = "KnownCloudCopy";
constexpr char kKnownRecordsKey[] = "KnownCloudRecords";
constexpr char kKnownLooksKey[] = "KnownCloudLooks";
const std::string kRecordsField = Concat(ProgressDocuments::GameModelData, DBKeys::GameDataModelKey);
constexpr const char* kLookMarkers[] = {ProgressDocuments::AreaMarker, ProgressDocuments::ChoiceMarker,
                                        ProgressDocuments::EventMarker, ProgressDocuments::OwedScenesField};
// Several writes of one document may be on their way.
constexpr size_t kTextsOfADocument = 8;

struct KnownTexts {
  static void Describe(Description<KnownTexts>& type) {
    type.Field("texts", &KnownTexts::texts)
        .Field("balances", &KnownTexts::balances)
        .Field("standing", &KnownTexts::standing);
  }
  static KnownTexts Load() { return Json::Read<KnownTexts>(SPrefs::GetString(kKnownCopyKey)).value_or(KnownTexts()); }
  void Save() const { SPrefs::SetString(kKnownCopyKey, Json::Write(*this)); }

  // By the document's name, the latest last; digests.
  std::map<std::string, std::vector<std::string>> texts;
  std::map<std::string, int> balances;
  std::vector<std::string> standing;
};

using Looks = std::map<std::string, std::string>;

Looks LoadLooks() { return Json::Read<Looks>(SPrefs::GetString(kKnownLooksKey)).value_or(Looks()); }

bool IsLook(std::string_view field) {
  const auto isMarked = [&](const char* marker) { return field.starts_with(marker); };
  const SavedValues::Value* const value = SavedValues::Of(field);
  return field == GivenOnce::Key || std::ranges::any_of(kLookMarkers, isMarked) ||
         (value && value->Is(SavedValues::Told));
}

Looks LooksIn(const Fields& content) {
  Looks looks;
  for (const auto& [field, value] : content) {
    if (IsLook(field)) looks[field] = value.Text();
  }
  return looks;
}

std::string TextDigest(const Fields& content) {
  return Digest::ToBase64(Digest::Md5(FieldJson::Write(FieldValue(content)).ToText()));
}

}  // namespace

bool KnownCopy::Has(const Document& stored) {
  const KnownTexts known = KnownTexts::Load();
  const auto texts = known.texts.find(stored.Id());
  return texts != known.texts.end() && std::ranges::count(texts->second, TextDigest(stored.GetFields())) > 0;
}

bool KnownCopy::HasStood(const std::string& name) { return std::ranges::count(KnownTexts::Load().standing, name) > 0; }

void KnownCopy::NoteStanding(const std::string& name) {
  KnownTexts known = KnownTexts::Load();
  if (std::ranges::count(known.standing, name) > 0) return;
  known.standing.push_back(name);
  known.Save();
}

void KnownCopy::Note(const std::string& name, const Fields& content) {
  KnownTexts known = KnownTexts::Load();
  std::vector<std::string>& texts = known.texts[name];
  std::string text = TextDigest(content);
  if (!texts.empty() && texts.back() == text) return;
  std::erase(texts, text);
  texts.push_back(std::move(text));
  if (texts.size() > kTextsOfADocument) texts.erase(texts.begin());
  known.Save();
}

void KnownCopy::ForgetTexts() {
  KnownTexts known = KnownTexts::Load();
  known.texts.clear();
  known.standing.clear();
  known.Save();
}

std::optional<int> KnownCopy::Balance(const std::string& key) {
  const KnownTexts known = KnownTexts::Load();
  const auto balance = known.balances.find(key);
  return balance == known.balances.end() ? std::nullopt : std::optional(balance->second);
}

bool KnownCopy::HasPurse() {
  return std::ranges::all_of(KnownTexts::Load().balances,
                             [](const auto& known) { return MyDB::GetIntData(known.first) == known.second; });
}

std::optional<std::string> KnownCopy::Records() {
  if (SPrefs::HasKey(kKnownRecordsKey)) return SPrefs::GetString(kKnownRecordsKey);
  return SPrefs::HasKey(kKnownCopyKey) ? std::nullopt : std::optional<std::string>("");
}

std::string KnownCopy::Look(const std::string& field) { return LoadLooks()[field]; }

void KnownCopy::NoteShares(const Fields& content) {
  KnownTexts known = KnownTexts::Load();
  for (const SavedValues::Value& balance : SavedValues::Balances()) {
    const auto amount = content.find(balance.Field());
    if (amount != content.end()) known.balances[balance.key] = amount->second.Int();
  }
  known.Save();
  const auto records = content.find(kRecordsField);
  if (records != content.end()) SPrefs::SetString(kKnownRecordsKey, records->second.Text());
  if (Looks looks = LooksIn(content); !looks.empty()) {
    looks.merge(LoadLooks());
    SPrefs::SetString(kKnownLooksKey, Json::Write(looks));
  }
}

void KnownCopy::ForgetShares(const Fields& content) {
  KnownTexts known = KnownTexts::Load();
  for (const SavedValues::Value& balance : SavedValues::Balances()) {
    if (content.contains(balance.Field())) known.balances.erase(balance.key);
  }
  known.Save();
  if (content.contains(kRecordsField)) SPrefs::DeleteKey(kKnownRecordsKey);
  Looks looks = LoadLooks();
  if (std::erase_if(looks, [&](const auto& look) { return content.contains(look.first); }) > 0)
    SPrefs::SetString(kKnownLooksKey, Json::Write(looks));
}

void KnownCopy::Forget() {
  for (const char* const key : {kKnownCopyKey, kKnownRecordsKey, kKnownLooksKey}) SPrefs::DeleteKey(key);
}
