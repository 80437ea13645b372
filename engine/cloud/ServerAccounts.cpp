#include "engine/cloud/ServerAccounts.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <filesystem>
#include <fstream>
#include <mutex>

#include "engine/cloud/ServerConnection.h"
#include "engine/cloud/SignedToken.h"
#include "engine/device/PasswordDialog.h"
#include "engine/files/Crypto.h"
#include "engine/files/PasswordHash.h"
#include "engine/files/Signature.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/Strings.h"
#include "engine/run/Device.h"
#include "engine/run/Workers.h"
#include "engine/ui/Terms.h"

namespace {

constexpr std::string_view kSecretsFile = "cloud/servers.json";
constexpr std::string_view kDevice = "device";
constexpr size_t kDeviceBytes = 20;
constexpr double kAnswerSeconds = 6;
// How long before its end a session token is replaced.
constexpr std::chrono::seconds kMargin{30};
constexpr std::chrono::seconds kPauseAfterFailure{2};
constexpr std::chrono::seconds kLongestRest{10};

constexpr int kOk = 200;
constexpr int kNotBelieved = 401;
constexpr int kTaken = 409;
constexpr int kTooMany = 429;

TokenClaims ClaimsIn(const Json::Node& claims) {
  const auto text = [&](std::string_view name) { return claims[name].AsText().value_or(""); };
  return {text("id"), text("email"), text("issuer"), text("audience"), text("nonce")};
}

// Replaces the whole file, which only its owner can read. UserFiles cannot do this, because it must not be used on
// workers.
void WriteOwnFile(const std::filesystem::path& file, std::string_view text) {
  namespace fs = std::filesystem;
  std::error_code ignored;
  fs::create_directories(file.parent_path(), ignored);
  const fs::path unfinished = file.string() + ".new";
  std::ofstream stream(unfinished);
  fs::permissions(unfinished, fs::perms::owner_read | fs::perms::owner_write, ignored);
  stream << text;
  stream.close();
  // Keep the old file if the new one is not safely on the disk. Without its secret, the server would take this for
  // another device.
  if (!stream || !FlushToDisk(unfinished)) return;
  fs::rename(unfinished, file, ignored);
  FlushToDisk(file.parent_path());
}

std::string NewName() { return Crypto::Hex(Signature::RandomBytes(kDeviceBytes)); }

// Reads the file with this device's id, and with the secrets that servers have given to it, by the servers' addresses.
Json::Node ReadAgreements(const std::filesystem::path& file) {
  Json::Node all = Json::Parse(ReadWholeFile(file).value_or(""));
  return all.IsObject() ? all : Json::Node::Object();
}

}  // namespace

// The device's secrets for one server, and its session token. Can be used from any thread.
class ServerAccounts::Session {
 public:
  explicit Session(const std::string& given)
      : address(given.ends_with('/') ? given : given + "/"),
        device(Device::Current().id),
        file(UserFiles::PathOf(kSecretsFile)),
        connection(address) {
    Load();
  }

  // The functions up to EndSoon never wait for a request.
  std::string DeviceId() {
    const std::scoped_lock lock(noting);
    return current.Text(kDevice, device);
  }
  std::string PublicKey() {
    const std::scoped_lock lock(noting);
    return current["key"].Text();
  }
  int64_t ServerNow() const { return SignedToken::RealNow() + secondsAhead; }
  void EndSoon() { connection.EndWithin(ServerConnection::kFarewellSeconds); }

  // Returns a session token, or "" if the server cannot be reached. Gets a new token if the last one has expired or the
  // server has refused it.
  std::string SessionToken(bool wasRefused) {
    const std::scoped_lock lock(mutex);
    if (!wasRefused && Clock::now() < until) return sessionToken;
    if (!wasRefused && Clock::now() < nextTry) return {};
    const ServerConnection::Answer answer = Renew();
    nextTry = Clock::now() + std::max(kPauseAfterFailure, std::chrono::seconds(answer.retryAfter));
    return sessionToken;
  }

  // Signs the player in. The password does not leave this device; the server gets only a hash of it.
  ServerConnection::Answer SignIn(Json::Node form, const std::string& password) {
    std::unique_lock lock(mutex);
    // Get a session token first, which shows whether the server accepts this device's secret. If it does not, return no
    // answer. Its 401 would look as if the password were wrong.
    if (const ServerConnection::Answer answer = Renew(); answer.status != kOk)
      return answer.status == kNotBelieved ? ServerConnection::Answer() : answer;
    const ServerConnection::Answer salt = Ask("accounts/salt", form);
    if (salt.status != kOk) return salt;
    // Unlock while the password is hashed, which takes long. Other threads need session tokens in the meantime.
    lock.unlock();
    form.Set("proof",
             PasswordHash::Make(password, Crypto::FromBase64(Json::Parse(salt.body)["salt"].Text()).value_or("")));
    lock.lock();
    ServerConnection::Answer answer = Ask("accounts/sign-in", form);
    if (answer.status == kOk) StoreSessionToken(Json::Parse(answer.body));
    return answer;
  }

 private:
  // Is not affected when the player sets the device's clock.
  using Clock = std::chrono::steady_clock;

  void StoreSessionToken(const Json::Node& answer) {
    sessionToken = answer["pass"].Text();
    until = Clock::now() + std::chrono::seconds(answer["seconds"].AsInteger().value_or(0)) - kMargin;
  }

  ServerConnection::Answer Renew() {
    // Load again if there are no secrets. The folder may not have been readable until now.
    if (agreements.Size() == 0) Load();
    sessionToken.clear();
    until = {};
    ServerConnection::Answer answer = TryAll();
    if (answer.status == kNotBelieved) answer = RegisterAgain();
    if (answer.status == kOk) StoreSessionToken(Json::Parse(answer.body));
    return answer;
  }

  // Asks for a session token with each secret that this server has ever given. The secret that works moves to the
  // front, and is tried first from then on.
  ServerConnection::Answer TryAll() {
    ServerConnection::Answer answer{.status = kNotBelieved};
    for (auto tried = agreements.begin(); tried != agreements.end() && answer.status == kNotBelieved; ++tried) {
      answer = Ask("accounts/pass", {}, *tried);
      if (answer.status != kOk || tried == agreements.begin()) continue;
      std::rotate(agreements.begin(), tried, tried + 1);
      Store();
      break;
    }
    return answer;
  }

  // Called if the server accepts none of the secrets. Gets a new secret, and if necessary a new id for this device.
  // There are three possible reasons: the address leads to another database now, a secret was lost, or something
  // between the game and the server has refused all requests for a while. In the last case, the old secrets still work,
  // and the new one proves that the server can be reached again. So the old ones are tried once more first.
  ServerConnection::Answer RegisterAgain() {
    ServerConnection::Answer answer;
    Json::Node fresh;
    for (const std::string& name : {device, NewName()}) {
      fresh = {};
      fresh.Set(kDevice, name);
      answer = Post("accounts/device", fresh);
      if (answer.status != kNotBelieved) break;
    }
    if (answer.status != kOk) return answer;
    for (const Json::Node& told : Json::Parse(answer.body)) fresh.Set(told.Key(), told);
    agreements.Add(fresh);
    // Store the new secret before its first use. From then on, the server knows the device by it.
    Store();
    answer = TryAll();
    const bool isUnused = answer.status == kNotBelieved || (answer.status == kOk && agreements[0] != fresh);
    if (!isUnused) return answer;
    std::vector<Json::Node> others(agreements.begin(), agreements.end() - 1);
    agreements = Json::Node::List(std::move(others));
    Store();
    return answer;
  }

  void Load() {
    const Json::Node all = ReadAgreements(file);
    const Json::Node& known = all[address];
    // Older games stored only one secret for each server, without the device's id.
    agreements = known.IsObject() ? Json::Node::List({known}) : known;
    for (Json::Node& one : agreements) one.Set(kDevice, one.Text(kDevice, all.Text(kDevice, device)));
    GoByFirst();
  }

  void Store() {
    Json::Node all = ReadAgreements(file);
    all.Set(address, agreements);
    WriteOwnFile(file, all.ToText());
    GoByFirst();
  }

  void GoByFirst() {
    const std::scoped_lock lock(noting);
    current = agreements[0];
  }

  ServerConnection::Answer Ask(std::string_view path, Json::Node question) {
    return Ask(path, std::move(question), agreements[0]);
  }
  ServerConnection::Answer Ask(std::string_view path, Json::Node question, const Json::Node& agreement) {
    question.Set(kDevice, agreement[kDevice].Text());
    question.Set("secret", agreement["secret"].Text());
    return Post(path, question);
  }

  ServerConnection::Answer Post(std::string_view path, const Json::Node& question) {
    const auto limit = Clock::now() + kLongestRest;
    while (true) {
      ServerConnection::Answer answer = connection.Post(path, question.ToText(), {}, kAnswerSeconds);
      if (answer.time) secondsAhead = answer.time->UnixMilliseconds() / 1000 - SignedToken::RealNow();
      const bool isOurs = Json::Parse(answer.body).IsObject();
      // The proxy in front of the server limits the requests from one address, and many players may share this one.
      // Wait and try again.
      if (answer.status == kTooMany && !isOurs && connection.Rest(limit)) continue;
      // A public network may answer with its own sign-in page. That counts as no answer.
      const bool isPage = !isOurs && (answer.status == kOk || answer.status == kTooMany);
      return isPage ? ServerConnection::Answer() : answer;
    }
  }

  const std::string address;
  // The device's own id. On a server where this id was taken, the device has another one.
  const std::string device;
  const std::filesystem::path file;
  std::mutex mutex;
  ServerConnection connection;
  // The secrets from this server. Each has the server's public key, and the device's id that belongs to it.
  Json::Node agreements;
  std::string sessionToken;
  Clock::time_point until;
  Clock::time_point nextTry;

  std::mutex noting;
  Json::Node current;
  std::atomic<int64_t> secondsAhead = 0;
};

ServerAccounts::ServerAccounts(const std::string& address) : session(std::make_shared<Session>(address)) {}

std::string ServerAccounts::DeviceIdIn(const std::filesystem::path& dataFolder) {
  const std::filesystem::path file = dataFolder / kSecretsFile;
  Json::Node all = ReadAgreements(file);
  if (const std::string& known = all[kDevice].Text(); !known.empty()) return known;
  std::string device = NewName();
  all.Set(kDevice, device);
  WriteOwnFile(file, all.ToText());
  return device;
}

std::function<std::string(bool)> ServerAccounts::SessionTokenSource() {
  return [session = session](bool wasRefused) { return session->SessionToken(wasRefused); };
}

void ServerAccounts::EndSoon() { session->EndSoon(); }

std::string ServerAccounts::DeviceId() const { return session->DeviceId(); }

std::optional<TokenClaims> ServerAccounts::Verify(std::string_view token) const {
  const Json::Node claims = SignedToken::ReadAsymmetric(session->PublicKey(), token, session->ServerNow());
  return claims.IsNull() ? std::nullopt : std::optional(ClaimsIn(claims));
}

Promise<SignInAnswer> ServerAccounts::Ask(const SignInRequest& request) {
  // Each dialog has its own answer. Otherwise, if the player closes a dialog while a request is running, that request
  // could answer the next dialog.
  const auto answer = std::make_shared<SignInAnswer>(SignInAnswer{CloudResult::Cancelled});
  const auto send = [this, request, answer](const SignInForm& form) { return Send(request, form, answer); };
  return PasswordDialog::Open(send).Then(this, [answer] { return *answer; });
}

// Sends the form to the server. Resolves to an error message for the dialog, or to "" if the player is signed in.
Promise<std::string> ServerAccounts::Send(const SignInRequest& request, const SignInForm& form,
                                          std::shared_ptr<SignInAnswer> answer) {
  Json::Node question = Json::Node::Object();
  question.Set("name", form.name);
  question.Set("new", form.isNew);
  question.Set("provider", request.provider);
  question.Set("audience", request.audience);
  question.Set("nonce", request.nonce);
  const Promise<std::string> told;
  const auto heard = std::make_shared<ServerConnection::Answer>();
  const auto finish = [told, heard, request, answer, name = form.name] {
    const Json::Node said = Json::Parse(heard->body);
    if (heard->status == kOk) {
      const std::string token = said["token"].Text();
      const std::string id = said["id"].Text();
      *answer = {CloudResult::Done, {request.provider, id, name, id, "", token}};
      return told.Resolve("");
    }
    if (heard->status == kNotBelieved) return told.Resolve(Terms::Get("signin.wrong"));
    if (heard->status == kTaken) return told.Resolve(Terms::Get("signin.taken"));
    if (heard->status == kTooMany) return told.Resolve(Terms::Get("signin.tooMany", {said["minutes"].Int()}));
    told.Resolve(Terms::Get("signin.noServer"));
  };
  Workers::Run(
      [session = session, heard, question, password = form.password] { *heard = session->SignIn(question, password); },
      finish);
  return told;
}
