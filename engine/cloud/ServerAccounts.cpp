#include "engine/cloud/ServerAccounts.h"

#include <filesystem>
#include <fstream>
#include <mutex>

#include "engine/cloud/ServerLine.h"
#include "engine/cloud/SignedToken.h"
#include "engine/device/PasswordDialog.h"
#include "engine/files/Digest.h"
#include "engine/files/PasswordProof.h"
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
constexpr double kAnswerSeconds = 5;
// Passes go out of use a little before the server stops believing them.
constexpr int64_t kMargin = 30;
constexpr int64_t kPauseAfterFailure = 2;

constexpr int kOk = 200;
constexpr int kNotBelieved = 401;
constexpr int kTaken = 409;
constexpr int kTooMany = 429;

TokenClaims ClaimsIn(const Json::Node& claims) {
  const auto text = [&](std::string_view name) { return claims[name].AsText().value_or(""); };
  return {text("id"), text("email"), text("issuer"), text("audience"), text("nonce")};
}

// Replaces the file as a whole. It is written on a worker.
void WriteOwnFile(const std::filesystem::path& file, std::string_view text) {
  namespace fs = std::filesystem;
  std::error_code ignored;
  fs::create_directories(file.parent_path(), ignored);
  const fs::path unfinished = file.string() + ".new";
  std::ofstream stream(unfinished);
  fs::permissions(unfinished, fs::perms::owner_read | fs::perms::owner_write, ignored);
  stream << text;
  stream.close();
  // Without its secret the server takes this for another device.
  if (!stream || !FlushToDisk(unfinished)) return;
  fs::rename(unfinished, file, ignored);
  FlushToDisk(file.parent_path());
}

// What this installation has agreed with servers, by their addresses.
Json::Node ReadAgreements(const std::filesystem::path& file) {
  Json::Node all = Json::Parse(ReadWholeFile(file).value_or(""));
  return all.IsObject() ? all : Json::Node::Object();
}

}  // namespace

// What this device has agreed with the server. For every thread.
class ServerAccounts::Door {
 public:
  explicit Door(const std::string& given)
      : address(given.ends_with('/') ? given : given + "/"),
        device(Device::Current().id),
        file(UserFiles::PathOf(kSecretsFile)),
        line(address),
        agreed(ReadAgreements(file)[address]) {}

  std::string PublicKey() {
    const std::scoped_lock lock(mutex);
    return agreed["key"].Text();
  }

  // Empty when the server cannot be reached, or takes this for another device.
  std::string Pass(bool anew) {
    const std::scoped_lock lock(mutex);
    const int64_t now = SignedToken::RealNow();
    if (!anew && now < until) return pass;
    if (!anew && now < nextTry) return {};
    pass.clear();
    until = 0;
    ServerLine::Answer answer = Ask("accounts/pass", {});
    // Another database stands behind the address now.
    if (answer.status == kNotBelieved && !agreed.IsNull()) {
      agreed = {};
      answer = Ask("accounts/pass", {});
    }
    nextTry = now + std::max<int64_t>(kPauseAfterFailure, answer.retryAfter);
    if (answer.status == kOk) TakePass(Json::Parse(answer.body));
    return pass;
  }

  // The password stays here.
  ServerLine::Answer SignIn(Json::Node form, const std::string& password) {
    std::unique_lock lock(mutex);
    const ServerLine::Answer salt = Ask("accounts/salt", form);
    if (salt.status != kOk) return salt;
    // Others need passes meanwhile.
    lock.unlock();
    form.Set("proof",
             PasswordProof::Make(password, Digest::FromBase64(Json::Parse(salt.body)["salt"].Text()).value_or("")));
    lock.lock();
    ServerLine::Answer answer = Ask("accounts/sign-in", form);
    if (answer.status == kOk) TakePass(Json::Parse(answer.body));
    return answer;
  }

 private:
  void TakePass(const Json::Node& answer) {
    pass = answer["pass"].Text();
    until = SignedToken::RealNow() + answer["seconds"].AsInteger().value_or(0) - kMargin;
  }

  // With this device's secret, which comes first if there is none.
  ServerLine::Answer Ask(std::string_view path, Json::Node question) {
    question.Set("device", device);
    if (agreed.IsNull()) {
      ServerLine::Answer answer = line.Post("accounts/device", question.ToText(), {}, kAnswerSeconds);
      if (answer.status != kOk) return answer;
      agreed = Json::Parse(answer.body);
      Json::Node all = ReadAgreements(file);
      all.Set(address, agreed);
      WriteOwnFile(file, all.ToText());
    }
    question.Set("secret", agreed["secret"].Text());
    return line.Post(path, question.ToText(), {}, kAnswerSeconds);
  }

  const std::string address;
  const std::string device;
  const std::filesystem::path file;
  std::mutex mutex;
  ServerLine line;
  // The device's secret and the server's public key; null until the first call.
  Json::Node agreed;
  std::string pass;
  int64_t until = 0;
  int64_t nextTry = 0;
};

ServerAccounts::ServerAccounts(const std::string& address) : door(std::make_shared<Door>(address)) {}

std::string ServerAccounts::DeviceIn(const std::filesystem::path& dataFolder) {
  const std::filesystem::path file = dataFolder / kSecretsFile;
  Json::Node all = ReadAgreements(file);
  if (const std::string& known = all[kDevice].Text(); !known.empty()) return known;
  // Where it used to lie.
  const std::filesystem::path old = dataFolder / "cloud/device.txt";
  std::string device = all.Size() > 0 ? ReadWholeFile(old).value_or("") : "";
  if (device.empty()) device = Digest::Hex(Signature::RandomBytes(kDeviceBytes));
  all.Set(kDevice, device);
  WriteOwnFile(file, all.ToText());
  std::error_code ignored;
  std::filesystem::remove(old, ignored);
  return device;
}

std::function<std::string(bool)> ServerAccounts::PassMaker() {
  return [door = door](bool anew) { return door->Pass(anew); };
}

std::optional<TokenClaims> ServerAccounts::Verify(std::string_view token) const {
  const Json::Node claims = SignedToken::ReadSealed(door->PublicKey(), token, SignedToken::RealNow());
  return claims.IsNull() ? std::nullopt : std::optional(ClaimsIn(claims));
}

Promise<SignInAnswer> ServerAccounts::Ask(const SignInRequest& request) {
  // One for each card: what is still under way when a card is closed must not answer the next.
  const auto answer = std::make_shared<SignInAnswer>(SignInAnswer{CloudResult::Cancelled});
  const auto send = [this, request, answer](const SignInForm& form) { return Send(request, form, answer); };
  return PasswordDialog::Open(send).Then(this, [answer] { return *answer; });
}

// What is wrong, for the card to show; nothing once he is signed in.
Promise<std::string> ServerAccounts::Send(const SignInRequest& request, const SignInForm& form,
                                          std::shared_ptr<SignInAnswer> answer) {
  Json::Node question = Json::Node::Object();
  question.Set("name", form.name);
  question.Set("new", form.isNew);
  question.Set("provider", request.provider);
  question.Set("audience", request.audience);
  question.Set("nonce", request.nonce);
  const Promise<std::string> told;
  const auto heard = std::make_shared<ServerLine::Answer>();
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
  Workers::Run([door = door, heard, question, password = form.password] { *heard = door->SignIn(question, password); },
               finish);
  return told;
}
