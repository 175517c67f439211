namespace Ironvale.Game;

/// <summary>Hides the badge of a unit beside a stronger one with the same badge, so that each spell shows one, above the strongest that it affects.</summary>
public sealed class FXBadge : FXInterface, IFXUpdate
{
    /// <summary>Metres within which a badge tells of all who have the same.</summary>
    private const float NEIGHBOURHOOD = 10;

    private static readonly List<FXBadge> s_Shown = [];

    [Authored] private string m_Model = "";

    private Unit? m_Unit;

    /// <summary>An effect that ends hides its models at once.</summary>
    private Renderer? m_Badge;

    static FXBadge() => Host.OnReset(static () => s_Shown.Clear());

    /// <summary>The neighbour whose badge is shown instead.</summary>
    public Unit? Teller { get; private set; }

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

    private bool Outranks(FXBadge other) => other != this && other.m_Model == m_Model && other.m_Badge?.Enabled == true && other.m_Unit.Exists()
        && other.m_Unit.GetHealth().GetMaxHealth() >= m_Unit!.GetHealth().GetMaxHealth()
        && Vector3.Distance(other.m_Unit.GetPosition(), m_Unit.GetPosition()) < NEIGHBOURHOOD;
}
