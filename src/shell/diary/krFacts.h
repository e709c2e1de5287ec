#pragma once

#include "anim/Animator.h"
#include "core/Singleton.h"
#include "ui/PaneObject.h"
#include "ui/controls/PanelControl.h"

#include <string>

// The case that holds the eight facts of the first act: a list of cards, each of which can be looked at in
// full once it is found.
class krFacts : public Singleton<krFacts>
{
public:
    virtual ~krFacts() = default;

    // --- What the player's file holds. An index runs from 0 to 7; any other does nothing. ---

    // By its name; only the first time counts. Shown after a look at the scene, or kept as a new card for the
    // list.
    void AddFact(const std::string& name, bool show);
    // With the notice on the bar.
    static void SetFactState(int index, bool read);
    static bool IsAnyFactFound();
    static bool IsAnyFactNew();
    static bool IsFactFound(const std::string& name);
    static bool IsFactFoundByIndex(int index);
    // Found, and not read yet.
    static bool IsFactNew(const std::string& name);
    static bool IsFactNewByIndex(int index);
    void MarkFactRead(const std::string& name);

    // --- The case ---

    void OpenList();
    // For a fact that has just been found: it is shown without the list.
    void OpenFact(int index);
    // The action "facts". A press counts at once, whatever is still coming or going.
    void OnButton(TransformNode* button);

protected:
    enum Mode { LIST = 0, ONE_FACT = 1 };
    virtual PaneObject* Open(int mode);
    // Hidden at first.
    virtual PaneObject* CreateViewer(const std::string& name);

private:
    using Step = void (krFacts::*)();

    // The step follows the node's animation; at once when it has none.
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
    // The panel that opens the case, and at the end the one that shuts it.
    ref<PaneObject> m_backdrop;
    ref<PaneObject> m_viewer;
    ref<PanelControl> m_list;
    ref<PanelControl> m_closeButton;
    // What the next step waits for.
    ref<Animator> m_awaited;
};
