namespace Ironvale.Game.UI;

/// <summary>The sign that tells of a unit's newest status: above itself, or above a neighbour that has the same and matters more.</summary>
internal sealed class StatusSign
{
    private readonly Unit m_Unit;
    private readonly FXOverheadBehaviour m_Overhead;
    private readonly FXInstance m_Marker;
    private readonly FXBadge? m_Badge;

    private StatusSign(Unit unit, FXOverheadBehaviour overhead, FXInstance marker)
    {
        (m_Unit, m_Overhead, m_Marker) = (unit, overhead, marker);
        m_Badge = marker.GetFXInterface<FXBadge>();
    }

    /// <summary>Whoever it is above.</summary>
    public Unit Bearer => m_Badge?.Teller is { } teller && teller.Exists() ? teller : m_Unit;

    /// <summary>In the world; null while it isn't shown.</summary>
    public Vector3? Middle => m_Unit.Exists() && !m_Unit.GetHealth().IsDead() && m_Overhead.Newest == m_Marker
        && m_Badge?.HasRoom != false && Bearer.Get<FXOverheadBehaviour>() is { } overhead ? Bearer.GetRootPosition() + overhead.Offset : null;

    public static StatusSign? Find(Unit unit) =>
        unit.Get<FXOverheadBehaviour>() is { Newest: { } marker } overhead ? new StatusSign(unit, overhead, marker) : null;
}
