namespace Ironvale.Game.Island;

/// <summary>A piece of scenery that plants and units keep away from. It is left out where a battle's base needs the ground.</summary>
public sealed class Prop : LoadingClientBehaviour
{
    /// <summary>The share of the clearing that units cannot enter.</summary>
    private const float SOLID_SHARE = .45f;

    /// <summary>Half the width of a figure with what it holds, as a fraction of its height.</summary>
    private const float ROOM_SHARE = .4f;

    /// <summary>A radius in metres.</summary>
    [Authored] private float m_Clearing = 1.5f;

    /// <summary>The box that units cannot enter; by default it is derived from the clearing.</summary>
    [Authored] private Vector3 m_Solid;

    /// <summary>The size of a place where the people of the player's home work. In a battle it leaves the ground to the squads.</summary>
    [Authored] private Vector2 m_Workplace;

    /// <summary>Rises from its chimneys.</summary>
    [Authored] private Template? m_Smoke;

    private Vector2 Place => Util.Vector3To2(Transform.Position);

    /// <summary>Whether the water at a point is free of scenery and rocks, up to the given distance.</summary>
    public static bool IsOpenWater(Vector3 point, float distance) =>
        Shore.IsPointOnWater(point) && (HomeIsland.Current is not { } island
            || !island.HasRock(point, distance) && !island.Object.GetAllBelow<Prop>().Any(prop => prop.Covers(point, distance)));

    /// <summary>Whether it stands between the camera and a figure.</summary>
    internal bool Hides(Unit figure)
    {
        if (Object.GetBelow<Renderer>() is not { } model)
            return false;
        float room = figure.GetDrawHeight() * ROOM_SHARE;
        Bounds around = model.Bounds.Grow(room);
        Vector3 feet = figure.GetDrawnPosition(), head = feet + Vector3.UnitY * figure.GetDrawHeight();

        // What it stands in counts too, but not what is behind it.
        return around.Hit(feet, GameView.TowardsCamera) > -2 * room || around.Hit(head, GameView.TowardsCamera) > -2 * room;
    }

    /// <summary>Whether a point lies under the model or within the given distance of it, whatever its height.</summary>
    private bool Covers(Vector3 point, float distance)
    {
        if (Object.GetBelow<Renderer>() is not { } model)
            return false;
        Vector2 place = Util.Vector3To2(point), reach = new(distance);
        Vector2 min = Util.Vector3To2(model.Bounds.Min) - reach, max = Util.Vector3To2(model.Bounds.Max) + reach;
        return Vector2.Clamp(place, min, max) == place;
    }

    protected override void WhenCreated()
    {
        bool isWorkplace = m_Workplace != Vector2.Zero;
        if (isWorkplace && Modes.InBattleOrReplay)
        {
            Object.Active = false;
            return;
        }

        HomeIsland? island = Object.GetAbove<HomeIsland>();
        island?.AddClearing(new Spot(Place, m_Clearing));
        if (isWorkplace)
            island?.AddPlot(new Plot(Place.X, Place.Y, m_Workplace.X, m_Workplace.Y));
        if (Object.GetBelow<Animator>() == null)
            BuildingUnit.SetStatic(Object);
    }

    protected override void PostLoadStart()
    {
        Enabled = false;
        Chimneys.Light(Object, m_Smoke);
        if (!Modes.InBattleOrReplay)
            return;
        if (BuildingUnit.GetAllOnScreen().Any(IsInTheWayOf))
        {
            Object.Active = false;
        }
        else if (m_Clearing > 0)
        {
            Object.Add<ReserveTiles>().m_Radius = m_Clearing * SOLID_SHARE;
            Vector3 solid = m_Solid != Vector3.Zero ? m_Solid : new Vector3(m_Clearing * SOLID_SHARE * MathF.Sqrt(2));
            Object.Add<NavObstacle>().Size = solid;
            SolidScenery.Add(Object, solid);
        }
    }

    private bool IsInTheWayOf(BuildingUnit building) =>
        Vector2.LessThanAll(Vector2.Abs(building.GetGridPosition2() - Place), building.GetDimensions() / 2 + new Vector2(m_Clearing));
}
