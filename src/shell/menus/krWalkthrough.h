#pragma once

#include "core/Singleton.h"
#include "core/ref.h"
#include "shell/menus/WalkthroughText.h"

#include <map>

class PaneObject;
class PanelControl;

// The guide to the whole game. It has a table of contents, and double pages ("spreads") with two pictures and
// their texts. It opens where the player left it.
class krWalkthrough : public Singleton<krWalkthrough>
{
public:
    // If the file is missing, nothing changes.
    void Load(const std::string& path);

    // Panels call both functions by the name "walkthrough".
    void OnButton(PanelControl* control);
    static void OnPanelDestroyed(PaneObject* panel);

    void Open();
    // Shows a warning that the walkthrough gives everything away. Open also calls this, until the player has
    // closed the warning once.
    static void ShowStartPage();
    void ShowContents();
    // -1 for a section without records.
    int FindSpreadOfSection(const std::u16string& title) const;
    // Shows the table of contents if there is no such spread.
    void ShowSpread(int spread);
    static void ShowScreenBig(const std::string& screenshot);

private:
    int GetSpreadCount() const;
    void ShowRecord(const PaneObject& panel, int slot, std::size_t index) const;

    WalkthroughText m_text;
    ref<PaneObject> m_contentsPanel;
    ref<PaneObject> m_screensPanel;
    // The current spread. It is also kept here, because there may be no player whose profile could store it.
    int m_spread = 0;
    // The section title of each button in the table of contents, by the button's name.
    std::map<std::string, std::u16string> m_chapterButtons;
};
