#pragma once

#include "core/Singleton.h"
#include "core/ref.h"
#include "shell/menus/WalkthroughText.h"

#include <map>

class PaneObject;
class PanelControl;

// The guide to the whole game: a table of contents, and spreads of two pictures with their texts. It opens
// where the player has left it.
class krWalkthrough : public Singleton<krWalkthrough>
{
public:
    // Without the file nothing changes.
    void Load(const std::string& path);

    // The two callbacks "walkthrough".
    void OnButton(PanelControl* control);
    static void OnPanelDestroyed(PaneObject* panel);

    void Open();
    // A word of warning, until it has been closed once.
    static void ShowStartPage();
    void ShowContents();
    // -1 for a section without records.
    int FindSpreadOfSection(const std::u16string& title) const;
    // The contents for one that isn't there.
    void ShowSpread(int spread);
    static void ShowScreenBig(const std::string& screenshot);

private:
    int GetSpreadCount() const;
    void ShowRecord(const PaneObject& panel, int slot, std::size_t index) const;

    WalkthroughText m_text;
    ref<PaneObject> m_contentsPanel;
    ref<PaneObject> m_screensPanel;
    // The one that it shows. There may be no player to remember it.
    int m_spread = 0;
    // The title that each button of the contents leads to, by the button's name.
    std::map<std::string, std::u16string> m_chapterButtons;
};
