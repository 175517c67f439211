namespace Ironvale.Game.UI;

/// <summary>Lights the row that leads its list, also once the rows before it have left.</summary>
public sealed class LeadLight : Behaviour
{
    [Authored] private Transform m_Row = null!;
    [Authored] private SceneObject m_Light = null!;

    protected override void EachFrame() => m_Light.Active = m_Row.SiblingIndex == 0;
}
