#pragma once

#include "ui/controls/PanelControl.h"

#include <functional>

// A progress bar. The alpha of its picture defines how the bar fills: the lower the alpha of a pixel, the
// earlier the pixel appears. Pixels that have appeared are opaque.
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

    // Returns the blend mode with which a sprite shows its picture filled up to this value, from 0 to 1.
    static std::uint32_t GetBlendFor(float value);

private:
    using PanelControl::PanelControl;

    float m_value = 0;
    std::function<void(float)> m_listener;
};
