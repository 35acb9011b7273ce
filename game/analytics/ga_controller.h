#pragma once

// The second, smaller stream of reports. Nothing is reported yet.
class GAController {
public:
    static void Init() {}
};
