/*
 * Opens, updates and closes the window of a letter, while the flags read, draft and sent stay in
 * the letter and outlast the window.
 */
#include "minigames/mail/Letter.h"

#include "scene/ShowNode.h"
#include "ui/CloseAndReset.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControl.h"

void Letter::Open()
{
    Close();
    read = true;
    m_panel = PanelManager::Instance().AddPanel("Admission_EMail1_Letter");
    if (m_panel)
        ShowMailText(*m_panel.Get(), "text", text);
    ShowWhetherSent();
}

void Letter::Send()
{
    // The order matters: sent takes over the old value of draft before draft is cleared. A letter
    // that is no draft keeps its flags.
    sent = sent || draft;
    draft = false;
    ShowWhetherSent();
}

void Letter::Close()
{
    CloseAndReset(m_panel);
}

void Letter::ShowWhetherSent() const
{
    if (!m_panel)
        return;
    if (PanelControl* button = m_panel->FindChild<PanelControl>("btn_send"))
        button->SetEnabled(draft);
    Show(m_panel->FindChild("sent"), sent);
}

void ShowMailText(const TransformNode& parent, const char* control, const std::string& key)
{
    if (Model* model = parent.FindChild<Model>(control))
        model->SetTextW(PanelManager::Instance().GetText(key));
}
