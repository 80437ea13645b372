#include "tools/host/AccountKeeper.h"

#include <unicode/normalizer2.h>

#include <algorithm>

#include "engine/cloud/SignedToken.h"
#include "engine/files/Digest.h"
#include "engine/files/PasswordProof.h"
#include "engine/files/Signature.h"
#include "engine/objects/Strings.h"

namespace {

constexpr const char* kKeys = "Server/accounts/Keys";
constexpr const char* kDevices = "Server/accounts/Devices";
constexpr const char* kPeople = "Server/accounts/People";
constexpr const char* kNames = "Server/accounts/Names";
constexpr const char* kIds = "Server/accounts/Ids";
constexpr const char* kFirstOwners = "Server/accounts/FirstOwners";

constexpr size_t kSecretBytes = 32;
constexpr size_t kSaltBytes = 16;
constexpr size_t kIdBytes = 10;
constexpr int64_t kPassSeconds = 600;
constexpr int64_t kTokenSeconds = 3600;
constexpr int64_t kTriesSeconds = 15 * 60;
constexpr int kMostTriesForName = 50;
// Of one address for one name, so that nobody can lock its player out alone.
constexpr int kMostTriesForBoth = 5;
// Where its player has signed in before, when others have used up the rest.
constexpr int kMostTriesOnDevice = 10;
// Nobody needs so many, and each takes a name from others.
constexpr int kMostMadeOnDevice = 10;
// A school or a household may share one.
constexpr int kMostTriesFromAddress = 50;
constexpr int kMostTriesFromNetwork = 500;
constexpr size_t kMostLinks = 20;
// On so many his player is not new, or one account could make any number of devices old.
constexpr size_t kMostDevices = 5;
constexpr size_t kLongestText = 200;

HttpAnswer AsJson(int status, const Json::Node& node) { return {status, node.ToText(), "application/json"}; }
HttpAnswer Malformed() { return {400, "The question is not complete.\n"}; }
HttpAnswer UnknownDevice() { return {401, "That is not this device's secret.\n"}; }
HttpAnswer TooManyTries(int minutes) {
  Json::Node answer;
  answer.Set("minutes", minutes);
  HttpAnswer refusal = AsJson(429, answer);
  refusal.retryAfter = minutes * 60;
  return refusal;
}

Document Get(DocumentStore& store, const std::string& collection, const std::string& id) {
  const std::string path = Concat(collection, "/", id);
  DocumentList found = store.Read(DocumentSelection::Of(path), std::nullopt);
  return found.documents.empty() ? Document{.path = path} : std::move(found.documents.front());
}

// False when somebody else was quicker.
bool Put(DocumentStore& store, const Document& before, WriteKind kind, Fields fields) {
  return store.Commit({.writes = {{kind, before.path, std::move(fields)}},
                       .expected = {{before.path, before.version}}}) == CloudResult::Done;
}

std::string TextOf(const Json::Node& question, std::string_view name) {
  const std::string& text = question[name].Text();
  return text.size() <= kLongestText ? text : "";
}

// Those that the game has. By each the account has another name, and keeps it.
bool IsProvider(const std::string& name) { return name == "Google" || name == "Apple" || name == "Facebook"; }

// Older accounts are stored so.
std::string HalfPlain(const std::string& name) { return Strings::Lower(Strings::Trim(name)); }

// "Hazel" and "hazel " are one. So are "Éva" and "éva", however the accent is written, and "Işıl" and "ışıl", which
// only a Turk would tell from "işil".
std::string Plain(const std::string& name) {
  UErrorCode status = U_ZERO_ERROR;
  const icu::Normalizer2* const folding = icu::Normalizer2::getNFKCCasefoldInstance(status);
  if (U_FAILURE(status)) throw std::runtime_error("The tables of letters are missing.");
  std::string plain;
  folding->normalize(icu::UnicodeString::fromUTF8(name), status).toUTF8String(plain);
  plain = Strings::Replace(Strings::Replace(plain, "ı", "i"), "i\u0307", "i");
  return std::string(Strings::Trim(plain));
}

// Nobody is called so, or an operator who names an account by its id could mean another one.
bool IsLikeAnId(const std::string& name) {
  return name.size() == 2 * kIdBytes && name.find_first_not_of("0123456789abcdef") == std::string::npos;
}

// An account is linked to a device as "<id>-<provider> <generation>". A reset begins a new generation.
struct AccountLink {
  explicit AccountLink(const std::string& text)
      : name(text.substr(0, text.find(' '))),
        account(name.substr(0, name.find('-'))),
        generation(Json::Node(text.substr(std::min(text.size(), name.size() + 1))).Int()) {}

  bool IsTrueOf(const Document& stored) const { return stored.IsFound() && stored["generation"].Int() == generation; }

  std::string name;
  std::string account;
  int generation;
};

bool IsLinked(const Document& device, const Document& account) {
  return std::ranges::any_of(device["links"].Items(),
                             [&](const FieldValue& item) { return AccountLink(item.Text()).account == account.Id(); });
}

// Whoever reads what is stored cannot sign in with it.
std::string Sealed(const std::string& proof) { return Digest::Hex(Digest::Sha256(proof)); }

bool IsProof(const Document& account, const std::string& proof) {
  const std::string& stored = account["proof"].Text();
  // Old accounts have it unsealed.
  return Digest::AreEqual(PasswordProof::IsPlausible(stored) ? Sealed(stored) : stored, Sealed(proof));
}

DocumentList AccountsNamed(DocumentStore& store, const std::string& name) {
  const std::string plain = Plain(name);
  for (const std::string& form : {HalfPlain(name), plain}) {
    DocumentList found = store.Read({kPeople, "", {{"name", Is::Equal, form}}}, std::nullopt);
    if (!found.documents.empty()) return found;
  }
  const std::string id = Get(store, kNames, SignedToken::MarkOf(plain))["account"].Text();
  return id.empty() ? DocumentList() : store.Read(DocumentSelection::Of(Concat(kPeople, "/", id)), std::nullopt);
}

// Of accounts that are stored under another form. Where two have the same, each is found by his own only.
void EnterPlainNames(DocumentStore& store) {
  std::vector<DocumentWrite> writes;
  for (const Document& account : store.Read({kPeople}, std::nullopt)) {
    const std::string plain = Plain(account["name"].Text());
    if (plain != account["name"].Text())
      writes.push_back(
          {WriteKind::Create, Concat(kNames, "/", SignedToken::MarkOf(plain)), {{"account", account.Id()}}});
  }
  store.WriteEach(writes, DateTime());
}

}  // namespace

int AccountKeeper::Tries::MinutesLeft(const std::string& whose, int most) {
  const std::scoped_lock lock(mutex);
  const auto known = entries.find(whose);
  const int64_t left = known == entries.end() ? 0 : known->second.until - SignedToken::RealNow();
  return left > 0 && known->second.count >= most ? int(left / 60 + 1) : 0;
}

void AccountKeeper::Tries::Count(const std::string& whose) {
  const std::scoped_lock lock(mutex);
  const int64_t now = SignedToken::RealNow();
  if (entries.size() >= tidyAt) {
    std::erase_if(entries, [now](const auto& one) { return one.second.until < now; });
    tidyAt = std::max(kFewCounted, 2 * entries.size());
  }
  Entry& entry = entries[whose];
  if (entry.until < now) entry = {0, now + kTriesSeconds};
  ++entry.count;
}

AccountKeeper::AccountKeeper(DocumentStore& store) {
  // Of several servers that start at once, one makes it.
  if (const Document none = Get(store, kKeys, "signing"); !none.IsFound())
    Put(store, none, WriteKind::Create, {{"secret", Digest::Hex(Signature::RandomBytes(kSecretBytes))}});
  secretKey = Get(store, kKeys, "signing")["secret"].Text();
  if (secretKey.size() != 2 * kSecretBytes) throw std::runtime_error("The database has no signing key.");
  passKey = Digest::Hex(Digest::HmacSha256(secretKey, "passes"));
  if (const Document none = Get(store, kKeys, "names"); !none.IsFound()) {
    EnterPlainNames(store);
    Put(store, none, WriteKind::Create, {{"arePlain", true}});
  }
}

std::string AccountKeeper::SecretOf(const std::string& device, const std::string& salt) const {
  return salt + Digest::Hex(Digest::HmacSha256(secretKey, Concat("device ", salt, " ", device)));
}

// The secret counts only once it has been used, so a device that never got the answer can ask again, and who asks for
// thousands fills nothing.
HttpAnswer AccountKeeper::AdmitDevice(DocumentStore& store, const Json::Node& question) {
  const std::string device = TextOf(question, "device");
  if (device.empty()) return Malformed();
  if (Get(store, kDevices, SignedToken::MarkOf(device))["used"].Bool()) return UnknownDevice();
  Json::Node answer;
  answer.Set("secret", SecretOf(device, Digest::Hex(Signature::RandomBytes(kSaltBytes))));
  answer.Set("key", Digest::Hex(Signature::PublicKeyOf(Signature::FromHex(secretKey).value_or(""))));
  return AsJson(200, answer);
}

std::optional<Document> AccountKeeper::FindDevice(DocumentStore& store, const Json::Node& question) const {
  const std::string name = TextOf(question, "device");
  const std::string secret = TextOf(question, "secret");
  if (name.empty() || secret.empty()) return {};
  Document device = Get(store, kDevices, SignedToken::MarkOf(name));
  // One that was only given out is from before they could be told by themselves.
  const bool isHis = Digest::AreEqual(device["secret"].Text(), Digest::Hex(Digest::Sha256(secret)));
  if (device["used"].Bool()) return isHis ? std::optional(std::move(device)) : std::nullopt;
  const bool isGiven = isHis || Digest::AreEqual(SecretOf(name, secret.substr(0, 2 * kSaltBytes)), secret);
  return isGiven ? std::optional(Document{.path = device.path, .version = device.version}) : std::nullopt;
}

// Two of its requests may be the first.
std::optional<Document> AccountKeeper::Enter(DocumentStore& store, const Document& device,
                                             const Json::Node& question) const {
  const Fields fields = {{"secret", Digest::Hex(Digest::Sha256(TextOf(question, "secret")))},
                         {"since", SignedToken::RealNow()},
                         {"used", true}};
  Put(store, device, WriteKind::Set, fields);
  return FindDevice(store, question);
}

Json::Node AccountKeeper::MakePass(DocumentStore& store, const Document& device, const std::string& name) const {
  std::vector<std::string> marks = {SignedToken::MarkOf(name)};
  Json::Node accounts = Json::Node::List();
  int64_t since = device["since"].AsInteger().value_or(0);
  for (const FieldValue& item : device["links"].Items()) {
    const AccountLink link(item.Text());
    const Document account = Get(store, kPeople, link.account);
    if (!link.IsTrueOf(account)) continue;
    marks.push_back(SignedToken::MarkOf(link.name));
    accounts.Add(item.Text());
    if (account["devices"].Contains(device.Id())) since = std::min(since, account["since"].AsInteger().value_or(0));
  }
  Json::Node claims = Json::Node::Object();
  claims.Set("accounts", std::move(accounts));
  claims.Set("since", since);
  Json::Node answer;
  answer.Set("pass", SignedToken::MakePass(passKey, marks, SignedToken::RealNow() + kPassSeconds, std::move(claims)));
  answer.Set("seconds", kPassSeconds);
  return answer;
}

bool AccountKeeper::IsCurrent(DocumentStore& store, FreshCopies& copies, const Json::Node& pass) {
  return std::ranges::all_of(pass["accounts"], [&](const Json::Node& item) {
    const AccountLink link(item.Text());
    return copies.Holds(store, Concat(kPeople, "/", link.account),
                        [&](const Document& account) { return link.IsTrueOf(account); });
  });
}

HttpAnswer AccountKeeper::RenewPass(DocumentStore& store, const std::optional<Document>& device,
                                    const Json::Node& question) const {
  return device ? AsJson(200, MakePass(store, *device, TextOf(question, "device"))) : UnknownDevice();
}

// It belongs to the name, whether that has an account or not: so nobody learns by it which do.
std::string AccountKeeper::SaltOf(const std::string& name) const {
  return Digest::HmacSha256(secretKey, Concat("salt ", name));
}

HttpAnswer AccountKeeper::TellSalt(DocumentStore& store, const Json::Node& question) const {
  std::string name = Plain(TextOf(question, "name"));
  if (name.empty()) return Malformed();
  for (const Document& account : AccountsNamed(store, TextOf(question, "name"))) name = account["name"].Text();
  Json::Node answer;
  answer.Set("salt", Digest::ToBase64(SaltOf(name)));
  return AsJson(200, answer);
}

HttpAnswer AccountKeeper::SignIn(DocumentStore& store, const std::optional<Document>& device,
                                 const Json::Node& question, const std::string& address, const std::string& household) {
  const std::string name = Plain(TextOf(question, "name"));
  const std::string proof = TextOf(question, "proof");
  if (name.empty() || !PasswordProof::IsPlausible(proof) || !IsProvider(TextOf(question, "provider")))
    return Malformed();
  if (!device) return {403, "That is not this device's secret.\n"};
  const std::string onDevice = Concat("device ", device->Id(), " ", name);
  const int minutesOnDevice = tries.MinutesLeft(onDevice, kMostTriesOnDevice);
  if (question["new"].Bool()) {
    const std::string madeThere = "made " + device->Id();
    if (const int minutes = tries.MinutesLeft(madeThere, kMostMadeOnDevice); minutes > 0) return TooManyTries(minutes);
    Document account = MakeAccount(store, name, proof);
    if (account.IsFound()) tries.Count(madeThere);
    // The answer to whoever has made it may have been lost.
    if (!account.IsFound() && minutesOnDevice == 0) {
      tries.Count(onDevice);
      for (const Document& one : AccountsNamed(store, TextOf(question, "name"))) {
        if (IsLinked(*device, one) && IsProof(one, proof)) account = one;
      }
    }
    if (!account.IsFound()) return {409, "That name is taken.\n"};
    return Link(store, *device, account, question);
  }

  // Where a network has households, one of them must not keep all others from signing in.
  const std::string& home = household.empty() ? address : household;
  const std::string byNetwork = "network " + address;
  const std::string byAddress = "address " + home;
  const std::string byName = "name " + name;
  const std::string byBoth = Concat("both ", home, " ", name);
  const std::string fromThere = Concat("there ", address, " ", name);
  DocumentList accounts = AccountsNamed(store, TextOf(question, "name"));
  // However many guess from elsewhere, she has a try on her new phone.
  const bool isNewThere = tries.MinutesLeft(fromThere, 1) == 0;
  const int minutes = std::max(
      {tries.MinutesLeft(byNetwork, kMostTriesFromNetwork), tries.MinutesLeft(byAddress, kMostTriesFromAddress),
       isNewThere ? 0 : tries.MinutesLeft(byName, kMostTriesForName), tries.MinutesLeft(byBoth, kMostTriesForBoth)});
  if (minutes > 0) {
    // Others must not be able to lock a player out of the device that he plays on.
    std::erase_if(accounts.documents, [&](const Document& one) { return !IsLinked(*device, one); });
    if (accounts.documents.empty()) return TooManyTries(minutes);
    if (minutesOnDevice > 0) return TooManyTries(std::min(minutes, minutesOnDevice));
  }
  Document opened;
  for (const Document& one : accounts) {
    if (IsProof(one, proof)) opened = one;
  }
  if (opened.IsFound()) return Link(store, *device, opened, question);
  for (const std::string& whose : {byNetwork, byAddress, byName, byBoth, fromThere, onDevice}) tries.Count(whose);
  return {401, "The name and the password do not go together.\n"};
}

// A name belongs to one account, or else a guess would be one at the passwords of all who chose it.
Document AccountKeeper::MakeAccount(DocumentStore& store, const std::string& name, const std::string& proof) const {
  if (IsLikeAnId(name) || !AccountsNamed(store, name).documents.empty()) return {};
  const std::string id = Digest::Hex(Signature::RandomBytes(kIdBytes));
  const Fields fields = {
      {"name", name}, {"proof", Sealed(proof)}, {"generation", 1}, {"since", SignedToken::RealNow()}};
  const std::vector<DocumentWrite> writes = {
      {WriteKind::Create, Concat(kPeople, "/", id), fields},
      {WriteKind::Create, Concat(kNames, "/", SignedToken::MarkOf(name)), {{"account", id}}}};
  return store.Commit({.writes = writes}) == CloudResult::Done ? Get(store, kPeople, id) : Document();
}

HttpAnswer AccountKeeper::Link(DocumentStore& store, const Document& device, const Document& account,
                               const Json::Node& question) const {
  const std::string provider = TextOf(question, "provider");
  const std::string id = Concat(account.Id(), "-", provider);
  const std::string link = Concat(id, " ", account["generation"].Int());
  std::vector<FieldValue> links = device["links"].Items();
  std::erase_if(links, [&](const FieldValue& item) { return AccountLink(item.Text()).name == id; });
  if (links.size() >= kMostLinks) links.erase(links.begin());
  links.emplace_back(link);
  if (!Put(store, device, WriteKind::Merge, {{"links", FieldValue::List(links)}}))
    return {503, "The device is signing in already.\n"};
  Fields noted = {{"names", FieldValue::Union(id)}};
  if (account["devices"].Items().size() < kMostDevices) noted["devices"] = FieldValue::Union(device.Id());
  store.Commit({.writes = {{WriteKind::Update, account.path, std::move(noted)}}});

  Json::Node claims;
  claims.Set("id", id);
  claims.Set("email", id);
  claims.Set("issuer", provider);
  claims.Set("audience", question["audience"].Text());
  claims.Set("nonce", question["nonce"].Text());
  claims.Set("until", SignedToken::RealNow() + kTokenSeconds);
  Json::Node answer = MakePass(store, Get(store, kDevices, device.Id()), TextOf(question, "device"));
  answer.Set("id", id);
  answer.Set("token", SignedToken::MakeSealed(secretKey, claims));
  return AsJson(200, answer);
}

std::vector<std::string> AccountKeeper::Find(DocumentStore& store, const std::string& nameOrId) {
  if (IsDocumentPath(Concat(kPeople, "/", nameOrId)) && Get(store, kPeople, nameOrId).IsFound()) return {nameOrId};
  std::vector<std::string> ids;
  for (const Document& one : AccountsNamed(store, nameOrId)) ids.push_back(one.Id());
  return ids;
}

std::string AccountKeeper::ResetPassword(DocumentStore& store, const std::string& id) const {
  const Document account = Get(store, kPeople, id);
  const std::string password = Digest::Hex(Signature::RandomBytes(6));
  const Fields changes = {{"proof", Sealed(PasswordProof::Make(password, SaltOf(account["name"].Text())))},
                          {"generation", FieldValue::Increment(1)}};
  if (!Put(store, account, WriteKind::Update, changes)) throw std::runtime_error("The account is being changed.");
  return password;
}

std::set<std::string> AccountKeeper::NamesOf(DocumentStore& store, const std::string& id) {
  const Document account = Get(store, kPeople, id);
  std::set<std::string> names;
  for (const FieldValue& name : account["names"].Items()) names.insert(name.Text());
  return names;
}

void AccountKeeper::PartFromOthers(DocumentStore& store, const std::set<std::string>& names, const std::string& owners,
                                   const std::vector<std::string>& fields) {
  const auto accountsIn = [&](const Fields& entries) {
    std::set<std::string> accounts;
    for (const auto& [field, value] : entries) {
      if (std::ranges::count(fields, field) == 0) continue;
      for (const FieldValue& account : value.IsList() ? value.Items() : std::vector{value})
        accounts.insert(account.Text());
    }
    return accounts;
  };
  const auto isHis = [&](const std::string& account) { return names.contains(account); };
  std::map<std::string, Fields> remaining;
  for (const std::string& name : names) {
    for (const std::string& field : fields) {
      // In old documents an account stands alone.
      for (const Is test : {Is::Contains, Is::Equal}) {
        for (const Document& player : store.Read({owners, "", {{field, test, name}}}, std::nullopt))
          remaining[player.path] = player.GetFields();
      }
    }
  }
  for (auto& [path, entries] : remaining) {
    std::set<std::string> staying = names;
    const std::set<std::string> first = accountsIn(Get(store, kFirstOwners, Document{.path = path}.Id()).GetFields());
    if (std::ranges::none_of(first, isHis)) staying.insert(first.begin(), first.end());
    for (auto& [field, value] : entries) {
      std::vector<FieldValue> accounts = value.IsList() ? value.Items() : std::vector{value};
      std::erase_if(accounts, [&](const FieldValue& account) { return !staying.contains(account.Text()); });
      value = FieldValue::List(accounts);
    }
    std::erase_if(entries, [](const auto& entry) { return entry.second.Items().empty(); });
    store.Commit({.writes = {{WriteKind::Set, path, entries}}});
  }
}

void AccountKeeper::NoteFirstOwners(DocumentStore& store, const Document& entry, const std::string& deviceField) {
  const Document known = Get(store, kFirstOwners, entry.Id());
  const auto isAccount = [&](const auto& field) { return field.first != deviceField; };
  if (std::ranges::any_of(known.GetFields(), isAccount)) return;
  const bool isGuest = std::ranges::none_of(entry.GetFields(), isAccount);
  Fields noted;
  for (const auto& field : entry.GetFields()) {
    if (isAccount(field) || (isGuest && !known.IsFound()))
      noted[field.first] = field.second.IsList() ? field.second : FieldValue::List({field.second});
  }
  if (!noted.empty()) Put(store, known, WriteKind::Merge, noted);
}

std::set<std::string> AccountKeeper::FirstPlayersOf(DocumentStore& store, const std::set<std::string>& names,
                                                    const std::vector<std::string>& fields) {
  std::set<std::string> players;
  for (const std::string& name : names) {
    for (const std::string& field : fields) {
      for (const Document& first : store.Read({kFirstOwners, "", {{field, Is::Contains, name}}}, std::nullopt))
        players.insert(first.Id());
    }
  }
  return players;
}

bool AccountKeeper::GiveBackToDevice(DocumentStore& store, const std::string& account, const std::string& owners,
                                     const std::string& player, const std::string& deviceField) {
  const FieldValue devices = Get(store, kPeople, account)["devices"];
  const FieldValue first = Get(store, kFirstOwners, player)[deviceField];
  for (const FieldValue& device : first.Items()) {
    if (!devices.Contains(SignedToken::MarkOf(device.Text()))) continue;
    std::vector<DocumentWrite> writes;
    for (const Document& other : store.Read({owners, "", {{deviceField, Is::Equal, device}}}, std::nullopt))
      writes.push_back({WriteKind::Update, other.path, {{deviceField, FieldValue::DeleteField()}}});
    writes.push_back({WriteKind::Set, Concat(owners, "/", player), {{deviceField, device}}});
    return store.Commit({.writes = writes}) == CloudResult::Done;
  }
  return false;
}

void AccountKeeper::GiveBack(DocumentStore& store, const std::set<std::string>& names, const std::string& owners,
                             const std::string& player) {
  Fields entry = Get(store, kFirstOwners, player).GetFields();
  std::vector<DocumentWrite> writes;
  for (auto& [field, value] : entry) {
    std::vector<FieldValue> accounts = value.Items();
    std::erase_if(accounts, [&](const FieldValue& account) { return !names.contains(account.Text()); });
    // An account leads to one player only.
    for (const FieldValue& account : accounts) {
      for (const Document& other : store.Read({owners, "", {{field, Is::Contains, account}}}, std::nullopt)) {
        if (other.Id() != player)
          writes.push_back({WriteKind::Update, other.path, {{field, FieldValue::Remove(FieldValue::List({account}))}}});
      }
    }
    value = FieldValue::List(accounts);
  }
  std::erase_if(entry, [](const auto& one) { return one.second.Items().empty(); });
  writes.push_back({WriteKind::Set, Concat(owners, "/", player), entry});
  if (store.Commit({.writes = writes}) != CloudResult::Done) throw std::runtime_error("The player is being changed.");
}

bool AccountKeeper::WasGiven(DocumentStore& store, const std::string& id, const std::set<std::string>& marks) {
  const Document note = Get(store, kIds, id);
  return std::ranges::any_of(note["marks"].Items(),
                             [&](const FieldValue& mark) { return marks.contains(mark.Text()); });
}
