namespace Ironvale.Game.UI;

/// <summary>A sign on the ground of the battle, which rises and fades. It keeps off everybody who is still alive.</summary>
public sealed class FieldMark : Behaviour
{
    private const float SECONDS = 2.6f, FADE_SECONDS = .5f;

    /// <summary>Canvas units.</summary>
    private const float RISE = 14;

    /// <summary>Metres between the middles of the sign and of a figure beside it, and of the ground that the sign covers behind it.</summary>
    private const float ROOM = 1.7f, COVERED = 2.2f;

    /// <summary>Metres of the ground behind a figure that each metre of its height covers.</summary>
    private const float SHADOWED = .84f;

    /// <summary>How many ways aside are tried, and how many steps on each.</summary>
    private const int WAYS = 8, STEPS = 2;

    private static readonly List<Unit> s_Near = [];

    private float m_Seconds = SECONDS;
    private Vector3 m_Place;

    [Authored] private Group m_Group = null!;
    [Authored] private Image m_Picture = null!;
    [Authored] private Core.UI.UIWorldAnchor m_Anchor = null!;

    /// <summary>Shows nothing in a crowd that leaves no room.</summary>
    public static void Show(Template template, Vector3 place, Sprite? picture)
    {
        if (FindRoom(place) is not { } free)
            return;
        FieldMark mark = World.Copy(template).Get<FieldMark>()!;
        WorldUIManager.Get()?.Add(mark.Transform);
        mark.m_Place = free;
        mark.m_Picture.Sprite = picture;
        mark.m_Anchor.Anchor(free);
    }

    protected override void EachFrame()
    {
        m_Seconds -= Time.RealStep;
        if (m_Seconds > FADE_SECONDS && !IsFree(m_Place))
            m_Seconds = FADE_SECONDS;
        m_Group.Alpha = Maths.Clamp01(m_Seconds / FADE_SECONDS);
        m_Anchor.ScreenOffset = new Vector2(0, RISE * (1 - m_Seconds / SECONDS));
        if (m_Seconds <= 0)
            World.Destroy(Object);
    }

    private static Vector3? FindRoom(Vector3 place)
    {
        if (IsFree(place))
            return place;
        for (int i = 0; i < WAYS * STEPS; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / WAYS);
            Vector3 aside = place + new Vector3(sin, 0, cos) * (ROOM * (1 + i / WAYS));
            if (IsFree(aside))
                return aside;
        }

        return null;
    }

    private static bool IsFree(Vector3 place)
    {
        UnitManager.Get()?.GetUnitsNear(place, 3 * ROOM, s_Near);
        return !s_Near.Exists(unit => unit is not BuildingUnit && !unit.GetHealth().IsDead() && Overlap(place, unit));
    }

    /// <summary>Compares what they cover of the ground, as the player sees it.</summary>
    private static bool Overlap(Vector3 place, Unit unit)
    {
        Vector3 way = place - unit.GetDrawnPosition();
        Vector2 apart = new(way.X, way.Z), away = GameView.Away;
        float behind = Vector2.Dot(apart, away), beside = (apart - away * behind).Length();
        return beside < ROOM && behind > -COVERED && behind < unit.GetDrawHeight() * SHADOWED;
    }
}
