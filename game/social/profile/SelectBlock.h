#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

class Image;
class NewProfilePicScript;
class PopupManager;

// A tile with an avatar or a frame that the player can choose, in both profile editors.
class SelectBlock final : public Component {
 public:
  enum class WhichBlock { ProfileBlock, FrameBlock, Google, ConnectWithGoogle };

  struct SelectBlockData {
    WhichBlock thisBlock = WhichBlock::ProfileBlock;
    SpritePtr icon;
    bool islocked = false;
    bool isselected = false;
  };

  static void Describe(Description<SelectBlock>& type);

  void SetData(WhichBlock kind, int number, SpritePtr icon, bool locked, bool selected, int unlockedLevel);
  void SetLocked(bool locked);
  // Shows the lock for that kind of tile, and hides the other one.
  void SetLockSize(WhichBlock kind);
  // Marks the tile as chosen and unlocks it, because a chosen picture is never locked.
  void Select();
  void DeSelect();
  void OnClick();

  int index = 0;
  int UnlockedLevel = 11;
  SelectBlockData blockdata;

 private:
  void Set_F_Or_G_Profile();
  void ShowMarks(bool shown);

  Ref<GameObject> select;
  Ref<GameObject> RightTick;
  Ref<Image> profile_locked;
  Ref<Image> Frame_locked;
  Ref<Image> Profile_img;
  Ref<Image> Frame_img;
  // A plain face behind the frame. Only shown if the tile has a frame.
  Ref<GameObject> silhouette;
  Ref<NewProfilePicScript> newProfile;
  Ref<GameObject> ProfileIcon;
  Ref<GameObject> ConnectWithGoogleText;
  Ref<PopupManager> _popupManager;
};
