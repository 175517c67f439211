using System.Collections;

namespace Ironvale.Game.Island;

/// <summary>Walks from door to door along the trails and performs a task at each.</summary>
internal sealed class Villager : Behaviour
{
    private const float TURN = 300, NEAR = .12f, SHORTEST = 3, LONGEST = 9;

    /// <summary>Factor of their models' size. They must be seen from afar, but still fit the doors.</summary>
    private const float SIZE = 1.15f;

    private static readonly NameHash s_Move = "Move", s_Talk = "Talk";

    private VillagerKind m_Kind = null!;
    private Animator m_Animator = null!;
    private TrailNet m_Trails = null!;
    private int m_Door, m_CameFrom, m_Place;

    public Vector2 Place => new(Transform.Position.X, Transform.Position.Z);

    /// <param name="number">The villager's index: each begins at another door.</param>
    public static Villager Create(VillagerKind kind, Transform home, int number, TrailNet trails)
    {
        SceneObject made = World.Copy(kind.m_Model!, home);
        made.Transform.LocalScale *= SIZE;
        made.Add<Onlooker>();
        Villager villager = made.Add<Villager>();
        villager.m_Kind = kind;
        villager.m_Animator = made.Get<Animator>()!;
        villager.Follow(trails, (number % Math.Max(trails.Doors.Count(static door => !door.IsObscure), 1), []));
        villager.MoveTo(villager.OwnPlace());
        return villager;
    }

    /// <summary>Switches to new trails, continuing from one of their doors.</summary>
    public void Follow(TrailNet trails, (int Door, Vector2[] Way) start)
    {
        m_Trails = trails;
        m_CameFrom = -1;
        m_Door = start.Door;
        m_Place = trails.Take(m_Door);
        StopAll();
        Run(Live(start.Way));
    }

    private Vector2 OwnPlace() => m_Trails.Find(m_Door, m_Place);

    /// <summary>
    /// The direction in which they stand at a door: to each other, or along the wall. Towards the door, the player would see only their backs.
    /// </summary>
    private Vector2 GetFacing(bool hasCompany)
    {
        Doorstep door = m_Trails.Doors[m_Door];
        if (hasCompany)
            return m_Trails.Find(m_Door, 1 - m_Place) - Place;
        Vector2 side = new(-door.Facing.Y, door.Facing.X);
        return Vector2.Dot(side, GameView.Away) < 0 ? side : -side;
    }

    private IEnumerator Live(Vector2[] way)
    {
        while (true)
        {
            m_Animator.Set(s_Move);
            foreach (Vector2 point in way.SkipLast(1).Append(OwnPlace()))
            {
                while (!Walk(point))
                    yield return null;
            }

            m_Trails.Arrive(m_Door, m_Place);
            double end = m_Trails.Doors[m_Door].IsObscure ? 0 : Time.Now + Rng.Shared.Float(SHORTEST, LONGEST), restart = 0;
            bool wasTalking = false;
            while (Time.Now < end)
            {
                bool hasCompany = m_Trails.IsPresent(m_Door, 1 - m_Place);
                if (Time.Now > restart || hasCompany != wasTalking)
                {
                    wasTalking = hasCompany;
                    m_Animator.Set(hasCompany ? s_Talk : m_Kind.m_Task);
                    restart = hasCompany ? Time.Now + Rng.Shared.Float(SHORTEST, SHORTEST * 2) : end;
                }

                Turn(GetFacing(hasCompany));
                yield return null;
            }

            way = [];
            if (m_Trails.Leave(m_Door, m_CameFrom) is not { } next)
            {
                yield return null;
                continue;
            }

            m_Trails.Release(m_Door, m_Place);

            // The way begins at the door's first place, where somebody else may stand.
            (m_CameFrom, m_Door, way) = (m_Door, next.Door, next.Way[1..]);
            m_Place = m_Trails.Take(m_Door);
        }
    }

    /// <returns>True on arrival.</returns>
    private bool Walk(Vector2 point)
    {
        Vector2 way = point - Place;
        float distance = way.Length();
        if (distance < NEAR)
            return true;
        Turn(way);
        MoveTo(Place + way * (MathF.Min(m_Kind.m_Speed * Time.Step, distance) / distance));
        return false;
    }

    private void Turn(Vector2 way) =>
        Transform.Rotation = Maths.Turn(Transform.Rotation, Maths.Look(new Vector3(way.X, 0, way.Y), Vector3.UnitY), TURN * Time.Step);

    private void MoveTo(Vector2 place) => Transform.Position = new Vector3(place.X, 0, place.Y);
}
