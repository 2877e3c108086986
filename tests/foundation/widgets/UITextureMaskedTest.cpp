/*
 * Checks that a plain image can be replaced by one with an alpha mask that keeps its size, depth
 * and part of the texture, and that picture and mask load together from their folders. Textures
 * made here are registered under a path, which is how the loading functions find them.
 */
#include "engine/widgets/PanelLayout.h"
#include "foundation/ZAVExtensions.h"
#include "foundation/widgets/UITextureMasked.h"
#include "support/GameTest.h"
#include "support/Interface.h"

namespace {

Texture& MakeTexture(const std::string& path) {
  auto& texture = Resources::Create<Texture>(path);
  texture.Resize(8, 8, {});
  return texture;
}

GAME_TEST(UITextureMasked, TakesThePlaceOfAPlainImage) {
  Interface ui;
  Texture& mask = MakeTexture("mask");
  auto& image = ui.Add<Image>("picture", {}, 60, 40);
  image.texture = MakeTexture("colours");
  image.depth = 3;
  image.uv = {0, 0, 0.5f, 1};
  // The object is off while the component is added, so that the mask is set before the switch
  // takes place.
  image.object.SetActive(false);
  image.object.Add<SwitchTextureToAlphaMasked>().alphaMask = mask;
  image.object.SetActive(true);
  const auto masked = image.object.Find<UITextureMasked>();
  ASSERT_TRUE(masked);
  // An image that is masked already is returned as it is, so a second call does no harm.
  EXPECT_EQ(ZAVExtensions::ReplaceForCurrentPlatform(masked), masked);
  Steps(1);
  EXPECT_EQ(masked->object.FindAll<Image>().size(), 1u);
  EXPECT_EQ(masked->width, 60);
  EXPECT_EQ(masked->depth, 3);
  EXPECT_EQ(masked->uv, (Rect{0, 0, 0.5f, 1}));
  EXPECT_EQ(ui.panel.Layout().Batches().at(0).material->textures["_Mask"].Get(), &mask);
  EXPECT_FALSE(ZAVExtensions::ReplaceToMasked(masked, false)->texture);
}

GAME_TEST(UITextureMasked, LoadsItsMaskFromTheFolderBelow) {
  Interface ui;
  auto& image = ui.Add<UITextureMasked>("picture");
  // The mask has the name of the picture, in a folder AlphaMask below that of the picture.
  Texture &colours = MakeTexture("Leagues/Gold"), &mask = MakeTexture("Leagues/AlphaMask/Gold");
  const RoutineHandle loading =
      image.StartRoutine(ZAVExtensions::LoadTextureAndAlphaMaskAsync(image, "Leagues/", "Gold"));
  EXPECT_FALSE(image.texture);
  Steps(2);
  EXPECT_FALSE(loading.IsRunning());
  EXPECT_EQ(image.texture.Get(), &colours);
  EXPECT_EQ(image.textureAlpha.Get(), &mask);
  // Nothing is registered as Silver, so both textures are cleared; Gold must not stay in view.
  ZAVExtensions::LoadTextureAndAlphaMask(image, "Leagues/", "Silver");
  EXPECT_FALSE(image.texture || image.textureAlpha);
}

}  // namespace
