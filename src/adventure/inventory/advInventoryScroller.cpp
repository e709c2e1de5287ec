/*
 * Moves the strip in steps of one viewport width and keeps the page indicators and buttons in line
 * with it. UpdateScrollBounds sets the range from the content's width, and ShowPage or a swipe
 * then changes the target within it. Indicators and buttons follow the target, not the current
 * position, so they change as soon as the strip heads for another page.
 */
#include "adventure/inventory/advInventoryScroller.h"

#include "game/GameLevel.h"
#include "game/GameManager.h"
#include "ui/controls/PanelControl.h"

#include <algorithm>
#include <utility>

advInventoryScroller::advInventoryScroller(Model& strip, std::function<void()> onSettled)
    : m_strip(&strip), m_viewport(strip.GetWorldRect()), m_onSettled(std::move(onSettled))
{
    SetTarget(&strip);
    SetAxes(true, false);
    SetThrowDuration({0.5f, 0.0f});
    SetThrowAllowed(true, false);
    SetInputRect(m_viewport);
    SetPageWidth(m_viewport.GetWidth());
    SetSnapToCells(true, {m_viewport.GetWidth(), m_viewport.GetHeight()}, {});
}

bool advInventoryScroller::Update(float time)
{
    if (m_strip) {
        // Take over only the vertical edges: scrolling moves the strip sideways, but the visible
        // area must stay where it is.
        const math::rect strip = m_strip->GetWorldRect();
        m_viewport.top = strip.top;
        m_viewport.bottom = strip.bottom;
        SetInputRect(m_viewport);
    }
    return MobileScroller::Update(time);
}

void advInventoryScroller::SetIndicatorParent(TransformNode* parent)
{
    m_indicatorParent = parent;
}

void advInventoryScroller::SetPageButtons(PanelControl* previous, PanelControl* next)
{
    m_prevButton = previous;
    m_nextButton = next;
}

void advInventoryScroller::UpdateScrollBounds(int contentWidth)
{
    // Rounds up to whole pages: content of 650 on pages of 300 gives 3 pages and a maximum of 600.
    // Empty content still gives one page, and a width below 1 never becomes a divisor.
    const int pageWidth = static_cast<int>(m_viewport.GetWidth());
    const int pages = pageWidth >= 1 ? std::max((contentWidth + pageWidth - 1) / pageWidth, 1) : 1;
    // Don't call SetBounds, which would scroll the strip back to its start.
    m_x.max = static_cast<float>(pages - 1) * m_viewport.GetWidth();
    m_x.position = m_x.Clamp(m_x.position);
    m_x.target = m_x.Clamp(m_x.target);
    // A single page needs no indicators.
    BuildPageIndicators(pages > 1 ? pages : 0);
    UpdatePageButtons();
}

int advInventoryScroller::GetPage() const
{
    return static_cast<int>(std::lround(GetCell(GetTargetPosition()).x));
}

void advInventoryScroller::ShowPage(int page)
{
    // Compare the targets, so that a held item stays in place if the strip has nowhere to go.
    const float before = m_x.target;
    ScrollTo({static_cast<float>(page) * m_viewport.GetWidth(), m_y.target});
    if (m_x.target != before)
        PutItemBack();
    UpdatePageIndicators();
    UpdatePageButtons();
}

void advInventoryScroller::StopScrolling()
{
    Stop();
    m_x.Settle();
}

void advInventoryScroller::OnDragMove()
{
    if (m_x.target != m_x.position)
        PutItemBack();
}

void advInventoryScroller::PutItemBack()
{
    if (GameLevel* level = GameManager::CurrentLevel())
        level->CancelAllDrags(true, true);
}

void advInventoryScroller::OnRelease()
{
    UpdatePageIndicators();
    UpdatePageButtons();
}

void advInventoryScroller::OnSettled()
{
    // This runs before the callback, which must not be empty: calling an empty std::function
    // throws.
    OnRelease();
    m_onSettled();
}

void advInventoryScroller::BuildPageIndicators(int count)
{
    constexpr float spacing = 37;
    if (!m_indicatorParent || std::cmp_equal(count, m_indicators.size()))
        return;
    for (const ref<Model>& indicator : std::exchange(m_indicators, {})) {
        if (indicator)
            indicator->Release();
    }
    for (int i = 0; i < count; ++i) {
        Model* indicator = Model::Create(m_indicatorParent.Get());
        // Centres the row on the parent: 3 indicators lie at -37, 0 and 37, and 2 at -18.5 and
        // 18.5.
        indicator->SetPosition({(static_cast<float>(i) - static_cast<float>(count - 1) / 2) * spacing, 0.0f});
        m_indicators.emplace_back(indicator);
    }
    // No page has the number -1, so the next call gives the new indicators their models.
    m_indicatedPage = -1;
    UpdatePageIndicators();
}

void advInventoryScroller::UpdatePageIndicators()
{
    // Stores the new page and compares it with the old one. OnSettled comes here in every frame,
    // and the models should change only with the page.
    if (std::exchange(m_indicatedPage, GetPage()) == GetPage())
        return;
    int page = 0;
    for (const ref<Model>& indicator : m_indicators) {
        if (indicator)
            indicator->SetModelByName(page == m_indicatedPage ? "PageIndicatorActive" : "PageIndicator");
        ++page;
    }
}

void advInventoryScroller::UpdatePageButtons()
{
    if (m_nextButton)
        m_nextButton->SetEnabled(m_x.target < m_x.max);
    if (m_prevButton)
        m_prevButton->SetEnabled(m_x.target > 0);
}
