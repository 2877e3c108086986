#pragma once

class Camera;

/// The beach that the player's character stands on. Answers the camera that looks at him.
Camera& AddLobbyStage();
