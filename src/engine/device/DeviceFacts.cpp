/*
 * Keeps one changeable set of device facts per thread and can gather another from a Linux machine;
 * OfThisMachine returns its findings without touching Mine.
 */
#include "engine/device/DeviceFacts.h"

#include <sys/utsname.h>
#include <unistd.h>

#include <cstdlib>
#include <fstream>

#include "engine/text/Text.h"

namespace {

std::string FirstLine(const char* file) {
  std::string line;
  std::getline(std::ifstream(file), line);
  return line;
}

}  // namespace

DeviceFacts& DeviceFacts::Mine() {
  thread_local DeviceFacts mine;
  return mine;
}

DeviceFacts DeviceFacts::OfThisMachine() {
  DeviceFacts facts;
  utsname system{};
  uname(&system);
  facts.system = Join(system.sysname, " ", system.release);
  if (const char* language = std::getenv("LANG")) facts.language = std::string(language).substr(0, 2);
  const std::string model = FirstLine("/sys/class/dmi/id/product_name");
  facts.model = model.empty() ? system.machine : model;
  // Dividing by 1024 early keeps the product small: 2097152 pages of 4096 bytes give 2048 * 4096 /
  // 1024 = 8192.
  facts.memoryMegabytes = static_cast<int>(sysconf(_SC_PHYS_PAGES) / 1024 * sysconf(_SC_PAGESIZE) / 1024);
  // Where no number can be read, the default clock stays.
  if (const auto kilohertz = ReadInt(FirstLine("/sys/devices/system/cpu/cpu0/cpufreq/cpuinfo_max_freq")))
    facts.clockMegahertz = *kilohertz / 1000;
  return facts;
}
