/*
 * Applies a numbered look in one of two ways. In direct mode it activates the objects with that
 * number in both lists and deactivates the rest. Otherwise it changes the style and colour of a
 * single text from `UIChangesData`. TestOffline goes through the same path with a number of its
 * own.
 */
#include "game/shell/shelf/TextStrokeChanger.h"

#include "engine/objects/GameObject.h"

REGISTER(TextStrokeChanger);

namespace {

constexpr int kPreviewedLooks = 3;

void ShowOnly(const std::vector<Ref<GameObject>>& objects, int index) {
  // A number outside the list hides all the objects in it. Empty slots are skipped but still
  // count, so the objects after them keep their numbers.
  for (int i = 0; i < std::ssize(objects); ++i) {
    if (objects[i]) objects[i]->SetActive(i == index);
  }
}

}  // namespace

void TextUIChangesData::Describe(Description<TextUIChangesData>& type) {
  type.Field("FontMaterial", &TextUIChangesData::FontMaterial)
      .Field("IsApplyFontColor", &TextUIChangesData::IsApplyFontColor)
      .Field("fontColor", &TextUIChangesData::fontColor);
}

void TabSwitchComponents::Describe(Description<TabSwitchComponents>& type) {
  type.Field("TextComponent", &TabSwitchComponents::TextComponent).Field("Sprites", &TabSwitchComponents::Sprites);
}

void TextStrokeChanger::Describe(Description<TextStrokeChanger>& type) {
  type.Field("TakeGivenRefrenceTextDirect", &TextStrokeChanger::TakeGivenRefrenceTextDirect)
      .Field("TargetRichText", &TextStrokeChanger::TargetRichText)
      .Field("UIChangesData", &TextStrokeChanger::UIChangesData)
      .Field("OperationComponents", &TextStrokeChanger::OperationComponents)
      .Call("UpdateTextStroke", &TextStrokeChanger::UpdateTextStroke)
      .Call("TestOffline", &TextStrokeChanger::TestOffline);
}

void TextStrokeChanger::UpdateTextStroke(int StrokeId) {
  if (TakeGivenRefrenceTextDirect) {
    ShowOnly(OperationComponents.TextComponent, StrokeId);
    return ShowOnly(OperationComponents.Sprites, StrokeId);
  }
  if (!TargetRichText) return;
  // Here the number must be a valid index of `UIChangesData`, because at() throws for any other.
  const TextUIChangesData& look = UIChangesData.at(StrokeId);
  if (!look.FontMaterial.name.empty()) TargetRichText->SetStyle(look.FontMaterial.name);
  if (look.IsApplyFontColor) TargetRichText->SetColor(look.fontColor);
}

void TextStrokeChanger::TestOffline() {
  // The counter starts at -1, so the first call shows look 0, followed by 1, 2 and 0 again.
  // Without direct mode, this needs at least three entries in `UIChangesData`.
  TestCounter = (TestCounter + 1) % kPreviewedLooks;
  UpdateTextStroke(TestCounter);
}
