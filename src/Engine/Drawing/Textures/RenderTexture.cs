namespace Ironvale.Engine;

/// <summary>A texture that cameras and batches render to. Its pixels exist only on the GPU.</summary>
public sealed class RenderTexture : Texture
{
    private static readonly List<RenderTexture> s_Spare = [];

    public RenderTexture(int width, int height, TextureFormat format = TextureFormat.Rgba, bool depth = true, string name = "")
        : base(width, height, format, [])
    {
        Name = name;
        HasDepth = depth;
    }

    /// <summary>The shadow map that is bound when there are no shadows.</summary>
    internal static RenderTexture NoShadow { get; } = new(1, 1, TextureFormat.Depth, name: "No shadow");

    public bool HasDepth { get; }

    /// <summary>Its framebuffer, created on first use.</summary>
    internal GpuTarget? Target { get; set; }

    /// <summary>Rents a temporary texture; return it with <see cref="ReturnTemporary"/>.</summary>
    public static RenderTexture Temporary(int width, int height, bool depth = false)
    {
        int spare = s_Spare.FindIndex(t => t.Width == width && t.Height == height && t.HasDepth == depth);
        if (spare < 0)
            return new RenderTexture(width, height, TextureFormat.Rgba, depth, "Temporary");
        RenderTexture texture = s_Spare[spare];
        s_Spare.RemoveAt(spare);
        return texture;
    }

    public static void ReturnTemporary(RenderTexture texture) => s_Spare.Add(texture);

    /// <summary>Changing the size discards the contents.</summary>
    public void Resize(int width, int height)
    {
        if (width == Width && height == Height)
            return;
        Width = Math.Max(width, 1);
        Height = Math.Max(height, 1);
        Free();
    }

    public override void Free()
    {
        Target?.Delete();
        Target = null;
        base.Free();
    }

    /// <summary>Frees the pooled temporaries, whose sizes are obsolete after a window resize.</summary>
    internal static void DropSpare()
    {
        foreach (RenderTexture texture in s_Spare)
            World.DestroyNow(texture);
        s_Spare.Clear();
    }
}
