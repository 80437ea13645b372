/*
 * Answers requests for permissions, sharing and reviews with cards instead of a phone's own
 * dialogs. A method that shows a card gives its caller a promise and StandIns::Ask a callback,
 * which resolves the promise once the card is answered. Only permissions keep state: the stored
 * answers, and the promises of requests that are still open.
 */
#include "engine/device/DesktopDialogs.h"

#include "engine/device/DeviceScreen.h"
#include "engine/device/StandIns.h"
#include "engine/device/System.h"
#include "engine/files/UserFiles.h"
#include "engine/json/Json.h"
#include "engine/objects/Strings.h"
#include "engine/run/Device.h"
#include "engine/run/Workers.h"
#include "engine/ui/Terms.h"

namespace {

constexpr char kPermissionsFile[] = "device/permissions.json";
// The countries in which players are asked about personal ads: the European Economic Area, the United Kingdom and
// Switzerland.
constexpr char kConsentRegions[] =
    "AT BE BG CH CY CZ DE DK EE ES FI FR GB GR HR HU IE IS IT LI LT LU LV MT NL NO PL PT RO SE SI SK";

// The template of each permission's card, in the order of the enum Permission.
constexpr std::string_view kPermissionCards[] = {"device/allow-notifications", "device/allow-tracking",
                                                 "device/allow-personal-ads"};

// Decides by the device whether players are asked at all. For personal ads the region counts: "DE"
// needs an answer, "US" doesn't.
bool IsNeeded(Permission permission) {
  const Device& device = Device::Current();
  switch (permission) {
    case Permission::Tracking: return device.platform == Platform::IOS;
    case Permission::PersonalAds: return std::ranges::count(Strings::Split(kConsentRegions, ' '), device.region) > 0;
    default: return true;
  }
}

std::string Joined(std::vector<std::string> parts, std::string_view separator) {
  std::erase(parts, "");
  return Strings::Join(parts, separator);
}

}  // namespace

DesktopPermissions::DesktopPermissions() { StandIns::Load(kPermissionsFile, answers); }

PermissionStatus DesktopPermissions::Status(Permission permission) const {
  // This comes before the stored answer, so an old denial doesn't count on a device where nobody
  // is asked.
  if (!IsNeeded(permission)) return PermissionStatus::NotNeeded;
  const auto answer = answers.find(permission);
  if (answer == answers.end()) return PermissionStatus::NotAsked;
  return answer->second ? PermissionStatus::Granted : PermissionStatus::Denied;
}

Promise<bool> DesktopPermissions::Request(Permission permission) {
  StandIns::Record("Permissions.Request", EnumName(permission));
  // While a request is unanswered, further ones for the same permission get its promise and no
  // second card.
  const auto [entry, isNew] = asking.try_emplace(permission);
  const Promise<bool> allowed = entry->second;
  if (!isNew) return allowed;

  // The entry is erased before the promise is resolved, so that a handler that asks again starts a
  // new request. The lambda has its own copy of the promise, which outlasts the entry.
  const auto finish = [this, permission, allowed] {
    asking.erase(permission);
    allowed.Resolve(Has(permission));
  };
  const auto remember = [this, permission, finish](const std::string& answer) {
    // Any answer but "allow" is stored as a denial.
    answers[permission] = answer == "allow";
    Save();
    finish();
  };
  if (Has(permission)) {
    Workers::RunLater(Callback<>(this, finish));
  } else {
    // The permission's number is the index of its card, so a new permission needs an entry in
    // kPermissionCards.
    StandIns::Ask("Permissions.Request", kPermissionCards[size_t(permission)], {this, remember});
  }
  return allowed;
}

void DesktopPermissions::Reset(Permission permission) {
  StandIns::Record("Permissions.Reset", EnumName(permission));
  if (answers.erase(permission)) Save();
}

void DesktopPermissions::Save() const { UserFiles::Write(kPermissionsFile, Json::Write(answers)); }

// The promise tells whether the item was copied: true for the answer "copy", false for any other.
Promise<bool> DesktopSharing::Share(const SharedItem& item) {
  StandIns::Record("Sharing.Share", Joined({item.subject, item.text, item.file}, " | "));
  const Promise<bool> shared;
  const auto finish = [item, shared](const std::string& answer) {
    const std::string file = item.file.empty() ? "" : UserFiles::PathOf(item.file).string();
    if (answer == "copy")
      System::Current().SetClipboard(Joined({item.text.empty() ? item.subject : item.text, file}, "\n"));
    shared.Resolve(answer == "copy");
  };
  DeviceCard* const card = StandIns::Ask("Sharing.Share", "device/share", {Forever(), finish});
  if (!card) return shared;
  if (!item.subject.empty()) card->SetText("heading", item.subject);
  card->SetText("body", item.text.empty() ? item.file : item.text);
  if (auto picture = Picture::Decode(UserFiles::Read(item.file).value_or(""))) {
    card->SetPicture("picture", Sprite::Of(std::move(*picture)));
  }
  return shared;
}

Promise<> DesktopReviews::Prepare() {
  StandIns::Record("Reviews.Prepare");
  const Promise<> ready;
  // Settles later, so the caller has the promise before it is resolved or rejected.
  Workers::RunLater([ready] { Device::Current().IsOnline() ? ready.Resolve() : ready.Reject("Offline"); });
  return ready;
}

Promise<> DesktopReviews::Request() {
  StandIns::Record("Reviews.Request");
  const Promise<> closed;
  // The promise is resolved whatever the answer was, so the caller can't tell a rating from
  // "cancel".
  const auto finish = [closed](const std::string& answer) {
    StandIns::Record("Reviews.Answer", answer);
    if (answer != "cancel")
      DeviceScreen::Toast(Terms::Get("Thanks for rating!"), Terms::Get("Your rating means a lot to us."), "item/star");
    closed.Resolve();
  };
  StandIns::Ask("Reviews.Request", "device/review", {Forever(), finish});
  return closed;
}

void DesktopReviews::OpenStorePage() {
  StandIns::Record("Reviews.OpenStorePage");
  DeviceScreen::Toast(Terms::Get("Store page"), Terms::Get("On a phone the game's page opens now."),
                      "icon/shopping-bags");
}
