/*
 * Offers ready-made steps that select, drag, damage or buy buildings through the game's own
 * controls and managers. The properties hold steps, not results: buildings are looked up when a
 * step is taken, so the same step works on whatever base is loaded then. Ruin and the drags act on
 * the current selection, so a selecting step has to come before them. A building or a place that
 * can't be found ends the play with a PlayFault.
 */
namespace Ironvale.Bench.Play;

/// <summary>What the player does with the buildings of the base.</summary>
internal static class BaseSteps
{
    public static Step Turret { get; } = Select(IsTurret);

    /// <summary>
    /// The last match in the list, where Turret takes the first. With a single turret both steps
    /// select the same one.
    /// </summary>
    public static Step OtherTurret { get; } = Select(static building => building == Buildings.FindLast(IsTurret));

    public static Step WallPost { get; } = Select(static building => building.GetData().m_Role == BuildingRole.Wall);

    /// <summary>
    /// Only the end of the name is compared, as the beginning depends on the faction.
    /// </summary>
    public static Step Pump { get; } = Select(static building => building.GetData().m_Name.EndsWith("OilProd", StringComparison.Ordinal));

    public static Step Headquarters { get; } = Select(static building => building.IsHQ());

    public static Step HeroPost { get; } = Select(static building => building.IsGarrison());

    public static Step Helipad { get; } = Select(static building => building.IsHelipad());

    public static Step Ruin { get; } = new(static _ => PlayerBase.DamageBuildings([Selected.GetBuildingID()]));

    public static Step DragToFreeGround { get; } =
        new(static tester => Drag(tester, FindFreeGround(Selected) ?? throw new PlayFault("There is no free ground")));

    /// <summary>
    /// The target is occupied by the nearest building that isn't a wall, so the drop lands on a
    /// taken place.
    /// </summary>
    public static Step DragOntoNeighbour { get; } = new(static tester => Drag(tester, Neighbour.GetPosition()));

    /// <summary>
    /// The pointer isn't released, so the building stays in the middle of its move for the steps
    /// that follow.
    /// </summary>
    public static Step PickUp { get; } = new(static tester => Drag(tester, Selected.GetPosition() + new Vector3(3, 0, 1), release: false));

    /// <summary>Opens the offer for the last area.</summary>
    public static Step Land { get; } = new(static tester =>
    {
        tester.Change(AccountChanges.RemoveLand);
        // The level is read after the land has been removed: 0 leads to the second zone, anything
        // else to the third. The camera pans there before the click.
        Vector3 place = PlayerWallet.Get()!.GetAreaUnlockLevel() == 0 ? PlayerBaseBounds.ZONE_2_CENTER : PlayerBaseBounds.ZONE_3_CENTER;
        TopDownCameraManager.Pan(place, 20);
        tester.Controls.ClickGround(place);
    });

    public static List<PlayerBuilding> Buildings => PlayerData.GetPlayerBaseData().GetBuildings();

    private static PlayerBuilding Selected => PlayerBaseMoveManager.Instance!.SelectedBuilding!;

    /// <summary>
    /// Null if nothing but walls stands beside the selected building.
    /// </summary>
    private static PlayerBuilding Neighbour => Buildings.Where(static building => building != Selected && building.GetData().m_Role != BuildingRole.Wall)
        .MinBy(static building => Vector3.Distance(building.GetPosition(), Selected.GetPosition()))!;

    /// <summary>One that can be moved and upgraded.</summary>
    public static bool IsTurret(PlayerBuilding building) =>
        building.GetData() is { m_Role: not BuildingRole.Wall } row && row.m_Name.Contains("Def_") && !row.m_Name.Contains("Mine")
        && building.IsCompleted() && building.CanMove() && PlayerBaseConstructionManager.CanUpgrade(building);

    /// <summary>The nearest uncovered place in view where the building could stand.</summary>
    public static Vector3? FindFreeGround(PlayerBuilding? building)
    {
        // Offsets run from -14 to 14 on both axes, which makes 29 × 29 = 841 candidates.
        const int REACH = 14;
        if (building?.GetUnit() == null)
            return null;
        IEnumerable<int> steps = Enumerable.Range(-REACH, 2 * REACH + 1);
        // Candidates are tried from near to far, and the search stops at the first that passes
        // both tests. The cast to a nullable vector makes a failed search return null instead of
        // the origin, which could be a real place. The invariant format keeps a decimal comma from
        // being confused with the comma between the coordinates.
        return steps.SelectMany(x => steps.Select(z => new Vector3(x, 0, z))).OrderBy(static way => way.Length())
            .Select(way => building.GetPosition() + way).Cast<Vector3?>()
            .FirstOrDefault(place => PlayerBaseConstructionManager.ValidateLocation(
                    place!.Value, Quaternion.Identity, building.GetData(), PlayerWallet.Get()!.GetAreaUnlockLevel())
                && WalkTargets.PointOf(FormattableString.Invariant($"world:{place.Value.X},{place.Value.Z}"), isDrop: false, out _) != null);
    }

    /// <summary>Chooses a building of this name in the store.</summary>
    public static Step Build(string name) =>
        new(tester => tester.Controls.Click($"Offers/{(PlayerWallet.Get()!.GetPlayerFaction() == Faction.Brask ? "B" : "S")}{name}/Build"));

    /// <summary>
    /// Takes the first building that passes the test at the moment the step runs.
    /// </summary>
    private static Step Select(Predicate<PlayerBuilding> test) =>
        new(tester => tester.Controls.Select(Buildings.Find(test) ?? throw new PlayFault("There is no such building")));

    /// <summary>
    /// Grabs the building slightly above its base point. Both ends are converted to screen
    /// positions before the gesture begins.
    /// </summary>
    private static void Drag(Tester tester, Vector3 place, bool release = true) =>
        Gestures.Drag(tester, Gestures.ToScreen(Selected.GetPosition() + new Vector3(0, .2f, 0)), Gestures.ToScreen(place), release);
}
