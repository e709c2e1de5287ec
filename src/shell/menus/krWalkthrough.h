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
    // Reads the text of the walkthrough. If the file is missing, nothing changes.
    void Load(const std::string& path);

    // Panels call both functions by the name "walkthrough".
    void OnButton(PanelControl* control);
    static void OnPanelDestroyed(PaneObject* panel);

    void Open();
    // Shows a warning that the walkthrough reveals all solutions. Open also calls this, until the player has
    // closed the warning once.
    static void ShowStartPage();
    void ShowContents();
    // -1 for a section without records.
    int FindSpreadOfSection(const std::u16string& title) const;
    // Shows the two pages of a spread. If there is no such spread, shows the table of contents.
    void ShowSpread(int spread);
    static void ShowScreenBig(const std::string& screenshot);

private:
    int GetSpreadCount() const;
    void ShowRecord(const PaneObject& panel, int slot, std::size_t index) const;

    WalkthroughText m_text;
    ref<PaneObject> m_contentsPanel;
    ref<PaneObject> m_screensPanel;
    // The current spread. The profile stores this number too, but only if there is a player.
    int m_spread = 0;
    // The section title of each button in the table of contents, by the button's name.
    std::map<std::string, std::u16string> m_chapterButtons;
};
