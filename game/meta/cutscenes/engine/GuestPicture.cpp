#include "game/meta/cutscenes/engine/GuestPicture.h"

#include "engine/draw/Screen.h"
#include "engine/draw/SkeletonView.h"
#include "engine/files/Crypto.h"
#include "engine/files/Preferences.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/PerApp.h"
#include "engine/run/Workers.h"
#include "engine/ui/Rect.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/cutscenes/engine/MakeoverStage.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"

namespace {

// These two must match the template mansion/guest-as-chosen: its size, and the place of the guest's eyes, counted from
// its middle.
constexpr Vec2 kWindow{236, 362};
constexpr Vec2 kEyes{0, 37};
constexpr float kCopyScale = 0.37f;
// The album shows the picture larger than the guests' cards do. With fewer pixels it would be blurred there.
constexpr float kPixelsPerUnit = 1.5f;
constexpr int kWidth = int(kWindow.x * kPixelsPerUnit);
constexpr int kHeight = int(kWindow.y * kPixelsPerUnit);

PerApp<StringMap<SpritePtr>> shown;

// The key under which a digest of the guest's look is stored. Like the player's other entries, it is put away while
// somebody else plays on this device (AbsentPlayers). The pictures of both players stay, because the file names contain
// the look.
std::string LookKey(int episode) { return Concat("GuestPicture_", episode); }
std::string FileOf(int episode, std::string_view look) { return Concat("GuestPictures/", episode, "-", look, ".png"); }

std::string LookOf(SkeletonView& guest) {
  std::string look;
  for (const SkeletonSlot& slot : guest.Slots()) {
    const SpritePtr image = slot.color.a > 0 ? slot.Image() : nullptr;
    if (image) look += Concat(image->name, slot.color.ToText(), " ");
  }
  return Crypto::Hex(Crypto::Md5(look));
}

Picture Draw(SkeletonView& guest, const GameObject& eyes) {
  const float scale = kCopyScale * kPixelsPerUnit;
  const Vec2 eyesInPicture = (kWindow / 2 + kEyes) * kPixelsPerUnit;
  const Transform toPicture = Transform::Of(eyesInPicture, {}, {scale, scale, 1});
  return Screen::PictureOf(guest, toPicture * eyes.WorldTransform().Inverse(), kWidth, kHeight);
}

void Remember(int episode, const std::string& look) {
  const std::string earlier = Preferences::GetText(LookKey(episode));
  if (earlier == look) return;
  Preferences::SetText(LookKey(episode), look);
  if (!earlier.empty()) UserFiles::Delete(FileOf(episode, earlier));
}

void Store(int episode, const std::string& look, Picture picture) {
  const auto png = std::make_shared<std::string>();
  const auto onWritten = [episode, look](bool isWritten) {
    if (isWritten) Remember(episode, look);
  };
  Workers::Run([png, picture = std::move(picture)] { *png = picture.ToPng(); },
               [=] { UserFiles::WriteLater(FileOf(episode, look), std::move(*png), onWritten); });
}

Texture::Rows ReadRows(const std::string& file) {
  const std::optional<Picture> stored = Picture::Decode(UserFiles::Read(file).value_or(""));
  const auto picture = std::make_shared<Picture>(stored ? stored->Resized(kWidth, kHeight) : Picture(kWidth, kHeight));
  return [picture, rows = Texture::RowsOf(*picture)](std::span<Pixel> pixels) { rows(pixels); };
}

}  // namespace

void GuestPicture::Keep() {
  const Ref<MakeoverEpisodeController> episode = MakeoverEpisodeController::Instance;
  if (!Screen::IsStarted() || !episode || !episode->IsRestored() || !MakeoverStage::View()) return;
  // Keep is called again when the cutscene has ended.
  if (CutsceneManager::Instance && CutsceneManager::Instance->IsAnyCutsceneRunning()) return;
  GameObject& eyes = GameObject::Create("eyes", &episode->Object());
  SkeletonView& guest = *MakeoverStage::CopyGuest(eyes, true)->Get<SkeletonView>();
  const std::string look = LookOf(guest);
  if (UserFiles::Exists(FileOf(episode->EpisodeID, look))) {
    Remember(episode->EpisodeID, look);
  } else {
    Store(episode->EpisodeID, look, Draw(guest, eyes));
  }
  eyes.Destroy();
}

void GuestPicture::Forget(int episode) { Remember(episode, ""); }

SpritePtr GuestPicture::Of(int episode) {
  const std::string file = FileOf(episode, Preferences::GetText(LookKey(episode)));
  if (!UserFiles::Exists(file)) return nullptr;
  SpritePtr& sprite = (*shown)[file];
  if (!sprite) sprite = Sprite::Of(Texture::Lazy(kWidth, kHeight, [file] { return ReadRows(file); }));
  return sprite;
}
