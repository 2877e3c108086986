#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/lobby/LobbyScreen.h"
#include "content/ui/Ui.h"
#include "engine/widgets/WidgetRoot.h"
#include "social/friends/FriendsBattleInvite.h"
#include "social/friends/FriendsUIGame.h"
#include "social/friends/FriendsUINotification.h"

/// News and invitations of friends, which slide in at the lower edge.
namespace {

/// What others are called may stand in it.
Label& AddNoticeText(const Area& area) {
  Label& text = AddLabel(area, "", TextLook::Body, Alignment::Left);
  text.hasMarkup = false;
  text.maxLines = 2;
  return text;
}

void AddNotices(SceneObject& screen, const Area& room) {
  FriendsUINotification& notices = screen.Add<FriendsUINotification>();
  screen.Add<FriendsBattleInvite>();
  const Area panel = AddSwitchable(room, "notice");
  notices._mainPanel = panel.parent;

  const auto addKind = [&](const char* name) {
    const Area kind = AddSwitchable(panel, name, false);
    AddFrame(kind, "card", Palette::Ink);
    AddFrame(kind, "card_outline", Palette::Blue);
    Area content = kind.Inset(10, 8);
    AddIcon(content.CutLeft(44), "people", Palette::Yellow);
    return content;
  };
  const Area plain = addKind("news");
  notices.PasiveNotification = plain.parent;
  notices.lbMessagePasiveNotification = AddNoticeText(plain);

  Area offer = addKind("invitation");
  notices.ActiveNotification = offer.parent;
  notices.buttonSkip = Bind(AddIconButton(offer.CutRight(60, 8), "close"), notices, "Decline");
  notices.buttonSkip->object.name = "decline";
  GiveThumbRoom(notices.buttonSkip->object, {1, 1});
  notices.button = AddButton(offer.CutRight(150), "", ButtonLook::Good);
  notices.button->object.name = "join";
  GiveThumbRoom(notices.button->object, {0, 1});
  notices.buttonLable = LabelOn(*notices.button);
  notices.lbMessageActiveNotification = AddNoticeText(offer);
}

}  // namespace

/// Beside the lobby's own interface, which is switched off under the friends window.
LOBBY_PIECE(42) {
  SceneObject& screen = SceneObject::Create("friends' news", lobby.root.Parent());
  AddInterfacePanel(screen, 605);
  screen.Add<WidgetRoot>();
  AddNotices(screen, AtScreen(screen, Side::Low, Side::Low, {600, 76}, 10));
}

/// Above the weapons, and as high as it can be slid off the screen.
HUD_PIECE(HudLayer::Messages) {
  SceneObject& screen = AddLayer(hud.root, "friends' news", HudDepth::Messages);
  screen.Add<FriendsUIGame>();
  AddNotices(screen, AtScreen(screen, Side::Middle, Side::Low, {560, 64}, 134));
}
