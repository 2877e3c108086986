#include "engine/Frame.h"

int main() {
  Frame::Step(1 / 60.0f);
  Frame::Quit();
}
