#pragma once

#include "ui/controls/PanelControl.h"

#include <functional>

// A gauge: shows the part of its picture whose transparency lies above the value.
class PanelControlProgress : public PanelControl
{
public:
    static PanelControlProgress* Create(TransformNode* parent,
                                        std::shared_ptr<const CONTROL_DESCRIPTOR> description);
    TransformNode* Clone() override;

    bool Setup() override;

    // From 0 to 1.
    void SetProgress(float value);
    float GetProgress() const { return m_value; }
    void SetListener(std::function<void(float)> listener) { m_listener = std::move(listener); }

    // The blend under which a picture shows this part of itself.
    static std::uint32_t GetBlendFor(float value);

private:
    using PanelControl::PanelControl;

    float m_value = 0;
    std::function<void(float)> m_listener;
};
