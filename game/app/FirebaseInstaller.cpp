/*
 * Registers the services around the player's account. ProjectInstaller runs this after the
 * installers for data, configuration and areas, so those services already exist when these are
 * created. Within the list, the three sign-in scripts are created before MyLoginManager.
 */
#include "game/app/Installers.h"
#include "game/meta/saved/SavedStoryProvider.h"
#include "game/services/accounts/AccountProvider.h"
#include "game/services/accounts/cloudsave/DataDeletion.h"
#include "game/services/accounts/cloudsave/FirebaseDataSaveController.h"
#include "game/services/accounts/signin/APIGenerator.h"
#include "game/services/accounts/signin/MyAppleSignInScript.h"
#include "game/services/accounts/signin/MyGoogleSignInScript.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/signin/facebookLoginScript.h"

void FirebaseInstaller::Install(Container& container) {
  // Users ask for the interface and needn't know the controller's class.
  container.Bind<IFirebaseDataSave>().To<FirebaseDataSaveController>().AtStart();
  container.Bind<MyGoogleSignInScript>().AtStart();
  container.Bind<MyAppleSignInScript>().OnNewObject().AtStart();
  container.Bind<facebookLoginScript>().OnNewObject().AtStart();
  container.Bind<MyLoginManager>().AtStart();
  container.Bind<APIGenerator>().OnNewObject().AtStart();
  // The only binding in this installer without AtStart.
  container.Bind<DataDeletion>();
  container.Bind<AccountProvider>().AtStart();
  container.Bind<SavedStoryProvider>().AtStart();
}
