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

// Things that the player collects through the whole game, with a panel that shows those found and one that
// tells about a single one.
class CollectionOfItems
{
public:
    // What a collection needs of the game: its declared properties, and the player's saved values.
    struct Storage {
        // The text of a property, numbers written out; empty when it isn't declared.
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

    // Takes the items that the game's properties declare for this name.
    void Init(const std::string& name);
    const std::string& GetName() const { return m_name; }
    CollectionItem* FindItem(const std::string& name) const;
    int GetItemCount() const { return static_cast<int>(m_items.size()); }

    void AddItem(const std::string& name);
    void AddAllItems();
    bool HasItem(const std::string& name) const;
    int CountAddedItems() const;

    // Both are false when the panel is open already or can't be opened.
    bool ShowPanel(bool closeOthers);
    bool ShowItemInfo(const std::string& itemName);
    // Shows the found items below the node, or in the collection's own panel.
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
