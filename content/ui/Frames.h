#pragma once

#include <map>
#include <string>
#include <vector>

#include "content/ui/Figure.h"

/// What a frame is painted with, one layer over the other.
struct Layer {
  Figure figure;
  Color color{};
  float softness = 0;  // width of its blurred edge
};

/// The backgrounds of panels, buttons and bars. Their borders keep their width when they are stretched; grey parts
/// become darker shades of the widget's colour.
struct FramePicture {
  Vector2 size;
  float border;
  std::vector<Layer> layers;
};

const std::map<std::string, FramePicture>& Frames();
