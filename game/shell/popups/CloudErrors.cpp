#include "game/shell/popups/CloudErrors.h"

#include "engine/objects/Log.h"
#include "game/core/services/InternetChecker.h"
#include "game/shell/popups/ToastMessageController.h"

Promise<bool> CloudErrors::ToastIfFailed(const Promise<CloudResult>& write) {
  return write.Then(Forever(), [](CloudResult result) {
    if (result != CloudResult::Done) ShowToast(result);
    return result == CloudResult::Done;
  });
}

void CloudErrors::ShowToast(CloudResult failure) {
  if (!InternetChecker::IsConnectedtoInternet())
    return ToastMessageController::Show("Please Check Your Internet Connection!");
  ToastMessageController::Show(failure == CloudResult::Offline ? "cloud.away"
                                                               : "Something Went Wrong! Please Try Again Later!");
}

void CloudErrors::LogIfFailed(const Promise<CloudResult>& write, std::string_view what) {
  write.Then(Forever(), [what = std::string(what)](CloudResult result) {
    if (result != CloudResult::Done && result != CloudResult::Cancelled)
      Log::Warning("Not written: ", what, ", ", EnumName(result));
  });
}

void CloudErrors::LogIfFailed(const Promise<DeedAnswer>& deed, std::string_view what) {
  LogIfFailed(deed.Then(Forever(), [](const DeedAnswer& answer) { return answer.result; }), what);
}
