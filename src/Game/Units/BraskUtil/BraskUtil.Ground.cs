namespace Ironvale.Game;

/// <summary>Reachability between land and sea.</summary>
public static partial class BraskUtil
{
    /// <summary>Whether a unit of one element can reach a target on another.</summary>
    public static bool CanPathToElement(MovementElement mover, MovementElement target) =>
        mover != MovementElement.Unassigned && (mover == MovementElement.Both || target == MovementElement.Both || mover == target);
}
