/*
 * Writes the unit's position directly, heading for each stored point in turn at its tuned speed.
 * GoTo stores the points and requests the action, OnBegin rewinds to the first point, and each
 * update outside a replay spends one frame's distance. Passing the last point sets the flag that
 * ends the move.
 */
namespace Ironvale.Game;

/// <summary>Slides a unit along fixed points, ignoring paths, obstacles and speed modifiers.</summary>
public sealed class ForceMoveAction2 : Action2
{
    private Vector3[] m_TargetPosition = [];
    private float m_Speed = 1;
    private int m_TargetIndex;
    private bool m_MoveDone = true;

    public override Priority ActionPriority => Priority.ForceMove;

    public static void GoTo(Unit unit, Vector3 position, string stateName = "") => GoTo(unit, [position], stateName);

    /// <summary>A state name replaces the animator trigger that the move plays.</summary>
    public static void GoTo(Unit unit, Vector3[] positions, string stateName = "")
    {
        if (unit.GetAction<ForceMoveAction2>() is not { } action)
            return;
        // The array is kept, not copied, so a caller that changes it later changes the route.
        action.m_TargetPosition = positions;
        action.Request();
        if (stateName.Length > 0)
            action.SetState(stateName);
    }

    public Vector3 GetDesination() => m_TargetPosition is [.., var last] ? last : Vector3.Zero;

    public override bool IsActionDone() => m_MoveDone;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_Speed = GetTunableHandle().Speed;
    }

    protected override void OnBegin()
    {
        m_MoveDone = false;
        m_TargetIndex = 0;
    }

    protected override void OnUpdate()
    {
        if (!Modes.InReplay)
            Advance(m_Speed * Time.Step);
    }

    private void Advance(float distance)
    {
        // Distance left over at a point is spent on the next leg, so corners cost no speed: with 3
        // to spend and a point 2 away, the unit lands on it and goes 1 further.
        for (; m_TargetIndex < m_TargetPosition.Length; m_TargetIndex++)
        {
            Vector3 direction = m_TargetPosition[m_TargetIndex] - m_Transform.Position;
            float length = Util.Normalize(ref direction);
            if (distance < length)
            {
                m_Transform.Position += direction * distance;
                m_Transform.Rotation = Util.XZLookRotation(direction);
                return;
            }

            m_Transform.Position = m_TargetPosition[m_TargetIndex];
            distance -= length;
        }

        // An empty route gets here on the first advance.
        m_MoveDone = true;
    }
}
