#pragma once

#include "engine/cloud/ServerConnection.h"
#include "engine/cloud/SignedToken.h"
#include "engine/files/Crypto.h"
#include "tools/host/HttpServer.h"
#include "tools/host/trial/TrialHosts.h"

// Passes a game's requests on to a server. It can also refuse them, or pass them to another server.
class Front {
 public:
  // `secondsBehind` sets back the server's clock, as the game sees it. The device's own clock then seems to be ahead.
  explicit Front(const TrialServer& server, int64_t secondsBehind = 0)
      : server(&server), secondsBehind(secondsBehind) {}

  const std::string& Address() const { return http.Address(); }
  // Returns how many bytes the game has sent since the last call, without headers.
  size_t TakeBytes() { return bytes.exchange(0); }
  void LeadTo(const TrialServer& other) { server = &other; }
  // Answers the next `count` requests with `answer`, without asking the server.
  void RefuseNext(int count, HttpAnswer answer = {401, "Who are you?\n"}) {
    refusal = std::move(answer);
    refusals = count;
  }

 private:
  HttpAnswer HandOn(const HttpRequest& request) {
    bytes += request.body.size();
    if (refusals > 0) {
      --refusals;
      return refusal;
    }
    const std::vector<std::string> headers = {"Authorization: " + request.authorization, "Player: " + request.player};
    const ServerConnection::Answer answer =
        ServerConnection(server->Address()).Post(request.path, request.body, headers, 30);
    return {answer.status, request.path == "accounts/sign-in" ? SetBack(answer.body) : answer.body};
  }

  // Returns the answer to a sign-in with a token that runs out `secondsBehind` earlier. A server with such a clock
  // would have signed it like this.
  std::string SetBack(const std::string& body) const {
    Json::Node answer = Json::Parse(body);
    const std::string token = answer["token"].Text();
    Json::Node claims = Json::Parse(Crypto::FromBase64(token.substr(0, token.find('.'))).value_or(""));
    if (claims.IsNull()) return body;
    claims.Set("until", claims["until"].AsInteger().value_or(0) - secondsBehind);
    const DocumentSelection key = DocumentSelection::Of("Server/accounts/Keys/signing");
    const std::string secret = server->OpenDatabase()->Read(key, {}).documents.at(0)["secret"].Text();
    answer.Set("token", SignedToken::MakeAsymmetric(secret, claims));
    return answer.ToText();
  }

  const TrialServer* server;
  const int64_t secondsBehind;
  HttpAnswer refusal;
  std::atomic<int> refusals = 0;
  std::atomic<size_t> bytes = 0;
  const HttpServer http{
      {.clock = [this] { return DateTime::FromUnixMilliseconds((SignedToken::RealNow() - secondsBehind) * 1000); }},
      [this](const HttpRequest& request, const HttpServer::Reply& reply) { reply(HandOn(request)); }};
};
