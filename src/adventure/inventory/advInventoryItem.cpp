/*
 * Sets up the model that stands for an inventory item. SetPartState loads the model by the item's
 * name and, while parts are missing, has TurnGrey swap the first sprite's texture for a grey copy.
 * ShowActive adds or removes a child model.
 */
#include "adventure/inventory/advInventoryItem.h"

#include "render/Gfx.h"
#include "scene/sprites/Sprite.h"

advInventoryItem::~advInventoryItem()
{
    if (m_previous)
        m_previous->Release();
}

void advInventoryItem::SetPartState(int collected, int needed)
{
    m_collected = collected;
    if (!SetModelByName(GetName().c_str()))
        LogOnce(GetName(), "advInventoryItem: no model %s: the item is in the inventory, but invisible",
                GetName().c_str());
    if (collected < needed) {
        Sprite* sprite = GetSprite(0);
        if (!sprite)
            return;
        TurnGrey(*sprite);
        // With 0 of 1 parts, the item gets the mark; with 1 of 3, it is only grey.
        if (needed == 1) {
            Model* mark = Model::Create(this);
            mark->SetModelByName("Question");
            mark->SetSort(SORT_ABOVE, true, false);
        }
    }
    SetSort(SORT, true, false);
}

void advInventoryItem::TurnGrey(Sprite& sprite)
{
    Gfx& gfx = Gfx::Instance();
    const int colored = sprite.GetTexture();
    math::rect part;
    sprite.GetTextureRect(part);
    const int grey = gfx.CreateGreyTextureFromRect(colored, part, 1.0f);
    if (grey == -1)
        return;
    // The grey texture holds just this part, so a 64 by 32 part at (128, 0) becomes (0, 0, 64,
    // 32).
    const math::rect whole(0, 0, part.GetWidth(), part.GetHeight());
    sprite.SetTextureRect(grey, &whole);
    gfx.ReleaseTexture(grey);
    gfx.ReleaseTexture(colored);
}

void advInventoryItem::ShowActive(bool active)
{
    // The reference doubles as the state, so repeating a call doesn't create a second model.
    if (active == m_active.IsValid())
        return;
    if (!active) {
        m_active->Release();
        return;
    }
    m_active = Model::Create(this);
    m_active->SetModelByName((GetName() + "_active").c_str());
    m_active->SetSort(GetSort(true, false), true, false);
}
