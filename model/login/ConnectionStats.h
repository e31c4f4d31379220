/*
 * Keeps packet counters and running latency sums, fed through the On methods and read back as
 * mean, deviation or share of lost packets.
 */
#pragma once

#include <array>
#include <cstdint>
#include <limits>

namespace model {

// Counts packets and how long they take, in milliseconds.
struct ConnectionStats {
  struct MeanLatency {
    double upperLimit = 0;  // of the latencies that belong here
    double totalSquareSumLatency = 0;
    double totalSumLatency = 0;
    double max = 0;
    double min = std::numeric_limits<float>::max();
    int32_t sampleSize = 0;

    void Add(int64_t latency);
    double Mean() const { return sampleSize == 0 ? 0 : totalSumLatency / sampleSize; }
    double StdDev() const;
  };

  // The limits must ascend, as a packet goes to the first bucket whose limit is above its latency:
  // 30 belongs to the second.
  std::array<MeanLatency, 8> latencyStats = {
      {{30}, {50}, {100}, {200}, {300}, {500}, {1000}, {double(std::numeric_limits<int64_t>::max())}}};
  MeanLatency globalLatencyStats;
  int32_t packetsReceived = 0;
  int32_t packetsSent = 0;
  int32_t connectionLostCnt = 0;

  void OnPacketReceived(int64_t latency);
  void OnPacketSent() { ++packetsSent; }
  void OnConnectionLost() { ++connectionLostCnt; }
  // 10 sent and 8 received give 0.2; more received than sent gives a negative share.
  double PackageDrop() const { return packetsSent == 0 ? 0 : double(packetsSent - packetsReceived) / packetsSent; }
};

}  // namespace model
