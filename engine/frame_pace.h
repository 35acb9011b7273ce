#pragma once

// How long the frame loop sleeps between two pictures. Where the screen makes the game wait for it,
// at whatever rate, not at all: else some pictures would stand twice as long as others.
class FramePace {
public:
    // When the window opens, and when it may have come to another screen. A rate of 0 is unknown.
    void Begin(int picturesPerSecond);

    // Once a picture is shown: how many seconds to sleep before the next frame.
    double Rest(double now);

private:
    double shortest_ = 0;   // Seconds. Pictures that follow faster don't wait for the screen.
    int fast_ = 0;          // So many in a row.
    double last_ = 0;
    double next_ = 0;   // When the next frame is due, without the screen's help.
};
