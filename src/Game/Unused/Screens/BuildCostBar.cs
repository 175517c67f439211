namespace Ironvale.Game;

/// <summary>Shows how much of a price the player has: a full green bar, or a red one that falls short.</summary>
/// <remarks>Unused: no screen carries it.</remarks>
public sealed class BuildCostBar : Behaviour
{
    [Authored] private Image m_GreenFill = null!;
    [Authored] private Image m_RedFill = null!;
    [Authored] private Text? m_Price;

    public void SetPrice(string price) => m_Price?.Value = price;

    public void SetFill(float scale)
    {
        m_GreenFill.Object.Active = scale >= 1;
        m_RedFill.Object.Active = scale < 1;
        if (scale < 1)
            m_RedFill.Transform.LocalScale = new Vector3(scale, 1, 1);
    }
}
