namespace Ironvale.Engine;

/// <summary>What one joint shows in a skin.</summary>
public sealed class FigureSkinPart
{
    public string Joint = "";

    /// <summary>Null keeps the template's sprite.</summary>
    public Sprite? Sprite;

    public Color Tint = Color.White;
}
