#pragma once

#include <set>
#include <string>

enum class GameID;

// Which of our other games the device has.
class DetectAppInstall {
public:
    static void GetAllPackagesPresentDevice();   // Looks anew.
    static bool CanTell() { return !PackagesPresentDevice.empty(); }
    static bool HasInstall(GameID game);

private:
    static inline std::set<std::string, std::less<>> PackagesPresentDevice;
};
