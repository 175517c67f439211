/*
 * Holds the pixels, mipmaps and sampling modes of a texture on the GPU. Other code gets the copy
 * through Of, which creates it for the current window if needed and applies changed filter or wrap
 * modes; the Refresh methods send pixels that change later. Bind leaves a spare texture unit
 * active, so that uploads and settings made afterwards don't replace a texture that a shader is
 * about to sample.
 */
using Raylib_cs;

namespace Ironvale.Engine;

/// <summary>The GPU copy of a texture.</summary>
internal sealed unsafe class GpuTexture
{
    /// <summary>The texture unit used for uploads; no shader samples it.</summary>
    private const int SPARE_UNIT = 14;

    private readonly int m_WindowGeneration = Window.Generation;
    private bool m_HasMipmaps;
    /// <summary>
    /// No real mode equals -1, so the first ApplySampling sets both on the GPU.
    /// </summary>
    private TextureFilter m_Filter = (TextureFilter)(-1);
    private TextureWrap m_Wrap = (TextureWrap)(-1);

    private GpuTexture(Texture texture)
    {
        if (texture.Format == TextureFormat.Depth)
        {
            // The false asks for a texture instead of a renderbuffer, so that shaders can sample
            // it. It stays bound for the two calls that follow and is unbound at the end of
            // CompareDepth.
            Id = Rlgl.LoadTextureDepth(texture.Width, texture.Height, false);
            Rlgl.EnableTexture(Id);
            OpenGl.UseSmallDepth(texture.Width, texture.Height);
            CompareDepth();
            return;
        }

        // Generating mipmaps on the GPU takes much longer, and so does making room for them later.
        byte[] all = texture.Pixels;
        // Room for all levels is reserved even when there are no pixels yet. The levels then count
        // as missing until MakeMipmaps fills them.
        bool hasRoom = texture.Filter == TextureFilter.Mipmaps && texture.Format == TextureFormat.Rgba;
        m_HasMipmaps = hasRoom && all.Length > 0;
        // An empty array gives a null pointer here, which reserves storage without filling it.
        fixed (byte* pixels = m_HasMipmaps ? Mipmaps.Make(all, texture.Width, texture.Height) : all)
            Id = Rlgl.LoadTexture(
                pixels, texture.Width, texture.Height, FormatOf(texture.Format), hasRoom ? Mipmaps.Count(texture.Width, texture.Height) : 1);
        // Everything has just been uploaded, so the pending rows are dropped; otherwise the next
        // Refresh would send them again.
        texture.TakeChangedRows();
        texture.ReleasePixels();
        if (texture.Format == TextureFormat.Alpha)
            ReadAsWhite();
    }

    public uint Id { get; }

    /// <summary>Returns the GPU copy, creating or updating it if needed.</summary>
    public static GpuTexture Of(Texture texture)
    {
        if (texture.Gpu?.m_WindowGeneration != Window.Generation)
            texture.Gpu = new GpuTexture(texture);
        texture.Gpu!.ApplySampling(texture);
        return texture.Gpu;
    }

    /// <summary>Binds a texture to a texture unit.</summary>
    public static void Bind(uint id, int unit)
    {
        // The unit must be selected before the texture is bound to it, and the spare one last.
        Rlgl.ActiveTextureSlot(unit);
        Rlgl.EnableTexture(id);
        Rlgl.ActiveTextureSlot(SPARE_UNIT);
    }

    /// <summary>Uploads the changed rows.</summary>
    public void Refresh(Texture texture)
    {
        (int from, int to) = texture.TakeChangedRows();
        // The changed rows are taken even if this copy is from an earlier window: Of will replace
        // it and upload the whole texture.
        if (to <= from || m_WindowGeneration != Window.Generation)
            return;
        // Bytes per row. For 64 x 32 RGBA pixels it is 8192 / 32 = 256, so a change from row 4 on
        // starts at byte 1024.
        int row = texture.Pixels.Length / texture.Height;
        fixed (byte* pixels = texture.Pixels)
            Rlgl.UpdateTexture(Id, 0, from, texture.Width, to - from, FormatOf(texture.Format), pixels + from * row);
        if (m_HasMipmaps)
            MakeMipmaps(texture);
    }

    /// <summary>Uploads a block of pixels.</summary>
    public void Refresh(Texture texture, int x, int y, int width, int height, ReadOnlySpan<byte> block)
    {
        // Mipmaps stay as they are, so after several blocks the caller can regenerate them once
        // with MakeMipmaps.
        fixed (byte* pixels = block)
            Rlgl.UpdateTexture(Id, x, y, width, height, FormatOf(texture.Format), pixels);
    }

    /// <summary>Regenerates the mipmaps; needed after every change.</summary>
    public void MakeMipmaps(Texture texture)
    {
        m_HasMipmaps = true;
        int count;
        Rlgl.GenTextureMipmaps(Id, texture.Width, texture.Height, FormatOf(texture.Format), &count);
    }

    public void Delete()
    {
        // An id from an earlier window could name another texture in this one, and without an open
        // window there is nothing to unload from.
        if (m_WindowGeneration == Window.Generation && Window.IsOpen)
            Rlgl.UnloadTexture(Id);
    }

    /// <summary>Applies the texture's filter and wrap modes.</summary>
    private void ApplySampling(Texture texture)
    {
        if (m_Filter == texture.Filter && m_Wrap == texture.Wrap)
            return;
        // The filter can be switched to mipmaps after creation. The levels must exist by then, as
        // OpenGL treats a texture with missing levels as incomplete.
        if (texture.Filter == TextureFilter.Mipmaps && !m_HasMipmaps && texture.Pixels.Length > 0)
            MakeMipmaps(texture);
        m_Filter = texture.Filter;
        m_Wrap = texture.Wrap;
        int wrap = m_Wrap == TextureWrap.Repeat ? OpenGl.REPEAT : OpenGl.CLAMP_TO_EDGE;
        Rlgl.EnableTexture(Id);
        // Magnifying never uses smaller levels, so mipmaps count as linear here.
        Set(OpenGl.TEXTURE_MAG_FILTER, m_Filter == TextureFilter.Point ? OpenGl.NEAREST : OpenGl.LINEAR);
        Set(OpenGl.TEXTURE_MIN_FILTER, m_Filter switch
        {
            TextureFilter.Point => OpenGl.NEAREST,
            TextureFilter.Linear => OpenGl.LINEAR,
            _ => OpenGl.LINEAR_MIPMAP_LINEAR,
        });
        Set(OpenGl.TEXTURE_WRAP_S, wrap);
        Set(OpenGl.TEXTURE_WRAP_T, wrap);
        Rlgl.DisableTexture();
    }

    /// <summary>
    /// The single channel is stored as red. Shaders get 1 for red, green and blue, and the stored
    /// value as alpha: 0.5 is read as (1, 1, 1, 0.5). The loop relies on the swizzle constants of
    /// the four channels being consecutive.
    /// </summary>
    private void ReadAsWhite()
    {
        Rlgl.EnableTexture(Id);
        for (int channel = 0; channel < 3; channel++)
            Set(OpenGl.TEXTURE_SWIZZLE_RED + channel, OpenGl.ONE);
        Set(OpenGl.TEXTURE_SWIZZLE_RED + 3, OpenGl.RED);
        Rlgl.DisableTexture();
    }

    /// <summary>Lets shaders compare a depth with the bound texture, as shadows need it.</summary>
    private static void CompareDepth()
    {
        // Sampling then yields 1 where the depth given by the shader is at most the stored one,
        // else 0, instead of the depth itself.
        Set(OpenGl.TEXTURE_COMPARE_MODE, OpenGl.COMPARE_TO_TEXTURE);
        Set(OpenGl.TEXTURE_COMPARE_FUNCTION, OpenGl.LESS_OR_EQUAL);
        Rlgl.DisableTexture();
    }

    private static void Set(int name, int value) => OpenGl.SetTexture(OpenGl.TEXTURE_2D, name, value);

    /// <summary>
    /// Every format but Rgba is uploaded as one byte per pixel. Depth textures are created without
    /// pixels and don't need a format from here.
    /// </summary>
    private static PixelFormat FormatOf(TextureFormat format) => format switch
    {
        TextureFormat.Rgba => PixelFormat.UncompressedR8G8B8A8,
        _ => PixelFormat.UncompressedGrayscale,
    };
}
