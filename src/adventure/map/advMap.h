#pragma once

#include "ui/CustomData.h"

#include <string>
#include <vector>

class Model;
class PanelControl;
class TransformNode;

// The map of a chapter. Shows which places the player can reach, where the player is, and where there is
// something to do. A click on a place takes the player there. The map is destroyed with its first page.
class advMap : public CustomData
{
public:
    // Opens a new map. Null if there is no level, if the player is replaying a level, or if the chapter has
    // no map.
    static advMap* Show(const std::string& chapter, int difficulty);
    // Returns the map to which the node belongs. The node can be a page, the legend, or a control on them.
    static advMap* Find(const TransformNode* node);

    // Opens the panels of the map. If this returns true, the first page owns the map. Otherwise, the caller
    // still owns it.
    virtual bool Open(const std::string& chapter, int difficulty);
    virtual void UpdatePage();
    virtual void UpdateLocation(Model* zone);

    // The state of a scene and all close-ups that can be opened from it, including nested ones.
    struct LocationState {
        bool hasAction;
        bool hasPlayer;
    };
    LocationState CheckLocation(const std::string& location) const;

    virtual void OnZoneClick(PanelControl* control);
    virtual void OnButtonClick(PanelControl* control);
    void NextPage();
    void PrevPage();

    void ClosePanel();
    void OnClose() override;

private:
    void OpenFurtherPages();
    void OpenLegend(int difficulty);
    void TurnTo(std::size_t index, float seconds);
    void UpdatePageButtons();

    std::string m_chapter;
    std::vector<ref<PaneObject>> m_pages;
    std::size_t m_pageIndex = 0;
    ref<PaneObject> m_legend;
    ref<PanelControl> m_nextButton;
    ref<PanelControl> m_prevButton;
};
