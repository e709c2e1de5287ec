#pragma once

#include "anim/Animator.h"
#include "core/Singleton.h"
#include "ui/PaneObject.h"
#include "ui/controls/PanelControl.h"

#include <string>

// The case of facts, a part of the diary. It shows a list of eight cards. Each card contains a fact from the
// first act of the story, and can be opened once the player has found this fact.
class krFacts : public Singleton<krFacts>
{
public:
    virtual ~krFacts() = default;

    // --- Values in the player's profile. An index outside 0 to 7 has no effect. ---

    // Adds a fact that the player has found. If `show` is true, the fact is shown after a short delay, during
    // which the player can look at the scene. Otherwise the fact is only marked as new in the list. Does
    // nothing if the fact was found before.
    void AddFact(const std::string& name, bool show);
    // Marks a fact as read or as new, and turns on the bar's notice about new diary pages.
    static void SetFactState(int index, bool read);
    static bool IsAnyFactFound();
    static bool IsAnyFactNew();
    static bool IsFactFound(const std::string& name);
    static bool IsFactFoundByIndex(int index);
    // True if the fact was found, but not read yet.
    static bool IsFactNew(const std::string& name);
    static bool IsFactNewByIndex(int index);
    void MarkFactRead(const std::string& name);

    // --- The case ---

    void OpenList();
    // Shows a fact that has just been found, without the list.
    void OpenFact(int index);
    // Handles a click on a button with the action "facts". Clicks also work while a fact fades in or out.
    void OnButton(TransformNode* button);

protected:
    enum Mode { LIST = 0, ONE_FACT = 1 };
    virtual PaneObject* Open(int mode);
    // Opens the panel that shows one fact. The panel is hidden at first.
    virtual PaneObject* CreateViewer(const std::string& name);

private:
    using Step = void (krFacts::*)();

    // Runs the step when the node's animation ends, or at once if it has none.
    void After(TransformNode* node, Step step);
    void Play(TransformNode* node, const char* animation, Step then);
    PaneObject* AddToCase(const std::string& name);

    void RefreshList();
    void OnListReady();
    void ShowFact(const std::string& name);
    void OnViewerReady();
    void BackToList();
    void OnViewerGone();
    void ShowCloseButton();
    void Close();
    void PlayOutro();

    ref<PaneObject> m_panel;
    // The panel that plays the opening of the case, and later its closing.
    ref<PaneObject> m_backdrop;
    ref<PaneObject> m_viewer;
    ref<PanelControl> m_list;
    ref<PanelControl> m_closeButton;
    // The animation that the next step waits for.
    ref<Animator> m_awaited;
};
