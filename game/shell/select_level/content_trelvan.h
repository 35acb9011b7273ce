#pragma once

#include "engine/ui/recycle_list.h"
#include "game/state/level_numbers.h"

// The worlds, the newest at the top. Below the open one stand its chapters, the newest at the top
// as well, so that the player's road leads upwards.
class ContentTrelvan : public RecycleList {
public:
    static inline Ref<ContentTrelvan> instance;

    void OnCreate() override;
    void ShowWorlds();   // At the newest level.

    void ResetOnWordOpend(int word);   // Opens that world and closes the others, or closes it.
    void MoveToLevelCurrent();
    bool SeesLevelCurrent() const;

    static bool IsLocked(int word);
    static int ChapterCount(int word);   // The last world may have fewer.

    int OpenWord() const { return open_; }   // -1 for none.
    float RoadBegin() const;                 // How far it lies below the view's upper edge.
    float RoadEnd() const;                   // In levels from there.

private:
    // What a row shows. The uppermost one tells that more worlds will come.
    struct Place {
        int word = -1;
        int chapter = -1;   // -1 for the world's title.
    };
    Place At(int index) const;
    int RowOf(int word, int chapter = -1) const;
    float HeightOf(int index) const;
    void Fill(Component& row, int index) const;
    void Open(int word);   // -1 for none.
    void ShowLevel(Position at);
    void Arrive();   // Other rows are there at once: they come softly, and hasty touches are lost.

    int open_ = -1;
    bool isMoveToLevelCurrent_ = true;   // Not again at once.
};
