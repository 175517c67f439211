using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>Measures how well the automatic view shows a fight: how much of it panels hide, and how restless the view is.</summary>
public sealed class ViewQuality : Behaviour
{
    private const float SECONDS_BETWEEN = .25f;

    /// <summary>What may be covered on each side is the rest of this fraction of the width.</summary>
    private const float CORE = .4f;

    /// <summary>Metres per second from which the view counts as moving.</summary>
    private const float MOVING = 1;

    /// <summary>The hidden fraction of a figure from which on it seems to stand in a building or on its roof: its feet.</summary>
    private const float FEET = .18f;

    /// <summary>How many places of the free part are tried for sea, across and up, and how finely the sea beyond the land is measured.</summary>
    private const int COLUMNS = 16, ROWS = 8, FINE_ROWS = 40;

    /// <summary>How many buildings count as the next targets: those nearest to the fight.</summary>
    private const int NEXT = 3;

    /// <summary>A view trembles that turns back twice within so many seconds.</summary>
    private const float TREMBLING = .4f;

    private Rect[] m_Panels = [];
    private float m_Pause;
    private int m_Fighting, m_Covered, m_Cut, m_Low, m_Outside, m_Samples, m_Empty, m_Flawed, m_SquadHidden, m_HeroHidden;
    private int m_HomeCovered, m_Guards, m_Turns, m_HeadOut, m_Behind;
    private float m_Way, m_Height, m_Up, m_Off, m_Sea, m_Home, m_Next, m_Beyond, m_Wasted;
    private Vector3 m_Eye, m_Heading;

    /// <summary>The middle of the view with its distance as the height, and how fast that moved in the last frame.</summary>
    private Vector3 m_View, m_Speed;

    /// <summary>Since the view last turned back.</summary>
    private float m_SinceTurn;
    private float m_Push;
    private int m_Trembles;

    public Figures GetFigures() => new(
        m_Fighting, m_Covered, m_Cut, m_Low, m_Outside, GetShare(m_Flawed), GetShare(m_SquadHidden), GetShare(m_HeroHidden),
        GetShare(m_HomeCovered), GetShare(m_Guards),
        GetShare(m_Empty),
        m_Way / Math.Max(m_Samples * SECONDS_BETWEEN, 1), m_Turns, m_Height / Math.Max(m_Samples, 1),
        GetShare(m_HeadOut), m_Up / Math.Max(m_Samples, 1), m_Off / Math.Max(m_Samples, 1),
        m_Sea / Math.Max(m_Samples, 1), m_Home / Math.Max(m_Samples, 1), m_Next / Math.Max(m_Samples, 1), m_Behind * SECONDS_BETWEEN,
        m_Beyond / Math.Max(m_Samples, 1), m_Wasted / Math.Max(m_Samples, 1), m_Trembles, m_Push);

    protected override void AfterFrame()
    {
        if (!BattleTimer.IsBattleStarted() || VictoryConditions.IsDecided() || HeadquartersFall.Find() != null
            || BraskUtil.GetMainCamera() is not { } camera)
        {
            return;
        }

        WatchMotion();
        m_Pause -= Time.Step;
        if (m_Pause > 0)
            return;
        m_Pause = SECONDS_BETWEEN;
        m_Samples++;
        m_Height += camera.Transform.Position.Y;
        WatchCamera(camera.Transform.Position);
        WatchGround(camera);
        m_Panels = [.. BarCover.FindPanels()];
        int flaws = m_Covered + m_Cut;
        bool isSquadHidden = false, isHeadOut = false, isTooLow = false;
        HashSet<Unit> fighting = FindFighting();
        Vector2 heart = Vector2.Zero, free = TopDownCameraManager.Get()!.FreeView.Center;
        foreach (Unit unit in fighting)
        {
            Rect figure = GetFigure(unit, camera);
            Count(figure);
            isTooLow |= IsTooLow(figure);
            heart += figure.Center / fighting.Count;
            isSquadHidden |= unit.GetTeam() == Team.Attacker && (IsCovered(figure) || IsCut(figure));
            isHeadOut |= unit.GetTeam() == Team.Attacker && !IsHeadFree(figure);
        }

        if (fighting.Count > 0)
        {
            Vector2 off = (heart - free) / TopDownCameraManager.Get()!.FreeView.Size;
            m_Up += off.Y;
            m_Off += off.Length();
        }

        m_Behind += fighting.Count(IsBehind);
        if (isSquadHidden)
            m_SquadHidden++;
        if (isHeadOut)
            m_HeadOut++;
        if (m_Covered + m_Cut > flaws)
            m_Flawed++;
        if (UnitManager.Get()!.GetLeader() is { } hero && !hero.GetHealth().IsDead() && !IsFree(GetFigure(hero, camera)))
            m_HeroHidden++;
        if (UnitManager.Get()!.GetAllBuildings().OfType<BuildingUnit>().FirstOrDefault(static building =>
            building.GetBuildingData()?.IsHQ() == true && !building.GetHealth().IsDead()) is { } headquarters)
        {
            Rect figure = GetFigure(headquarters, camera);
            m_HomeCovered += IsCovered(figure) || IsCut(figure) ? 1 : 0;
            isTooLow |= IsTooLow(figure);
        }

        float beyond = GetSeaBeyond(camera);
        m_Beyond += beyond;
        m_Wasted += isTooLow ? beyond : 0;
        m_Guards += UnitManager.Get()!.GetUnitList().Count(unit => unit != null && AttackCamera.IsGuard(unit) && IsCovered(GetFigure(unit, camera)));
        if (!UnitManager.Get()!.GetAllBuildings().Any(building =>
            building?.GetHealth().IsDead() == false && IsFree(GetFigure(building, camera))))
            m_Empty++;
    }

    private float GetShare(int moments) => (float)moments / Math.Max(m_Samples, 1);

    private static HashSet<Unit> FindFighting()
    {
        HashSet<Unit> fighting = [];
        foreach (Unit? unit in UnitManager.Get()!.GetUnitList())
        {
            if (unit == null || unit.GetHealth().IsDead())
                continue;
            if (AttackCamera.FindOpponent(unit) is { } opponent)
                fighting.UnionWith([unit, opponent]);
            else if (unit.GetTeam() == Team.Attacker)
                fighting.Add(unit);
        }

        return fighting;
    }

    /// <summary>Whether a building hides at least the feet of a unit of the player.</summary>
    private static bool IsBehind(Unit unit) => unit.GetTeam() == Team.Attacker && !unit.IsInVehicle() && unit.Get<FigureLook>()?.HiddenShare >= FEET;

    private static Rect Window => new(0, 0, Display.Width, Display.Height);

    private static bool IsInWindow(Vector2 point) => Window.Contains(point);

    /// <summary>Whether the upper or lower edge of the window cuts a figure off.</summary>
    private static bool IsCut(Rect figure) => figure.Overlaps(Window) && (figure.Y < 0 || figure.Top > Display.Height);

    /// <summary>Whether a figure stands between the cards or below the window.</summary>
    private static bool IsTooLow(Rect figure) => figure.Y < TopDownCameraManager.Get()!.FreeView.Y;

    private bool IsCovered(Rect figure) => Array.Exists(m_Panels, figure.Overlaps);

    /// <summary>Whether the top of a figure's bar is below the upper panels and above the cards.</summary>
    private static bool IsHeadFree(Rect figure) => TopDownCameraManager.Get()!.FreeView.Contains(new Vector2(figure.Center.X, figure.Top));

    private bool IsFree(Rect figure) => IsInWindow(figure.Center) && !IsCovered(figure);

    /// <summary>Returns where the middle of a figure is drawn, from its feet or front to the top of its bar.</summary>
    internal static Rect GetFigure(Unit unit, Camera camera)
    {
        Vector3 foot = unit.GetDrawnPosition(), side = camera.Transform.Right * (unit.GetDrawWidth() * CORE);
        Vector3 head = foot + Vector3.UnitY * AttackCamera.GetDrawnHeight(unit);
        Vector3 front = unit is BuildingUnit building ? (camera.Transform.Forward with { Y = 0 }) * (building.GetDimensions().X / 2) : Vector3.Zero;
        Vector3 low = camera.ToScreen(foot - side - front), high = camera.ToScreen(head + side);
        return new Rect(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    private void Count(Rect figure)
    {
        m_Fighting++;
        if (IsCovered(figure))
            m_Covered++;
        else if (IsCut(figure))
            m_Cut++;
        else if (figure.Overlaps(Window) && IsTooLow(figure))
            m_Low++;
        else if (!IsInWindow(figure.Center))
            m_Outside++;
    }

    private void WatchGround(Camera camera)
    {
        Rect free = TopDownCameraManager.Get()!.FreeView;
        for (int i = 0; i < COLUMNS * ROWS; i++)
        {
            Vector2 share = new((i % COLUMNS + .5f) / COLUMNS, (i / COLUMNS + .5f) / ROWS);
            if (Shore.IsPointOnWater(Core.Util.ScreenToGround(free.Position + free.Size * share, camera)))
                m_Sea += 1f / (COLUMNS * ROWS);
        }

        Vector3[] army = [.. UnitManager.Get()!.GetUnitList().OfType<Unit>()
            .Where(static unit => unit.GetTeam() == Team.Attacker && !unit.GetHealth().IsDead()).Select(static unit => unit.GetPosition())];
        Vector3 heart = army.Aggregate(Vector3.Zero, Vector3.Add) / Math.Max(army.Length, 1);
        BuildingUnit[] standing = [.. UnitManager.Get()!.GetAllBuildings().OfType<BuildingUnit>()
            .Where(static building => !building.GetHealth().IsDead() && !BraskUtil.IsWall(building))
            .OrderBy(building => Vector3.DistanceSquared(building.GetPosition(), heart))];
        if (standing.Any(static building => building.GetBuildingData()?.IsHQ() == true && TopDownCameraManager.IsInFreeView(building.GetPosition())))
            m_Home++;
        m_Next += standing.Take(NEXT).Select(static building => TopDownCameraManager.IsInFreeView(building.GetPosition()) ? 1f : 0)
            .DefaultIfEmpty(1).Average();
    }

    /// <returns>The fraction of the window's height that is sea above the land, around the middle of the window.</returns>
    private static float GetSeaBeyond(Camera camera)
    {
        float sum = 0;
        for (int column = COLUMNS / 4; column < COLUMNS * 3 / 4; column++)
        {
            int rows = 0;
            while (rows < FINE_ROWS && Shore.IsPointOnWater(Core.Util.ScreenToGround(
                new Vector2((column + .5f) / COLUMNS * Display.Width, Display.Height * (1 - (rows + .5f) / FINE_ROWS)), camera)))
            {
                rows++;
            }

            sum += (float)rows / FINE_ROWS;
        }

        return sum * 2 / COLUMNS;
    }

    /// <summary>Looks at each frame, as trembling is quick.</summary>
    private void WatchMotion()
    {
        if (Time.Step <= 0 || TopDownCameraManager.Get() is not { } rig)
            return;
        Vector3 view = rig.Transform.Position with { Y = rig.Distance }, speed = m_View == default ? default : (view - m_View) / Time.Step;
        m_SinceTurn += Time.Step;
        m_Push = MathF.Max(m_Push, (speed - m_Speed).Length());
        if (Vector3.Dot(speed, m_Speed) < 0)
        {
            m_Trembles += m_SinceTurn < TREMBLING ? 1 : 0;
            m_SinceTurn = 0;
        }

        (m_View, m_Speed) = (view, speed);
    }

    private void WatchCamera(Vector3 eye)
    {
        Vector3 moved = eye - m_Eye;
        m_Eye = eye;
        if (m_Samples <= 1 || moved.Length() < MOVING * SECONDS_BETWEEN)
            return;
        m_Way += moved.Length();
        if (Vector3.Dot(moved, m_Heading) < 0)
            m_Turns++;
        m_Heading = moved;
    }

    /// <param name="Fighting">Moments of fighting units and of what they strike; the next four are parts of it.</param>
    /// <param name="Covered">A panel lies on the figure or its bar.</param>
    /// <param name="Cut">The upper or lower edge of the window cuts it off.</param>
    /// <param name="Low">It stands between the lower panels.</param>
    /// <param name="Outside">The figure is out of sight.</param>
    /// <param name="Flawed">The share of the time in which any of them is covered or cut off.</param>
    /// <param name="SquadHidden">The same for the player's own units.</param>
    /// <param name="HeroHidden">The share of the time in which the player's hero is covered or out of sight.</param>
    /// <param name="HomeCovered">The share of the time in which the opponent's headquarters is covered or cut off.</param>
    /// <param name="Guards">How many guns and defenders a panel covers, on average.</param>
    /// <param name="Empty">The share of the time in which no building that stands is in sight.</param>
    /// <param name="Pace">Metres per second.</param>
    /// <param name="Turns">How often the view turned back.</param>
    /// <param name="Height">Metres from the ground to the camera: the less, the larger the soldiers.</param>
    /// <param name="HeadOut">The share of the time in which the head or bar of an own unit is beside the free part of the window.</param>
    /// <param name="Up">How far the middle of the fight is above that of the free part, as a fraction of its height.</param>
    /// <param name="Off">How far it is from there in any direction, as a fraction of the size.</param>
    /// <param name="Sea">The fraction of the free part that shows only sea.</param>
    /// <param name="Home">The share of the time in which the opponent's headquarters is in the free part.</param>
    /// <param name="Next">How many of the buildings nearest to the attackers are there, as a fraction.</param>
    /// <param name="Behind">Seconds in which a building hides at least the feet of an own figure, added up over the figures.</param>
    /// <param name="Beyond">How much sea is above the land, as a fraction of the window's height.</param>
    /// <param name="Wasted">The same, but only while the headquarters or anybody who fights is between the cards or below them.</param>
    /// <param name="Trembles">How often the view turned back twice within a moment.</param>
    /// <param name="Push">The greatest change of its speed from one frame to the next, in metres per second.</param>
    public sealed record Figures(
        int Fighting, int Covered, int Cut, int Low, int Outside, float Flawed, float SquadHidden, float HeroHidden, float HomeCovered,
        float Guards, float Empty, float Pace, int Turns,
        float Height, float HeadOut, float Up, float Off, float Sea, float Home, float Next, float Behind, float Beyond, float Wasted, int Trembles, float Push);
}
