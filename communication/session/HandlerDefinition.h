#pragma once

#include <memory>

#include "communication/session/Session.h"

namespace communication {

// One operation of a server: its handler code and its messages.
class HandlerDefinitionBase {
 public:
  static constexpr int32_t NoDefaultServer = -1;

  const int32_t code;
  const int32_t defaultServerType;
  const Communication::RecordType& request;   // of pushes: what is pushed
  const Communication::RecordType& response;  // likewise
  const bool isPush;

  bool IsDefaultServerSet() const { return defaultServerType != NoDefaultServer; }
  void ThrowExceltionIfDefaultServerNotSet() const;

 protected:
  constexpr HandlerDefinitionBase(int32_t code, int32_t defaultServerType, const Communication::RecordType& request,
                                  const Communication::RecordType& response, bool isPush)
      : code(code), defaultServerType(defaultServerType), request(request), response(response), isPush(isPush) {}

  Session& DefaultSession() const;
};

// Something that the game asks for.
template <class Request, class Response>
class HandlerDefinition : public HandlerDefinitionBase {
 public:
  using RequestType = Request;
  using ResponseType = Response;

  // Gets null where there is no answer, or one without content: all fields at their defaults.
  using ResponseHandler = base::Callback<void(const std::shared_ptr<Response>& response)>;

  constexpr explicit HandlerDefinition(int32_t code, int32_t defaultServerType = ServerType::World)
      : HandlerDefinitionBase(code, defaultServerType, Request::Info, Response::Info, false) {}

  // The callback is always called, once, in a later frame. An object that may go before binds it with base::WhileAlive.
  void Send(const Request& request, ResponseHandler callback = {}) const {
    ThrowExceltionIfDefaultServerNotSet();
    Send(request, std::move(callback), defaultServerType);
  }

  void Send(const Request& request, ResponseHandler callback, int32_t server) const {
    Session::Instance()[server]->Send(
        code, &request,
        [callback = std::move(callback)](int32_t, const std::shared_ptr<Communication::Record>& message) {
          if (!callback) return;
          const bool isExpected = !message || Response::Is(*message);
          callback(isExpected ? std::static_pointer_cast<Response>(message) : nullptr);
          if (!isExpected) throw base::InvalidCastException();
        });
  }
};

// Something that the server tells on its own.
template <class Unicast>
class UnicastDefinition : public HandlerDefinitionBase {
 public:
  using UnicastType = Unicast;

  constexpr explicit UnicastDefinition(int32_t code, int32_t defaultServerType = ServerType::World)
      : HandlerDefinitionBase(code, defaultServerType, Unicast::Info, Unicast::Info, true) {}

  // The handler gets null where a message has no content. The result ends it.
  base::Callback<void()> Hear(base::Callback<void(const std::shared_ptr<Unicast>& message)> handler) const {
    const Session::OnReceive receive = [handler = std::move(handler)](
                                           int32_t, const std::shared_ptr<Communication::Record>& message) {
      handler(Communication::Cast<Unicast>(message));
    };
    Subscribe(receive);
    return [this, receive] { Unsubscribe(receive); };
  }

  // As it came, with its code.
  void Subscribe(Session::OnReceive callback) const { DefaultSession().Subscribe(code, std::move(callback)); }
  void Unsubscribe(const Session::OnReceive& callback) const { DefaultSession().Unsubscribe(code, callback); }

  // To the subscribers, as if the server had pushed it.
  void Simulate(std::shared_ptr<Unicast> proto) const { DefaultSession().SimulateResponse(code, std::move(proto)); }
};

}  // namespace communication
