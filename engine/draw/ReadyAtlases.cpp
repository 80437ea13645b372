/*
 * Asks for one sprite of each atlas page in the background and gathers those that arrive in
 * `pages`. Each frame then passes the first `held` pages to the renderer again, one more than in
 * the frame before.
 */
#include "engine/draw/ReadyAtlases.h"

#include "engine/draw/Atlases.h"
#include "engine/draw/Screen.h"
#include "engine/draw/gpu/Renderer.h"
#include "engine/objects/Fault.h"
#include "engine/objects/Strings.h"
#include "engine/run/App.h"
#include "engine/time/Promise.h"

REGISTER(ReadyAtlases);

void ReadyAtlases::Describe(Description<ReadyAtlases>& type) { type.Field("atlases", &ReadyAtlases::atlases); }

void ReadyAtlases::OnStart() {
  if (App::Current()->GetSetup().drawing == Setup::Drawing::Off || !Screen::Start()) return;
  for (const std::string& atlas : atlases) {
    const std::vector<std::string> sprites = Atlases::OneSpriteOfEachPage(atlas);
    if (sprites.empty()) Fault::Report(Concat("ReadyAtlases: there is no atlas \"", atlas, "\""));
    for (const std::string& name : sprites) {
      ++awaited;
      Assets::LoadLater<Sprite>(name).Then(this, [this](const SpritePtr& sprite) {
        // A sprite that fails to load lowers the count too. Otherwise IsBusy would stay true
        // forever.
        --awaited;
        if (sprite) pages.push_back(sprite);
      });
    }
  }
}

// Copies only one more page to the graphics card in each frame, because each takes some milliseconds.
void ReadyAtlases::OnUpdate() {
  // With three pages, `held` goes 1, 2, 3 and stays there until another page arrives.
  held = std::min(held + 1, pages.size());
  for (size_t i = 0; i < held; ++i) Renderer::Current()->EnsureUploaded(*pages[i]->texture);
}
