/*
 * Gives the tile scenes one way to change scenes, read the back key, offer ads and get pictures
 * and sounds. Load and GoHomeAfter both ask IsLeaving first and then go through Leave to
 * SceneFade, so a request made during a change is dropped. Managers and popups reached through an
 * `Instance` are checked for null before use, so a scene also works without them.
 */
#include "game/minigames/shared/TileGames.h"

#include <algorithm>

#include "engine/audio/Audio.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "engine/input/HitArea.h"
#include "engine/input/Input.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "game/core/app/SceneNames.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/services/InternetChecker.h"
#include "game/minigames/shared/SceneFade.h"
#include "game/minigames/shared/TileMatchNoInternetPopup.h"
#include "game/ports/IAdRewardProvider.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ProcessInputBlocker.h"

namespace TileGames {
namespace {

// The position in this table is the index that Face takes. With fewer than kFaceCount names, the
// remaining entries would be null pointers.
constexpr const char* kFaces[kFaceCount] = {
    "apple", "cheese", "butterfly", "cupcake", "carrot",  "grapes", "croissant", "can",      "sunflower", "gingerbread",
    "melon", "boot",   "doughnut",  "pear",    "macaron", "bee",    "tulip",     "cherries", "broccoli",  "chocolate"};
constexpr float kJumpPowerOfHalfTheView = 16;
constexpr float kSoundGap = 0.05f;

// Both checks are needed: the first covers the darkening, before any loading has begun, and the
// second covers loads that didn't start with a fade.
bool IsLeaving() { return SceneFade::IsLeaving() || Scenes::IsLoading(); }

void Leave(std::string_view scene, Callback<> onCovered) {
  // Turns the detection of overlaps on again. The main scene pauses it while a panel is open, and the player may have
  // left that scene before it was on again.
  HitArea::PauseOverlaps(false);
  SceneFade::To(std::string(scene), std::move(onCovered));
}

}  // namespace

void Load(std::string_view scene, Callback<> onCovered) {
  if (!IsLeaving()) Leave(scene, std::move(onCovered));
}

void GoHome() { GoHomeAfter({}); }

void GoHomeAfter(Callback<> onCovered) {
  if (IsLeaving()) return;
  // The music stops only after the check above, so a call that is turned away doesn't silence the
  // scene.
  if (AudioManager::Instance) AudioManager::Instance->StopMusic();
  Audio::StopMusic();
  Leave(SceneNames::kPreloader, std::move(onCovered));
}

bool ConsumeBackKey() {
  if (!Input::BackPressed() || IsLeaving()) return false;
  // The order decides who gets the key: an open loading blocker swallows it, then a popup takes
  // it, then the no-internet panel, and only when none of them is open does the scene get it.
  if (ProcessInputBlocker::Instance && ProcessInputBlocker::Instance->IsProcessLoadingOpen()) return false;
  if (PopupManager::Instance && PopupManager::Instance->IsAnyPopupOpen()) {
    PopupManager::Instance->CurrentPopup()->OnEscapePressed();
    return false;
  }
  TileMatchNoInternetPopup* const offline = TileMatchNoInternetPopup::Instance;
  if (!offline || !offline->IsShown()) return true;
  offline->CloseClicked();
  return false;
}

void OfferAd(IAdRewardProvider& receiver) {
  if (InternetChecker::IsConnectedtoInternet()) return receiver.WatchAds();
  if (TileMatchNoInternetPopup::Instance) TileMatchNoInternetPopup::Instance->ShowPopUp();
}

void RequestAd(Ref<IAdRewardProvider> receiver, WatchAdTypes kind) {
  GameUtilities::WatchAdToGetReward(receiver, kind);
}

// With a camera size of 8, a jump power of 6 gives a height of 6 * 8 / 16 = 3.
float ArcHeight(float jumpPower) { return jumpPower * Camera::Main()->Size() / kJumpPowerOfHalfTheView; }

// An index outside the table gives the nearest end: -1 gives "apple" and 25 gives "chocolate".
SpritePtr Face(int index) { return Sprite::Named(Concat("tiles/face-", kFaces[std::clamp(index, 0, kFaceCount - 1)])); }

void Sound(std::string_view name) { Audio::Play(Concat("tiles/", name), {.minGap = kSoundGap}); }

void StartMusic() {
  if (AudioManager::Instance) AudioManager::Instance->StartMusicSmoothly(MusicThemeAudioClipEnum::MapThemeTwo);
}

}  // namespace TileGames
