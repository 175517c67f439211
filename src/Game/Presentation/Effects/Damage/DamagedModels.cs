using System.Runtime.CompilerServices;
using Task = System.Threading.Tasks.Task;

namespace Ironvale.Game;

/// <summary>Damaged and ruined versions of building models, made from the building's own parts.</summary>
public static class DamagedModels
{
    /// <summary>How many steps of damage can be told apart.</summary>
    public const int STEPS = 3;

    /// <summary>Neighbours of the same kind don't leave the same ruin.</summary>
    private const int KINDS_OF_RUIN = 4;

    private static readonly ConditionalWeakTable<Model, Task<(Model Model, Vector3[] Wounds)[]>> s_Known = [];

    /// <summary>For each kind and each level of detail, which may change while the game runs.</summary>
    private static readonly ConditionalWeakTable<Model, Lazy<Task<Ruin>>[]> s_Ruins = [];

    private static Task s_Preparation = Task.CompletedTask;

    /// <summary>Makes all versions in the background, those of one building after the other, so that the game doesn't stutter.</summary>
    /// <param name="place">Where the building stands.</param>
    public static void Prepare(Model intact, Vector3 place) => s_Preparation = s_Preparation.ContinueWith(
        _ => Task.WaitAll(Find(intact), FindRuin(intact, place)), TaskScheduler.Default);

    /// <param name="intact">The building's own model.</param>
    /// <param name="step">0 for no damage, up to <see cref="STEPS"/>.</param>
    public static Model Get(Model intact, int step) => step == 0 ? intact : Find(intact).Result[step - 1].Model;

    /// <summary>Returns where a damaged building burns, in the space of its model: one place for each step.</summary>
    internal static Vector3[] GetWounds(Model intact, int step) => step == 0 ? [] : Find(intact).Result[step - 1].Wounds;

    /// <summary>Returns the pieces into which a building breaks, and a model with a joint for each.</summary>
    internal static (Model Model, IReadOnlyList<Fragment> Fragments) GetPieces(Model intact, Vector3 place) => FindRuin(intact, place).Result.Pieces;

    /// <summary>What is left of a destroyed building. Soldiers cross it and must not disappear in it.</summary>
    public static Model GetRuin(Model intact, Vector3 place = default) => FindRuin(intact, place).Result.Model;

    internal static RuinRelief GetRelief(Model intact, Vector3 place = default) => FindRuin(intact, place).Result.Relief;

    /// <summary>What stays of a ruin once its rubble has sunk into the ground.</summary>
    internal static (Model Model, RuinRelief Relief) GetRemains(Model intact, Vector3 place) => FindRuin(intact, place).Result.Remains;

    /// <summary>Lays the ruin of a building onto its rubble.</summary>
    public static SkinnedRenderer AddRuin(SceneObject rubble, Model intact)
    {
        var ruin = World.Create("Ruin", rubble.Transform).Add<SkinnedRenderer>();
        ruin.Model = GetRuin(intact, rubble.Transform.Position);
        return ruin;
    }

    private static Task<(Model Model, Vector3[] Wounds)[]> Find(Model intact) => s_Known.GetValue(intact, static intact => Task.Run(() =>
    {
        var scars = new ModelScars(intact, new ModelPieces(intact.Whole));
        return Enumerable.Range(1, STEPS).Select(scars.Make).ToArray();
    }));

    private static Task<Ruin> FindRuin(Model intact, Vector3 place)
    {
        int kind = FallenHeadquarters.Fits(intact) ? 0 : (int)(ModelMaths.Chance((int)MathF.Floor(place.X), (int)MathF.Floor(place.Z)) * KINDS_OF_RUIN);
        bool isSimple = QualityManager.GetQuality() <= DeviceQuality.Low;
        return s_Ruins.GetValue(intact, static intact => [.. Enumerable.Range(0, 2 * KINDS_OF_RUIN).Select(i =>
            new Lazy<Task<Ruin>>(() => Task.Run(() => MakeRuin(intact, i % KINDS_OF_RUIN, isSimple: i >= KINDS_OF_RUIN))))])
            [isSimple ? kind + KINDS_OF_RUIN : kind].Value;
    }

    private static Ruin MakeRuin(Model intact, int kind, bool isSimple)
    {
        var pieces = new ModelPieces(intact.Whole);
        if (FallenHeadquarters.Fits(intact))
        {
            (Model sunken, IReadOnlyList<Fragment> parts) = FallenHeadquarters.Make(intact, pieces);
            var surface = new RuinRelief(sunken.Whole);
            return new Ruin(sunken, surface, (sunken, surface), (FragmentModel.Bake(intact.Name, parts), parts));
        }

        IReadOnlyList<Fragment> fragments = new BrokenBuilding(intact, pieces, kind, isSimple).Fragments;
        (Model ruin, RuinRelief relief) = Lay(intact, fragments);
        return new Ruin(ruin, relief, Lay(intact, fragments.Where(static fragment => fragment.Stays)), (FragmentModel.Bake(intact.Name, fragments), fragments));
    }

    private static (Model, RuinRelief) Lay(Model intact, IEnumerable<Fragment> fragments)
    {
        var mesh = new RuinMesh();
        foreach (Fragment fragment in fragments)
            mesh.Add(fragment);
        Model lying = mesh.Bake(intact, floor: 0);
        return (lying, new RuinRelief(lying.Whole));
    }

    private sealed record Ruin(
        Model Model, RuinRelief Relief, (Model Model, RuinRelief Relief) Remains, (Model Model, IReadOnlyList<Fragment> Fragments) Pieces);
}
