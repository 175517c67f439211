namespace Ironvale.Game.Core;

/// <summary>Copies behaviours, with their values, from one object to another.</summary>
public static partial class Util
{
    /// <summary>What happens when the target already has a behaviour of the same class.</summary>
    public enum DuplicateBehaviourMode
    {
        Duplicate,
        UseMine,
        UseShared,
    }

    /// <returns>Null if the target has one already and may not have two.</returns>
    public static T? CopyBehaviour<T>(T from, SceneObject to, bool allowDuplicates)
        where T : Behaviour =>
        allowDuplicates || FindSameKind(to, from) == null ? (T)to.AddCopy(from) : null;

    /// <returns>The behaviour that received the values, or the one that was kept.</returns>
    public static Component? DuplicateBehaviour(SceneObject? owner, Behaviour? behaviour, DuplicateBehaviourMode mode)
    {
        if (owner == null || behaviour == null)
        {
            Log.Error($"Core.Util.DuplicateBehaviour() {(owner == null ? "Owner" : "Behaviour")} is null");
            return null;
        }

        return mode switch
        {
            DuplicateBehaviourMode.UseShared => owner.TakeOver(behaviour),
            DuplicateBehaviourMode.UseMine when FindSameKind(owner, behaviour) is { } own => own,
            _ => owner.AddCopy(behaviour),
        };
    }

    public static void DuplicateBehaviours(SceneObject copyTo, SceneObject copyFrom, DuplicateBehaviourMode mode)
    {
        foreach (Behaviour behaviour in copyFrom.GetAll<Behaviour>())
            DuplicateBehaviour(copyTo, behaviour, mode);
    }

    private static Component? FindSameKind(SceneObject owner, Behaviour behaviour) =>
        owner.Components.FirstOrDefault(component => component.GetType() == behaviour.GetType());
}
