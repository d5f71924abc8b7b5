/*
 * Checks that openUrl accepts an https address and refuses other schemes, an option-like word, an
 * empty string and a bare scheme name, with an error in the log.
 */
#include "engine/system/System.h"
#include "engine/test/TestApp.h"

#include <gmock/gmock.h>

using namespace engine;

using SystemTest = TestApp;

TEST_F(SystemTest, OnlyWebAddressesAreOpened) {
    boot();
    System::openedUrls().clear();
    EXPECT_TRUE(System::openUrl("https://example.org/inn?a=1&b=2"));
    for (const char* other : {"file:///etc/passwd", "--help", "javascript:alert(1)", "", "HTTPS"})
        EXPECT_FALSE(System::openUrl(other)) << other;
    EXPECT_THAT(System::openedUrls(), testing::ElementsAre("https://example.org/inn?a=1&b=2"));
    expectError("not a web address");
}
