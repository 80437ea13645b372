#include "game/services/accounts/cloudsave/LastSync.h"

#include <algorithm>
#include <map>

#include "engine/json/Json.h"
#include "engine/objects/Description.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/Installation.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/cloudsave/ProgressDocuments.h"
#include "game/services/accounts/cloudsave/SavedValues.h"

namespace {

constexpr char kKnownSavesKey[] = "KnownCloudSaves";
constexpr char kSentKey[] = "SentToCloud";
constexpr char kKnownRecordsKey[] = "KnownCloudRecords";
constexpr char kKnownTextsKey[] = "KnownCloudLooks";
const std::string kRecordsField = Concat(ProgressDocuments::GameModelData, DBKeys::GameDataModelKey);
constexpr const char* kKeptTextMarkers[] = {ProgressDocuments::AreaMarker, ProgressDocuments::ChoiceMarker,
                                            ProgressDocuments::EventMarker, ProgressDocuments::OwedScenesField,
                                            ProgressDocuments::OlderPaymentsField};
// Is added to the installation's name to number a save of only a few fields (NumberNews).
constexpr char kOfNews[] = " news";
// The maximum number of saves that wait for an answer.
constexpr size_t kMaxSent = 8;

// The number of each installation's last save.
using SaveNumbers = std::map<std::string, int>;
using Texts = std::map<std::string, std::string>;

struct KnownDocument {
  static void Describe(Description<KnownDocument>& type) {
    type.Field("saves", &KnownDocument::saves)
        .Field("given", &KnownDocument::given)
        .Field("version", &KnownDocument::version)
        .Field("hasStood", &KnownDocument::hasArrived);
  }

  bool HasAll(const SaveNumbers& numbers) {
    return std::ranges::all_of(
        numbers, [&](const auto& save) { return save.second <= std::max(saves[save.first], given[save.first]); });
  }
  bool IsAheadOf(SaveNumbers numbers) const {
    return std::ranges::any_of(saves, [&](const auto& save) { return save.second > numbers[save.first]; });
  }

  // The numbers in the document when this device last read or wrote it.
  SaveNumbers saves;
  // The last numbers that this device has used, even if those saves have not arrived.
  SaveNumbers given;
  // The document's version, which counts only if it has no such numbers.
  int64_t version = 0;
  bool hasArrived = false;
};

using KnownDocuments = std::map<std::string, KnownDocument>;

struct SentSave {
  static void Describe(Description<SentSave>& type) {
    type.Field("document", &SentSave::document).Field("number", &SentSave::number).Field("shared", &SentSave::shared);
  }

  std::string document;
  int number = 0;
  Texts shared;
};

using SentSaves = std::vector<SentSave>;

template <class T>
T Load(const char* key) {
  return Json::Read<T>(SPrefs::GetString(key)).value_or(T());
}

template <class T>
void Store(const char* key, const T& value) {
  value.empty() ? SPrefs::DeleteKey(key) : SPrefs::SetString(key, Json::Write(value));
}

KnownDocuments LoadKnown() { return Load<KnownDocuments>(kKnownSavesKey); }

SaveNumbers NumbersIn(const Fields& document) {
  const auto saves = document.find(ProgressDocuments::SavesField);
  return saves == document.end() ? SaveNumbers()
                                 : Json::Read<SaveNumbers>(saves->second.Text()).value_or(SaveNumbers());
}

int OwnNumberIn(const Fields& document) { return NumbersIn(document)[Installation::Name()]; }

bool IsTextKept(std::string_view field) {
  const auto isMarked = [&](const char* marker) { return field.starts_with(marker); };
  const SavedValues::Value* const value = SavedValues::FindByField(field);
  return field == Payouts::Key || std::ranges::any_of(kKeptTextMarkers, isMarked) ||
         (value && value->Is(SavedValues::TriggersSave));
}

Texts SharedIn(const Fields& content) {
  Texts shared;
  for (const auto& [field, value] : content) {
    if (field == kRecordsField || IsTextKept(field)) shared[field] = value.Text();
  }
  return shared;
}

void NoteSharedTexts(Texts shared) {
  if (const auto records = shared.extract(kRecordsField)) SPrefs::SetString(kKnownRecordsKey, records.mapped());
  if (shared.empty()) return;
  const bool haveMetOlder = shared.contains(ProgressDocuments::OlderPaymentsField);
  shared.merge(Load<Texts>(kKnownTextsKey));
  Store(kKnownTextsKey, shared);
  if (haveMetOlder) Payouts::Shrink(LastSync::Payments());
}

// Forgets the sent saves that have arrived, and stores the texts of the last one as known to both sides.
void Settle(const std::string& name, const Fields& content) {
  const int number = OwnNumberIn(content);
  SentSaves sent = Load<SentSaves>(kSentKey);
  const auto isSettled = [&](const SentSave& save) { return save.document == name && save.number <= number; };
  const auto arrived =
      std::ranges::find_if(sent, [&](const SentSave& save) { return save.document == name && save.number == number; });
  if (arrived != sent.end()) NoteSharedTexts(arrived->shared);
  if (std::erase_if(sent, isSettled) > 0) Store(kSentKey, sent);
}

void GiveNumber(Fields& written, const Document& found, const std::string& name) {
  KnownDocuments known = LoadKnown();
  SaveNumbers saves = NumbersIn(found.GetFields());
  int& last = known[found.Id()].given[name];
  last = std::max(last, saves[name]) + 1;
  saves[name] = last;
  written[ProgressDocuments::SavesField] = Json::Write(saves);
  Store(kKnownSavesKey, known);
}

}  // namespace

bool LastSync::Has(const Document& stored) {
  KnownDocuments documents = LoadKnown();
  KnownDocument& known = documents[stored.Id()];
  const SaveNumbers numbers = NumbersIn(stored.GetFields());
  return numbers.empty() ? known.version == stored.version : known.HasAll(numbers);
}

bool LastSync::IsOutdated(const Document& stored) {
  return Has(stored) && LoadKnown()[stored.Id()].IsAheadOf(NumbersIn(stored.GetFields()));
}

bool LastSync::HasArrived(const std::string& name) { return LoadKnown()[name].hasArrived; }

void LastSync::ForgetArrivals() {
  KnownDocuments documents = LoadKnown();
  for (auto& [name, known] : documents) known.hasArrived = false;
  Store(kKnownSavesKey, documents);
}

void LastSync::NoteRead(const Document& stored) {
  if (IsOutdated(stored)) return;
  Settle(stored.Id(), stored.GetFields());
  KnownDocuments documents = LoadKnown();
  KnownDocument& known = documents[stored.Id()];
  known.saves = NumbersIn(stored.GetFields());
  known.version = stored.version;
  known.hasArrived = true;
  Store(kKnownSavesKey, documents);
}

void LastSync::Number(Fields& written, const Document& found) { GiveNumber(written, found, Installation::Name()); }

void LastSync::NumberNews(Fields& written, const Document& found) {
  GiveNumber(written, found, Installation::Name() + kOfNews);
}

void LastSync::NoteSent(const std::string& name, const Fields& content) {
  SentSaves sent = Load<SentSaves>(kSentKey);
  sent.push_back({name, OwnNumberIn(content), SharedIn(content)});
  if (sent.size() > kMaxSent) sent.erase(sent.begin());
  Store(kSentKey, sent);
}

void LastSync::NoteWritten(const std::string& name, const Fields& content) {
  Settle(name, content);
  KnownDocuments documents = LoadKnown();
  KnownDocument& known = documents[name];
  const SaveNumbers numbers = NumbersIn(content);
  // The answer to a later read may have come before this one. Then keep its newer numbers.
  if (!known.IsAheadOf(numbers)) known.saves = numbers;
  known.hasArrived = true;
  Store(kKnownSavesKey, documents);
}

std::optional<std::string> LastSync::Records() {
  if (SPrefs::HasKey(kKnownRecordsKey)) return SPrefs::GetString(kKnownRecordsKey);
  return SPrefs::HasKey(kKnownSavesKey) ? std::nullopt : std::optional<std::string>("");
}

std::string LastSync::TextOf(const std::string& field) { return Load<Texts>(kKnownTextsKey)[field]; }

Payouts::CloudNotes LastSync::Payments() {
  return {TextOf(Payouts::Key), TextOf(ProgressDocuments::OlderPaymentsField)};
}

void LastSync::NoteShares(const Fields& content) { NoteSharedTexts(SharedIn(content)); }

void LastSync::Forget() {
  for (const char* const key : {kKnownSavesKey, kSentKey, kKnownRecordsKey, kKnownTextsKey}) SPrefs::DeleteKey(key);
}
