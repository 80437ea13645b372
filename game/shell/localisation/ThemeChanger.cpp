#include "game/shell/localisation/ThemeChanger.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"

REGISTER(ThemeChanger);

void TheameData::Describe(Description<TheameData>& type) {
  type.Field("sprite", &TheameData::sprite)
      .Field("fontColor", &TheameData::fontColor)
      .Field("fontMaterial", &TheameData::fontMaterial)
      .Field("ObjectToOn", &TheameData::ObjectToOn)
      .Field("ObjectToOff", &TheameData::ObjectToOff);
}

void ThemeChanger::Describe(Description<ThemeChanger>& type) {
  type.Field("TextComponent", &ThemeChanger::TextComponent)
      .Field("ImageComponent", &ThemeChanger::ImageComponent)
      .Field("TextOutlineComponent", &ThemeChanger::TextOutlineComponent)
      .Field("TextShadowlineComponent", &ThemeChanger::TextShadowlineComponent)
      .Field("RichTextComponent_ColorChange", &ThemeChanger::RichTextComponent_ColorChange)
      .Field("RichTextComponent_MaterialChange", &ThemeChanger::RichTextComponent_MaterialChange)
      .Field("ThemeIndex", &ThemeChanger::ThemeIndex)
      .Field("theameDataList", &ThemeChanger::theameDataList)
      .Call("SetTheme", &ThemeChanger::SetTheme);
}

void ThemeChanger::SetTheme(int themeIndex) {
  ThemeIndex = themeIndex;
  if (themeIndex < 0 || themeIndex >= std::ssize(theameDataList)) return;
  const TheameData& theme = theameDataList[themeIndex];
  if (RichTextComponent_MaterialChange && !theme.fontMaterial.name.empty())
    RichTextComponent_MaterialChange->SetStyle(theme.fontMaterial.name);
  if (theme.fontColor.a > 0) Tint(theme.fontColor);
  if (theme.sprite && !ImageComponent) return;
  if (theme.sprite) ImageComponent->SetSprite(theme.sprite);
  if (theme.ObjectToOn) theme.ObjectToOn->SetActive(true);
  if (theme.ObjectToOff) theme.ObjectToOff->SetActive(false);
}

void ThemeChanger::Tint(Color color) {
  if (TextComponent) TextComponent->SetColor(color);
  if (TextOutlineComponent) TextOutlineComponent->SetOutlineColor(color);
  if (TextShadowlineComponent) TextShadowlineComponent->SetShadowColor(color);
  if (RichTextComponent_ColorChange) RichTextComponent_ColorChange->SetColor(color);
}
