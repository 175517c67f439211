using System.Collections;

namespace Ironvale.Game.Island;

/// <summary>Sends a boat past the island now and then, in either direction.</summary>
public sealed class SeaTraffic : Behaviour
{
    /// <summary>The fraction of a route on which a boat grows or shrinks where it can be seen to begin and end.</summary>
    private const float HARBOUR = .1f;

    private static readonly NameHash s_Move = "Move";

    [Authored] private Template[] m_Boats = [];

    /// <summary>Waypoints in local space; both ends are off screen.</summary>
    [Authored] private Vector3[] m_Route = [];

    /// <summary>Metres per second.</summary>
    [Authored] private float m_Speed = 1.8f;

    /// <summary>Minimum and maximum seconds between boats.</summary>
    [Authored] private Vector2 m_Pause = new(8, 30);

    /// <summary>Its own, because battles must not depend on it.</summary>
    private readonly Rng m_Random = new(1);
    private float m_Harbour;

    /// <summary>Sends boats to and fro between two harbours in sight.</summary>
    /// <param name="parent">Gives the scale of the boats.</param>
    /// <param name="route">In the parent's space.</param>
    /// <param name="speed">Likewise, in metres per second.</param>
    public static void Ferry(Transform parent, Template[] boats, Vector3[] route, float speed = 1.8f)
    {
        SeaTraffic traffic = World.Create("Ferry", parent).Add<SeaTraffic>();
        (traffic.m_Boats, traffic.m_Route, traffic.m_Speed) = (boats, route, speed);
        (traffic.m_Pause, traffic.m_Harbour) = (new Vector2(1, 2), HARBOUR);
    }

    protected override void WhenStarted() => Run(Sail());

    private IEnumerator Sail()
    {
        SceneObject[] boats = [.. m_Boats.Select(model => World.Copy(model, Transform))];
        foreach (SceneObject boat in boats)
            boat.Active = false;
        float begin = .35f, length = m_Route.Zip(m_Route.Skip(1), Vector3.Distance).Sum();
        for (int i = 0; ; i++)
        {
            SceneObject boat = boats[i % boats.Length];
            boat.Active = true;
            boat.Get<Animator>()?.Set(s_Move);
            bool isBack = i % 2 == 1;
            for (float way = begin; way < 1; way += m_Speed * Time.Step / length)
            {
                Place(boat.Transform, isBack ? 1 - way : way, isBack ? -.01f : .01f);
                yield return null;
            }

            boat.Active = false;
            begin = 0;
            yield return Wait.Seconds(m_Random.Float(m_Pause.X, m_Pause.Y));
        }
    }

    private void Place(Transform boat, float share, float ahead)
    {
        Vector3 here = PointAt(share);
        boat.LocalPosition = here;
        if (m_Harbour > 0)
            boat.LocalScale = new Vector3(Maths.Smooth(0, m_Harbour, MathF.Min(share, 1 - share)) + .01f);
        boat.LocalRotation = Maths.Look(PointAt(share + ahead) - here, Vector3.UnitY);
    }

    /// <summary>Samples a smooth curve through the waypoints.</summary>
    private Vector3 PointAt(float share)
    {
        float place = share * (m_Route.Length - 1);
        int from = Math.Clamp((int)place, 0, m_Route.Length - 2);
        float t = place - from;
        Vector3 a = PointOf(from - 1), b = PointOf(from), c = PointOf(from + 1), d = PointOf(from + 2);
        return .5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
    }

    private Vector3 PointOf(int index) => m_Route[Math.Clamp(index, 0, m_Route.Length - 1)];
}
