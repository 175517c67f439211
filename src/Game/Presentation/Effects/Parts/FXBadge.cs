using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>
/// Shows the badge of a status. That of a unit beside one that matters more and has the same is hidden, so that each spell shows one, above the most
/// important that it affects.
/// </summary>
public sealed class FXBadge : FXInterface, IFXUpdate
{
    /// <summary>Metres within which a badge tells of all who have the same.</summary>
    private const float NEIGHBOURHOOD = 14;

    /// <summary>By how much health counts more that belongs to a building that shoots.</summary>
    private const float ARMED = 1000;

    private static readonly List<FXBadge> s_Shown = [];

    [Authored] private Template? m_Prefab;
    [Authored] private Sprite? m_Picture;

    /// <summary>Whether it is good for the owner of the effect.</summary>
    [Authored] private bool m_Helps;

    private Unit? m_Unit;

    /// <summary>In the layer of the bars. Null where there is none.</summary>
    private StatusBadge? m_Badge;

    /// <summary>An effect that has been stopped may stay for a while.</summary>
    private bool m_IsPlaying;

    static FXBadge() => Host.OnReset(static () => s_Shown.Clear());

    /// <summary>That of a neighbour which is shown instead.</summary>
    private FXBadge? m_Telling;

    /// <summary>The neighbour whose badge is shown instead.</summary>
    public Unit? Teller => m_Telling?.m_Unit;

    /// <summary>Whether more important signs leave room for the badge, wherever it is.</summary>
    public bool HasRoom => (m_Telling ?? this).m_Badge is { } badge && badge.Exists() && badge.HasRoom;

    /// <summary>Whether what helps the owner of an effect, or hampers it, is good for the player.</summary>
    public static bool IsGood(EngineObject? owner, bool helps) => FXTeam.GetCause(owner) == Team.Attacker == helps;

    /// <summary>Returns how much it matters what happens to the unit. The headquarters have their star where the badge would be.</summary>
    internal static float GetRank(Unit unit) =>
        unit.GetData() is BuildingData { m_Role: BuildingRole.HQ } ? 0 : unit.GetHealth().GetMaxHealth() * (BraskUtil.IsDefence(unit) ? ARMED : 1);

    public void OnUpdate()
    {
        // A status may outlast its unit, and a wreck is soon gone.
        m_Telling = s_Shown.Find(Outranks);
        Object.Active = m_Telling == null && m_Unit.Exists() && !m_Unit.GetHealth().IsDead();
        ShowBadge();
    }

    protected override void WhenEnabled() => s_Shown.Add(this);

    protected override void WhenDisabled()
    {
        s_Shown.Remove(this);
        ShowBadge();
    }

    protected override void WhenDestroyed()
    {
        if (m_Badge.Exists())
            World.Destroy(m_Badge.Object);
    }

    protected override void OnPlay(EngineObject? owner)
    {
        (m_Unit, m_IsPlaying) = (owner as Unit, true);
        Object.Active = true;
        if (!m_Badge.Exists() && m_Prefab.Exists() && WorldUIManager.Get() is { } layer)
        {
            m_Badge = World.Copy(m_Prefab).Get<StatusBadge>()!;
            layer.AddToBack(m_Badge.Transform);
        }

        m_Badge?.Show(m_Unit, Transform, m_Picture, IsGood(owner, m_Helps));
        OnUpdate();
    }

    protected override void OnStop(bool kill)
    {
        m_IsPlaying = false;
        ShowBadge();
    }

    /// <summary>An older status waits above the camera until the newer one has ended.</summary>
    private void ShowBadge()
    {
        if (m_Badge.Exists())
            m_Badge.Object.Active = m_IsPlaying && Object.ActiveInTree && Camera.Main?.ToScreen(Transform.Position).Z > 0;
    }

    private bool Outranks(FXBadge other) => other != this && other.m_Picture == m_Picture && other.m_IsPlaying
        && m_Unit.Exists() && other.m_Unit.Exists() && GetRank(other.m_Unit) >= GetRank(m_Unit)
        && Vector3.Distance(other.m_Unit.GetPosition(), m_Unit.GetPosition()) < NEIGHBOURHOOD;
}
