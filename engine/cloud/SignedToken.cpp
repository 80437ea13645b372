#include "engine/cloud/SignedToken.h"

#include <chrono>

#include "engine/files/Crypto.h"
#include "engine/files/Signature.h"
#include "engine/objects/Strings.h"

std::string SignedToken::Make(std::string_view key, const Json::Node& claims) {
  const std::string text = Crypto::ToBase64(claims.ToText());
  return Concat(text, ".", Crypto::Hex(Crypto::HmacSha256(key, text)));
}

Json::Node SignedToken::Read(std::string_view key, std::string_view token, int64_t now) {
  const std::vector<std::string> parts = Strings::Split(token, '.');
  if (key.empty() || parts.size() != 2) return {};
  if (!Crypto::AreEqual(Crypto::Hex(Crypto::HmacSha256(key, parts[0])), parts[1])) return {};
  Json::Node claims = Json::Parse(Crypto::FromBase64(parts[0]).value_or(""));
  return claims["until"].AsInteger() > now ? claims : Json::Node();
}

std::string SignedToken::MakeAsymmetric(std::string_view secretKey, const Json::Node& claims) {
  const std::string text = Crypto::ToBase64(claims.ToText());
  return Concat(text, ".", Crypto::Hex(Signature::Make(Signature::FromHex(secretKey).value_or(""), text)));
}

Json::Node SignedToken::ReadAsymmetric(std::string_view publicKey, std::string_view token, int64_t now) {
  const std::vector<std::string> parts = Strings::Split(token, '.');
  if (parts.size() != 2) return {};
  const std::string key = Signature::FromHex(publicKey).value_or("");
  if (!Signature::IsGood(key, parts[0], Signature::FromHex(parts[1]).value_or(""))) return {};
  Json::Node claims = Json::Parse(Crypto::FromBase64(parts[0]).value_or(""));
  return claims["until"].AsInteger() > now ? claims : Json::Node();
}

std::string SignedToken::MarkOf(std::string_view name) {
  constexpr size_t kLength = 32;
  return Crypto::Hex(Crypto::Sha256(name)).substr(0, kLength);
}

std::string SignedToken::MakeSessionToken(std::string_view key, const std::vector<std::string>& marks, int64_t until,
                                          Json::Node claims) {
  claims.Set("marks", Json::Node::List({marks.begin(), marks.end()}));
  claims.Set("until", until);
  return Make(key, claims);
}

int64_t SignedToken::RealNow() { return std::chrono::system_clock::now().time_since_epoch() / std::chrono::seconds(1); }
