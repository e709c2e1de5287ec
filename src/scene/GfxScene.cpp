// What the renderer does with nodes and models: its root, what follows the pointer, and the models by name.

#include "core/Log.h"
#include "loading/cache/FileMapperLoad.h"
#include "platform/Window.h"
#include "render/Gfx.h"
#include "scene/Model.h"
#include "scene/sprites/SpriteText.h"

namespace {
constexpr const char* CURSOR = "_cursor_";
constexpr const char* CAPTION = "_caption_";
// The caption's sort value is 2 above the cursor's, so the two never tie.
constexpr int CURSOR_SORT = 0x0FFFFFFF;
constexpr int CAPTION_SORT = 0x10000001;

// The name is the key: later calls with the same name find the first model again, so the overlay
// doesn't collect duplicates.
Model* GetOverlayModel(TransformNode* overlay, const char* name)
{
    Model* model = overlay->FindDirectChild<Model>(name);
    if (!model) {
        model = Model::Create(overlay);
        model->SetName(name);
    }
    return model;
}

void SetWindowCursor(int cursor)
{
    if (Window* window = Gfx::GetWindowHandle())
        window->SetCursor(cursor);
}
} // namespace

// --- Scene ---

void Gfx::CreateSceneRoot()
{
    m_root = new TransformNode;
    m_root->SetName("root");
    // The overlay hangs below the root, so rendering the root draws it too. Its children, the
    // cursor and the caption, move with it.
    m_overlay = new TransformNode;
    m_overlay->AttachTo(m_root);
}

void Gfx::ReleaseSceneRoot()
{
    if (m_root)
        m_root->Release();
    // Clear both pointers together: the overlay is part of the released tree, and the other
    // methods test these pointers to learn whether a scene exists.
    m_root = m_overlay = nullptr;
}

void Gfx::RefreshTexts()
{
    if (m_root)
        m_root->RefreshText(true);
}

// Call this only while the scene root exists, because neither pointer is tested here. The overlay
// moves before the rendering, so that the cursor is drawn at the pointer's current position and
// not at that of the previous frame.
void Gfx::DrawScene()
{
    const math::vector2 pointer = GetPointerPosition();
    if (!(m_overlay->GetPosition() == pointer))
        m_overlay->SetPosition(pointer);
    m_root->Render(*this);
}

// --- Cursor and caption ---

void Gfx::ShowCursor()
{
    m_cursorVisible = true;
    // Only one of the two cursors shows at a time. With the system cursor, the window gets
    // m_cursorIcon and the model is hidden; otherwise the window gets NO_CURSOR and the model is
    // visible.
    SetWindowCursor(m_systemCursor ? m_cursorIcon : Window::NO_CURSOR);
    if (TransformNode* cursor = m_overlay ? m_overlay->FindDirectChild(CURSOR) : nullptr)
        cursor->SetVisible(!m_systemCursor);
}

void Gfx::HideCursor()
{
    if (!m_overlay)
        return;
    m_cursorVisible = false;
    SetWindowCursor(Window::NO_CURSOR);
    if (TransformNode* cursor = m_overlay->FindDirectChild(CURSOR))
        cursor->SetVisible(false);
}

void Gfx::SetSystemCursor(bool on)
{
    // While the cursor is hidden, the choice is only stored, and the next ShowCursor applies it.
    m_systemCursor = on;
    if (m_cursorVisible && m_overlay)
        ShowCursor();
}

void Gfx::SetCursorImage(const char* modelName, int icon)
{
    if (!m_overlay)
        return;
    Model* cursor = GetOverlayModel(m_overlay, CURSOR);
    cursor->SetModelByName(modelName);
    cursor->SetSort(CURSOR_SORT, false, false);
    // Here NO_CURSOR means "keep the previous icon".
    if (icon != Window::NO_CURSOR)
        m_cursorIcon = icon;
    // The model may have just been created, so its visibility must be brought in line with
    // m_cursorVisible.
    if (m_cursorVisible)
        ShowCursor();
    else
        HideCursor();
}

// A null font or position keeps what the caption already has. The position is relative to the
// overlay, so the caption follows the pointer.
void Gfx::SetCaption(const std::string& text, const char* font, const math::vector2* position)
{
    if (!m_overlay)
        return;
    Model* caption = GetOverlayModel(m_overlay, CAPTION);
    if (font)
        caption->GetTextSprite()->SetFont(font);
    if (position)
        caption->GetTextSprite()->SetPosition(*position);
    caption->SetText(text);
    caption->SetSort(CAPTION_SORT, false, false);
}

void Gfx::RemoveCaption()
{
    if (TransformNode* caption = m_overlay ? m_overlay->FindDirectChild(CAPTION) : nullptr)
        caption->Release();
}

// --- Models by name ---

bool Gfx::AddModel(const std::string& id, const char* locale, std::unique_ptr<MODEL_DESCRIPTOR> description)
{
    ModelEntry& entry = m_models[id];
    // Load a cached model first. Otherwise a model known only by its offset would look absent, and
    // the new description would replace it instead of becoming one of its variants.
    const std::shared_ptr<MODEL_DESCRIPTOR> head = LoadModel(id, entry);
    description->name = id;
    if (!head) {
        description->SetLocale(locale);
        entry.description = std::move(description);
        return true;
    }
    // The variant takes over the contents, including the name set above. The emptied description
    // is destroyed on return.
    LOCALE_DESCRIPTOR* variant = head->AddVariant(locale);
    return variant && variant->TakeFrom(*description);
}

// Returns false only if `ref` isn't listed. If it is listed but can't be loaded, the result is
// true, although no alias is added.
bool Gfx::AddModelReference(const std::string& id, const std::string& ref)
{
    const auto model = m_models.find(ref);
    if (model == m_models.end())
        return false;
    // An alias shares the description, so it must be there.
    if (LoadModel(ref, model->second))
        m_models[id] = model->second;
    return true;
}

std::shared_ptr<const MODEL_DESCRIPTOR> Gfx::FindModelDescriptor(const char* name)
{
    const auto entry = name ? m_models.find(name) : m_models.end();
    if (entry == m_models.end())
        return nullptr;
    const std::shared_ptr<MODEL_DESCRIPTOR> head = LoadModel(entry->first, entry->second);
    const MODEL_DESCRIPTOR* variant = head ? std::as_const(*head).GetLocalized() : nullptr;
    if (!variant)
        return nullptr;
    ++entry->second.useCount;
    // The result points to the variant but shares ownership of the head, so the head stays alive
    // as long as the caller holds the result.
    return {head, variant};
}

void Gfx::GetModelSpriteNames(const char* name, std::vector<std::string>& names)
{
    names.clear();
    if (const auto model = FindModelDescriptor(name)) {
        for (const SPRITE_DESCRIPTOR& sprite : model->sprites)
            names.push_back(sprite.texture);
    }
}

// Loads a description on first use. An entry with a description is ready, one with offset -1 has
// nothing to load, and any other offset is a place in the cache. A failure sets the offset to -1,
// so a damaged model is tried and logged once.
std::shared_ptr<MODEL_DESCRIPTOR> Gfx::LoadModel(const std::string& name, ModelEntry& entry)
{
    if (entry.description || entry.offset == -1)
        return entry.description;
    FileMapperLoad& cache = FileMapperLoad::Instance();
    entry.description =
        CreateReferenced<MODEL_DESCRIPTOR>(cache, *this, static_cast<std::uint32_t>(entry.offset));
    if (!entry.description) {
        Log("Damaged model in the data cache:%s", name.c_str());
        entry.offset = -1;
    }
    // Save doesn't write the name, so each language variant gets it here.
    for (LOCALE_DESCRIPTOR* variant = entry.description.get(); variant; variant = variant->GetNextVariant())
        static_cast<MODEL_DESCRIPTOR*>(variant)->name = name;
    return entry.description;
}

IFileMapperObject* Gfx::CreateAt(IFileMapperLoader& loader, int offset)
{
    return CreateObjectAt(loader, *this, offset, [] { return std::make_unique<MODEL_DESCRIPTOR>(); });
}
