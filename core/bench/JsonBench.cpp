#include <benchmark/benchmark.h>

#include <nlohmann/json.hpp>

#include "core/json/JsonMapper.h"

// Reads a text of 5 MB like those of the game's settings and caches into objects, by the mapper and, for comparison, by
// a widespread library that parses the text and hands out the same values.
namespace {

struct Server {
  std::string name, address;
  int32_t port = 0;
  int64_t lastSeen = 0;
  float weight = 0;
  bool isActive = false;
  std::vector<int32_t> versions;
};
void Describe(base::Description<Server>& type) {
  type.Name("Server").Field<&Server::name>("Name").Field<&Server::address>("Address").Field<&Server::port>("Port");
  type.Field<&Server::lastSeen>("LastSeen").Field<&Server::weight>("Weight").Field<&Server::isActive>("IsActive");
  type.Field<&Server::versions>("Versions");
}

struct Settings {
  std::vector<Server> servers;
  std::map<std::string, std::string> texts;
};
void Describe(base::Description<Settings>& type) {
  type.Name("Settings").Field<&Settings::servers>("Servers").Field<&Settings::texts>("Texts");
}

const std::string& Text() {
  static const std::string text = [] {
    Settings settings;
    for (int32_t i = 0; i < 25'000; ++i) {
      const std::string number = std::to_string(i);
      settings.servers.push_back({"Game world " + number,
                                  "https://world" + number + ".example.org/session",
                                  8000 + i % 99,
                                  1'700'000'000'000 + i,
                                  0.25f * float(i),
                                  i % 3 == 0,
                                  {i, i + 1, i + 2}});
      settings.texts["SETTINGS_KEY_" + number] = "A line of text with \"quotes\" for key " + number;
    }
    return core::JsonMapper::ToJson(settings);
  }();
  return text;
}

void MapSettings(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(core::JsonMapper::ToObject<Settings>(Text()));
  state.SetBytesProcessed(int64_t(state.iterations() * Text().size()));
}
BENCHMARK(MapSettings)->Unit(benchmark::kMillisecond);

void MapSettingsByPeer(benchmark::State& state) {
  for (auto _ : state) {
    const auto json = nlohmann::json::parse(Text());
    Settings settings;
    for (const auto& item : json.at("Servers")) {
      Server& server = settings.servers.emplace_back();
      item.at("Name").get_to(server.name);
      item.at("Address").get_to(server.address);
      item.at("Port").get_to(server.port);
      item.at("LastSeen").get_to(server.lastSeen);
      item.at("Weight").get_to(server.weight);
      item.at("IsActive").get_to(server.isActive);
      item.at("Versions").get_to(server.versions);
    }
    json.at("Texts").get_to(settings.texts);
    benchmark::DoNotOptimize(settings);
  }
  state.SetBytesProcessed(int64_t(state.iterations() * Text().size()));
}
BENCHMARK(MapSettingsByPeer)->Unit(benchmark::kMillisecond);

}  // namespace
