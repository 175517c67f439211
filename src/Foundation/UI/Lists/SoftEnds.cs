namespace Ironvale.Game.UI;

/// <summary>Fades the content of a scroll view out where more of it is hidden. The image and the mask on the same object give the shape.</summary>
public sealed class SoftEnds : Behaviour
{
    private ScrollView m_View = null!;
    private Image m_Shape = null!;
    private Mask m_Mask = null!;
    private (bool Before, bool After) m_Shown;

    /// <summary>After the content has scrolled.</summary>
    public override int Order => 100;

    protected override void WhenCreated() => (m_View, m_Shape, m_Mask) = (Get<ScrollView>()!, Get<Image>()!, Get<Mask>()!);

    protected override void AfterFrame()
    {
        // A row that begins at the upper edge must not be faded.
        (bool Before, bool After) hidden = (m_View.HasMoreBefore && !m_View.StopsAtRows, m_View.HasMoreAfter);
        if (hidden == m_Shown)
            return;
        m_Shown = hidden;
        m_Mask.TakesShape = hidden.Before || hidden.After;
        m_Shape.Sprite = hidden switch
        {
            (true, true) => Sprites.Find(m_View.Horizontal ? "SoftSides" : "SoftTopAndBottom"),
            (true, false) => Sprites.Find(m_View.Horizontal ? "SoftLeft" : "SoftUpper"),
            (false, true) => Sprites.Find(m_View.Horizontal ? "SoftRight" : "SoftLower"),
            _ => null,
        };
    }
}
