namespace Ironvale.Engine;

/// <summary>Draws hidden figures as if nothing were in front of them, for Engine/Revealing, which shows them through what is.</summary>
internal sealed class HiddenFigures
{
    private readonly DrawList m_List = new();
    private RenderTexture? m_Image;

    /// <param name="whole">The list with these figures.</param>
    /// <param name="frame">Where it has been drawn.</param>
    /// <returns>An image of the same size, which is transparent around them.</returns>
    public RenderTexture Draw(DrawList whole, RenderTexture frame)
    {
        m_Image ??= new RenderTexture(frame.Width, frame.Height, name: "Hidden figures");
        m_Image.Resize(frame.Width, frame.Height);
        m_List.Reveal(whole);
        foreach (Renderer figure in whole.Marked)
        {
            if (figure.Reveal > 0)
                figure.Collect(m_List);
        }

        Graphics.SetTarget(m_Image);
        GpuState.Clear(default(Color));
        m_List.Draw();
        return m_Image;
    }

    public void Reset()
    {
        World.DestroyNow(m_Image);
        m_Image = null;
    }
}
