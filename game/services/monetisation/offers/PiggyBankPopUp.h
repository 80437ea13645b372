#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"
#include "game/shell/popups/GamePopup.h"

class GameObject;
class IAP_PurchaseCallbacks;
class Image;
class Text;
struct Sprite;

class PiggyBankPopUp final : public GamePopup {
 public:
  static void Describe(Description<PiggyBankPopUp>& type);

  void BreakButtonClicked();
  void HintButtonClicked();
  void CloseButtonClicked() { Close(); }
  void IAPSuccess();
  void IAPFailure();

  void OnStart() override;

 private:
  Ref<IAP_PurchaseCallbacks> m_breakButton;
  Ref<Text> m_amountTxt;
  Ref<GameObject> m_fullObj;
  // The buy button's two pictures: below the checkpoint, and from the checkpoint on.
  std::vector<std::shared_ptr<const Sprite>> btn_images;
  Ref<Image> btn_image;
  // The filled part of the progress bar.
  Ref<Image> slider;
  // The pig's pictures, from empty to full.
  std::vector<std::shared_ptr<const Sprite>> pigPictures;
  Ref<Image> pig;
};

class HintPiggyBankPopUp final : public GamePopup {
 public:
  static void Describe(Description<HintPiggyBankPopUp>& type);

  void OnStart() override;
};
