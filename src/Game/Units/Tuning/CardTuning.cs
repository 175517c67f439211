namespace Ironvale.Game;

/// <summary>
/// Applies a card's tuning values to objects: the value "Radius" goes to the field <c>t_Radius</c> and the method <c>TuneRadius</c>.
/// </summary>
public static class CardTuning
{
    extension(AbilityTunablesDB)
    {
        public static void TuneAblity(int id, SceneObject target)
        {
            if (id != CardData.INVALID_ID)
                AbilityTunablesDB.Instance.Tune(id, target);
        }

        public static void ApplyAbilityTunables(int id, object target)
        {
            if (id != CardData.INVALID_ID)
                AbilityTunablesDB.Instance.TuneGeneric(id, target);
        }
    }

    extension(SpellTunablesDB)
    {
        public static void TuneSpell(int id, SceneObject target) => SpellTunablesDB.Instance.Tune(id, target);

        public static void ApplySpellTunables(int id, object target) => SpellTunablesDB.Instance.TuneGeneric(id, target);
    }

    public static void Tune(this TunableHandle handle, object target) => Apply(handle.TuningValues, target);

    /// <summary>Returns a copy of a shared behaviour, tuned with the unit's values. The shared one is never modified.</summary>
    /// <returns>Null if <paramref name="shared"/> is null.</returns>
    public static T? Instantiate<T>(this TunableHandle handle, T? shared) where T : DataAsset, ITunedCopy
    {
        if (!shared.Exists())
            return null;
        T copy = World.Copy(shared);
        handle.Tune(copy);
        copy.OnInstantiate(shared, handle);
        return copy;
    }

    /// <summary>Tunes all components of an object and its descendants, and loads the units that they depend on.</summary>
    public static void Tune(this Tunables table, int id, SceneObject target)
    {
        if (table.Get(id) is not { } values)
        {
            Log.Error($"Tunables.Tune() Can't tune object {target.Name} no tunables for ID {id}");
            return;
        }

        foreach (Behaviour component in target.GetAllBelow<Behaviour>())
        {
            Apply(values, component);
            foreach (int card in (component as IUnitDependency)?.GetDependencies() ?? [])
                UnitLoader.Load(card);
        }
    }

    public static void TuneGeneric(this Tunables table, int id, object target)
    {
        if (table.Get(id) is { } values)
            Apply(values, target);
        else
            Log.Error($"Tunables.Tune() Unable to find tunables for ID {id}");
    }

    private static void Apply(Tuning values, object target) => Tuner.Apply(target, (string column, out TunedValue tuned) =>
    {
        bool found = values.TryGetValue(column, out TunableValue value);
        tuned = new TunedValue(value.IntValue, value.FloatValue, value.StringValue);
        return found;
    });
}
