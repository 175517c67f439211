namespace Ironvale.Game;

/// <summary>
/// Hides the badge of a unit beside one that matters more and has the same badge, so that each spell shows one, above the most important that it affects.
/// </summary>
public sealed class FXBadge : FXInterface, IFXUpdate
{
    /// <summary>Metres within which a badge tells of all who have the same.</summary>
    private const float NEIGHBOURHOOD = 14;

    /// <summary>By how much health counts more that belongs to a building that shoots.</summary>
    private const float ARMED = 1000;

    private static readonly List<FXBadge> s_Shown = [];

    [Authored] private string m_Model = "";

    private Unit? m_Unit;

    /// <summary>An effect that ends hides its models at once.</summary>
    private Renderer? m_Badge;

    static FXBadge() => Host.OnReset(static () => s_Shown.Clear());

    /// <summary>The neighbour whose badge is shown instead.</summary>
    public Unit? Teller { get; private set; }

    /// <summary>Returns how much it matters what happens to the unit. The headquarters have their star where the badge would be.</summary>
    internal static float GetRank(Unit unit) =>
        unit.GetData() is BuildingData { m_Role: BuildingRole.HQ } ? 0 : unit.GetHealth().GetMaxHealth() * (BraskUtil.IsDefence(unit) ? ARMED : 1);

    public override void OnInitialize() => m_Badge = Object.GetBelow<Renderer>(inactive: true);

    public void OnUpdate()
    {
        if (!m_Unit.Exists())
            return;
        Teller = s_Shown.Find(Outranks)?.m_Unit;
        Object.Active = Teller == null;
    }

    protected override void WhenEnabled() => s_Shown.Add(this);

    protected override void WhenDisabled() => s_Shown.Remove(this);

    protected override void OnPlay(EngineObject? owner)
    {
        m_Unit = owner as Unit;
        Object.Active = true;
        OnUpdate();
    }

    private bool Outranks(FXBadge other) => other != this && other.m_Model == m_Model && other.m_Badge?.Enabled == true
        && m_Unit.Exists() && other.m_Unit.Exists() && GetRank(other.m_Unit) >= GetRank(m_Unit)
        && Vector3.Distance(other.m_Unit.GetPosition(), m_Unit.GetPosition()) < NEIGHBOURHOOD;
}
