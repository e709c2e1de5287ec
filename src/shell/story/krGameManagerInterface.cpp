// The bar below the levels, the labels of its items, and the cursor.
#include "shell/story/krGameManager.h"

#include "game/Cursors.h"
#include "scene/Stage.h"
#include "scene/sprites/SpriteText.h"
#include "shell/bar/krGamePlayMenu.h"
#include "shell/bonus/krCollectionOfFigures.h"
#include "shell/krApplication.h"
#include "shell/story/krAdventure.h"

#include <algorithm>
#include <utility>

// --- The bar ---

void krGameManager::OnLevelCreated(GameLevel* level)
{
    // Drop the item events that the old bar hasn't passed on. A bar whose drawer is pinned or can't slide
    // doesn't pass them on.
    m_menuItems.clear();
    // The new bar is built while the old one still exists, because it takes over the old bar's
    // finger state. The assignment below then destroys the old bar.
    auto menu = std::make_unique<krGamePlayMenu>();
    if (m_menu)
        menu->InheritFingerState(*m_menu);
    m_menu = std::move(menu);
    // The bar is stored before Init, so code that asks for the bar during Init already gets the
    // new one.
    m_menu->Init(level);
    if (GameLevel* current = GetCurrentLevel())
        current->SetMenuZoneRoot(GetGamePlayMenuPane());
}

PaneObject* krGameManager::GetGamePlayMenuPane() const
{
    return m_menu ? m_menu->GetPane() : nullptr;
}

bool krGameManager::IsGamePlayMenuOpen() const
{
    // A pinned drawer counts as open whatever its state is.
    return m_menu && (m_menu->GetState() == advGamePlayMenu::OPEN || m_menu->IsPinned());
}

void krGameManager::ShowGamePlayMenu()
{
    if (m_menu && !IsGamePlayMenuOpen())
        m_menu->ShowFor(1);
}

bool krGameManager::IsDrawerPinned() const
{
    return m_menu && m_menu->IsPinned();
}

PaneObject* krGameManager::FadePanels(const std::string& oldName, const std::string& newName, float seconds,
                                      bool bNew)
{
    const char* layout = m_menu && m_menu->IsWidescreen() ? "_wide" : "";
    // An empty old name stays empty, since adding the suffix would turn it into the panel name
    // "_wide". In the wide layout, "Inventory" becomes "Inventory_wide".
    const ref<PaneObject> panel(
        advGameManager::FadePanels(oldName.empty() ? "" : oldName + layout, newName + layout, seconds, bNew));
    if (m_menu && panel) {
        // Bind this panel instead of looking it up by the current level's GetGameplayPanelName: a puzzle that
        // is closing may still be the current level, and would return its own bar.
        m_menu->Bind(panel.Get());
        // Matches each name that contains "Inventory", so the added suffix doesn't matter.
        if (newName.find("Inventory") != std::string::npos && !m_keepInventoryClosed)
            m_menu->ShowFor(5);
    }
    return panel.Get();
}

void krGameManager::QueueMenuItem(krMenuItemEvent event)
{
    // The event is stored before the drawer is asked to open, so it is in the list whenever the
    // flush comes. Without a bar the event just waits, and the next OnLevelCreated discards it.
    m_menuItems.push_back(std::move(event));
    if (m_menu)
        m_menu->ShowFor(1);
}

void krGameManager::FlushMenuItems()
{
    auto* scene = dynamic_cast<krAdventure*>(GetOpenLevel());
    // The list is emptied before the loop. An event that is queued while another is being handled
    // lands in the new list and waits for the next flush, instead of changing the list under the
    // loop. Events are dropped if the open level isn't a krAdventure or has closed, which is asked
    // again for each event.
    for (const krMenuItemEvent& event : std::exchange(m_menuItems, {})) {
        if (scene && !scene->IsClosed())
            scene->OnQueuedMenuItem(event);
    }
}

// --- Texts ---

void krGameManager::PlaceLabelAbove(Model* item, Model* label, const std::u16string&)
{
    // The label's first child is the plate behind the text. Without it the label isn't moved
    // either.
    TransformNode* first = item && label ? label->GetFirstChild() : nullptr;
    Model* background = first ? first->AsModel() : nullptr;
    if (!background)
        return;
    math::rect text;
    if (label->HasTextSprite())
        label->GetTextSprite()->GetTextureRect(text);
    if (text.IsEmpty())
        text = {};
    // Stretches the plate to the text plus a margin of 20 by 5. A text of 100 by 30 on a plate of
    // 60 by 20 gives the scales 120 / 60 = 2 and 35 / 20 = 1.75. The test prevents a division by
    // zero.
    if (const math::rect& plate = background->GetLocalRect(); plate.GetWidth() > 0 && plate.GetHeight() > 0)
        background->SetScale(
            {(text.GetWidth() + 20) / plate.GetWidth(), (text.GetHeight() + 5) / plate.GetHeight()});
    label->SetWorldPosition(item->GetWorldPosition() + item->GetLocalRect().GetCenter() +
                            math::vector2(0, -80));
}

void krGameManager::OnHintPanelAnimationEnd()
{
    if (GameLevel* level = GetCurrentLevel())
        level->OnTutorialTextHidden();
}

// --- The cursor ---

void krGameManager::ShowCursor(int kind)
{
    struct Cursor {
        int kind;
        const char* model;
        int resource;
    };
    // The plain cursor must stay first, because an unknown kind falls back to the first entry.
    constexpr Cursor cursors[] = {
        {CURSOR_PLAIN, "cursor_select", 120},
        {CURSOR_USE, "cursor_use", 123},
        {CURSOR_ZOOM, "cursor_zoom", 125},
        {CURSOR_TAKE, "cursor_take", 122},
        {CURSOR_QUESTION, "cursor_question", 121},
        {CURSOR_DOWN, "cursor_down", 126},
        {CURSOR_LEFT, "cursor_left_up", 129},
        {CURSOR_RIGHT, "cursor_right_up", 130},
        {CURSOR_UP, "cursor_up", 128},
    };
    const auto found = std::ranges::find(cursors, kind, &Cursor::kind);
    const Cursor& cursor = found != std::end(cursors) ? *found : cursors[0];
    Stage::Instance().SetCursorImage(cursor.model, LoadCursorCached(cursor.resource));
}

std::unique_ptr<CollectionOfItems> krGameManager::CreateCollection(const std::string& name)
{
    if (name == krCollectionOfFigures::NAME)
        return std::make_unique<krCollectionOfFigures>();
    return advGameManager::CreateCollection(name);
}
