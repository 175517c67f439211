using System.Collections;

namespace Ironvale.Game;

/// <summary>Stages the fall of the headquarters: the camera glides to it, time slows at the last blast, and the attackers cheer.</summary>
public sealed class HeadquartersFall : Behaviour
{
    /// <summary>Fraction of the camera's distance by which it approaches, and how much around the building it shows, in metres.</summary>
    private const float APPROACH = .25f, SURROUNDINGS = 6;

    /// <summary>Fractions of the window that stay free beside and below that, and for the panels above.</summary>
    private const float MARGIN = .12f, PANELS = .18f;

    /// <summary>Metres from it within which attackers are shown whole, below the banner.</summary>
    private const float COMPANY_RADIUS = 16;

    /// <summary>Players who have just moved the view look where they want to.</summary>
    private const float PLAYER_SECONDS = 2;

    /// <summary>How much harder than those of other buildings the last blast is.</summary>
    private const float BLAST_FORCE = 1.8f;

    /// <summary>Seconds from the death to the last blast of the fall effect.</summary>
    [Authored] private float m_BlastTime = 1.2f;
    [Authored, Sound] private string m_BlastSound = "";

    /// <summary>The time scale at the blast; it eases back to normal over <c>m_SlowSeconds</c>.</summary>
    [Authored] private float m_SlowScale = 0.3f;
    [Authored] private float m_SlowSeconds = 0.9f;

    /// <summary>Seconds after the blast.</summary>
    [Authored] private float m_CheerDelay = 0.6f;
    [Authored] private TunableActionReference m_Cheer = new();

    /// <summary>Whether the last blast breaks it down. Until then it still stands, and nothing should say otherwise.</summary>
    public bool HasBlown { get; private set; }

    /// <summary>Null while the headquarters stands.</summary>
    public static HeadquartersFall? Find() => UnitManager.Get()?.GetAllBuildings()
        .Find(static building => building?.GetHealth().IsDead() == true && building.Get<HeadquartersFall>() != null)?.Get<HeadquartersFall>();

    public void DeathMSG(Unit unit) => Run(Stage(unit));

    /// <summary>Only idle attackers cheer, so that the last seconds of the battle go as they would without it.</summary>
    private static void Cheer(Action2 cheer)
    {
        foreach (Unit? unit in UnitManager.Get()!.GetUnitList())
        {
            if (unit?.GetTeam() == Team.Attacker && unit.GetCurrentAction() is null or IdleAction2
                && unit.GetAnimator()?.HasParameter(cheer.GetStateName()) == true)
                unit.GetProcessor().PushAction(cheer);
        }
    }

    private static void Watch(Unit headquarters)
    {
        if (TopDownCameraManager.Get()?.SecondsSinceInput < PLAYER_SECONDS)
            return;
        Vector3 place = headquarters.GetPosition(), top = place + Vector3.UnitY * headquarters.GetExtents().Y;
        Vector3 side = Vector3.UnitX * SURROUNDINGS, depth = Vector3.UnitZ * SURROUNDINGS;
        Vector2 window = new(Display.Width, Display.Height), size = window * new Vector2(1 - 2 * MARGIN, 1 - MARGIN - PANELS);
        var screen = new Rect(window.X * MARGIN, window.Y * MARGIN, size.X, size.Y);
        IEnumerable<Vector3> company = UnitManager.Get()!.GetUnitList().OfType<Unit>().Where(IsNear).SelectMany(Aftermath.GetEnds);
        TopDownCameraManager.Approach([top, place - side, place + side, place - depth, place + depth, .. company], place, screen, APPROACH);

        bool IsNear(Unit unit) =>
            unit.GetTeam() == Team.Attacker && !unit.GetHealth().IsDead() && Util.DistanceXZ(unit.GetPosition(), place) < COMPANY_RADIUS;
    }

    private IEnumerator Stage(Unit headquarters)
    {
        Watch(headquarters);
        yield return Wait.Seconds(m_BlastTime);

        HasBlown = true;
        Watch(headquarters);
        Shockwave.Spread(headquarters, BLAST_FORCE);
        TopDownCameraManager.ShakeCamera(ShakeAmount.Large);
        AudioManager.Instance?.PlaySoundAtTransformAndForget(Transform, m_BlastSound);
        Get<RubbleBehaviour>()?.Leave(headquarters);
        if (TimeScaleManager.Get() != null)
            TimeScaleManager.StartTimeEvent(m_SlowScale, m_SlowSeconds, scaleTimer: false, affectsAudio: false, fadeOut: true);
        yield return Wait.Seconds(m_CheerDelay);

        if (m_Cheer.Instantiate(headquarters.GetTunableHandle()) is { } cheer)
            Cheer(cheer);
    }
}
