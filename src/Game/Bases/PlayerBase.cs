using System.Collections;
using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>Queries about the base as a whole: storage, production, uncollected resources and damage from lost defences.</summary>
public sealed class PlayerBase : BaseLoadingBehaviour
{
    private const float LOOK_AROUND = 2;

    /// <summary>How far from the headquarters the middle of the first view may be, in widths and heights of the part without panels.</summary>
    private const float ASIDE = .15f;

    /// <summary>Compared with another building, when the first view is chosen. What stands alone in the sea looks odd behind a button.</summary>
    private const float HEADQUARTERS_WEIGHT = 8, SHORE_WEIGHT = 3, PERSON_WEIGHT = 2;

    /// <summary>Of the people who stand together beside the base, in metres.</summary>
    private const float PERSON_SIZE = 2;

    /// <summary>What a building costs there that a button covers, and one that the window cuts off, compared with one in sight.</summary>
    private const float COVERED_COST = 6, CUT_COST = .3f;

    /// <summary>The part of the headquarters that the first view has in its middle, as a fraction of its height. A flag flies above it.</summary>
    private const float MIDDLE = .6f;

    /// <summary>Metres that most buildings reach at the border of the land.</summary>
    private const float BUILDING_HEIGHT = 3;

    /// <summary>The places measured on each side of the land, between which no panel must fit.</summary>
    private const int BORDER_PARTS = 4;

    private static PlayerBase? s_Singleton;

    private static List<PlayerBuilding> Buildings => PlayerData.GetPlayerBaseData().GetBuildings();

    public static PlayerBase? Get() => s_Singleton.Exists() ? s_Singleton : null;

    /// <summary>The capacity without any storage building.</summary>
    public static int GetBaseStorageCapacityForType(CurrencyType type) => type switch
    {
        CurrencyType.HardCurrency or >= CurrencyType.EventCurrency01 and <= CurrencyType.EventCurrency05 => int.MaxValue,
        CurrencyType.Gold or CurrencyType.Oil or CurrencyType.Metal => (int)ResourceRules.GetCapacity(DBManager.Tables, type, []),
        _ => 0,
    };

    /// <summary>The total capacity for a currency.</summary>
    public static int GetStorageCapacityForType(CurrencyType type)
    {
        int room = GetBaseStorageCapacityForType(type);
        return room == int.MaxValue ? room : room + GetStorageBuildingsForType(type).Sum(static building => building.GetStorageCapacity());
    }

    /// <summary>The capacity displayed for one building; storage buildings split the base capacity between them.</summary>
    public static int GetStorageCapacityForBuilding(PlayerBuilding building)
    {
        if (building.IsProducer())
            return building.GetStorageCapacity();
        if (!building.IsStorage() || building.GetUnit() == null)
            return 0;
        CurrencyType type = building.GetProductionType();
        int count = GetStorageBuildingCountForType(type);
        return building.GetStorageCapacity() + (count > 0 ? GetBaseStorageCapacityForType(type) / count : 0);
    }

    /// <summary>Nothing is produced during construction.</summary>
    /// <param name="forFaction">None means the active faction.</param>
    public static int GetProductionRateForType(CurrencyType type, Faction forFaction = Faction.None) =>
        PlayerData.GetPlayerBaseData().GetBuildings(forFaction)
            .Where(building => building.GetProductionType() == type && building.IsCompleted())
            .Sum(static building => building.GetProductionPerHour());

    public static int GetUncollectedProductionForType(CurrencyType type) =>
        Buildings.Where(building => building.GetProductionType() == type).Sum(static building => building.GetUncollectedProduction());

    public static IEnumerable<PlayerBuilding> GetProductionBuildingsForType(CurrencyType type) =>
        Buildings.Where(building => building.IsProducer() && building.GetProductionType() == type);

    /// <summary>Without one that the player is still placing.</summary>
    public static IEnumerable<PlayerBuilding> GetStorageBuildingsForType(CurrencyType type) => Buildings.Where(building =>
        building.IsStorage() && building.GetProductionType() == type && !building.IsConstructionAwaitingConfirmation());

    public static int GetStorageBuildingCountForType(CurrencyType type) => GetStorageBuildingsForType(type).Count();

    /// <summary>Returns 0 if there is no such building.</summary>
    public static int GetIntelStorageLevel() => Buildings.Find(static building => building.IsIntelStorage())?.GetData().m_Level ?? 0;

    public static void DoResourceCollection(PlayerBuilding building) => ServerInterface.Get()?.CollectResources(building);

    /// <summary>Marks the buildings that raiders destroyed.</summary>
    public static void DamageBuildings(IEnumerable<int>? ids)
    {
        if (ids == null)
            return;
        foreach (int id in ids.Distinct())
        {
            if (PlayerData.GetPlayerBaseData().GetBuilding(id) is { } building)
                Damage(building);
        }

        PlayerWallet.Get()?.ClearPvpDestroyedBuildings();
    }

    /// <summary>Damages the buildings listed in the login response, and others at random.</summary>
    /// <param name="percent">The chance for each other building.</param>
    public static void DamageRandomBuildings(int percent)
    {
        List<int> marked = PlayerWallet.Get()?.GetPvpDestroyedBuildings() ?? [];
        if (percent == 0 && marked.Count == 0)
            return;
        foreach (PlayerBuilding building in Buildings)
        {
            if (marked.Contains(building.GetBuildingID()) || (percent > 0 && Rng.Shared.Int(1, 100) < percent))
                Damage(building);
        }

        PlayerWallet.Get()?.ClearPvpDestroyedBuildings();
    }

    /// <summary>Called once the player has read the report.</summary>
    public static void RepairDamagedBuildings()
    {
        foreach (PlayerBuilding building in Buildings.Where(static building => building.IsDamaged()))
            building.StartRepairs();
    }

    /// <summary>Lets the farthest view show all the land that the player owns, and what is built in the water. Call when that has grown.</summary>
    public static void GatherView()
    {
        if (UI.NonCombatHud.Get() is not { } hud)
            return;
        Rect[] panels = [.. hud.Panels.Append(ChatWidgetScreen.Get()?.Place).OfType<RectTransform>().Select(static panel => panel.ScreenRect)];
        Vector3[] outline =
        [
            .. FindBorder(PlayerBaseBounds.AreaOf(onLand: true, MapInfo.GetBuildAreaLevel()), BORDER_PARTS),
            .. Buildings.Where(IsOnPier).SelectMany(static building =>
                FindBorder(Footprint.Of(building.GetData(), building.GetPosition().X, building.GetPosition().Z), parts: 1)),
        ];
        TopDownCameraManager.ShowWhole([.. outline, .. outline.Select(static place => place + (Vector3.UnitY * BUILDING_HEIGHT))], panels);
    }

    /// <summary>Returns the place on the ground that the player can't see because a building is in front of it.</summary>
    /// <param name="share">How high on the building it is hidden, as a fraction of its height.</param>
    public static Vector3 FindHidden(PlayerBuilding building, float share)
    {
        Vector3 view = TopDownCameraManager.GetCamera()?.Transform.Forward ?? -Vector3.UnitY;
        return building.GetPosition() + (Vector3.UnitY - view / view.Y) * ((building.GetUnit()?.GetExtents().Y ?? 0) * share);
    }

    /// <summary>Updates constructions and drags immediately.</summary>
    public void ForcePostLoadUpdate()
    {
        PlayerBaseConstructionManager.Instance?.ForcePostLoadUpdate();
        PlayerBaseMoveManager.Instance?.ForcePostLoadUpdate();
    }

    protected override void WhenCreated() => s_Singleton = this;

    protected override void WhenEnabled() => Display.Changed += GatherAgain;

    protected override void WhenDisabled() => Display.Changed -= GatherAgain;

    protected override IEnumerator LoadingUpdate()
    {
        yield return Wait.Until(static () => MapManager.IsDoneLoading && !BraskABM.Instance.IsLoading);
    }

    protected override void PostLoadStart()
    {
        SkirtManager.Get()?.CreateSkirts(forceBatch: true);
        Run(ShowBuildings());
        Run(LookAhead());
    }

    /// <summary>A window of another shape needs another view.</summary>
    private static void GatherAgain()
    {
        if (TutorialChunkPlayer.IsBaseTutorialComplete())
            GatherView();
    }

    /// <summary>
    /// Opens the view with the headquarters near the middle, and moves it a little to where most of the other buildings are. The tutorial has
    /// its own views.
    /// </summary>
    private static IEnumerator ShowBuildings()
    {
        yield return Wait.Until(static () => TopDownCameraManager.Get()?.CameraIsReady() == true);
        PlayerBuilding? headquarters = Buildings.Find(static building => building.IsHQ());
        if (headquarters == null || UI.NonCombatHud.Get() is not { } hud || !TutorialChunkPlayer.IsBaseTutorialComplete())
            yield break;
        GatherView();
        TopDownCameraManager.OpenAt(FindHidden(headquarters, MIDDLE), hud.FreeArea.ScreenRect);
        TopDownCameraManager.Tidy(
            [.. Buildings.Where(IsTall).Select(GetFigure), .. Village.Bystanders.Select(GetPerson)],
            hud.Panels.Select(static panel => panel.ScreenRect), COVERED_COST, CUT_COST, ASIDE);
        TopDownCameraManager.KeepClear(
            static () => Buildings.Find(static building => building.IsHQ()) is { } present
                ? GetFigure(present) with { Height = present.GetUnit()?.GetBody()?.Max.Y ?? 0 }
                : null,
            hud.FreeArea.ScreenRect);
        TopDownCameraManager.GlideIn();

        static FollowedFigure GetFigure(PlayerBuilding building) => new(
            building.GetPosition(), building.GetUnit()?.GetDimensions().Length() ?? 0, building.GetUnit()?.GetExtents().Y ?? 0,
            building.IsHQ() ? HEADQUARTERS_WEIGHT : IsOnPier(building) ? SHORE_WEIGHT : 1);

        static FollowedFigure GetPerson(Vector3 place) => new(place, PERSON_SIZE, PERSON_SIZE, PERSON_WEIGHT);
    }

    /// <summary>Returns the corners of an area and places between them.</summary>
    /// <param name="parts">Into how many each side is divided.</param>
    private static IEnumerable<Vector3> FindBorder(Footprint area, int parts)
    {
        Vector3[] corners =
            [new(area.MinX, 0, area.MinZ), new(area.MinX, 0, area.MaxZ), new(area.MaxX, 0, area.MaxZ), new(area.MaxX, 0, area.MinZ)];
        return from side in Enumerable.Range(0, corners.Length)
               from part in Enumerable.Range(0, parts)
               select Vector3.Lerp(corners[side], corners[(side + 1) % corners.Length], (float)part / parts);
    }

    private static bool IsOnPier(PlayerBuilding building) =>
        building.GetUnit()?.GetCurrentElement() is MovementElement.Sea or MovementElement.Both;

    private static bool IsTall(PlayerBuilding building) => building.GetData().m_Role is not (BuildingRole.Wall or BuildingRole.Trap);

    /// <summary>From the base, players go to the map. Preparing it can wait until they have looked around.</summary>
    private static IEnumerator LookAhead()
    {
        yield return Wait.RealSeconds(LOOK_AROUND);
        yield return MapScenery.Foresee();
    }

    private static void Damage(PlayerBuilding building)
    {
        BuildingBars.Get()?.ShowRepair(building);
        building.DamageBuilding();
    }
}
