#include "shell/menus/krWalkthrough.h"

#include "audio/SoundManager.h"
#include "game/profile/Profile.h"
#include "loading/FileBuffer.h"
#include "render/Gfx.h"
#include "scene/sprites/SpriteText.h"
#include "shell/menus/Controls.h"

#include <algorithm>

namespace {
constexpr int RECORDS_PER_SPREAD = 2;
constexpr int CONTENTS = -1;
constexpr const char* LAST_PAGE = "Walkthrough_LastPage";
constexpr const char* START_PAGE_SHOWN = "Walkthrough_StartPage_Shown";
constexpr const char* START_PAGE = "Walkthrough_Start";

bool IsOpen(const ref<PaneObject>& panel)
{
    return panel && !panel->IsClosing();
}

void Close(const ref<PaneObject>& panel)
{
    if (panel)
        panel->Close();
}

// Adds copies of a control, each below the text of the previous one.
class Column
{
public:
    explicit Column(PanelControl& pattern) : m_pattern(pattern), m_position(pattern.GetPosition()) {}

    void Add(std::string name, const std::u16string& text)
    {
        constexpr float gap = 5;
        auto* line = static_cast<PanelControl*>(m_pattern.Clone());
        line->SetName(std::move(name));
        line->SetPosition(m_position);
        // A text that starts with "$ID_" is the key of a localised text. Lines that need different words on
        // touch screens use such keys.
        const bool isKey = text.starts_with(u"$ID_");
        SpriteText* words = isKey ? line->SetText(WideToNarrow(text)) : line->SetTextW(text);
        math::rect extent;
        words->GetTextureRect(extent);
        m_position.y += std::max(extent.GetHeight(), 0.0f) + gap;
    }

private:
    PanelControl& m_pattern;
    math::vector2 m_position;
};

void ShowScreenshot(Model& model, const std::string& number, float scale)
{
    SPRITE_DESCRIPTOR picture;
    picture.texture = "walkthrough/screens/dusk-hollow-one" + number + ".jpg";
    const math::vector2 size = Gfx::Instance().GetImageSize(picture.texture);
    picture.w = static_cast<int>(size.x);
    picture.h = static_cast<int>(size.y);
    picture.dx = -picture.w / 2;
    picture.dy = -picture.h / 2;
    auto description = std::make_shared<MODEL_DESCRIPTOR>();
    description->sprites.push_back(std::move(picture));
    model.SetModel(std::move(description));
    model.SetSort(10, true, false);
    model.SetScale({scale, scale});
}

void ClearSpread(const PaneObject& panel)
{
    for (Model* screen : panel.FindChildren<Model>("screen_?")) {
        screen->SetModelByName("Walkthrough_Screens_ctl_1");
        screen->SetAttributeString("ScreenName", "");
    }
    for (PanelControl* line : panel.FindChildren<PanelControl>("Record_*"))
        line->Release();
}
} // namespace

void krWalkthrough::Load(const std::string& path)
{
    if (const FileBuffer file(path); file.IsValid())
        m_text = WalkthroughText::Parse({file.GetData(), file.GetSize()});
    else
        Log("krWalkthrough::Load: no file %s, the walkthrough gets no pages", path.c_str());
}

// --- Callbacks ---

void krWalkthrough::OnButton(PanelControl* control)
{
    if (control->GetName() == "Walkthrough") {
        Open();
    } else if (NameContains(*control, "Chapter_")) {
        ShowSpread(FindSpreadOfSection(m_chapterButtons[control->GetName()]));
    } else if (NameContains(*control, "Next")) {
        PlaySoundEffect("page_turn_3a");
        ShowSpread(m_spread + 1);
    } else if (NameContains(*control, "Prev")) {
        PlaySoundEffect("page_turn_3b");
        ShowSpread(m_spread - 1);
    } else if (NameContains(*control, "Chapters")) {
        ShowContents();
    } else if (NameContains(*control, "screen_")) {
        ShowScreenBig(GetTextAttribute(*control, "ScreenName"));
    } else if (control->GetName() == "StartPage") {
        ShowStartPage();
    }
}

void krWalkthrough::OnPanelDestroyed(PaneObject* panel)
{
    if (panel->GetName() == START_PAGE)
        Profile::Instance().SetGlobalInt(START_PAGE_SHOWN, 1);
}

// --- Pages ---

void krWalkthrough::Open()
{
    ShowSpread(Profile::Instance().GetGlobalInt(LAST_PAGE));
    if (!IsSet(START_PAGE_SHOWN))
        ShowStartPage();
}

void krWalkthrough::ShowStartPage()
{
    PanelManager::Instance().AddPanel(START_PAGE);
}

void krWalkthrough::ShowContents()
{
    Close(m_screensPanel);
    if (IsOpen(m_contentsPanel))
        return;
    Profile::Instance().SetGlobalInt(LAST_PAGE, CONTENTS);
    m_contentsPanel = PanelManager::Instance().AddPanel("Walkthrough_Contents");
    auto* pattern = m_contentsPanel ? m_contentsPanel->FindChild<PanelControl>("Chapter") : nullptr;
    if (!pattern)
        return;
    pattern->SetEnabled(false);
    Column column(*pattern);
    for (std::size_t i = 0; i < m_text.contents.size(); ++i) {
        const std::string name = "Chapter_" + std::to_string(i);
        m_chapterButtons[name] = m_text.contents[i];
        column.Add(name, m_text.contents[i]);
    }
}

int krWalkthrough::FindSpreadOfSection(const std::u16string& title) const
{
    const auto first = std::ranges::find(m_text.records, title, &WalkthroughRecord::section);
    return first != m_text.records.end()
               ? static_cast<int>(first - m_text.records.begin()) / RECORDS_PER_SPREAD
               : CONTENTS;
}

int krWalkthrough::GetSpreadCount() const
{
    return (static_cast<int>(m_text.records.size()) + RECORDS_PER_SPREAD - 1) / RECORDS_PER_SPREAD;
}

void krWalkthrough::ShowSpread(int spread)
{
    if (spread < 0 || spread >= GetSpreadCount()) {
        ShowContents();
        return;
    }
    Close(m_contentsPanel);
    m_spread = spread;
    Profile::Instance().SetGlobalInt(LAST_PAGE, spread);
    if (IsOpen(m_screensPanel))
        ClearSpread(*m_screensPanel.Get());
    else
        m_screensPanel = PanelManager::Instance().AddPanel("Walkthrough_Screens");
    const PaneObject* panel = m_screensPanel.Get();
    if (!panel)
        return;
    for (int slot = 0; slot < RECORDS_PER_SPREAD; ++slot)
        ShowRecord(*panel, slot + 1, static_cast<std::size_t>(spread * RECORDS_PER_SPREAD + slot));
    SetChildVisible(*panel, "Prev", spread > 0);
    SetChildVisible(*panel, "Next", spread < GetSpreadCount() - 1);
}

void krWalkthrough::ShowRecord(const PaneObject& panel, int slot, std::size_t index) const
{
    if (index >= m_text.records.size())
        return;
    const WalkthroughRecord& record = m_text.records[index];
    if (auto* screen = panel.FindChild<Model>(FormatString("screen_%i", slot))) {
        screen->SetAttributeString("ScreenName", record.screenshot.c_str());
        ShowScreenshot(*screen, record.screenshot, 0.4f);
    }
    if (auto* pattern = panel.FindChild<PanelControl>(FormatString("txt_%i", slot))) {
        Column column(*pattern);
        for (std::size_t line = 0; line < record.lines.size(); ++line)
            column.Add(FormatString("Record_%zu_%zu", index, line), record.lines[line]);
    }
}

void krWalkthrough::ShowScreenBig(const std::string& screenshot)
{
    if (screenshot.empty())
        return;
    const PaneObject* panel = PanelManager::Instance().AddPanel("Walkthrough_ScreenBig");
    if (auto* screen = panel ? panel->FindChild<Model>("screen") : nullptr)
        ShowScreenshot(*screen, screenshot, 1);
}
