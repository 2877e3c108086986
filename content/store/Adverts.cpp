/*
 * Builds the window that stands for an advertisement, along with its texts. The managers for
 * promotions, videos and notifications go on the root, next to AdvertSheet, which is given the
 * window, hint, progress bar and pictures to work with. The window is made under a screen of its
 * own on the Loading layer.
 */
#include "content/Builder.h"
#include "content/catalogue/Possessions.h"
#include "content/hud/Words.h"
#include "content/texts/Texts.h"
#include "content/ui/Area.h"
#include "content/ui/Ui.h"
#include "foundation/GameLayers.h"
#include "lobby/widgets/CloseOnEscape.h"
#include "store/adverts/AdvertSheet.h"
#include "store/adverts/PromoActionManager.h"
#include "store/adverts/VideoAdWrapper.h"
#include "store/notifications/PushNotificationsController.h"

namespace {

/// One of the pictures of the film: something that the game has, and a line about it.
SceneObject& AddShot(const Area& area, const std::string& picture, const Caption& text, const Color& color) {
  Widget& shot = Off(AddGroup(area, picture));
  AddFrame(Inside(shot), "card", color);
  // Each cut takes its strip off the room, so the caption is placed first and the picture gets
  // what is left.
  Area room = Inside(shot).Inset(16);
  AddHudLabel(room.CutBottom(44), text, 30);
  AddIcon(room.Square(), "glow", Palette::White.WithAlpha(0.5f));
  AddImage(room, "AtlasShopGuns/" + picture).keepsAspect = true;
  return shot.object;
}

}  // namespace

/// On an interface of its own: a film lies over every game.
POSSESSION(180) {
  root.Add<PromoActionManager>();
  root.Add<VideoAdWrapper>();
  root.Add<PushNotificationsController>();

  AdvertSheet& film = root.Add<AdvertSheet>();
  SceneObject& screen = Off(SceneObject::Create("film", &root));
  film.window = screen;
  SceneObject& interface = AddInterface(screen, GameLayers::Loading, std::nullopt);
  // Fully opaque, so nothing of the game shows through.
  AddVeil(interface).color.a = 1;
  Window window = AddWindow(interface, Term("Adverts/Title"), {860, 600});
  // The method is bound by its name as text: renaming it in AdvertSheet means changing it here
  // too.
  Bind(window.close, film, "CloseEarly").object.Add<CloseOnEscape>();
  Area room = window.content;
  film.hint = AddLabel(room.CutBottom(32), Term("Adverts/Hint"), TextLook::Small);
  const Area track = room.CutBottom(14);
  AddFrame(track, "pill", Palette::Card);
  film.progress = AddFill(track, Palette::Yellow);
  // All of them fill the same room, one over the other, and are handed over in this order.
  film.pictures = {AddShot(room, "Weapon_Rifle02", Term("Adverts/Guns"), Palette::Blue),
                   AddShot(room, "Closed_Chest_Golden", Term("Adverts/Chests"), Palette::Violet),
                   AddShot(room, "Open_Chest_Golden", Term("Adverts/Luck"), Palette::DarkGreen)};
}

/// Of the film that stands for all advertisements.
TEXTS("Adverts") {
  // Looked up as "Adverts/Title": the group, then the key. English comes first, then Russian.
  text("Title", "News from Tessergrad", "Новости Тессерграда");
  text("Hint", "The reward comes at the end. You can close the video early, but then there is no reward.",
       "Награда придёт в конце. Закрыть ролик раньше можно, но без награды.");
  text("Guns", "Find your favourite gun", "Найдите любимое оружие");
  text("Chests", "Chests wait for you", "Сундуки ждут вас");
  text("Luck", "Good luck!", "Удачи!");
}
