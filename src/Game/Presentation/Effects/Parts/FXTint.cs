namespace Ironvale.Game;

/// <summary>Gives the model below its object a colour, such as that of a side.</summary>
public sealed class FXTint : FXInterface
{
    private static readonly int s_Color = Shader.Property("_Color");

    public Color m_Color = Color.White;

    /// <summary>After it is known which side is shown.</summary>
    public override ExecutionOrder FXOrder => ExecutionOrder.Last;

    protected override void OnPlay(EngineObject? owner)
    {
        if (Object.ActiveInTree)
            Object.GetBelow<SkinnedRenderer>()?.Material?.SetColor(s_Color, m_Color);
    }
}
