/*
 * Checks how the game judges the device it runs on: by memory, system and screen, by lists stored
 * earlier, by warnings of low memory and by the network. Each test sets up its stage and a made-up
 * device or network first and then creates DonotDestroyOnLoad, so that what is created meets them.
 * Whatever outlasts a stage, such as the screen or the network service, is put back by hand.
 */
#include <gtest/gtest.h>

#include "engine/core/screen.h"
#include "game/analytics/device_crash_config.h"
#include "game/analytics/internet_connection_manager.h"
#include "game/analytics/memory_manager.h"
#include "game/analytics/user_detect_controller.h"
#include "game/shell/donot_destroy_on_load.h"
#include "game/state/cutils_install.h"
#include "game/state/prefs_reports.h"
#include "tests/analytics/fake_phone.h"
#include "tests/test_stage.h"

TEST(Device, BearsAdsByItsMemoryAndSystem) {
    struct Case {
        bool isTablet;
        int memory, api;
        bool tendsToCrash, isLow, isTooSmallForAds;
    };
    // Pairs of rows stand on both sides of a limit: a phone with 1536 MB tends to crash and one
    // with 1537 doesn't; 2048 is low and 2049 isn't. API 23 is enough by itself, even with 4096
    // MB. Tablets have limits of their own: 3000 MB isn't low but too small for ads, and 3073 is
    // neither.
    for (const Case& c : {Case{false, 1536, 30, true, true, true},
                          {false, 1537, 30, false, true, true},
                          {false, 2048, 30, false, true, true},
                          {false, 2049, 30, false, false, false},
                          {false, 4096, 23, true, false, false},
                          {true, 1024, 30, true, true, true},
                          {true, 1100, 30, false, true, true},
                          {true, 3000, 30, false, false, true},
                          {true, 3073, 30, false, false, false}}) {
        SCOPED_TRACE(Join(c.isTablet ? "tablet " : "phone ", c.memory, ' ', c.api));
        TestStage stage;
        FakePhone phone(c.memory, c.api);
        // The size is kept for the end of the round, or the next row's phone would have a tablet's
        // screen.
        const Vec2 before = Screen::Pixels();
        if (c.isTablet) Screen::Set({1536, 2048}, 200);
        DonotDestroyOnLoad::Create();
        EXPECT_EQ(MemoryManager::IsDeviceCash(), c.tendsToCrash);
        EXPECT_EQ(MemoryManager::ActiveRemoteDeviceCrash(), c.tendsToCrash);
        EXPECT_EQ(MemoryManager::IsDeviceLevelLow(), c.isLow);
        EXPECT_EQ(MemoryManager::IsDeviceRemoteLockInitAds(), c.isTooSmallForAds);
        // Whoever is expected to buy is not locked out in any row, not even with 1024 MB.
        UserDetectController::payingPredict = UserDetectController::BUY_CONSUME;
        EXPECT_FALSE(MemoryManager::IsDeviceRemoteLockInitAds());
        Screen::Set(before);
    }
}

TEST(Device, IsFoundInTheLists) {
    struct Case {
        const char* lists;
        bool tendsToCrash, isActive, isBlocked;
    };
    // The phone is a "Maker Pocket 7 Lite" with 4096 MB, so " pocket 7 " is found as a part of it,
    // without regard to case and outer spaces, while an entry with 4097 isn't. In these rows
    // `isActive` follows "enable" alone, and blocking works without it. Cut-off or empty lists
    // find nobody.
    for (
        const Case& c :
        {Case{
             R"({"enable":true,"devices":[{"deviceModel":" pocket 7 ","apiLv":34,"memory":4096}]})",
             true, true, false},
         {R"({"devices":[{"deviceModel":"Pocket 7","apiLv":34,"memory":4096}]})", true, false,
          false},
         {R"({"enable":true,"devices":[{"deviceModel":"Pocket 7","apiLv":34,"memory":4097}]})",
          false, true, false},
         {R"({"enable":true,"userBlockAds":["17"],"userBlockAll":["18"]})", true, true, false},
         {R"({"userBlockAll":["18","17"]})", false, false, true},
         {R"({"userBlockAll":["17)", false, false, false},
         {"", false, false, false}}) {
        SCOPED_TRACE(c.lists);
        TestStage stage;
        FakePhone phone;
        // The user that the lists name in "userBlockAds" and "userBlockAll".
        CUtils::SetAfUserId("17");
        Prefs::DataRemoteDeviceCrash = c.lists;
        DonotDestroyOnLoad::Create();
        EXPECT_EQ(MemoryManager::IsDeviceCash(), c.tendsToCrash);
        EXPECT_EQ(MemoryManager::ActiveRemoteDeviceCrash(), c.isActive);
        EXPECT_EQ(MemoryManager::IsUserBlockAll("17"), c.isBlocked);
        MemoryManager::FetchDeviceCrash();   // Gets no answer: the old lists hold.
        EXPECT_EQ(MemoryManager::IsUserBlockAll("17"), c.isBlocked);
    }
}

TEST(Device, WarnsOfLowMemoryOnceAMinute) {
    TestStage stage;
    FakePhone phone;
    DonotDestroyOnLoad::Create();
    stage.Frames(1);
    phone.onLowMemory();
    EXPECT_TRUE(MemoryManager::onLowMemory);
    stage.Step(59);
    EXPECT_TRUE(MemoryManager::onLowMemory);
    // 61 seconds after the warning, so just past the minute.
    stage.Step(2);
    EXPECT_FALSE(MemoryManager::onLowMemory);
}

TEST(Connection, TellsOfEachChange) {
    struct Switched : platform::Network {
        bool Reachable() const override { return isOn; }
        bool isOn = false;
    } network;
    auto* before = std::exchange(platform::services.network, &network);
    std::string told;
    const int id = InternetConnectionManager::OnInternetConnectionChanged.Connect(
        [&](bool isOnline) { told += isOnline ? '+' : '-'; });
    {
        // The inner block ends the stage before the handler is disconnected and the old network
        // returns.
        TestStage stage;
        DonotDestroyOnLoad::Create();
        stage.Step(3);
        EXPECT_EQ(told, "");   // It begins offline.
        // A look at the network falls within 2.1 seconds, so each change is noticed and told once.
        for (const bool isOn : {true, false, true}) {
            network.isOn = isOn;
            stage.Step(2.1f);
        }
        EXPECT_EQ(told, "+-+");
        network.isOn = false;
        stage.Step(0.2f);
        network.isOn = true;   // Back before anyone looked.
        stage.Step(3);
        EXPECT_EQ(told, "+-+");
    }
    // The signal is static and would go on calling a handler that refers to the local `told`.
    InternetConnectionManager::OnInternetConnectionChanged.Disconnect(id);
    platform::services.network = before;
}
