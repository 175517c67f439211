using System.Collections;
using Ironvale.Game;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Finds the behaviours that an asset or component refers to.</summary>
internal static class BehaviourLinks
{
    /// <summary>Behaviours that the owner tunes and pushes onto units.</summary>
    public static IEnumerable<UnitProcess> Pushed(object owner) => ValuesOf(owner).Select(PushedBy).OfType<UnitProcess>();

    /// <summary>The components of a unit or spell, and everything that they tune.</summary>
    public static IEnumerable<object> TunedIn(SceneObject root) => root.GetAllBelow<Behaviour>(inactive: true).SelectMany(Tuned);

    /// <summary>The owner and everything that is tuned with its values: behaviours and warheads, and what these refer to.</summary>
    public static IEnumerable<object> Tuned(object owner)
    {
        List<object> found = [owner];
        for (int i = 0; i < found.Count; i++)
            found.AddRange([.. ValuesOf(found[i]).Select(static value => PushedBy(value) ?? value).OfType<DataAsset>().Except(found)]);
        return found;
    }

    /// <summary>Behaviours of its own unit that the owner starts or allows.</summary>
    public static IEnumerable<UnitProcess> Switched(UnitProcess owner) => ValuesOf(owner).OfType<UnitProcess>();

    /// <summary>Everything that some data asset or template pushes.</summary>
    public static IEnumerable<UnitProcess> AllPushed(ContentSet content) => content.All<DataAsset>().Select(found => (object)found.Asset)
        .Concat(content.AllRoots().SelectMany(found => found.Root.GetAllBelow<Behaviour>(inactive: true)).Where(IsOfTheGame))
        .SelectMany(Pushed).Distinct();

    private static UnitProcess? PushedBy(object? value) =>
        (UnitProcess?)(value as TunableActionReference)?.SharedReference ?? (value as TunablePassiveReference)?.SharedReference;

    private static bool IsOfTheGame(object value) => GameWorld.Assemblies.Contains(value.GetType().Assembly);

    private static IEnumerable<object?> ValuesOf(object record) =>
        AuthoredType.Of(record.GetType()).Members.SelectMany(member => Flatten(member.Get(record)));

    private static IEnumerable<object?> Flatten(object? value) => value switch
    {
        IList list => list.Cast<object?>().SelectMany(Flatten),
        null or EngineObject or Enum or TunableActionReference or TunablePassiveReference => [value],
        _ => IsOfTheGame(value) ? ValuesOf(value) : [],
    };
}
