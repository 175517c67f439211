using System.Collections;

namespace Ironvale.Game;

/// <summary>Stages the fall of the headquarters: the camera glides to it, time slows at the last blast, and the attackers cheer.</summary>
public sealed class HeadquartersFall : Behaviour
{
    private const float PAN_SPEED = 1;

    /// <summary>Seconds from the death to the last blast of the fall effect.</summary>
    [Authored] private float m_BlastTime = 1.2f;
    [Authored, Sound] private string m_BlastSound = "";

    /// <summary>The time scale at the blast; it eases back to normal over <c>m_SlowSeconds</c>.</summary>
    [Authored] private float m_SlowScale = 0.3f;
    [Authored] private float m_SlowSeconds = 0.9f;

    /// <summary>Seconds after the blast.</summary>
    [Authored] private float m_CheerDelay = 0.6f;
    [Authored] private TunableActionReference m_Cheer = new();

    /// <summary>Whether the last blast has been seen; nothing should cover it before.</summary>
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

    private IEnumerator Stage(Unit headquarters)
    {
        TopDownCameraManager.Pan(Transform.Position, PAN_SPEED);
        yield return Wait.Seconds(m_BlastTime);

        TopDownCameraManager.ShakeCamera(ShakeAmount.Large);
        AudioManager.Instance?.PlaySoundAtTransformAndForget(Transform, m_BlastSound);
        Get<RubbleBehaviour>()?.Leave(headquarters);
        if (TimeScaleManager.Get() != null)
            TimeScaleManager.StartTimeEvent(m_SlowScale, m_SlowSeconds, scaleTimer: false, affectsAudio: false, fadeOut: true);
        yield return Wait.Seconds(m_CheerDelay);

        HasBlown = true;
        if (m_Cheer.Instantiate(headquarters.GetTunableHandle()) is { } cheer)
            Cheer(cheer);
    }
}
