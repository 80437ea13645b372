#include "game/services/accounts/cloudsave/CloudSaveWatch.h"

#include "engine/cloud/Documents.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/services/accounts/cloudsave/DataSaveWithoutLogin.h"
#include "game/services/accounts/cloudsave/FirebaseDatabaseOperations.h"
#include "game/services/accounts/cloudsave/OnceOnly.h"
#include "game/services/accounts/cloudsave/ProgressDocuments.h"
#include "game/services/accounts/signin/MyLoginManager.h"

void CloudSaveWatch::Follow() {
  FirebaseInit::IsInitSuccess() ? Listen() : FirebaseInit::AddFirebaseInitAction(this, [this] { Listen(); });
}

void CloudSaveWatch::Listen() {
  const std::string signedIn = MyLoginManager::IsLoggedIn() ? DataSaveWithoutLogin::UserID() : "";
  if (signedIn == user && listening.IsActive()) return;
  listening.Stop();
  user = signedIn;
  if (user.empty()) return;
  listening =
      Documents::In(ProgressDocuments::Root).At(user).In(ProgressDocuments::Data).Listen(this, &CloudSaveWatch::Hear);
  // Refused access can mean that the player was deleted on another device.
  listening.WhenRefused({this, [this] { tell({}); }});
}

void CloudSaveWatch::Hear(const DocumentChanges& changes) {
  if (user != DataSaveWithoutLogin::UserID() || !FirebaseDatabaseOperations::IsSavedByOtherDevice(changes.all)) return;
  // Take one-time purchases at once. The rest must wait while the player uses a window.
  OnceOnly::Take(changes.all);
  tell(changes.all);
}
