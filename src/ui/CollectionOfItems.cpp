#include "ui/CollectionOfItems.h"

#include "core/StringUtils.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControl.h"

#include <algorithm>

namespace {
CollectionOfItems::Storage s_storage;

bool IsOpen(const ref<PaneObject>& panel)
{
    return panel && !panel->IsClosing();
}
} // namespace

void CollectionOfItems::SetStorage(Storage storage)
{
    s_storage = std::move(storage);
}

void CollectionOfItems::Init(const std::string& name)
{
    m_name = name;
    if (!s_storage.getProperty)
        return;
    const int count = ParseInt(s_storage.getProperty(name + "_num_items").c_str());
    for (int i = 1; i <= count; ++i) {
        const std::string item = s_storage.getProperty(name + "_item" + std::to_string(i) + "_name");
        if (!item.empty())
            m_items.push_back(std::make_unique<CollectionItem>(CollectionItem{item, this}));
    }
}

CollectionItem* CollectionOfItems::FindItem(const std::string& name) const
{
    const auto found = std::find_if(m_items.begin(), m_items.end(),
                                    [&name](const auto& item) { return item->name == name; });
    return found != m_items.end() ? found->get() : nullptr;
}

std::string CollectionOfItems::GetValueName(const CollectionItem& item) const
{
    return m_name + "_" + item.name + "_added";
}

void CollectionOfItems::AddItem(const std::string& name)
{
    const CollectionItem* item = FindItem(name);
    if (!item || !s_storage.setValue)
        return;
    s_storage.setValue(GetValueName(*item), 1);
    OnItemAdded(name);
}

void CollectionOfItems::AddAllItems()
{
    for (const auto& item : m_items) {
        if (s_storage.setValue)
            s_storage.setValue(GetValueName(*item), 1);
    }
}

bool CollectionOfItems::HasItem(const std::string& name) const
{
    const CollectionItem* item = FindItem(name);
    return item && s_storage.getValue && s_storage.getValue(GetValueName(*item)) > 0;
}

int CollectionOfItems::CountAddedItems() const
{
    return static_cast<int>(std::count_if(m_items.begin(), m_items.end(),
                                          [this](const auto& item) { return HasItem(item->name); }));
}

bool CollectionOfItems::ShowPanel(bool closeOthers)
{
    if (IsOpen(m_panel))
        return false;
    PanelManager& panels = PanelManager::Instance();
    const std::string name = "Collection_" + m_name;
    m_panel = closeOthers ? panels.NewPanel(name) : panels.AddPanel(name);
    SetupPanel(m_panel.Get());
    return m_panel.IsValid();
}

void CollectionOfItems::SetupPanel(TransformNode* node)
{
    if (!node)
        node = m_panel.Get();
    if (!node) {
        Log("CollectionOfItems::SetupPanel - node is not valid!");
        return;
    }
    Log("CollectionOfItems::SetupPanel - node = %s", node->GetName().c_str());
    for (Model* model : node->FindChildren<Model>("Item_*")) {
        const std::string item = model->GetName().substr(5);
        if (!FindItem(item))
            continue;
        const bool added = HasItem(item);
        Log("CollectionOfItems::SetupPanel - item = %s, %s", model->GetName().c_str(),
            added ? "added" : "not added");
        model->SetVisible(added);
    }
    OnPanelSetUp(node);
}

bool CollectionOfItems::ShowItemInfo(const std::string& itemName)
{
    if (IsOpen(m_infoPanel) || !FindItem(itemName))
        return false;
    m_infoPanel = PanelManager::Instance().AddPanel("Info_" + m_name);
    FillItemInfo(itemName);
    return m_infoPanel.IsValid();
}

void CollectionOfItems::FillItemInfo(const std::string& itemName)
{
    PaneObject* panel = m_infoPanel.Get();
    if (!panel)
        return;
    if (auto* picture = panel->FindChild<PanelControl>("Item"))
        picture->SetModelByName((m_modelPrefix + itemName).c_str());
    if (auto* caption = panel->FindChild<Model>("Caption"))
        caption->SetText("$" + m_captionPrefix + itemName);
    if (auto* text = panel->FindChild<Model>("Text"))
        text->SetText("$" + m_infoPrefix + itemName);
    OnItemInfoFilled(panel);
}
