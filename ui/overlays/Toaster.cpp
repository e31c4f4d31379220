/*
 * Queues texts and shows them one at a time. Show only adds to the queue under the lock; the
 * update event or a click then drives ShowNextMessageIfNeeded, which closes an expired toast and
 * displays the next text. currentMessage stays set from the moment a text is taken until its toast
 * reports that it has closed, and this holds the next one back.
 */
#include "ui/overlays/Toaster.h"

#include <algorithm>

#include "core/AppEvents.h"
#include "platform/frame/Clock.h"
#include "ui/overlays/Toast.h"
#include "ui/tree/Application.h"

namespace ui {

Toaster::Toaster(ControlHolder& holder) : holder(holder) {
  holder.Click() += {this, &Toaster::OnClicked};
  holder.Destroyed += {this, &Toaster::OnHolderDestroyed};
  core::AppEvents::Update += {this, &Toaster::ShowNextMessageIfNeeded};
}

void Toaster::OnHolderDestroyed() { core::AppEvents::Update -= {this, &Toaster::ShowNextMessageIfNeeded}; }

void Toaster::Show(const std::string& text) {
  const std::lock_guard guard(lock);
  const bool isPending = currentMessage == text || std::ranges::find(messages, text) != messages.end();
  if (!text.empty() && !isPending) messages.push_back(text);
}

void Toaster::CloseAll() { holder.CloseAll(); }

void Toaster::OnClicked() {
  // Makes the toast that shows count as expired, so that the call below closes it.
  closingToastTime = platform::RealTime();
  ShowNextMessageIfNeeded();
}

void Toaster::ShowNextMessageIfNeeded() {
  if (closingToastTime <= platform::RealTime()) {
    // Runs outside the lock, since OnToastClosed takes it and one thread can't lock a std::mutex
    // twice.
    holder.CloseAll();
    holder.SetCanReceiveRaycast(false);
  }
  std::string next;
  {
    const std::lock_guard guard(lock);
    if (currentMessage || messages.empty()) return;
    next = std::move(messages.front());
    messages.pop_front();
    currentMessage = next;
  }
  try {
    Display(next);
  } catch (...) {
    OnToastClosed();  // the others still get their turn
    throw;
  }
}

void Toaster::Display(const std::string& text) {
  const float seconds = ToasterSettings::Instance().CalculateDurationForMessage(text);
  const CurrentAppScope scope(*holder.App());
  const auto toast = BaseToast::Create();
  toast->SetText(text);
  toast->Closed() += {this, &Toaster::OnToastClosed};
  // With 3 seconds from second 10, the first update at 13 or later closes it.
  closingToastTime = platform::RealTime() + base::TimeSpan::FromSeconds(seconds);
  holder.SetCanReceiveRaycast(true);
  holder.Open(toast);
}

void Toaster::OnToastClosed() {
  const std::lock_guard guard(lock);
  currentMessage.reset();
}

}  // namespace ui
