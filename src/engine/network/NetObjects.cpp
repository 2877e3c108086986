/*
 * Makes scene objects appear and vanish in all games of the room. A creation goes out as a message
 * first and is then built here by Build, which also builds what ReceiveCreation reads from others,
 * so both sides number the views in the same way. A destruction travels as the number that the
 * object's first view got at its creation. What the receiving methods throw ends in
 * Network::ReceiveEvent, which drops that message and goes on.
 */
#include "engine/core/Destroy.h"
#include "engine/core/Log.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Resources.h"
#include "engine/network/Messages.h"
#include "engine/network/NetView.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"

namespace {

/// Only templates that are made for it can appear through a message.
SceneObject& TemplateOf(const ObjectCreation& creation) {
  const Ref<SceneObject> found = Resources::Load<SceneObject>(creation.path);
  if (!found) throw std::runtime_error(Join("there is no template \"", creation.path, "\""));
  if (!found->Find<NetView>()) throw std::runtime_error(Join("\"", creation.path, "\" has no view on its root"));
  return *found;
}

}  // namespace

SceneObject& Network::Create(const std::string& templatePath, Vector3 position, const Quaternion& rotation) {
  return Create({.path = templatePath, .position = position, .rotation = rotation});
}

SceneObject& Network::CreateForRoom(const std::string& templatePath, Vector3 position, const Quaternion& rotation) {
  if (!Room::IsMaster()) throw std::logic_error("only the master creates objects of the room");
  return Create({.isRoomObject = true, .path = templatePath, .position = position, .rotation = rotation});
}

SceneObject& Network::Create(ObjectCreation creation) {
  // NetView::Number walks the copy with this same search, so the count asked for here fits the
  // numbers given out there: with three views and a first number n they get n, n + 1 and n + 2.
  const auto views = TemplateOf(creation).FindAllBelow<NetView>(Among::All);
  creation.viewCount = static_cast<uint8_t>(views.size());
  creation.canBeTakenOver = std::ranges::any_of(views, [](const auto& view) { return view->canBeTakenOver; });
  creation.personal = views.front()->personal;
  creation.number = NetView::NewNumber(creation.viewCount);
  MessageWriter message(MessageKind::ObjectCreated, Time());
  message.Add(creation);
  Send(message);  // before anything that the object says when it wakes
  return Build(creation, NetPlayer::Me().Number());
}

SceneObject& Network::Build(const ObjectCreation& creation, int creator) {
  const auto number = [&](SceneObject& root) {
    // With creator 0 the object outlasts the player who made it, because PlayerLeft destroys by
    // creator.
    NetView::Number(root, creation.number, creation.isRoomObject ? 0 : creator);
  };
  return Copy(TemplateOf(creation),
              {.position = creation.position, .rotation = creation.rotation, .beforeWaking = number});
}

void Network::ReceiveCreation(const EventHeader& event, MessageReader& reader) {
  const ObjectCreation creation = reader.ReadObjectCreation();
  if (creation.personal != TemplateOf(creation).Find<NetView>()->personal)  // the server has counted by this
    throw std::runtime_error(Join("\"", creation.path, "\" is not what it is said to be"));
  Build(creation, event.sender);
}

void Network::Destroy(const Ref<SceneObject>& object) {
  if (!object || object->IsDying()) return;
  if (const Ref<NetView> view = object->Find<NetView>(); view && view->_createdAs != 0 && view->HasOthers()) {
    const int me = NetPlayer::Me().Number();
    const bool isHis = view->_takenBy == me || Room::IsMaster();
    const bool isPersonal = view->personal != Personal::No && view->_creator != 0;
    // The creator may always destroy it. A personal object of player 2 is refused even to the
    // master; any other one is open to the master and to whoever took it over.
    if (view->_creator != me && (isPersonal || !isHis))
      return Log::Error("\"", object->name, "\" is not this player's to destroy");
    MessageWriter message(MessageKind::ObjectDestroyed, Time());
    message.Number(view->_createdAs);
    Send(message);
    // OnDestroy sends a message of its own while this is set, so clearing it keeps the others from
    // being told twice.
    view->_createdAs = 0;
  }
  ::Destroy(object);
}

void Network::ReceiveDestruction(MessageReader& reader) {
  const auto number = reader.Number<int32_t>();
  if (const Ref<NetView> view = NetView::FindCreated(number)) view->DestroyHere();
}
