namespace Ironvale.Engine;

/// <summary>What a quad of an effect is drawn with: a material and the part of its texture.</summary>
/// <param name="Values">
/// Passed to the shader. Of smoke: whether it is dust. Of fire: its age, and for that of shots a random number. Of all others: whether its red
/// channel is heat, and whether it adds light.
/// </param>
internal readonly record struct EffectStamp(Material Material, Rect Area, Vector2 Values = default)
{
    public EffectStamp(Material material)
        : this(material, new Rect(0, 0, 1, 1))
    {
    }

    /// <summary>Only the middle row, for ribbons: every segment would have soft ends otherwise.</summary>
    public EffectStamp Ribbon => Part(new Rect(.5f, 0, 0, 1));

    /// <param name="part">From (0, 0) to (1, 1).</param>
    public EffectStamp Part(Rect part) => this with
    {
        Area = new Rect(Area.X + part.X * Area.Width, Area.Y + part.Y * Area.Height, part.Width * Area.Width, part.Height * Area.Height),
    };
}
