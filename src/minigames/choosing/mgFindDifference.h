#pragma once

#include "minigames/mgBase.h"

// A puzzle in which the player finds the differences between two pictures. There can be several stages, each
// with its own two pictures. Each difference has two click zones with the same name, one in each picture.
// When the player finds a difference, both zones are hidden. The profile stores the current stage, and which
// of its differences were found.
class mgFindDifference : public mgBase
{
public:
    // Always returns true, so that no other zone gets the click.
    bool OnZoneClick(Model* zone, int touch) override;
    void SaveState() override;

    virtual int CountRemainingPairs() const;
    // True if the player has found the difference to which this zone belongs. The zone itself is then hidden.
    static bool IsFound(const Model* zone) { return !zone->HasFlags(TransformNode::Visible); }

protected:
    void InitBoard() override;
    // False if the profile has no valid stage for this panel.
    virtual bool RestoreState();
    // Shows the next stage. If there is none, only removes the click zones of the last stage.
    virtual void NextStage(bool restoring);
    virtual void OnDifferenceFound(Model* /*zone*/, Model* /*partner*/) {}

    static std::vector<Model*> FindZonesOf(const Model* stage);

    std::vector<Model*> m_stages;
    // The click zones of the current stage.
    std::vector<Model*> m_stageZones;
    // The index in m_stages of the next stage to be shown.
    int m_stageIndex = 0;

private:
    Model* FindPartner(const Model* zone) const;
    void MarkFound(Model* zone);
    bool IsStageDone() const;
    void CheckWin();
};
