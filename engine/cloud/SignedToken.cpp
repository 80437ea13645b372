#include "engine/cloud/SignedToken.h"

#include <chrono>

#include "engine/files/Digest.h"
#include "engine/files/Signature.h"
#include "engine/objects/Strings.h"

std::string SignedToken::Make(std::string_view key, const Json::Node& claims) {
  const std::string text = Digest::ToBase64(claims.ToText());
  return Concat(text, ".", Digest::Hex(Digest::HmacSha256(key, text)));
}

Json::Node SignedToken::Read(std::string_view key, std::string_view token, int64_t now) {
  const std::vector<std::string> parts = Strings::Split(token, '.');
  if (key.empty() || parts.size() != 2) return {};
  if (!Digest::AreEqual(Digest::Hex(Digest::HmacSha256(key, parts[0])), parts[1])) return {};
  Json::Node claims = Json::Parse(Digest::FromBase64(parts[0]).value_or(""));
  return claims["until"].AsInteger() > now ? claims : Json::Node();
}

std::string SignedToken::MakeSealed(std::string_view secretKey, const Json::Node& claims) {
  const std::string text = Digest::ToBase64(claims.ToText());
  return Concat(text, ".", Digest::Hex(Signature::Make(Signature::FromHex(secretKey).value_or(""), text)));
}

Json::Node SignedToken::ReadSealed(std::string_view publicKey, std::string_view token, int64_t now) {
  const std::vector<std::string> parts = Strings::Split(token, '.');
  if (parts.size() != 2) return {};
  const std::string key = Signature::FromHex(publicKey).value_or("");
  if (!Signature::IsGood(key, parts[0], Signature::FromHex(parts[1]).value_or(""))) return {};
  Json::Node claims = Json::Parse(Digest::FromBase64(parts[0]).value_or(""));
  return claims["until"].AsInteger() > now ? claims : Json::Node();
}

std::string SignedToken::MarkOf(std::string_view name) {
  constexpr size_t kLength = 32;
  return Digest::Hex(Digest::Sha256(name)).substr(0, kLength);
}

std::string SignedToken::MakePass(std::string_view key, const std::vector<std::string>& marks, int64_t until,
                                  Json::Node claims) {
  claims.Set("marks", Json::Node::List({marks.begin(), marks.end()}));
  claims.Set("until", until);
  return Make(key, claims);
}

int64_t SignedToken::RealNow() { return std::chrono::system_clock::now().time_since_epoch() / std::chrono::seconds(1); }
