/*
 * Directs drawing into a render texture or back to the window. Use creates the framebuffer when a
 * texture is first drawn to, or when its existing one belongs to an earlier window, and keeps it
 * on the texture; it then fits the viewport to the target's size.
 */
using Raylib_cs;

namespace Ironvale.Engine;

/// <summary>A framebuffer: a render texture or the window.</summary>
internal sealed class GpuTarget
{
    private readonly int m_WindowGeneration = Window.Generation;
    private readonly uint m_Id;

    private GpuTarget(RenderTexture texture)
    {
        m_Id = Rlgl.LoadFramebuffer();
        bool onlyDepth = texture.Format == TextureFormat.Depth;
        // A depth texture is itself the depth attachment and leaves no colour to write. A colour
        // texture goes to the first colour channel, and gets a separate depth buffer only if it
        // asks for one.
        if (onlyDepth)
            DisableColor();
        Attach(GpuTexture.Of(texture).Id, onlyDepth ? FramebufferAttachType.Depth : FramebufferAttachType.ColorChannel0,
            FramebufferAttachTextureType.Texture2D);
        if (texture.HasDepth && !onlyDepth)
            Attach(Rlgl.LoadTextureDepth(texture.Width, texture.Height, true), FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer);

        if (!Rlgl.FramebufferComplete(m_Id))
            Log.Error($"[GpuTarget] The GPU can't render to {texture}");
    }

    /// <summary>Binds the target of all following draws; null selects the window.</summary>
    public static void Use(RenderTexture? texture)
    {
        if (texture == null)
        {
            Rlgl.DisableFramebuffer();
            Rlgl.Viewport(0, 0, Window.Width, Window.Height);
            return;
        }

        // True also for a texture without a target, as null differs from any generation.
        if (texture.Target?.m_WindowGeneration != Window.Generation)
            texture.Target = new GpuTarget(texture);
        Rlgl.EnableFramebuffer(texture.Target!.m_Id);
        Rlgl.Viewport(0, 0, texture.Width, texture.Height);
    }

    public void Delete()
    {
        // After a change of window the id is no longer this object's and could name another
        // framebuffer, so nothing is unloaded.
        if (m_WindowGeneration == Window.Generation && Window.IsOpen)
            Rlgl.UnloadFramebuffer(m_Id);
    }

    /// <summary>Strict drivers reject a framebuffer with only a depth texture otherwise.</summary>
    private void DisableColor()
    {
        // Which colour buffers are drawn to is stored in the framebuffer, so it has to be bound
        // first.
        Rlgl.EnableFramebuffer(m_Id);
        OpenGl.DisableColor();
    }

    private void Attach(uint id, FramebufferAttachType place, FramebufferAttachTextureType kind) =>
        Rlgl.FramebufferAttach(m_Id, id, place, kind, 0);
}
