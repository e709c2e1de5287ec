#pragma once

#include "ui/controls/PanelControlButton.h"

// A button with a check mark. Each press changes the mark before the actions run.
class PanelControlCheckBox : public PanelControlButton
{
public:
    static PanelControlCheckBox* Create(TransformNode* parent,
                                        std::shared_ptr<const CONTROL_DESCRIPTOR> description);
    TransformNode* Clone() override;

    bool Press() override;

    void SetChecked(bool checked) { m_checked = checked; }
    bool IsChecked() const { return m_checked; }

protected:
    using PanelControlButton::PanelControlButton;
    bool IsShown(std::uint32_t spriteFlags) const override;

private:
    bool m_checked = false;
};
