using System.Collections;

namespace Ironvale.Game.Developer;

/// <summary>
/// An empty island in battle mode, without server, HUD or victory conditions, on which any card can be set against any other.
/// The content bundles must be open.
/// </summary>
public sealed class TestRange : Behaviour
{
    /// <summary>Flat land reaches at least 10 m from here in every direction.</summary>
    public static readonly Vector3 Center = new(3, 0, -12);

    /// <summary>Where the land ends west of the center; beyond it is open water.</summary>
    public static Vector3 Waterline => Enumerable.Range(0, 100).Select(static metres => Center - Vector3.UnitX * metres).First(Shore.IsPointOnWater);

    public static Vector3 Offshore => Waterline + new Vector3(-4, HeightManager.WATER_HEIGHT, 0);

    public bool IsReady { get; private set; }

    /// <summary>Starts loading; wait for <see cref="IsReady"/>.</summary>
    public static TestRange Open()
    {
        DeveloperScenes.OpenBundles();
        var range = World.Create(nameof(TestRange)).Add<TestRange>();
        range.Run(range.LoadGround());
        return range;
    }

    /// <summary>Loads cards and everything they summon. Throws at once, and not only when it runs, if there is no such card.</summary>
    /// <param name="cards">Full names, such as "Troop_Deckhand01".</param>
    public static IEnumerator Load(params string[] cards)
    {
        BattleInitData.BattleCard[] found =
            [.. cards.Select(static card => new BattleInitData.BattleCard(Find(card).m_ID, RankupData.MAX_RANK, BattleInitData.BattleCardSource.Self))];
        return Load(found);
    }

    /// <summary>Spawns all members of a loaded card, facing the center.</summary>
    public static Unit[] Spawn(string card, Team team, Vector3 position, int rank = RankupData.NO_RANK)
    {
        UnitData data = Find(card);
        var tunables = TunableHandle.Create(DBManager.Tables, data, rank);
        Quaternion rotation = data is BuildingData ? Quaternion.Identity : Util.XZLookRotation(Center - position);
        Unit[] members = [.. UnitManager.Get()!.SpawnSquad(position, rotation, data.m_ID, tunables, team)!.OfType<Unit>()];
        UnitManager.Get()!.UpdateNewUnits();
        return members;
    }

    /// <summary>Removes all units at the end of the frame.</summary>
    public static void Clear()
    {
        foreach (Unit unit in World.All<Unit>())
            World.Destroy(unit.Object);
    }

    public static UnitData Find(string card) =>
        DBManager.Tables.GetUnitData(NameId.Of(card)) ?? throw new ArgumentException($"There is no card {card}");

    private static IEnumerator Load(BattleInitData.BattleCard[] cards)
    {
        BattleInitData.Get().SetSoldiers(cards);
        LoadingManager.Get().Reset();
        UnitLoader.Current!.Restart();
        yield return FinishLoading();
    }

    internal static IEnumerator FinishLoading()
    {
        yield return null;
        yield return Wait.Until(static () => LoadingManager.Get().IsDoneLoading);
        LoadingManager.Get().RequestPostLoadStart();
        yield return null;
    }

    private IEnumerator LoadGround()
    {
        GameFlowManager.SimulateMode(GameMode.Battle);
        World.Create("Wallet").Add<PlayerWallet>();
        BattleInitData.Get().SetPvp(true);
        BattleInitData.Get().SetMapFaction(Faction.Brask);
        yield return Scenes.Load("Shared", additive: true);
        World.Copy(Resources.Find<Template>("Battlefield")!);
        yield return FinishLoading();
        IsReady = true;
    }
}
