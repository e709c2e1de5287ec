#pragma once

#include <string>

class RenderTarget;

// Notified before and after the scene tree is drawn into a render target.
class IRenderTargetDelegate
{
public:
    virtual ~IRenderTargetDelegate() = default;
    virtual void BeforeRender(RenderTarget& target) = 0;
    virtual void AfterRender(RenderTarget& target) = 0;
};

// A texture into which the scene tree can be drawn. After a call of Gfx::AddRenderTarget, the renderer does
// this at the start of every frame.
class RenderTarget
{
public:
    RenderTarget(int width, int height, int flags);
    RenderTarget(const RenderTarget&) = delete;
    RenderTarget& operator=(const RenderTarget&) = delete;
    virtual ~RenderTarget();

    // Restore creates the target's objects in the graphics device, and Release frees them.
    virtual void Restore() = 0;
    virtual void Release() = 0;
    static void RestoreAll(); // nothing calls it
    static void ReleaseAll(); // nothing calls it

    virtual int GetTexture() const = 0;
    // Copies the target's content to a texture. False if the texture has a different size, or if the target
    // couldn't be created.
    virtual bool CopyTo(int texture) = 0;

    void SetDelegate(IRenderTargetDelegate* delegate) { m_delegate = delegate; }
    IRenderTargetDelegate* GetDelegate() const { return m_delegate; }
    void SetName(const std::string& name) { m_name = name; }
    const std::string& GetName() const { return m_name; }
    int GetWidth() const { return m_width; }
    int GetHeight() const { return m_height; }
    int GetFlags() const { return m_flags; }

private:
    std::string m_name;
    int m_width;
    int m_height;
    int m_flags;
    IRenderTargetDelegate* m_delegate = nullptr;
};
