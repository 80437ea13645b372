#pragma once

#include "engine/cloud/ServerConnection.h"
#include "engine/files/Crypto.h"
#include "engine/files/PasswordHash.h"
#include "engine/objects/Strings.h"
#include "tools/host/trial/TrialHosts.h"

// A device that talks to the server directly, without a game.
struct Handset {
  ServerConnection::Answer Ask(const TrialServer& server, const char* request,
                               Json::Node question = Json::Node::Object()) {
    question.Set("device", name);
    if (!secret.empty()) question.Set("secret", secret);
    return ServerConnection(server.Address()).Post(Concat("accounts/", request), question.ToText(), {}, 30);
  }

  void Enter(const TrialServer& server) {
    const Json::Node answer = Json::Parse(Ask(server, "device").body);
    secret = answer["secret"].Text();
    key = answer["key"].Text();
  }

  int SignIn(const TrialServer& server, const char* account, const char* password, bool isNew = false) {
    return Try(server, account, ProofOf(server, account, password), isNew);
  }
  // Returns the hash that proves the password to the server. This takes a third of a second.
  std::string ProofOf(const TrialServer& server, const char* account, const char* password) {
    Json::Node question = Json::Node::Object();
    question.Set("name", account);
    const Json::Node salt = Json::Parse(Ask(server, "salt", question).body);
    return PasswordHash::Make(password, Crypto::FromBase64(salt["salt"].Text()).value_or(""));
  }
  int Try(const TrialServer& server, const char* account, const std::string& proof, bool isNew = false,
          const char* provider = "Google") {
    Json::Node form = Json::Node::Object();
    form.Set("name", account);
    form.Set("proof", proof);
    form.Set("new", isNew);
    form.Set("provider", provider);
    form.Set("nonce", "once");
    const ServerConnection::Answer answer = Ask(server, "sign-in", form);
    said = Json::Parse(answer.body);
    return answer.status;
  }

  std::string Renew(const TrialServer& server) { return Json::Parse(Ask(server, "pass").body)["pass"].Text(); }

  // Returns how many names are in the device's next session token: one for the device, and one for each account that
  // has signed in on it.
  size_t CountMarks(const TrialServer& server) {
    const std::string pass = Renew(server);
    return Json::Parse(Crypto::FromBase64(pass.substr(0, pass.find('.'))).value_or(""))["marks"].Size();
  }

  std::string name;
  std::string secret = {};
  std::string key = {};
  Json::Node said = {};
};
