#pragma once

#include "ui/CustomData.h"

#include <string>
#include <vector>

class Model;
class PanelControl;
class TransformNode;

// The map of a chapter: shows the places that the player can reach, where he is and where something waits for
// him, and takes him there. It lives as long as its first page.
class advMap : public CustomData
{
public:
    // A new map, opened. Null without a level, in a replay, and for a chapter that has none.
    static advMap* Show(const std::string& chapter, int difficulty);
    // From a page or the legend, or from a control of theirs.
    static advMap* Find(const TransformNode* node);

    // After true the first page owns the map; after false the caller still does.
    virtual bool Open(const std::string& chapter, int difficulty);
    virtual void UpdatePage();
    virtual void UpdateLocation(Model* zone);

    // Of a location with all close-ups that can be opened in it, however deep.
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
