#pragma once

#include "minigames/mgBase.h"
#include "minigames/painting/ScratchCover.h"

#include <optional>

// Rubbing: a tool is dragged over a cover and wears it away, until enough of the picture below is seen. Every
// visit begins with a whole cover. Without graphics there is nothing to rub, and only the skip is left.
class mgHatching : public mgBase
{
public:
    void OnDragLift(TransformNode* node) override;
    void OnDragMove(TransformNode* node) override;
    // With a mouse the tool stays in the hand while its tip is over the zone; else it goes back.
    bool OnDrop(TransformNode* node, Model* target) override;

    // 100 from the threshold on.
    int GetPercent() const;

protected:
    void InitBoard() override;
    // Percent; 95 at first.
    void SetDoneThreshold(int percent) { m_threshold = percent; }
    // In steps of 5.
    virtual void ShowPercent();
    virtual void CheckDone();
    // For the end of the game.
    virtual void FadeCover();

    // Null where the panel has none.
    Model* m_cover = nullptr;
    Model* m_zone = nullptr;
    Model* m_tool = nullptr;
    Model* m_percentLabel = nullptr;

private:
    // On the screen.
    math::vector2 GetTip() const;
    void RubTo(math::vector2 tip);

    std::unique_ptr<ScratchCover> m_scratch;
    int m_threshold = 95;
    // Where this stroke has come to, in the zone or beside it.
    std::optional<math::vector2> m_lastTip;
};
