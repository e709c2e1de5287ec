#include "ui/controls/PanelControlCheckBox.h"

#include "scene/sprites/Sprite.h"

PanelControlCheckBox* PanelControlCheckBox::Create(TransformNode* parent,
                                                   std::shared_ptr<const CONTROL_DESCRIPTOR> description)
{
    return Place(new PanelControlCheckBox(std::move(description)), parent);
}

TransformNode* PanelControlCheckBox::Clone()
{
    return SetUpCopy(Create(GetParent(), m_description));
}

bool PanelControlCheckBox::Press()
{
    m_checked = !m_checked;
    return PanelControlButton::Press();
}

bool PanelControlCheckBox::IsShown(std::uint32_t spriteFlags) const
{
    // The sprites of the check mark only depend on m_checked, not on the state of the button.
    if (spriteFlags & (Sprite::Checked | Sprite::Unchecked))
        return (spriteFlags & (m_checked ? Sprite::Checked : Sprite::Unchecked)) != 0;
    return PanelControlButton::IsShown(spriteFlags);
}
