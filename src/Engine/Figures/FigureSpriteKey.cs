namespace Ironvale.Engine;

/// <summary>Swaps a joint's sprite from a time on.</summary>
public sealed class FigureSpriteKey
{
    public float Time;
    public Sprite? Sprite;
}
