namespace Ironvale.Game;

/// <summary>Moves one unit along its recorded path.</summary>
public sealed class ReplayDataMovePlayer(int unitID, ReplayDataMoveList moves)
{
    /// <summary>A unit faces where it will be this many ticks later.</summary>
    private const int LOOK_AHEAD = 10;

    private const float DEGREES_PER_SECOND = 360;

    private Transform? m_Target;

    /// <param name="frame">With the part of a tick that has passed since; whole ticks would make walkers stutter above 60 Hz.</param>
    public void Update(float frame)
    {
        if (!m_Target.Exists())
            m_Target = UnitManager.Get()!.GetUnit(unitID)?.Transform;
        // A unit with a parent is seated on a ride and moves with it.
        if (m_Target is not { Parent: null })
            return;

        Vector3 position = CalculatePosition(frame);
        Vector3 ahead = CalculatePosition(frame + LOOK_AHEAD);
        m_Target.Position = position with { Y = NextHeight(m_Target.Position, frame) };
        if (!Util.VectorEqualsXZ(position, ahead))
            m_Target.Rotation = Maths.Turn(m_Target.Rotation, Maths.Look(ahead - position, Vector3.UnitY), DEGREES_PER_SECOND * Time.Step);
    }

    public Vector3 CalculatePosition(float frame)
    {
        Vector3 position = moves.StartPosition.Position;
        foreach (ReplayDataMove segment in moves.List)
        {
            if (segment.StartTime > frame)
                break;
            Vector3 from = position;
            position += segment.CalculateOffset() * Maths.Clamp01((frame - segment.StartTime) / segment.Duration);
            Core.DebugUtil.DrawLine2(BraskDebugOptions.DrawReplay, from, position, Color.White);
        }

        return position;
    }

    /// <summary>Heights are not recorded. A unit stays where it was put, on a roof for instance, and follows the ground from its first step.</summary>
    private float NextHeight(Vector3 current, float frame) => moves.Count > 0 && frame >= moves[0].StartTime
        ? Maths.MoveTowards(current.Y, HeightManager.GetHeight(current), NavAgent.CLIMB_SPEED * Time.Step)
        : current.Y;
}
