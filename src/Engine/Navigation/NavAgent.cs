using System.Runtime.InteropServices;

namespace Ironvale.Engine;

/// <summary>Moves and turns its transform along a path over the navigation grids. It neither avoids others nor re-plans.</summary>
public sealed class NavAgent : Behaviour
{
    /// <summary>Ground heights change in steps; following them at this many metres a second turns the steps into slopes.</summary>
    public const float CLIMB_SPEED = 3;

    /// <summary>The part of the path that is still ahead, starting at the agent.</summary>
    private readonly List<Vector3> m_Corners = new(16);
    private Vector3 m_Destination;
    private float m_CurrentSpeed;

    public float Radius { get; set; } = .5f;

    public float Speed { get; set; } = 1;

    public float Acceleration { get; set; } = 8;

    /// <summary>Degrees a second.</summary>
    public float TurningSpeed { get; set; } = 120;

    public float StoppingDistance { get; set; }

    /// <summary>The height at which it travels.</summary>
    public float BaseOffset { get; set; }

    public int AreaMask { get; set; }

    public bool PathPending { get; private set; }

    public NavPathStatus Status { get; private set; } = NavPathStatus.Invalid;

    /// <summary>The agent's position, the bends ahead and the destination; empty without a path.</summary>
    public ReadOnlySpan<Vector3> Corners => CollectionsMarshal.AsSpan(m_Corners);

    /// <summary>Along the path, on the ground plane.</summary>
    public float RemainingDistance
    {
        get
        {
            float distance = 0;
            for (int i = 1; i < m_Corners.Count; i++)
                distance += Flat(m_Corners[i] - m_Corners[i - 1]).Length();
            return distance;
        }
    }

    /// <summary>The path is searched in the next navigation step.</summary>
    public void SetDestination(Vector3 destination)
    {
        m_Destination = destination;
        PathPending = true;
    }

    /// <summary>Whether a path over its areas leads all the way from one place to another.</summary>
    public bool CanReach(Vector3 from, Vector3 to) => Navigation.AreConnected(from, to, AreaMask);

    /// <inheritdoc cref="Navigation.Measure"/>
    public float Measure(Vector3 from, Vector3 to) => Navigation.Measure(from, to, AreaMask);

    internal void Advance(float seconds)
    {
        if (PathPending)
        {
            PathPending = false;
            Status = Navigation.FindPath(Transform.Position, m_Destination, AreaMask, m_Corners);
        }

        if (m_Corners.Count < 2 || seconds <= 0)
            return;
        m_Corners[0] = Transform.Position;
        if (RemainingDistance <= StoppingDistance)
            return;
        m_CurrentSpeed = Maths.MoveTowards(m_CurrentSpeed, Speed, Acceleration * seconds);
        Vector3 heading = Flat(m_Corners[1] - m_Corners[0]);
        float height = Maths.MoveTowards(m_Corners[0].Y, BaseOffset, CLIMB_SPEED * seconds);
        Walk(m_CurrentSpeed * seconds);
        Transform.Position = m_Corners[0] = m_Corners[0] with { Y = height };
        if (heading != Vector3.Zero)
            Transform.Rotation = Maths.Turn(Transform.Rotation, Maths.Look(heading, Vector3.UnitY), TurningSpeed * seconds);
    }

    protected internal override void WhenEnabled() => Navigation.Agents.Add(this);

    protected internal override void WhenDisabled()
    {
        Navigation.Agents.Remove(this);
        m_Corners.Clear();
        PathPending = false;
        Status = NavPathStatus.Invalid;
        m_CurrentSpeed = 0;
    }

    private static Vector3 Flat(Vector3 v) => v with { Y = 0 };

    private void Walk(float distance)
    {
        while (m_Corners.Count > 1)
        {
            Vector3 leg = Flat(m_Corners[1] - m_Corners[0]);
            float length = leg.Length();
            if (distance < length)
            {
                m_Corners[0] += leg * (distance / length);
                return;
            }

            distance -= length;
            m_Corners.RemoveAt(0);
        }
    }
}
