#include "engine/cloud/Accounts.h"

#include "engine/cloud/CloudServices.h"

Promise<SignInAnswer> Accounts::SignIn(const SignInRequest& request) {
  if (asking) return AnswerLater(SignInAnswer());
  if (const auto failure = CloudServices::Current().FailureFor("SignIn")) return AnswerLater(SignInAnswer{*failure});
  asking = true;
  const auto check = [this, request](const SignInAnswer& answer) { return Check(request, answer); };
  return Ask(request).Catch(this, [] { return SignInAnswer(); }).Then(this, check);
}

SignInAnswer Accounts::Check(const SignInRequest& request, SignInAnswer answer) {
  asking = false;
  if (!answer.IsDone()) return {answer.result};
  if (!CloudServices::Current().IsOnline()) return {CloudResult::Offline};
  const std::optional<TokenClaims> claims = Verify(answer.account.token);
  const bool isForThisRequest = claims && claims->issuer == request.provider && claims->audience == request.audience &&
                                claims->nonce == request.nonce;
  if (!isForThisRequest || claims->id != answer.account.id || claims->email != answer.account.email) {
    return {CloudResult::Refused};
  }
  current = answer.account;
  return answer;
}
