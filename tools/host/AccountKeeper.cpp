#include "tools/host/AccountKeeper.h"

#include <unicode/normalizer2.h>

#include <algorithm>

#include "engine/cloud/SignedToken.h"
#include "engine/files/Crypto.h"
#include "engine/files/PasswordHash.h"
#include "engine/files/Signature.h"
#include "engine/objects/Strings.h"
#include "tools/host/WrongPasswords.h"

namespace {

constexpr std::string_view kKey = "Server/accounts/Keys/signing";
constexpr std::string_view kDevices = "Server/accounts/Devices/";
constexpr std::string_view kPeople = "Server/accounts/People/";
constexpr std::string_view kNames = "Server/accounts/Names/";
// The ways to sign in that the game offers. An account has its own id for each of them, for example "0123ab-Google".
constexpr const char* kProviders[] = {"Google", "Apple", "Facebook"};

constexpr size_t kSecretBytes = 32;
constexpr size_t kSaltBytes = 16;
constexpr size_t kIdBytes = 10;
constexpr int64_t kSessionTokenSeconds = 600;
constexpr int64_t kTokenSeconds = 3600;
constexpr size_t kMaxLinks = 20;
constexpr size_t kLongestText = 200;

HttpAnswer AsJson(int status, const Json::Node& node) { return {status, node.ToText(), "application/json"}; }
HttpAnswer Malformed() { return {400, "The question is not complete.\n"}; }
HttpAnswer UnknownDevice() { return {401, "That is not this device's secret.\n"}; }

std::string TextOf(const Json::Node& question, std::string_view name) {
  const std::string& text = question[name].Text();
  return text.size() <= kLongestText ? text : "";
}

// Returns the form of a name by which accounts are found. "Hazel" and "hazel " are the same name. So are "Éva" and
// "éva", however the accent is encoded, and "Işıl" and "ışıl", because "ı" counts as "i".
std::string NormalizedName(const std::string& name) {
  UErrorCode status = U_ZERO_ERROR;
  const icu::Normalizer2* const folding = icu::Normalizer2::getNFKCCasefoldInstance(status);
  if (U_FAILURE(status)) throw std::runtime_error("The tables of letters are missing.");
  std::string plain;
  folding->normalize(icu::UnicodeString::fromUTF8(name), status).toUTF8String(plain);
  plain = Strings::Replace(Strings::Replace(plain, "ı", "i"), "i\u0307", "i");
  return std::string(Strings::Trim(plain));
}

// Returns the hash that is stored instead of a secret. Nobody who reads the database can sign in with a hash.
std::string HashOf(const std::string& secret) { return Crypto::Hex(Crypto::Sha256(secret)); }

// An account that has signed in on a device. The device's document stores it as "<id>-<provider> <generation>". A
// password reset raises the account's generation, and the device must then sign in again.
struct AccountLink {
  explicit AccountLink(const std::string& text)
      : name(text.substr(0, text.find(' '))),
        account(name.substr(0, name.find('-'))),
        generation(Json::Node(text.substr(std::min(text.size(), name.size() + 1))).Int()) {}

  bool IsTrueOf(const Document& stored) const {
    return stored.IsFound() && stored.Id() == account && stored["generation"].Int() == generation;
  }

  std::string name;
  std::string account;
  int generation;
};

bool HasLink(const Document& device, const std::function<bool(const AccountLink&)>& test) {
  return std::ranges::any_of(device["links"].Items(),
                             [&](const FieldValue& item) { return test(AccountLink(item.Text())); });
}

// Returns a missing document if no account has this name. That takes as long as finding one, so that the time doesn't
// tell which names exist.
Document AccountNamed(DocumentStore& store, const std::string& name) {
  return store.Find(Concat(kPeople, store.Find(Concat(kNames, SignedToken::MarkOf(name)))["account"].Text("nobody")));
}

}  // namespace

AccountKeeper::AccountKeeper(DocumentStore& store) {
  // If several servers start at once, only one of them stores its key.
  if (const Document none = store.Find(std::string(kKey)); !none.IsFound())
    store.Merge(none, {{"secret", Crypto::Hex(Signature::RandomBytes(kSecretBytes))}});
  secretKey = store.Find(std::string(kKey))["secret"].Text();
  if (secretKey.size() != 2 * kSecretBytes) throw std::runtime_error("The database has no signing key.");
  sessionTokenKey = Crypto::Hex(Crypto::HmacSha256(secretKey, "passes"));
}

std::string AccountKeeper::SecretOf(const std::string& device, const std::string& salt) const {
  return salt + Crypto::Hex(Crypto::HmacSha256(secretKey, Concat("device ", salt, " ", device)));
}

// The secret isn't stored before the device uses it. So a device that never got the answer can ask again, and somebody
// who asks for thousands of secrets doesn't fill the database.
HttpAnswer AccountKeeper::AdmitDevice(DocumentStore& store, const Json::Node& question) const {
  const std::string device = TextOf(question, "device");
  if (device.empty()) return Malformed();
  if (store.Find(Concat(kDevices, SignedToken::MarkOf(device))).IsFound()) return UnknownDevice();
  Json::Node answer;
  answer.Set("secret", SecretOf(device, Crypto::Hex(Signature::RandomBytes(kSaltBytes))));
  answer.Set("key", Crypto::Hex(Signature::PublicKeyOf(Signature::FromHex(secretKey).value_or(""))));
  return AsJson(200, answer);
}

std::optional<Document> AccountKeeper::FindDevice(DocumentStore& store, const Json::Node& question) const {
  const std::string name = TextOf(question, "device");
  const std::string secret = TextOf(question, "secret");
  if (name.empty() || secret.empty()) return {};
  Document device = store.Find(Concat(kDevices, SignedToken::MarkOf(name)));
  const bool isHis = device.IsFound() ? Crypto::AreEqual(device["secret"].Text(), HashOf(secret))
                                      : Crypto::AreEqual(SecretOf(name, secret.substr(0, 2 * kSaltBytes)), secret);
  return isHis ? std::optional(std::move(device)) : std::nullopt;
}

// Checks the secret once more after storing it: two requests may both be the device's first, and only one of them is
// stored.
std::optional<Document> AccountKeeper::StoreSecret(DocumentStore& store, const Document& device,
                                                   const Json::Node& question) const {
  store.Merge(device, {{"secret", HashOf(TextOf(question, "secret"))}});
  return FindDevice(store, question);
}

Json::Node AccountKeeper::MakeSessionToken(DocumentStore& store, const Document& device,
                                           const std::string& name) const {
  std::vector<std::string> marks = {SignedToken::MarkOf(name)};
  Json::Node accounts = Json::Node::List();
  for (const FieldValue& item : device["links"].Items()) {
    const AccountLink link(item.Text());
    if (!link.IsTrueOf(store.Find(Concat(kPeople, link.account)))) continue;
    marks.push_back(SignedToken::MarkOf(link.name));
    accounts.Add(item.Text());
  }
  Json::Node claims = Json::Node::Object();
  claims.Set("accounts", std::move(accounts));
  Json::Node answer;
  answer.Set("pass", SignedToken::MakeSessionToken(sessionTokenKey, marks,
                                                   SignedToken::RealNow() + kSessionTokenSeconds, std::move(claims)));
  answer.Set("seconds", kSessionTokenSeconds);
  return answer;
}

bool AccountKeeper::IsCurrent(DocumentStore& store, FreshCopies& copies, const Json::Node& pass) {
  return std::ranges::all_of(pass["accounts"], [&](const Json::Node& item) {
    const AccountLink link(item.Text());
    return copies.Holds(store, Concat(kPeople, link.account),
                        [&](const Document& account) { return link.IsTrueOf(account); });
  });
}

HttpAnswer AccountKeeper::RenewSessionToken(DocumentStore& store, const std::optional<Document>& device,
                                            const Json::Node& question) const {
  return device ? AsJson(200, MakeSessionToken(store, *device, TextOf(question, "device"))) : UnknownDevice();
}

// Every name has a salt, whether an account has that name or not. Otherwise the salt would tell which names exist.
std::string AccountKeeper::SaltOf(const std::string& name) const {
  return Crypto::HmacSha256(secretKey, Concat("salt ", name));
}

HttpAnswer AccountKeeper::TellSalt(const Json::Node& question) const {
  const std::string name = NormalizedName(TextOf(question, "name"));
  if (name.empty()) return Malformed();
  Json::Node answer;
  answer.Set("salt", Crypto::ToBase64(SaltOf(name)));
  return AsJson(200, answer);
}

HttpAnswer AccountKeeper::RetryLater(int seconds) {
  Json::Node answer;
  answer.Set("minutes", (seconds + 59) / 60);
  HttpAnswer refusal = AsJson(429, answer);
  refusal.retryAfter = seconds;
  return refusal;
}

HttpAnswer AccountKeeper::SignIn(DocumentStore& store, const std::optional<Document>& device,
                                 const Json::Node& question, const std::function<int()>& admit) const {
  const std::string name = NormalizedName(TextOf(question, "name"));
  const std::string proof = TextOf(question, "proof");
  if (name.empty() || !PasswordHash::IsPlausible(proof) ||
      std::ranges::count(kProviders, question["provider"].Text()) == 0)
    return Malformed();
  if (!device) return {403, "That is not this device's secret.\n"};

  const HttpAnswer taken = {409, "That name is taken.\n"};
  Document account = AccountNamed(store, name);
  const bool isKnown = HasLink(*device, [&](const AccountLink& link) { return link.IsTrueOf(account); });
  const bool isNew = question["new"].Bool();
  // If the device is linked to the account already, it has just created the account and the answer was lost. It then
  // signs in below.
  if (isNew && !isKnown) {
    if (account.IsFound()) return taken;
    if (const int seconds = admit(); seconds > 0) return RetryLater(seconds);
    account = MakeAccount(store, name, proof);
    return account.IsFound() ? Link(store, device->path, account, question) : taken;
  }
  // A device on which the player has signed in has its own count of wrong passwords. So strangers who guess on other
  // devices can't lock the player out there. After a password reset, such a device first shares the count of all new
  // devices: its own may be full of tries with the old password.
  std::string place = isKnown ? device->path : WrongPasswords::PlaceOf(name);
  int seconds = WrongPasswords::CountTry(store, place);
  if (seconds > 0 && !isKnown &&
      HasLink(*device, [&](const AccountLink& link) { return link.account == account.Id(); }))
    seconds = WrongPasswords::CountTry(store, place = device->path);
  if (seconds > 0) return RetryLater(seconds);
  if (!Crypto::AreEqual(account["proof"].Text(), HashOf(proof)))
    return isNew ? taken : HttpAnswer{401, "The name and the password do not go together.\n"};
  WrongPasswords::TakeBack(store, place);
  return Link(store, device->path, account, question);
}

// Each name belongs to only one account. Otherwise one guess would be checked against the passwords of all accounts
// with that name.
Document AccountKeeper::MakeAccount(DocumentStore& store, const std::string& name, const std::string& proof) {
  const std::string id = Crypto::Hex(Signature::RandomBytes(kIdBytes));
  const std::vector<DocumentWrite> writes = {
      {WriteKind::Create, Concat(kPeople, id), {{"name", name}, {"proof", HashOf(proof)}, {"generation", 1}}},
      {WriteKind::Create, Concat(kNames, SignedToken::MarkOf(name)), {{"account", id}}}};
  return store.Commit({.writes = writes}) == CloudResult::Done ? store.Find(writes[0].path) : Document();
}

HttpAnswer AccountKeeper::Link(DocumentStore& store, const std::string& place, const Document& account,
                               const Json::Node& question) const {
  const Document device = store.Find(place);
  const std::string provider = TextOf(question, "provider");
  const std::string id = Concat(account.Id(), "-", provider);
  std::vector<FieldValue> links = device["links"].Items();
  std::erase_if(links, [&](const FieldValue& item) { return AccountLink(item.Text()).name == id; });
  if (links.size() >= kMaxLinks) links.erase(links.begin());
  links.emplace_back(Concat(id, " ", account["generation"].Int()));
  if (!store.Merge(device, {{"links", FieldValue::List(links)}})) return {503, "The device is signing in already.\n"};

  Json::Node claims;
  claims.Set("id", id);
  claims.Set("email", id);
  claims.Set("issuer", provider);
  claims.Set("audience", question["audience"].Text());
  claims.Set("nonce", question["nonce"].Text());
  claims.Set("until", SignedToken::RealNow() + kTokenSeconds);
  Json::Node answer = MakeSessionToken(store, store.Find(place), TextOf(question, "device"));
  answer.Set("id", id);
  answer.Set("token", SignedToken::MakeAsymmetric(secretKey, claims));
  return AsJson(200, answer);
}

std::optional<AccountKeeper::Reset> AccountKeeper::ResetPassword(DocumentStore& store, const std::string& name) const {
  const Document account = AccountNamed(store, NormalizedName(name));
  if (!account.IsFound()) return {};
  const std::string password = Crypto::Hex(Signature::RandomBytes(6));
  const std::string proof = PasswordHash::Make(password, SaltOf(NormalizedName(name)));
  if (!store.Merge(account, {{"proof", HashOf(proof)}, {"generation", FieldValue::Increment(1)}}))
    throw std::runtime_error("The account is being changed.");
  WrongPasswords::Forget(store, WrongPasswords::PlaceOf(NormalizedName(name)));
  return Reset{account.Id(), password};
}

std::vector<std::string> AccountKeeper::NamesOf(const std::string& account) {
  std::vector<std::string> names;
  for (const char* const provider : kProviders) names.push_back(Concat(account, "-", provider));
  return names;
}

bool AccountKeeper::HasBeenOn(DocumentStore& store, const std::string& device, const std::string& account) {
  return HasLink(store.Find(Concat(kDevices, SignedToken::MarkOf(device))),
                 [&](const AccountLink& link) { return link.account == account; });
}
