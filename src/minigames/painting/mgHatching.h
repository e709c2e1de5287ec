#pragma once

#include "minigames/mgBase.h"
#include "minigames/painting/ScratchCover.h"

#include <optional>

// A puzzle in which the player rubs a cover away with a tool, until enough of the picture below is visible.
// Each visit starts with a whole cover. If the game runs without graphics, nothing can be rubbed away, and
// the player can only skip the puzzle.
class mgHatching : public mgBase
{
public:
    void OnDragLift(TransformNode* node) override;
    void OnDragMove(TransformNode* node) override;
    // With a mouse, keeps the tool at the pointer if the tool's tip is inside m_zone. Otherwise, puts the
    // tool back.
    bool OnDrop(TransformNode* node, Model* target) override;

    // Returns how much of the cover is rubbed away, in percent. 100 once the threshold is reached.
    int GetPercent() const;

protected:
    void InitBoard() override;
    // The puzzle is won once this percentage of the cover is rubbed away. The default is 95.
    void SetDoneThreshold(int percent) { m_threshold = percent; }
    // Shows the percentage, rounded down to a multiple of 5.
    virtual void ShowPercent();
    virtual void CheckDone();
    // Fades the cover out. Call this when the puzzle is won.
    virtual void FadeCover();

    // Null if the panel has no such node.
    Model* m_cover = nullptr;
    Model* m_zone = nullptr;
    Model* m_tool = nullptr;
    Model* m_percentLabel = nullptr;

private:
    // Returns the position of the tool's tip on the screen.
    math::vector2 GetTip() const;
    void RubTo(math::vector2 tip);

    std::unique_ptr<ScratchCover> m_scratch;
    int m_threshold = 95;
    // The latest position of the tip in the current stroke, even if it lies outside the zone. Empty before a
    // stroke begins.
    std::optional<math::vector2> m_lastTip;
};
