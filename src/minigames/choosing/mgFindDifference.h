#pragma once

#include "minigames/mgBase.h"

// Differences: stage after stage shows two pictures, with a pair of click zones of one name on each
// difference. A found zone is a hidden one. The profile keeps the stage, and what was found in it.
class mgFindDifference : public mgBase
{
public:
    // Always true.
    bool OnZoneClick(Model* zone, int touch) override;
    void SaveState() override;

    virtual int CountRemainingPairs() const;
    // Only the zone's own flag tells, whatever became of its stage or the panel.
    static bool IsFound(const Model* zone) { return !zone->HasFlags(TransformNode::Visible); }

protected:
    void InitBoard() override;
    // False when no stage of this panel is stored.
    virtual bool RestoreState();
    // After the last stage it only empties the list of zones.
    virtual void NextStage(bool restoring);
    virtual void OnDifferenceFound(Model* /*zone*/, Model* /*partner*/) {}

    static std::vector<Model*> FindZonesOf(const Model* stage);

    std::vector<Model*> m_stages;
    // Of the stage that is shown.
    std::vector<Model*> m_stageZones;
    // Of the next one to be shown.
    int m_stageIndex = 0;

private:
    Model* FindPartner(const Model* zone) const;
    void MarkFound(Model* zone);
    bool IsStageDone() const;
    void CheckWin();
};
