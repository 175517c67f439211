namespace Ironvale.Game;

/// <summary>
/// Hides the badge of a unit that stands in the place of a spell: that has one badge for all it reaches. The badge returns once the unit has left.
/// </summary>
public sealed class FXBadge : FXInterface, IFXUpdate
{
    [Authored] private string m_Model = "";

    private Unit? m_Unit;

    /// <summary>It still counts after the spell is over, or all badges would appear then.</summary>
    private SpellPlace? m_Place;

    /// <summary>Returns the one that the place has instead.</summary>
    public SpellSign? FindPosted() => m_Place is { } place ? SpellSign.Find(m_Model, place) : null;

    public void OnUpdate()
    {
        if (!m_Unit.Exists())
            return;
        if (m_Place?.Reaches(m_Unit) != true)
            m_Place = FXGround.FindPlace(m_Unit);
        Object.Active = m_Place == null;
    }

    protected override void OnPlay(EngineObject? owner)
    {
        m_Unit = owner as Unit;
        m_Place = null;
        Object.Active = true;
        OnUpdate();
    }
}
