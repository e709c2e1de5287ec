#pragma once

#include "ui/controls/PanelControlButton.h"

// A button that is checked and unchecked by each press, before its actions run.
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
