/*
 * Shows the selected cheat and lets the developer edit and apply it. SetCheat prepares the cheat,
 * throws away the old widgets and builds new ones from the cheat's dictionary of arguments. The
 * widgets share the argument records with the cheat, so an edit is already in place when
 * OnApplyCheatClicked runs ApplyCheat. RefreshView goes the other way and brings changed records
 * back to the screen.
 */
#include "game/devtools/panel/MansionViewTest.h"

#include "engine/inject/Container.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Text.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/store/MyDB.h"
#include "game/devtools/cheats/MyCheatManager.h"
#include "game/devtools/panel/ArgumentViews.h"
#include "game/shell/helpers/GameExtensions.h"
#include "game/shell/helpers/ItemAmountPair.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(MansionViewTest);

void MansionViewTest::Describe(Description<MansionViewTest>& type) {
  using View = MansionViewTest;
  type.Inject(&View::_cheatManager)
      .Field("CheatName", &View::CheatName)
      .Field("ArgumentParent", &View::ArgumentParent)
      .Field("ApplyButton", &View::ApplyButton)
      .Field("ArgumentIntTemplate", &View::ArgumentIntTemplate)
      .Field("ArgumentFloatTemplate", &View::ArgumentFloatTemplate)
      .Field("ArgumentStringTemplate", &View::ArgumentStringTemplate)
      .Field("ArgumentBoolTemplate", &View::ArgumentBoolTemplate)
      .Field("ButtonTemplate", &View::ButtonTemplate)
      .Field("DropdownTemplate", &View::DropdownTemplate)
      .Field("InfoTemplate", &View::InfoTemplate)
      .Field("_cheat_AddAmount", &View::_cheat_AddAmount)
      .Call("_RemoveCoinAmount", &View::_RemoveCoinAmount)
      .Call("_Cheat_AddunlimitedHeart", &View::_Cheat_AddunlimitedHeart);
}

// Makes a widget only if the argument has the type that `View` can show. The cast gives null for
// any other type, and then nothing is spawned. This lets SetCheat offer each argument to all
// widget types in turn, without a type code.
template <class View>
void MansionViewTest::AddViewIfFits(const TemplatePtr& look, const std::shared_ptr<MansionTestArgumentBase>& argument) {
  const auto record = std::dynamic_pointer_cast<typename View::Record>(argument);
  if (!record) return;
  View* const view = look->Spawn<View>(ArgumentParent);
  view->Object().SetName(record->Key);
  view->SetTarget(record);
  // Kept under the common interface, so that RefreshView needs no knowledge of the argument types.
  _argumentViews.emplace_back(view);
}

void MansionViewTest::SetCheat(CheatBase& cheat) {
  if (!_cheatManager->CanCheat()) return;
  _cheatInstance = &cheat;
  CheatName->SetPlain(cheat.GetCheatName());
  ApplyButton->Object().SetActive(true);
  // The button stays the same for all cheats. Without Clear, selecting three cheats would make one
  // click apply the current cheat three times.
  ApplyButton->OnClick.Clear();
  ApplyButton->OnClick.Add(this, &MansionViewTest::OnApplyCheatClicked);
  // Fill comes before Prepare, and both come before the loop below, so arguments that Prepare adds
  // or changes get their widgets too.
  Container::Of(Object().GetScene()).Fill(cheat);
  cheat.Prepare();

  // The list is emptied together with the objects, so that RefreshView doesn't reach widgets of
  // the previous cheat.
  _argumentViews.clear();
  for (GameObject* const old : ArgumentParent->Children()) old->Destroy();
  for (const auto& [key, argument] : cheat.argumentDictionary) {
    AddViewIfFits<MansionTestArgumentViewInt>(ArgumentIntTemplate, argument);
    AddViewIfFits<MansionTestArgumentViewFloat>(ArgumentFloatTemplate, argument);
    AddViewIfFits<MansionTestArgumentViewString>(ArgumentStringTemplate, argument);
    AddViewIfFits<MansionTestArgumentViewBool>(ArgumentBoolTemplate, argument);
    AddViewIfFits<MansionTestArgumentViewDropdown>(DropdownTemplate, argument);
    AddViewIfFits<MansionTestArgumentViewButton>(ButtonTemplate, argument);
    AddViewIfFits<MansionTestArgumentViewInfo>(InfoTemplate, argument);
  }
  // Sets the position anew for each cheat, so the list doesn't stay where the previous one was
  // scrolled to.
  ArgumentParent->GetAbove<Scroll>()->SetVertical(1);
}

void MansionViewTest::OnApplyCheatClicked() {
  // There is no cheat before the first selection. The permission is asked again here, because it
  // may have changed since then.
  if (!_cheatInstance || !_cheatManager->CanCheat()) return;
  try {
    // What the cheat changed before it threw an exception stays changed. Nothing is rolled back
    // here.
    _cheatInstance->ApplyCheat();
  } catch (const std::exception&) {
    // Ignore the exception. Usually the developer has only left an argument empty.
    return;
  }
}

void MansionViewTest::RefreshView() {
  for (const Ref<ITestArgumentView>& view : _argumentViews) view->RefreshView();
}

void MansionViewTest::_RemoveCoinAmount() {
  if (!_cheatManager->CanCheat()) return;
  // Overwrites the whole balance with 0, instead of subtracting an amount.
  MyDB::SETDATA(DBKeys::CoinStorage, 0);
  ToastMessageController::Show("Coin Set to 0", false);
}

void MansionViewTest::_Cheat_AddunlimitedHeart() {
  if (!_cheatManager->CanCheat()) return;
  // The amount comes from the field `_cheat_AddAmount`, which is 0 unless it is set in the panel's
  // data.
  GameExtensions::AddInInventory(ItemAmountPair(RewardableItemEnum::Unlimited_Life, _cheat_AddAmount));
  ToastMessageController::Show(Concat("Test added unlimited heart ", _cheat_AddAmount), false);
}
