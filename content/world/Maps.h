#pragma once

/// The list of the maps that are played online, for the whole run.
void AddMaps();
