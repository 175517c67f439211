/*
 * Fills a grid with 32 collapsing buildings and renews it every five seconds. Open sets the stage
 * through Damage.Prepare and adds a second Collapses to the world; that one's EachFrame does the
 * work. Each round destroys what m_Shown holds before Show refills it with building and rubble
 * pairs.
 */
namespace Ironvale.Game.Developer;

/// <summary>Lets one building of each kind and side collapse, again and again.</summary>
internal sealed class Collapses : Behaviour, IDeveloperScene
{
    private const float PERIOD = 5, DISTANCE = 4.4f;
    private const int COLUMNS = 8;

    private static readonly string[] s_Buildings =
    [
        "Build_OilStor", "Build_MetalStor", "Build_IntelStor", "Build_OilProd", "Build_Dynamo", "Build_Radar", "Build_IntelProd", "Def_Cannon",
        "Def_Barracks", "Def_Bunker", "Def_MGTurret", "Def_Lamp", "Def_Mortar", "Def_Lookout", "Def_Flak", "Def_Sprayer",
    ];

    private readonly List<SceneObject> m_Shown = [];
    private double m_Next;

    public void Open()
    {
        Damage.Prepare(distance: 54);
        World.Create("Collapses").Add<Collapses>();
    }

    protected override void EachFrame()
    {
        if (Time.Now < m_Next)
            return;
        // Counted from now, not from the missed time, so a long frame causes no burst of rounds.
        m_Next = Time.Now + PERIOD;
        m_Shown.ForEach(static shown => World.Destroy(shown));
        m_Shown.Clear();
        for (int i = 0; i < s_Buildings.Length * 2; i++)
            m_Shown.AddRange(Show((i % 2 == 0 ? "B" : "S") + s_Buildings[i / 2], i));
    }

    private static SceneObject[] Show(string card, int number)
    {
        Vector2 right = new(GameView.Away.Y, -GameView.Away.X);
        // Eight columns and four rows, centred on the origin. Number 0 lands 15.4 to the left
        // (-3.5 * 4.4) and 8.58 away (1.5 * 5.72); number 8 starts the next row, nearer.
        Vector2 place = right * ((number % COLUMNS - (COLUMNS - 1) / 2f) * DISTANCE) + GameView.Away * ((1.5f - number / COLUMNS) * DISTANCE * 1.3f);
        SceneObject building = World.Copy(Resources.Find<Template>($"{card}_Model05")!, new Vector3(place.X, 0, place.Y), Quaternion.Identity);
        Model intact = building.Get<SkinnedRenderer>()!.Model!;
        SceneObject rubble = World.Create("Rubble");
        rubble.Transform.Position = building.Transform.Position;
        rubble.Transform.Rotation = Collapse.Turn(building.Transform);
        Collapse.Begin(building, intact).Precede(DamagedModels.AddRuin(rubble, intact));
        return [building, rubble];
    }
}
