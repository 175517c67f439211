namespace Ironvale.Game;

/// <summary>
/// Hides the badge of a unit that stands in the place of a spell, which has one badge for all it reaches, or beside another with the same badge. The
/// badge returns once the unit has left.
/// </summary>
public sealed class FXBadge : FXInterface, IFXUpdate
{
    /// <summary>Metres within which a badge tells of all who have the same.</summary>
    private const float NEIGHBOURHOOD = 8;

    private static readonly List<FXBadge> s_Shown = [];

    [Authored] private string m_Model = "";

    private Unit? m_Unit;

    /// <summary>An effect that ends hides its models at once.</summary>
    private Renderer? m_Badge;

    /// <summary>It still counts after the spell is over, or all badges would appear then.</summary>
    private SpellPlace? m_Place;

    static FXBadge() => Host.OnReset(static () => s_Shown.Clear());

    /// <summary>Returns the one that the place has instead.</summary>
    public SpellSign? FindPosted() => m_Place is { } place ? SpellSign.Find(m_Model, place) : null;

    public override void OnInitialize() => m_Badge = Object.GetBelow<Renderer>(inactive: true);

    public void OnUpdate()
    {
        if (!m_Unit.Exists())
            return;
        if (m_Place?.Reaches(m_Unit) != true)
            m_Place = FXGround.FindPlace(m_Unit);
        Object.Active = m_Place == null && !IsToldBeside(m_Unit.GetPosition());
    }

    protected override void WhenEnabled() => s_Shown.Add(this);

    protected override void WhenDisabled() => s_Shown.Remove(this);

    private bool IsToldBeside(Vector3 place) => SpellSign.IsNear(m_Model, place, NEIGHBOURHOOD) || s_Shown.Exists(
        other => other != this && other.m_Model == m_Model && other.m_Badge?.Enabled == true && other.m_Unit.Exists()
            && Vector3.Distance(other.m_Unit.GetPosition(), place) < NEIGHBOURHOOD);

    protected override void OnPlay(EngineObject? owner)
    {
        m_Unit = owner as Unit;
        m_Place = null;
        Object.Active = true;
        OnUpdate();
    }
}
