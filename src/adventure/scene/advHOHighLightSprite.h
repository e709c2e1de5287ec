#pragma once

#include "adventure/scene/IAdvHOHighLight.h"
#include "scene/Model.h"

#include <string>
#include <vector>

// The sparkles over the entrance to a search. They are the flip-books "highlight_over_*", which take turns:
// each plays a few times, followed by a pause.
class advHOHighLightSprite final : public IAdvHOHighLight
{
public:
    // The node's attribute "HOname" contains the name of the search.
    advHOHighLightSprite(Model& node, std::string chapter);

    bool IsActive(bool start) override;
    void Refresh() override;
    void Update(float time) override;
    void Start() override;
    void Stop(bool fade) override;

private:
    void ShowSparkle(std::size_t index);
    void PlaySparkle();
    SpriteAnim* GetFlipBook() const;

    std::string m_location;
    std::string m_chapter;
    ref<Model> m_node;
    std::vector<ref<Model>> m_sparkles;

    int m_fewestPlays;
    int m_mostPlays;
    float m_pause;
    float m_delay;

    bool m_active = false;
    std::size_t m_current = 0;
    int m_playsLeft = 0;
    float m_delayLeft = -1;
    float m_pauseLeft = -1;
};
