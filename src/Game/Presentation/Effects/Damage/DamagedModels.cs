using System.Runtime.CompilerServices;

namespace Ironvale.Game;

/// <summary>Damaged and ruined versions of building models, made from the building's own parts on first use.</summary>
public static class DamagedModels
{
    /// <summary>How many steps of damage can be told apart.</summary>
    public const int STEPS = 3;

    private static readonly ConditionalWeakTable<Model, Model?[]> s_Known = [];

    /// <param name="intact">The building's own model.</param>
    /// <param name="step">0 for no damage, up to <see cref="STEPS"/>.</param>
    public static Model Get(Model intact, int step) => step == 0 ? intact : Find(intact, step, static (model, step) => new ModelScars(model).Make(step));

    /// <summary>What is left of a destroyed building. Soldiers cross it and must not disappear in it.</summary>
    public static Model GetRuin(Model intact) => Find(intact, 0, static (model, _) => new ModelRuin(model).Make());

    /// <summary>Lays the ruin of a building onto its rubble.</summary>
    public static void AddRuin(SceneObject rubble, Model? intact)
    {
        if (intact != null)
            World.Create("Ruin", rubble.Transform).Add<SkinnedRenderer>().Model = GetRuin(intact);
    }

    private static Model Find(Model intact, int place, Func<Model, int, Model> make) =>
        s_Known.GetValue(intact, static _ => new Model?[STEPS + 1])[place] ??= make(intact, place);
}
