#include "engine/cloud/Accounts.h"

#include "engine/cloud/CloudServices.h"

Promise<SignInAnswer> Accounts::SignIn(const std::string& provider) {
  if (asking) return AnswerLater(SignInAnswer());
  if (const auto hindrance = CloudServices::Current().Hindrance("SignIn")) return AnswerLater(SignInAnswer{*hindrance});
  asking = true;
  return Ask(provider).Catch(this, [] { return SignInAnswer(); }).Then(this, &Accounts::Check);
}

SignInAnswer Accounts::Check(SignInAnswer answer) {
  asking = false;
  if (!answer.IsDone()) return {answer.result};
  if (!CloudServices::Current().IsOnline()) return {CloudResult::Offline};
  if (Verify(answer.account.token) != answer.account.id) return {CloudResult::Refused};
  current = answer.account;
  return answer;
}
