namespace Ironvale.Game.UI;

/// <summary>The sign that tells of a unit's newest status: its own one, or that of the spell in whose place it stands, which replaces all others there.</summary>
internal sealed class StatusSign
{
    /// <summary>Metres from the middle of a unit's own sign to its rim, and the same of a spell's sign as a fraction of its height.</summary>
    private const float OWN_RADIUS = 1, POSTED_RADIUS = .62f;

    private readonly Unit m_Unit;
    private readonly FXOverheadBehaviour m_Overhead;
    private readonly FXInstance m_Marker;
    private readonly FXBadge? m_Badge;
    private readonly SpellSign? m_Posted;

    private StatusSign(Unit unit, FXOverheadBehaviour overhead, FXInstance marker)
    {
        (m_Unit, m_Overhead, m_Marker) = (unit, overhead, marker);
        m_Badge = marker.GetFXInterface<FXBadge>();
        m_Posted = IsOwnShown ? null : m_Badge?.FindPosted();
    }

    public bool IsPosted => m_Posted != null;

    /// <summary>In the world; null while it isn't shown.</summary>
    public Vector3? Middle =>
        m_Posted != null ? m_Posted.Exists() && m_Posted.IsShown ? m_Posted.Middle : null
        : IsOwnShown ? m_Unit.GetRootPosition() + m_Overhead.Offset : null;

    /// <summary>Metres.</summary>
    public float Radius => m_Posted.Exists() ? m_Posted.Transform.LossyScale.Y * POSTED_RADIUS : OWN_RADIUS;

    private bool IsOwnShown =>
        m_Unit.Exists() && !m_Unit.GetHealth().IsDead() && m_Overhead.Newest == m_Marker && (m_Badge == null || m_Badge.Object.Active);

    public static StatusSign? Find(Unit unit) =>
        unit.Get<FXOverheadBehaviour>() is { Newest: { } marker } overhead ? new StatusSign(unit, overhead, marker) : null;
}
