using System.Runtime.CompilerServices;
using Task = System.Threading.Tasks.Task;

namespace Ironvale.Game;

/// <summary>Damaged and ruined versions of building models, made from the building's own parts.</summary>
public static class DamagedModels
{
    /// <summary>How many steps of damage can be told apart.</summary>
    public const int STEPS = 3;

    private static readonly ConditionalWeakTable<Model, Task<Versions>> s_Known = [];

    /// <summary>Starts making all versions in the background, which takes some frames.</summary>
    public static void Prepare(Model intact) => Find(intact);

    /// <param name="intact">The building's own model.</param>
    /// <param name="step">0 for no damage, up to <see cref="STEPS"/>.</param>
    public static Model Get(Model intact, int step) => step == 0 ? intact : Find(intact).Result.Steps[step - 1];

    /// <summary>What is left of a destroyed building. Soldiers cross it and must not disappear in it.</summary>
    public static Model GetRuin(Model intact) => Find(intact).Result.Ruin;

    /// <summary>Returns where a building burns, in the space of its damaged model: one place for each step.</summary>
    internal static IEnumerable<Vector3> GetWounds(Model intact, int step) =>
        Find(intact).Result.Wounds.Select(wound => wound.On(Get(intact, step).Whole));

    /// <summary>Returns the pieces into which a building breaks, and a model with a joint for each; null for a headquarters.</summary>
    internal static (Model Model, IReadOnlyList<Fragment> Fragments)? GetPieces(Model intact) => Find(intact).Result.Pieces;

    internal static RuinRelief GetRelief(Model intact) => Find(intact).Result.Relief;

    /// <summary>Lays the ruin of a building onto its rubble.</summary>
    public static SkinnedRenderer AddRuin(SceneObject rubble, Model intact)
    {
        var ruin = World.Create("Ruin", rubble.Transform).Add<SkinnedRenderer>();
        ruin.Model = GetRuin(intact);
        return ruin;
    }

    private static Task<Versions> Find(Model intact) => s_Known.GetValue(intact, static intact => Task.Run(() => MakeAll(intact)));

    private static Versions MakeAll(Model intact)
    {
        var pieces = new ModelPieces(intact.Whole);
        var scars = new ModelScars(intact, pieces);
        Model[] steps = [.. Enumerable.Range(1, STEPS).Select(scars.Make)];
        if (SunkenRuin.Fits(intact))
        {
            Model sunken = SunkenRuin.Make(intact, pieces);
            return new Versions(steps, scars.Wounds, sunken, new RuinRelief(sunken.Whole), Pieces: null);
        }

        IReadOnlyList<Fragment> fragments = new BrokenBuilding(intact, pieces).Fragments;
        Model ruin = MakeRuin(intact, fragments);
        return new Versions(steps, scars.Wounds, ruin, new RuinRelief(ruin.Whole), (FragmentModel.Bake(intact.Name, fragments), fragments));
    }

    private static Model MakeRuin(Model intact, IEnumerable<Fragment> fragments)
    {
        var ruin = new RuinMesh();
        foreach (Fragment fragment in fragments)
            ruin.Add(fragment);
        return ruin.Bake(intact, floor: 0);
    }

    private sealed record Versions(Model[] Steps, SurfacePoint[] Wounds, Model Ruin, RuinRelief Relief,
        (Model Model, IReadOnlyList<Fragment> Fragments)? Pieces);
}
