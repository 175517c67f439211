namespace Ironvale.Engine;

/// <summary>The keys of one joint in an animation, over seconds. Values without keys stay as the template has them.</summary>
public sealed class FigureKeys
{
    /// <summary>The name or path of an element below the figure; no layout group may place it.</summary>
    public string Joint = "";

    /// <summary>Offsets from the rest position, in canvas units.</summary>
    public Curve? X, Y;

    /// <summary>Degrees counter-clockwise.</summary>
    public Curve? Turn;

    /// <summary>Factors on the rest scale; <see cref="Width"/> affects x only.</summary>
    public Curve? Scale, Width;

    /// <summary>The opacity of the joint's <see cref="Group"/>, or of its graphic if it has no group.</summary>
    public Curve? Alpha;

    public Gradient? Tint;

    /// <summary>Sorted by time.</summary>
    public FigureSpriteKey[] Sprites = [];
}
