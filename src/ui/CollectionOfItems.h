#pragma once

#include "core/ref.h"
#include "ui/PaneObject.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class CollectionOfItems;

struct CollectionItem {
    std::string name;
    CollectionOfItems* collection;
};

// Items that the player collects throughout the game. One panel shows all items found, and another describes
// a single item.
class CollectionOfItems
{
public:
    // How a collection reads the game's properties, and reads and writes the player's saved values.
    struct Storage {
        // Returns a property as text, even if it is an integer. Empty for an unknown property.
        std::function<std::string(const std::string& name)> getProperty;
        // -1 for a value that was never set.
        std::function<int(const std::string& name)> getValue;
        std::function<void(const std::string& name, int value)> setValue;
    };
    static void SetStorage(Storage storage);

    CollectionOfItems() = default;
    virtual ~CollectionOfItems() = default;
    CollectionOfItems(const CollectionOfItems&) = delete;
    CollectionOfItems& operator=(const CollectionOfItems&) = delete;

    // Sets the collection's name, and reads its items from the game's properties.
    void Init(const std::string& name);
    const std::string& GetName() const { return m_name; }
    CollectionItem* FindItem(const std::string& name) const;
    int GetItemCount() const { return static_cast<int>(m_items.size()); }

    void AddItem(const std::string& name);
    void AddAllItems();
    bool HasItem(const std::string& name) const;
    int CountAddedItems() const;

    // ShowPanel opens the panel that shows the found items, and ShowItemInfo the panel that describes a
    // single item. Both return false if that panel is already open or can't be opened, or if there is no such
    // item.
    bool ShowPanel(bool closeOthers);
    bool ShowItemInfo(const std::string& itemName);
    // Shows the models "Item_<name>" of all items that the player has found, and hides those of all other
    // items. Only changes models below `node` or, if it is null, in the panel that ShowPanel has opened.
    void SetupPanel(TransformNode* node);

    void SetModelPrefix(const std::string& prefix) { m_modelPrefix = prefix; }
    void SetCaptionPrefix(const std::string& prefix) { m_captionPrefix = prefix; }
    void SetInfoPrefix(const std::string& prefix) { m_infoPrefix = prefix; }

protected:
    virtual void OnPanelSetUp(TransformNode*) {}
    virtual void OnItemInfoFilled(PaneObject*) {}
    virtual void OnItemAdded(const std::string&) {}

private:
    void FillItemInfo(const std::string& itemName);
    std::string GetValueName(const CollectionItem& item) const;

    std::string m_name;
    std::vector<std::unique_ptr<CollectionItem>> m_items;
    ref<PaneObject> m_panel;
    ref<PaneObject> m_infoPanel;
    std::string m_modelPrefix = "Collection_item_";
    std::string m_captionPrefix = "ID_COLLECTION_ITEM_";
    std::string m_infoPrefix = "ID_COLLECTION_ITEM_INFO_";
};
