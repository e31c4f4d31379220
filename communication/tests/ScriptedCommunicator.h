/*
 * Stands in for the network connection in session tests. Connect just notes where to, and the link
 * counts as up when the test raises ConnectFinished. What the session sends is collected in sent
 * until FinishSending reports it as written.
 */
#pragma once

#include <gtest/gtest.h>

#include "communication/session/Communicator.h"

namespace communication {

// A transport without a network: the test sees what is sent, and plays the server.
class ScriptedCommunicator : public ICommunicator {
 public:
  bool IsConnected() const override { return isConnected; }
  bool IsCurrentHost(const HostInfo& host) const override { return isConnected && host == current; }
  void Connect(const HostInfo& host, int32_t newContext) override {
    current = host;
    context = newContext;
    ++connects;
  }
  void Disconnect() override { isConnected = false; }
  void Send(Message message) override {
    if (isConnected) sent.push_back(std::move(message));
  }
  void Send(std::vector<std::byte>) override {}
  void Flush(std::chrono::milliseconds) override {}

  void Raise(EventCode code, Message* message = nullptr) {
    // Relies on the order of EventCode: codes above ReceiveFinished end the connection. The state
    // is set before the delegates run, as they may ask for it.
    isConnected = code == EventCode::ConnectFinished || (isConnected && int(code) <= int(EventCode::ReceiveFinished));
    if (code == EventCode::SendFailed) isConnected = false;
    EventDelegates({code, context, HostInfo(current), message});
  }
  void Receive(Message message) { Raise(EventCode::ReceiveFinished, &message); }

  // Everything is written, and what that leads to.
  std::vector<std::string> FinishSending() {
    std::vector<std::string> all;
    // The delegates may send more while this runs, which can move the vector's contents. So the
    // size is read anew for each step and the message is a copy.
    for (size_t i = 0; i < sent.size(); ++i) {
      Message message = sent[i];
      all.push_back(base::ToText(message.Type()) + " " + std::to_string(message.transactionId) +
                    (message.handlerCode ? " HC " + std::to_string(message.handlerCode) : ""));
      Raise(EventCode::SendFinished, &message);
    }
    sent.clear();
    return all;
  }

  HostInfo current;
  int32_t context = 0;
  int connects = 0;
  bool isConnected = false;
  std::vector<Message> sent;
};

}  // namespace communication
