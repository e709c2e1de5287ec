#include "minigames/mail/Letter.h"

#include "minigames/mail/MailPanels.h"
#include "scene/ShowNode.h"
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
    sent = sent || draft;
    draft = false;
    ShowWhetherSent();
}

void Letter::Close()
{
    CloseMailPanel(m_panel);
}

void Letter::ShowWhetherSent() const
{
    if (!m_panel)
        return;
    if (PanelControl* button = m_panel->FindChild<PanelControl>("btn_send"))
        button->SetEnabled(draft);
    Show(m_panel->FindChild("sent"), sent);
}
