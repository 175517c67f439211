namespace Ironvale.Game.UI;

/// <summary>A sign on the ground of the battle, which rises and fades. It keeps off everybody who is still alive.</summary>
public sealed class FieldMark : Behaviour
{
    private const float SECONDS = 2.6f, FADE_SECONDS = .5f;

    /// <summary>Canvas units.</summary>
    private const float RISE = 14;

    /// <summary>Metres around a figure where the sign would cover it, and how many ways aside are tried.</summary>
    private const float ROOM = 1.7f;
    private const int WAYS = 8;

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
        for (int i = 0; i < WAYS; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / WAYS);
            Vector3 aside = place + new Vector3(sin, 0, cos) * ROOM;
            if (IsFree(aside))
                return aside;
        }

        return null;
    }

    private static bool IsFree(Vector3 place)
    {
        UnitManager.Get()?.GetUnitsNear(place, 2 * ROOM, s_Near);
        return !s_Near.Exists(unit => unit is not BuildingUnit && !unit.GetHealth().IsDead()
            && ((unit.GetDrawnPosition() - place) with { Y = 0 }).Length() < ROOM);
    }
}
