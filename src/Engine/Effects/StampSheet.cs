namespace Ironvale.Engine;

/// <summary>A texture of many squares, each of which is painted once.</summary>
internal sealed class StampSheet
{
    private readonly Texture m_Texture;
    private readonly Material m_Material = new("Effect/Paint");

    public StampSheet(int width, int height, string name)
    {
        m_Texture = new Texture(width, height, name: name);
        m_Material.SetTexture("_MainTex", m_Texture);
    }

    /// <summary>Returns a square of the sheet, without the half pixels at its edges, which its neighbours would shine into.</summary>
    /// <param name="place">In pixels.</param>
    public EffectStamp Get((int X, int Y, int Size) place, Vector2 values = default)
    {
        float width = m_Texture.Width, height = m_Texture.Height;
        var area = new Rect((place.X + .5f) / width, (place.Y + .5f) / height, (place.Size - 1) / width, (place.Size - 1) / height);
        return new EffectStamp(m_Material, area, values);
    }

    /// <param name="colorOf">For points from (-1, -1) to (1, 1).</param>
    public void Paint((int X, int Y, int Size) place, Func<Vector2, Color> colorOf)
    {
        (int x, int y, int size) = place;
        for (int i = 0; i < size * size; i++)
            m_Texture.SetPixel(x + i % size, y + i / size, colorOf(new Vector2(i % size, i / size) * 2 / (size - 1) - Vector2.One));
    }
}
