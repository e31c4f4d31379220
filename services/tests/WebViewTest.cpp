/*
 * Tests the web page component with a view that shows nothing but notes in Device what it was
 * told. device.view is set while a view lives, which tells whether the component has let go of it.
 * The tests play the device's part by dispatching the view's events.
 */
#include <gmock/gmock.h>

#include "core/registry/IoCContainer.h"
#include "core/tests/TestWorld.h"
#include "platform/input/Screen.h"
#include "platform/scene/Scenes.h"
#include "services/web/WebViewController.h"

namespace services {
namespace {

// What the last view was told, and the view itself while it lives.
struct Device {
  struct View : IWebView {
    explicit View(Device& device) : device(device) { device.view = this; }
    ~View() override { device.view = nullptr; }
    void SetInsets(Insets insets) override { device.insets = insets; }
    void Load(const std::string& url) override { device.address = url; }
    void Stop() override { device.isStopped = true; }
    void Show() override { device.isShown = true; }
    Device& device;
  };
  IWebView* view = nullptr;
  IWebView::Insets insets;
  std::string address;
  bool isStopped = false, isShown = false;
};

struct WebViewTest : testing::Test {
  WebViewTest() {
    core::InjectionMapper::Register<IWebView>([this] { return std::make_shared<Device::View>(device); });
  }
  core::TestWorld world;
  Device device;
  WebViewController& page = platform::Scenes().Create("Page").AddComponent<WebViewController>();
};

TEST_F(WebViewTest, ShowsPagesOnceTheyHaveLoadedBetweenTheirMargins) {
  platform::Screen().SetDisplay({.width = 720, .height = 1440});
  platform::Screen().SetResolution(360, 720);
  page.autoStart = true;
  page.url = "http://news";
  page.topOffset = 100;
  page.leftOffset = 7;
  // OnStart comes with the first frame, so autoStart, the address and the offsets have to be set
  // before it.
  world.Frame();
  EXPECT_EQ(device.address, "http://news?language_code=en_GB");
  // The display has twice the drawn pixels in both directions: 100 becomes 200 and 7 becomes 14.
  EXPECT_EQ(device.insets, (IWebView::Insets{.top = 200, .left = 14}));
  EXPECT_FALSE(device.isShown);
  device.view->LoadComplete.Dispatch(false, "no network");
  EXPECT_FALSE(device.isShown);
  page.DestroyIfNotLoaded();  // a page that failed has loaded
  ASSERT_TRUE(device.view);

  page.Initialize("http://news");
  device.view->LoadComplete.Dispatch(true, "");
  EXPECT_TRUE(device.isShown);
  platform::Screen().SetResolution(720, 1440);
  // The game draws at full size now, and this event has the margins reckoned anew: 100 stays 100.
  device.view->OrientationChanged.Dispatch();
  EXPECT_EQ(device.insets.top, 100);
  // Another page counts as not loaded again, so this time the view is stopped and dropped.
  page.Initialize("http://other");
  page.DestroyIfNotLoaded();
  EXPECT_TRUE(device.isStopped);
  EXPECT_FALSE(device.view);
}

TEST_F(WebViewTest, GivesMessagesToTheOwnerBeforeItCloses) {
  std::string heard;
  const auto Listen = [&] {
    page.Initialize("http://quiz", [&](IWebView&, const IWebView::Message& message) { heard += message.path; });
    device.view->MessageReceived.Dispatch({.path = "won"});
  };
  Listen();
  EXPECT_TRUE(device.view);
  page.closeOnMessageReceived = true;
  Listen();
  EXPECT_FALSE(device.view);
  // The second "won" shows that the handler ran before the view was closed.
  EXPECT_EQ(heard, "wonwon");

  // The handler destroys the component during its own event, so OnMessage may not touch a member
  // afterwards.
  page.Initialize("http://quiz", [this](IWebView&, const IWebView::Message&) { page.Node().DestroyNow(); });
  device.view->MessageReceived.Dispatch({});
  EXPECT_FALSE(device.view);
}

TEST_F(WebViewTest, PutsTheLanguageBehindWhateverTheAddressHas) {
  // Behind a '?' or '#' the language is joined with '&' at the very end: a#b becomes
  // a#b&language_code=en_GB. The plain address in the first test gets '?' instead.
  for (const char* address : {"http://a?b=c", "http://a#b", "http://a?b#c"})
    EXPECT_EQ(WebViewController::AddLanguageCodeToURL(address), std::string(address) + "&language_code=en_GB");
}

}  // namespace
}  // namespace services
