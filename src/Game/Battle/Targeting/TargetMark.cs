namespace Ironvale.Game;

/// <summary>Frames on the ground what most of the attackers fight now. It closes around each new target and then rests.</summary>
public sealed class TargetMark : Behaviour
{
    private const float SECONDS_BETWEEN_LOOKS = .25f;

    /// <summary>The army's aim changes only for one with so many times as many attackers, or the mark would jump to and fro.</summary>
    private const float CLEARLY_MORE = 1.6f;

    /// <summary>The part of the army that has to fight it.</summary>
    private const float LEAST_SHARE = .5f;

    /// <summary>Metres between a building and its frame, and the frame's size around a soldier, as a factor of their ring's.</summary>
    private const float MARGIN = .55f, RINGS = 1.2f;

    /// <summary>How much wider it begins, and the fraction of the remaining way that is covered in 1/30 s.</summary>
    private const float OPENING = .45f, SPEED = .16f;

    private static Unit? s_Target;

    private double m_NextLook;

    /// <summary>From 0 when it begins to close to 1 when it rests, and as it opens for the next one.</summary>
    private float m_Share;
    private Unit? m_Shown;

    [Authored] private GroundMark m_Mark = null!;
    [Authored] private Color m_Color = Color.White;

    static TargetMark() => Host.OnReset(static () => s_Target = null);

    /// <summary>After the figures have been placed.</summary>
    public override int Order => 250;

    /// <summary>Whether most of the attackers fight this unit.</summary>
    public static bool IsOn(Unit unit) => s_Target == unit;

    protected override void WhenCreated() => Enabled = FigureLook.IsSeen;

    protected override void WhenDisabled() => s_Target = null;

    protected override void AfterFrame()
    {
        if (Time.Now >= m_NextLook)
        {
            m_NextLook = Time.Now + SECONDS_BETWEEN_LOOKS;
            s_Target = VictoryConditions.IsDecided() ? null : FindTarget();
        }

        bool isLeaving = m_Shown != s_Target || !m_Shown.Exists();
        m_Share += ((isLeaving ? 0 : 1) - m_Share) * Time.Ease(isLeaving ? 2 * SPEED : SPEED);
        if (isLeaving && m_Share < .1f)
            m_Shown = s_Target;
        m_Mark.Enabled = m_Shown.Exists();
        if (!m_Shown.Exists())
            return;
        m_Mark.Color = m_Color.WithAlpha(m_Color.A * m_Share);
        m_Mark.Size = GetSize(m_Shown) * (1 + OPENING * (1 - m_Share));
        Transform.Position = m_Shown is BuildingUnit building ? building.GetGridPosition() : m_Shown.GetDrawnPosition() + m_Shown.GetSlide();
    }

    private static float GetSize(Unit unit) => unit is BuildingUnit building
        ? MathF.Max(building.GetDimensions().X, building.GetDimensions().Y) + 2 * MARGIN
        : UnitUIBehaviour.GetRingSize(unit) * RINGS;

    /// <summary>Walls are only in the way. While each squad fights somebody else, none is the army's target.</summary>
    private static Unit? FindTarget()
    {
        Unit? best = null;
        float most = 0;
        int army = 0;
        foreach (Unit? unit in UnitManager.Get()?.GetUnitList() ?? [])
        {
            if (unit == null || unit.GetHealth().IsDead() || BraskUtil.IsWall(unit))
                continue;
            if (unit.GetTeam() != Team.Defender)
            {
                army++;
                continue;
            }

            float attackers = unit.GetTargetable().GetTargetingMeCount() * (unit == s_Target ? CLEARLY_MORE : 1);
            if (attackers > most)
                (best, most) = (unit, attackers);
        }

        return most >= army * LEAST_SHARE ? best : null;
    }
}
