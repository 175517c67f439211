using System.Collections;
using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>
/// What is seen between the end of a battle and the page with its result: winners turn to the camera and cheer, others make off.
/// The result has been posted by then, so nothing here can change it.
/// </summary>
public sealed class Aftermath : Behaviour
{
    private const float CHEER_SECONDS = 1.7f, LEAVE_SECONDS = 1.1f;

    /// <summary>Fraction of the camera's distance by which it approaches the winners.</summary>
    private const float APPROACH = .45f;

    /// <summary>Fraction of a turn that is covered in 1/30 s.</summary>
    private const float TURN_SHARE = .25f;

    /// <summary>Not all begin in the same moment, or jump in the same rhythm.</summary>
    private const float LATEST_START = .3f, TEMPO_SPREAD = .25f;

    /// <summary>Of the winners' jumps, in metres and in seconds.</summary>
    private const float JUMP_HEIGHT = .8f, JUMP_SECONDS = .46f;

    /// <summary>The fractions of its multiples are spread evenly.</summary>
    private const float GOLDEN_SHARE = .618f;

    /// <summary>Metres, and metres per second.</summary>
    private const float WAY_OUT = 8, SPEED = 4.5f;

    private static readonly NameHash s_Cheer = "Cheer", s_Move = "Move";

    /// <summary>Degrees off the straight way from the headquarters.</summary>
    private static readonly float[] s_Detours = [0, 45, -45, 90, -90];

    private readonly List<Unit> m_Survivors = [];
    private bool m_IsWon;
    private float m_Timer;
    private RoutineHandle? m_Scene;

    /// <summary>Runs an action when the scene is over; at once if there is none.</summary>
    public static void Await(Action showResult)
    {
        if (VictoryConditions.Get()?.Get<Aftermath>() is { m_Scene.Running: true } aftermath)
            aftermath.Run(aftermath.WaitFor(showResult));
        else
            showResult();
    }

    public void Begin(bool isWon)
    {
        foreach (Unit? unit in UnitManager.Get()!.GetUnitList())
        {
            if (unit?.GetTeam() == Team.Attacker && !unit.GetHealth().IsDead() && !unit.IsInVehicle())
                m_Survivors.Add(unit);
        }

        m_IsWon = isWon && m_Survivors.Count > 0;
        m_Scene = Run(m_IsWon ? Celebrate() : Leave());
    }

    protected override void AfterFrame()
    {
        if (!m_IsWon || BraskUtil.GetMainCamera() is not { } camera)
            return;
        m_Timer += Time.Step;
        Quaternion facing = Util.XZLookRotation(-camera.Transform.Forward);
        for (int i = 0; i < m_Survivors.Count; i++)
        {
            if (!m_Survivors[i].Exists())
                continue;
            Transform place = m_Survivors[i].GetTransform();
            place.Rotation = Maths.Blend(place.Rotation, facing, Time.Ease(TURN_SHARE));
            if (BraskUtil.IsHuman(m_Survivors[i]))
                place.Position = place.Position with { Y = HeightManager.GetHeight(place.Position) + GetJump(GetShare(i)) };
        }
    }

    /// <summary>From 0 to 1, and different for each unit.</summary>
    private static float GetShare(int index) => index * GOLDEN_SHARE % 1;

    /// <summary>Metres above the ground.</summary>
    private float GetJump(float share)
    {
        float jumps = MathF.Max(m_Timer - share * LATEST_START, 0) * GetTempo(share) / JUMP_SECONDS, part = jumps % 1;
        return JUMP_HEIGHT * 4 * part * (1 - part);
    }

    private static float GetTempo(float share) => 1 + (share - .5f) * TEMPO_SPREAD;

    private IEnumerator Celebrate()
    {
        Vector3 sum = m_Survivors.Aggregate(Vector3.Zero, static (sum, unit) => sum + unit.GetPosition());
        TopDownCameraManager.Approach(sum / m_Survivors.Count, APPROACH);
        for (int i = 0; i < m_Survivors.Count; i++)
        {
            m_Survivors[i].GetPathing()?.StopMoving();
            Run(Cheer(m_Survivors[i], GetShare(i)));
        }

        yield return Wait.Seconds(CHEER_SECONDS);
    }

    private static IEnumerator Cheer(Unit unit, float share)
    {
        yield return Wait.Seconds(share * LATEST_START);
        if (!unit.Exists() || unit.GetAnimator() is not { } animator)
            yield break;
        animator.Speed = GetTempo(share);
        animator.Set(animator.HasParameter(s_Cheer) ? s_Cheer : "Idle");
    }

    private IEnumerator Leave()
    {
        foreach (Unit unit in m_Survivors)
            Leave(unit);
        yield return Wait.Seconds(LEAVE_SECONDS);
    }

    /// <summary>Away from the middle of the island, where the headquarters is.</summary>
    private static void Leave(Unit unit)
    {
        if (unit.GetPathing() is not { } pathing)
            return;
        Vector3 position = unit.GetPosition(), away = Vector3.Normalize(position with { Y = 0 } + Vector3.UnitZ * Util.EPSILON);
        foreach (float detour in s_Detours)
        {
            Vector2 spot = Util.Vector3To2(position + Vector3.Transform(away, Maths.Euler(0, detour, 0)) * WAY_OUT);
            if (!pathing.CanReach(spot))
                continue;
            pathing.SetSpeed(SPEED);
            pathing.StartMoving();
            pathing.MoveRequestProcessed(success: true, spot);
            unit.GetAnimator()?.Set(s_Move);
            return;
        }
    }

    private IEnumerator WaitFor(Action showResult)
    {
        yield return Wait.Until(() => m_Scene?.Running != true);
        showResult();
    }
}
