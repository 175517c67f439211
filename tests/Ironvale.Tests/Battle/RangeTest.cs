using System.Numerics;
using Ironvale.Game.Developer;

namespace Ironvale.Tests;

/// <summary>
/// Real cards on the test range, stepped at a fixed rate. A test fails by itself when anything logs an error.
/// Positions are metres from the middle of flat land; see <see cref="TestRange.Offshore"/> for water.
/// </summary>
public abstract class RangeTest : IDisposable
{
    private const float DUMMY_HEALTH = 1e5f;

    private readonly TestRange m_Range;

    protected RangeTest()
    {
        Host.Start(new HostOptions { Headless = true, Seed = 1 });
        Log.Line += (text, stack, kind) => Errors.AddRange(kind >= LogKind.Error ? [kind == LogKind.Exception ? $"{text} {stack}" : text] : []);
        GameWorld.RegisterMaterials();
        m_Range = TestRange.Open();
        WaitWithoutTime(() => m_Range.IsReady);
        Rng.Shared.Seed(1);
        HitManager.OnHit += hit => Hits.Add((Time.Now, hit));
    }

    protected int FramesPerSecond { get; set; } = 30;

    /// <summary>Every hit so far, with the time at which it landed.</summary>
    protected List<(double Time, Hit Hit)> Hits { get; } = [];

    /// <summary>A test that expects errors removes them from this list.</summary>
    protected List<string> Errors { get; } = [];

    public void Dispose()
    {
        string errors = string.Join("\n", Errors.Distinct());
        Host.Dispose();
        GC.SuppressFinalize(this);
        Assert.True(errors.Length == 0, errors);
    }

    protected static Vector3 At(float x, float z) => TestRange.Center + new Vector3(x, 0, z);

    /// <summary>A behaviour asset with some authored fields set. A reference field takes the asset that it refers to.</summary>
    protected static T Asset<T>(params (string Field, object Value)[] fields) where T : UnitProcess, new()
    {
        var asset = new T { Name = typeof(T).Name };
        foreach ((string field, object value) in fields)
        {
            AuthoredMember member = Member(asset, field);
            if (member.Get(asset) is { } reference and (TunableActionReference or TunablePassiveReference))
                Member(reference, "m_Reference").Set(reference, value);
            else
                member.Set(asset, value);
        }

        return asset;
    }

    protected static float DamageTo(Unit unit) => unit.GetHealth().GetMaxHealth() + unit.GetHealth().GetMaxArmor()
        - unit.GetHealth().GetCurrentHealth() - unit.GetHealth().GetCurrentArmor();

    protected static void Strike(Unit taker, float damage) => HitManager.ApplyHit(new Hit(null, taker, new AttackInfo(damage, heal: false)));

    /// <summary>Pushes a behaviour as a hit would.</summary>
    protected static void Inflict(Unit taker, UnitProcess asset)
    {
        UnitProcess tuned = TunableHandle.Create(DBManager.Tables, new SpellData()).Instantiate(asset)!;
        HitManager.ApplyHit(new Hit(null, taker, new AttackInfo(0, heal: false) { onHitAction2 = tuned as Action2, onHitPassive2 = tuned as Passive2 }));
    }

    /// <summary>Loads a card and spawns all its members.</summary>
    /// <param name="card">A full name, such as "Troop_Deckhand01".</param>
    protected Unit[] Spawn(string card, Team team, Vector3 position, int rank = RankupData.NO_RANK)
    {
        Load(card);
        return TestRange.Spawn(card, team, position, rank);
    }

    /// <summary>One figure with the body and numbers of a card, but only the given behaviours: with none it just stands there.</summary>
    protected Unit SpawnWith(string card, Team team, Vector3 position, params UnitProcess[] behaviours)
    {
        Load(card);
        int id = TestRange.Find(card).m_ID;
        Unit shared = UnitLoader.Get()!.GetUnitPrefab(id)!.Root.Get<Unit>()!;
        ProcessCollection original = shared.Processes, replacement = new();
        var list = new ProcessList();
        Member(list, "m_References").Set(list, behaviours.ToList());
        Member(replacement, "m_LocalLists").Set(replacement, new List<ProcessList> { list });

        Member(shared, "m_Processes").Set(shared, replacement);
        Unit unit = UnitManager.Get()!.SpawnSingle(position, Quaternion.Identity, id, RankupData.NO_RANK, team)!;
        Member(shared, "m_Processes").Set(shared, original);
        UnitManager.Get()!.UpdateNewUnits();
        return unit;
    }

    /// <summary>A figure that does nothing and survives everything.</summary>
    protected Unit Dummy(Team team, Vector3 position, string card = "Troop_Bosun01")
    {
        Unit unit = SpawnWith(card, team, position);
        unit.GetHealth().SetMaxHealth(DUMMY_HEALTH);
        return unit;
    }

    /// <summary>Loads a spell of the attacker, and the units that it summons.</summary>
    protected BaseSpell LoadSpell(string card)
    {
        SpellData data = SpellDB.Get(NameId.Of(card))!;
        SpellManager.Get().LoadSpell(data.m_ID);
        WaitWithoutTime(static () => SpellManager.Get().AreTemplatesLoaded);
        BaseSpell spell = SpellManager.Get().InstantiateSpell(data.m_ID, Team.Attacker)!;
        foreach (int unitID in (spell as IUnitDependency)?.GetDependencies() ?? [])
            Load(SoldierDB.Get(unitID)!.m_FullName);
        return spell;
    }

    /// <summary>Casts the flare of a squad as its card does, with the preview that may offer a seat.</summary>
    protected void CastFlare(Vector3 position, params Unit[] squad)
    {
        var flare = (CommandSpell)LoadSpell("Sp_Gen_Flare01");
        flare.m_UnitID = squad[0].GetData().m_ID;
        flare.m_UnitInstanceIDs.AddRange(squad.Select(static member => member.GetID()));
        flare.m_Gesture.OnDragStarted(position, flare, null!);
        flare.m_Gesture.OnDragging(position, flare, null!);
        flare.m_Gesture.OnUse(position, flare, null!);
        flare.Transform.Position = position;
        flare.BeginSpell();
    }

    protected void Step(double seconds)
    {
        for (int i = 0; i < Math.Max(1, Math.Round(seconds * FramesPerSecond)); i++)
            Host.Step(1.0 / FramesPerSecond);
    }

    /// <returns>The seconds that it took.</returns>
    protected double StepUntil(Func<bool> condition, double limit = 60)
    {
        double start = Time.Now;
        while (!condition())
        {
            Assert.True(Time.Now - start < limit, $"It did not happen within {limit} s");
            Step(0);
        }

        return Time.Now - start;
    }

    private static AuthoredMember Member(object owner, string field) =>
        AuthoredType.Of(owner.GetType()).Find(field) ?? throw new ArgumentException($"{owner.GetType().Name} has no authored field {field}");

    protected void Load(string card)
    {
        RoutineHandle loading = m_Range.Run(TestRange.Load(card));
        WaitWithoutTime(() => !loading.Running);
    }

    /// <summary>Loading takes as long as the machine needs, so no game time passes meanwhile.</summary>
    private void WaitWithoutTime(Func<bool> condition)
    {
        DateTime end = DateTime.UtcNow.AddSeconds(60);
        while (!condition())
        {
            Assert.True(DateTime.UtcNow < end, "Loading never ended:\n" + string.Join("\n", Errors.Distinct()));
            Thread.Sleep(1);
            Host.Step(0);
        }
    }
}
