/*
 * Adds the latency of each received packet to a bucket and to a global total as running sums, from
 * which mean and spread come without keeping the single values.
 */
#include "model/login/ConnectionStats.h"

#include <algorithm>
#include <cmath>

namespace model {

void ConnectionStats::MeanLatency::Add(int64_t latency) {
  ++sampleSize;
  totalSumLatency += double(latency);
  totalSquareSumLatency += double(latency) * double(latency);
  min = std::min(min, double(latency));
  max = std::max(max, double(latency));
}

double ConnectionStats::MeanLatency::StdDev() const {
  if (sampleSize == 0) return 0;
  const double mean = Mean();
  // Expands the sum of the squared distances from the mean. For 10 and 30 it is 1000 - 2 * 20 * 40
  // + 400 * 2 = 200, and the result is sqrt(200 / 2) = 10.
  const double squares = totalSquareSumLatency - 2 * mean * totalSumLatency + mean * mean * sampleSize;
  return std::sqrt(std::max(0.0, squares) / sampleSize);  // rounding may bring it below 0
}

void ConnectionStats::OnPacketReceived(int64_t latency) {
  ++packetsReceived;
  const auto bucket = std::find_if(latencyStats.begin(), latencyStats.end(),
                                   [latency](const MeanLatency& each) { return double(latency) < each.upperLimit; });
  if (bucket != latencyStats.end()) bucket->Add(latency);
  globalLatencyStats.Add(latency);
}

}  // namespace model
