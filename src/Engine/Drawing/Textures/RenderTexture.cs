namespace Ironvale.Engine;

/// <summary>A picture that cameras and batches draw into. Its pixels live on the graphics card only.</summary>
public sealed class RenderTexture : Texture
{
    private static readonly List<RenderTexture> s_Spare = [];

    public RenderTexture(int width, int height, TextureFormat format = TextureFormat.Rgba, bool depth = true, string name = "")
        : base(width, height, format, [])
    {
        Name = name;
        HasDepth = depth;
    }

    /// <summary>What a shader reads that asks for shadows where there are none.</summary>
    internal static RenderTexture NoShadow { get; } = new(1, 1, TextureFormat.Depth, name: "No shadow");

    public bool HasDepth { get; }

    /// <summary>What it is drawn through, once it was drawn.</summary>
    internal GpuTarget? Target { get; set; }

    /// <summary>A texture for a moment; give it back with <see cref="ReturnTemporary"/>.</summary>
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

    /// <summary>The picture is lost when the size changes.</summary>
    public void Resize(int width, int height)
    {
        if (width == Width && height == Height)
            return;
        Width = Math.Max(width, 1);
        Height = Math.Max(height, 1);
        Free();
    }

    /// <summary>Gives the memory of the graphics card back; drawing into it again makes it anew.</summary>
    public void Free()
    {
        Target?.Delete();
        Target = null;
        base.Release();
    }

    protected override void Release() => Free();

    /// <summary>Nobody will ask for these sizes again when the window has another one.</summary>
    internal static void DropSpare()
    {
        foreach (RenderTexture texture in s_Spare)
            World.DestroyNow(texture);
        s_Spare.Clear();
    }
}
