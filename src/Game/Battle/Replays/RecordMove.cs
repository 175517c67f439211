namespace Ironvale.Game;

/// <summary>Samples one unit's position every frame and compresses its path into straight segments.</summary>
public sealed class RecordMove
{
    /// <summary>A longer step between two samples counts as moving.</summary>
    public const float MOVE_THRESHOLD = 0.001f;

    /// <summary>The heading of a segment is fixed this far from its start.</summary>
    public const float SET_HEADING_THRESHOLD = 1;

    /// <summary>A segment ends this far off its heading, or when the unit turns back.</summary>
    public const float OFF_HEADING_THRESHOLD = 0.075f;

    private const int NO_SEGMENT = -1;
    private const float DRAW_SECONDS = 5;

    private readonly Transform m_Target;
    private readonly ReplayDataMoveList m_Data;
    private Vector3 m_LastPosition;

    /// <summary>
    /// Where the open segment starts, or the next one will. That is the end of the last one, so that drifts too slow to count as moving don't
    /// add up, such as those of a hero on a boat.
    /// </summary>
    private Vector3 m_StartPosition;
    private Vector3 m_Heading;
    private int m_StartFrame = NO_SEGMENT;
    private bool m_FirstFrame = true;

    public RecordMove(int id, Transform target, ReplayData replay)
    {
        m_Target = target;
        replay.MoveEvents.TryAdd(id, new ReplayDataMoveList());
        m_Data = replay.MoveEvents[id];
    }

    public void Update(int frame)
    {
        Vector3 previous = m_LastPosition;
        m_LastPosition = m_Target.Position;
        if (m_FirstFrame)
        {
            m_FirstFrame = false;
            m_Data.StartPosition = new ReplayDataPosition(m_Target);
            m_StartPosition = m_LastPosition;
            return;
        }

        bool isMoving = IsFarther(previous, m_LastPosition, MOVE_THRESHOLD);
        if (m_StartFrame == NO_SEGMENT)
        {
            if (isMoving)
            {
                m_StartFrame = Math.Max(frame - 1, 0);
                m_Heading = Vector3.Zero;
            }
        }
        else if (!isMoving || Vector3.Dot(m_LastPosition - previous, m_Heading) < 0 || LeavesHeading(m_LastPosition))
        {
            WriteMoveToList(frame);
        }
    }

    /// <summary>Closes the open segment, if there is one, at the unit's current position.</summary>
    public void WriteMoveToList(int frame)
    {
        if (m_StartFrame == NO_SEGMENT)
            return;

        // Playback lays segments on the ground plane; counting a climb would carry the unit too far.
        Vector3 offset = m_Target.Position - m_StartPosition;
        float direction = Maths.Wrap(float.RadiansToDegrees(MathF.Atan2(offset.X, offset.Z)));
        m_Data.Add(new ReplayDataMove(direction, Util.NormalizeXZ(ref offset), m_StartFrame, Math.Max(frame - m_StartFrame, 1)));
        m_StartFrame = NO_SEGMENT;
        Core.DebugUtil.DrawLine2(BraskDebugOptions.DrawReplay, m_StartPosition, m_Target.Position, Color.White, DRAW_SECONDS);
        m_StartPosition = m_Target.Position;
    }

    private static bool IsFarther(Vector3 from, Vector3 to, float distance) => Util.SqrDistanceXZ(from, to) > distance * distance;

    /// <summary>Also fixes the heading once the unit is far enough from the segment's start.</summary>
    private bool LeavesHeading(Vector3 position)
    {
        Vector3 offset = position - m_StartPosition;
        if (!Util.IsVectorZero(m_Heading))
            return IsFarther(m_Heading * Vector3.Dot(offset, m_Heading), offset, OFF_HEADING_THRESHOLD);
        if (IsFarther(m_StartPosition, position, SET_HEADING_THRESHOLD))
            m_Heading = Vector3.Normalize(offset);
        return false;
    }
}
